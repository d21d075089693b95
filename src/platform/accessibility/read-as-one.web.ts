// In a browser a plain box can't carry a label. A picture can, and hides what it is made of.
export const readAsOne = (label: string | undefined) =>
  label ? { role: 'img' as const, accessibilityLabel: label } : { 'aria-hidden': true };
