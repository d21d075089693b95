/** A call takes only so many arguments. */
const CHUNK = 8192;

export function toBase64(bytes: Uint8Array): string {
  const chunks: string[] = [];
  for (let at = 0; at < bytes.length; at += CHUNK) {
    chunks.push(Reflect.apply(String.fromCharCode, null, bytes.subarray(at, at + CHUNK)));
  }
  // Encoded in one go: 8192 isn't a multiple of 3, so chunks encoded singly would put padding in
  // the middle.
  return btoa(chunks.join(''));
}

export function fromBase64(text: string): Uint8Array {
  const signs = atob(text);
  return new Uint8Array(signs.length).map((_, at) => signs.charCodeAt(at));
}
