const SECONDS_PER_ITEM = 6;
/** So many silent words in a row are no accident: the whole test would rush by unheard. */
const MOST_UNHEARD = 3;

/** Where the learner stands, and how many words just before this one could not be played. */
type Walk = { index: number; unheard: number };

export const START: Walk = { index: 0, unheard: 0 };

export const afterAnswer = ({ index }: Walk): Walk => ({ index: index + 1, unheard: 0 });
export const afterSilence = ({ index, unheard }: Walk): Walk => ({ index: index + 1, unheard: unheard + 1 });
export const backToUnheard = ({ index, unheard }: Walk): Walk => ({ index: index - unheard, unheard: 0 });

export const isSilent = ({ unheard }: Walk, total: number) => unheard >= Math.min(MOST_UNHEARD, total);

export const minutesLeft = (index: number, total: number) =>
  Math.max(1, Math.ceil(((total - index) * SECONDS_PER_ITEM) / 60));
