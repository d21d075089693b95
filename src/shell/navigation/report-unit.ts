let held: string | null = null;

/** The unit of the learning path whose block is on screen, for a problem report that is sent from it. */
export const reportUnit = {
  get: () => held,
  set(unit: string) {
    held = unit;
  },
  /** A block that closes late must not take the unit away from the one that opened after it. */
  clear(unit: string) {
    if (held === unit) held = null;
  },
};
