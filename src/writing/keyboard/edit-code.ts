export const withoutLast = (code: string) => [...code].slice(0, -1).join('');

/** A code neither begins with a space nor has two in a row. */
export const withSpace = (code: string) => (code === '' || code.endsWith(' ') ? code : `${code} `);
