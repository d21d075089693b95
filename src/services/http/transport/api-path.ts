import { ServiceError } from '../../errors';

/** A value for an address. Half an emoji, as a cut text can end in, has no escape and goes as the sign for "unknown". */
export const escaped = (value: string | number | boolean) =>
  encodeURIComponent(
    String(value).replace(/[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g, (half) =>
      half.length === 2 ? half : '\ufffd',
    ),
  );

/** One part of a gateway path. Ids can come from links; none of them may lead to another path. */
function segment(value: string | number): string {
  const text = String(value);
  if (text === '' || text === '.' || text === '..') throw new ServiceError('not_found', `no such id: "${text}"`);
  return escaped(text);
}

/**
 * A gateway path with its ids put in: apiPath`/v1/exams/${examId}/home`. It throws for an id that can't be one, so only
 * async functions call it: their callers wait for a promise that fails.
 */
export function apiPath(texts: TemplateStringsArray, ...ids: (string | number)[]): string {
  return texts.map((text, index) => (index === 0 ? text : segment(ids[index - 1] ?? '') + text)).join('');
}
