/** The phone's system itself fills in letters that a font doesn't have. */
export const fontStack = (family: string) => family;
