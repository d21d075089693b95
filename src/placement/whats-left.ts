import type { PlacementForm, PlacementPart, PlacementPath } from '@/services/http/placement/placement.records';
import type { PlacementEntries } from './placement-queue';

type Items = readonly { id: string }[];

/** The test that a learner was given. Only the one with four skills has a path. */
export type Test = { form: PlacementForm; path: PlacementPath | null };

const isLeft = (id: string, entries: PlacementEntries) => !entries.has(id) || entries.get(id)?.status === 'rejected';

/** The place of the first item that is unanswered or was refused; -1 when there is none. */
export const firstLeft = (items: Items, entries: PlacementEntries) => items.findIndex(({ id }) => isLeft(id, entries));

/** The place of the next item to record: those that were refused come after all that are new. */
export function nextToRead(items: Items, from: number, entries: PlacementEntries): number | null {
  const find = (isWanted: (id: string) => boolean) => items.findIndex(({ id }, place) => place >= from && isWanted(id));
  const fresh = find((id) => !entries.has(id));
  const place = fresh >= 0 ? fresh : find((id) => isLeft(id, entries));
  return place >= 0 ? place : null;
}

export function queueSummary(entries: PlacementEntries) {
  const counts = { sending: 0, rejected: 0, failed: 0 };
  for (const { status } of entries.values()) if (status !== 'saved') counts[status] += 1;
  return counts;
}

/** The parts of the test for a level, without those that four skills add. */
function partsFor(level: number | null): PlacementPart[] {
  if (level === 0 || level === 1) return ['listen'];
  return level === 3 ? ['read', 'answer'] : ['read'];
}

export const partsOf = ({ form, path }: Test) => (path?.parts.length ? path.parts : partsFor(form.testLevel));

const itemsOf = (part: 'listen' | 'read' | 'answer', form: PlacementForm): Items =>
  ({ listen: form.listenPick, read: form.sentences, answer: form.questions })[part];

export const hasItems = (part: PlacementPart, { form, path }: Test) =>
  part === 'reading' || part === 'writing' ? path !== null : itemsOf(part, form).length > 0;

/** The parts that still need the learner, in their order. After an early exit nothing more is said aloud. */
export function partsLeft(test: Test, entries: PlacementEntries, isExitAccepted: boolean): PlacementPart[] {
  const { form, path } = test;
  return partsOf(test).filter((part) => {
    if (part === 'reading') return path !== null && !path.reading.done && path.reading.item !== null;
    if (part === 'writing') return path !== null && !path.writing.done;
    if (isExitAccepted && part !== 'listen') return false;
    return firstLeft(itemsOf(part, form), entries) >= 0;
  });
}
