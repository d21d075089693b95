/** A position below `count` that looks random, and is the same for the same text. */
export function pickBy(text: string, count: number): number {
  let hash = 0;
  for (let at = 0; at < text.length; at += 1) hash = (Math.imul(hash, 31) + text.charCodeAt(at)) | 0;
  return Math.abs(hash) % count;
}
