/**
 * Keeps the outline of each icon as SVG path data under its name, for `Icon` to draw in a view box
 * of 24 by 24. `Icon` fills `play` and strokes the others, so a new outline has to work as lines,
 * not as an area. Shapes that several icons build on stand apart as constants and are joined with
 * further strokes.
 */
const MIC = 'M12 3a3 3 0 0 0-3 3v6a3 3 0 0 0 6 0V6a3 3 0 0 0-3-3zM5 11a7 7 0 0 0 14 0M12 18v3';
/**
 * A circle of radius 9 around 12,12, drawn as two half turns: from 21,12 to 3,12 and back. What is
 * appended to it starts with a capital M, which is an absolute move; a small m would count from
 * 21,12, where the ring closes.
 */
const RING = 'M21 12a9 9 0 1 1-18 0 9 9 0 0 1 18 0z';

/** Outlines on a grid of 24 by 24. A step of 0.01 is a dot, drawn by the round ends of the line. */
export const ICON_PATHS = {
  chevronRight: 'M9 5l7 7-7 7',
  chevronLeft: 'M15 5l-7 7 7 7',
  close: 'M6 6l12 12M18 6L6 18',
  check: 'M5 12.5l4.5 4.5L19 7.5',
  mic: MIC,
  micOff: `${MIC}M3 3l18 18`,
  speaker: 'M4 9v6h4l5 4V5L8 9H4zM16.5 8.5a5 5 0 0 1 0 7',
  play: 'M8 5v14l11-7z',
  pause: 'M8 5v14M16 5v14',
  home: 'M4 11l8-7 8 7v9a1 1 0 0 1-1 1h-4v-6H9v6H5a1 1 0 0 1-1-1z',
  chat: 'M5 5h14a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-7l-5 4v-4H5a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2z',
  wave: 'M5 10v4M9 6v12M13 3v18M17 8v8M21 11v2',
  user: 'M16 8a4 4 0 1 1-8 0 4 4 0 0 1 8 0zM4 21a8 8 0 0 1 16 0',
  clock: `${RING}M12 7v5l3 2`,
  headphones:
    'M4 15v-3a8 8 0 0 1 16 0v3M4.5 14h1a1.5 1.5 0 0 1 1.5 1.5v4a1.5 1.5 0 0 1-1.5 1.5h-1a1.5 1.5 0 0 1-1.5-1.5v-4a1.5 1.5 0 0 1 1.5-1.5zM18.5 14h1a1.5 1.5 0 0 1 1.5 1.5v4a1.5 1.5 0 0 1-1.5 1.5h-1a1.5 1.5 0 0 1-1.5-1.5v-4a1.5 1.5 0 0 1 1.5-1.5z',
  book: 'M12 6c-2-1.5-5-2-8-2v15c3 0 6 .5 8 2 2-1.5 5-2 8-2V4c-3 0-6 .5-8 2zM12 6v15',
  pen: 'M4 20l1-5L16 4l4 4L9 19zM14 6l4 4',
  keyboard:
    'M4 6h16a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2zM6 10h.01M10 10h.01M14 10h.01M18 10h.01M7 14h10',
  flag: 'M6 21V4h12l-3 4 3 4H6',
  utensils: 'M7 3v8M5 3v5a2 2 0 0 0 4 0V3M7 11v10M17 3c-2 2-3 4.5-3 8h3v10',
  bed: 'M3 20V8M3 14h18v6M21 14a3 3 0 0 0-3-3h-7v3M8.5 11a1.5 1.5 0 1 1-3 0 1.5 1.5 0 0 1 3 0',
  pin: 'M12 21s-7-6-7-11a7 7 0 0 1 14 0c0 5-7 11-7 11zM14.5 10a2.5 2.5 0 1 1-5 0 2.5 2.5 0 0 1 5 0',
  briefcase:
    'M5 7h14a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V9a2 2 0 0 1 2-2zM9 7V5a2 2 0 0 1 2-2h2a2 2 0 0 1 2 2v2M3 13h18',
  graduation: 'M2 9l10-5 10 5-10 5zM6 11v5c0 1.5 2.7 3 6 3s6-1.5 6-3v-5',
  send: 'M3 12l18-8-6 17-3-7z',
  lock: 'M6 11h12v10H6zM8.5 11V7.5a3.5 3.5 0 0 1 7 0V11',
  warning: 'M12 3l10 18H2zM12 10v5M12 18h.01',
  info: `${RING}M12 8v4M12 16h.01`,
  globe: `${RING}M3 12h18M12 3c2.5 2.7 3.8 5.7 3.8 9s-1.3 6.3-3.8 9c-2.5-2.7-3.8-5.7-3.8-9s1.3-6.3 3.8-9z`,
  route: 'M6 19h8a4 4 0 0 0 0-8h-4a4 4 0 0 1 0-8h8',
  cards: 'M4 9h11v11H4zM8 9V5h12v11h-5',
  film: 'M4 5h16v14H4zM8 5v14M16 5v14M4 9.5h4M4 14.5h4M16 9.5h4M16 14.5h4',
  chart: 'M4 20V11M10 20V4M16 20v-7M21 20H3',
};

/**
 * Taken from the keys, so a new entry is a valid name at once. Annotating the object as a record
 * of strings would widen this to `string` and let misspelt names through.
 */
export type IconName = keyof typeof ICON_PATHS;
