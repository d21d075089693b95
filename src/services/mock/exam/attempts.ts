/*
 * Keeps exam attempts in memory and runs the clocks of their sections. start builds an attempt
 * from fresh sections, changeSection replaces one of them, and closeSection grades one, marks it
 * done and lets the next clock start. Attempts are copied and stored again, not altered in place.
 * They hold answers and transcripts in full, so what goes to the learner has to pass through view.
 */
import { ServiceError } from '../../errors';
import type { ExamAttempt, ExamSection } from '../../http/exam/exam-attempt.records';
import type { ExamItem } from './data/items';
import { SECTIONS } from './data/sections';

export type Attempts = ReturnType<typeof createAttempts>;
type SectionChange = (section: ExamSection) => ExamSection;

/** A level check counts active time. Otherwise a section's clock starts when it becomes the first open one. */
function arm(kind: ExamAttempt['kind'], sections: readonly ExamSection[]): ExamSection[] {
  const running = sections.find(({ status }) => status === 'open');
  return sections.map((section) => {
    if (section.minutes <= 0) return section;
    if (kind === 'diagnostic') return { ...section, pausable: true, deadlineAt: null };
    // A deadline that is already set stays, so arming again does not give more time. Sections
    // behind the first open one wait, even if that one has no time limit.
    if (section !== running || section.deadlineAt) return section;
    return { ...section, deadlineAt: new Date(Date.now() + section.minutes * 60_000).toISOString() };
  });
}

/**
 * Listening loses its transcript lines besides the review, since they would give the answers away.
 * Skills other than reading and listening pass unchanged.
 */
function withoutKey(section: ExamSection): ExamSection {
  if (section.skill === 'reading') return { ...section, review: null };
  if (section.skill !== 'listening') return section;
  return { ...section, review: null, parts: section.parts.map((part) => ({ ...part, lines: null })) };
}

/** A test keeps its answers and transcripts to itself until it is finished. */
export function view(attempt: ExamAttempt): ExamAttempt {
  if (attempt.kind === 'lesson' || attempt.status === 'finished') return attempt;
  return { ...attempt, sections: attempt.sections.map(withoutKey) };
}

export const sectionOf = (attempt: ExamAttempt | undefined, key: string) =>
  attempt?.sections.find((section) => section.key === key);

/** The learner's attempts, in the order in which they were started. */
export function createAttempts(idPrefix: string) {
  // A map keeps a key's place when its value is replaced, so storing a changed attempt does not
  // move it.
  const attempts = new Map<string, ExamAttempt>();
  // Goes up only, so a removed attempt's id is not used again.
  let counter = 0;

  const all = () => [...attempts.values()];

  function store(attempt: ExamAttempt) {
    attempts.set(attempt.id, attempt);
    return attempt;
  }

  function get(id: string) {
    const attempt = attempts.get(id);
    if (!attempt) throw new ServiceError('not_found');
    return attempt;
  }

  // An unknown attempt throws 'not_found', but an unknown key changes no section and raises no
  // error.
  function changeSection(id: string, key: string, change: SectionChange) {
    const attempt = get(id);
    const sections = attempt.sections.map((section) => (section.key === key ? change(section) : section));
    return store({ ...attempt, sections });
  }

  return {
    get,
    store,
    changeSection,
    find: (id: string) => attempts.get(id),
    open: () => all().filter(({ status }) => status === 'open'),
    // Takes in every status but 'open', whereas view waits for 'finished' itself.
    finished: () => all().filter(({ status }) => status !== 'open'),
    remove: (id: string) => attempts.delete(id),
    start({ itemId, kind, title, sections }: ExamItem) {
      counter += 1;
      const fresh = sections.map((name) => SECTIONS[name]());
      return store({
        id: `${idPrefix}-${counter}`,
        kind,
        itemId,
        title,
        status: 'open',
        sections: arm(kind, fresh),
        result: null,
      });
    },
    closeSection(id: string, key: string, grade: SectionChange) {
      // 'done' comes after the spread, so it wins over the status that grade returns. It must be
      // stored before arm runs, or this section would still count as the first open one.
      const attempt = changeSection(id, key, (section) => ({ ...grade(section), status: 'done' }));
      return store({ ...attempt, sections: arm(attempt.kind, attempt.sections) });
    },
  };
}
