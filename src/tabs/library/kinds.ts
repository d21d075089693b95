/** How each kind of text is marked: its icon, and the skill that lends it a colour. */
export const KINDS = {
  read: { icon: 'book', skill: 'reading' },
  listen: { icon: 'headphones', skill: 'listening' },
} as const;
