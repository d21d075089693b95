/** Width to height of comic frames, film covers and clips. */
export const COMIC_ASPECT = 20 / 11;
