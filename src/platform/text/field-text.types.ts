/** The props that give a field a long text which is kept elsewhere, and which only that field changes. */
export type UseFieldText = (
  subscribe: (onChange: () => void) => () => void,
  read: () => string,
) => { value: string } | { defaultValue: string };
