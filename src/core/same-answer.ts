import { isRecord } from './is-record';
import { ownMember } from './own-member';

/** Milliseconds. A question that happens to be named like it holds a text. */
const isTimeSpent = (name: string, value: unknown) => name === 'ms' && typeof value === 'number';

/** Whether two answers, or two drafts, say the same. Neither the time spent nor the order of their members counts. */
export function isSameAnswer(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((member, place) => isSameAnswer(member, other[place]));
  }
  if (!isRecord(one) || !isRecord(other)) return one === other;
  return Object.keys({ ...one, ...other }).every((name) => {
    const [here, there] = [ownMember(one, name), ownMember(other, name)];
    return isTimeSpent(name, here ?? there) || isSameAnswer(here, there);
  });
}
