/** A recording of one text of the spoken guide. It fits only while the guide still says exactly that text. */
export type GuideClip = { text: string; url: string | null };
