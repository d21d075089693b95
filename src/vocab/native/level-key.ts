/**
 * Turns a level into a text key, held between 0 and 3: -1 gives native.level.0 and 7 gives
 * native.level.3.
 */
const LEVELS = ['0', '1', '2', '3'] as const;

export const levelKey = (level: number) => `native.level.${LEVELS[Math.max(0, level)] ?? '3'}` as const;
