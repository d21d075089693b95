/** The web port takes every scroll for a drag, also the one with which the browser brings a tapped field into view. */
export const HIDE_ON_DRAG = 'none';
