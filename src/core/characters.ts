// Counted or cut by UTF-16 units, an emoji or a rare Chinese character would count twice, or break in half.
export const countCharacters = (text: string) => [...text].length;
export const cutTo = (text: string, max: number) => [...text].slice(0, max).join('');
