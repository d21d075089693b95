/** For a view that a screen reader takes as one thing and reads as `label`; without a label it is decoration. */
export const readAsOne = (label: string | undefined) =>
  label ? { accessible: true, accessibilityLabel: label } : { 'aria-hidden': true };
