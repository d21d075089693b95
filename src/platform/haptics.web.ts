/** Browsers on computers can't vibrate, and on phones a page that does is a nuisance. */
export const tick = () => {};
export const successTick = () => {};
