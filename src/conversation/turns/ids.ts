const randomDigits = (count: number) =>
  Array.from({ length: count }, () => Math.floor(Math.random() * 36).toString(36)).join('');

/** The gateway counts a turn once, however often it comes under the same id. "t": a whole take; "l": a live turn. */
export const newRequestId = (kind: 't' | 'l') => `${kind}-${Date.now().toString(36)}-${randomDigits(6)}`;

export const newLiveTurnId = () => `lt${Date.now().toString(36)}${randomDigits(8)}`;
