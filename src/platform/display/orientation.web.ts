/** A browser locks only pages that fill the screen, so it keeps turning. */
export const lockUprightPortrait = async () => {};

export const allowRotation = async () => {};
