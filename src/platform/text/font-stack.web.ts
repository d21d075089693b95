/** For letters that the font doesn't have, such as Chinese ones; a browser left alone takes them from a serif font. */
export const fontStack = (family: string) => `${family}, system-ui, sans-serif`;
