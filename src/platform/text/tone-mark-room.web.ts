/** A browser draws the marks above a text's first line by itself. */
export const toneMarkRoom = () => undefined;
