// 0.56 × 25 comes out a hair above 14, and must not ask for 15.
const TOLERANCE = 1e-9;

/** How many solid micro-skills pass a stage, and how many of them are still missing. */
export function needToPass({ passRatio, total, solid }: { passRatio: number; total: number; solid: number }) {
  const need = Math.max(0, Math.ceil(passRatio * total - TOLERANCE));
  return { need, left: Math.max(0, need - solid) };
}
