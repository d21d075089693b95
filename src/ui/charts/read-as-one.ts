/** For a view that a screen reader takes as one thing and reads as `label`, whatever stands in it. */
export const readAsOne = (label: string | undefined) => ({ accessible: true, accessibilityLabel: label });
