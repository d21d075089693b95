/*
 * Holds check attempts in memory and leads each from start, through one answer a section, to a
 * graded result. Grading of a section is left to a private mock of the blocks service, whose unit
 * progress is replaced by the progress of the check. The last score of each check outlives its
 * attempt and decides, with any open attempt, what next reports over the sample's figures.
 * Attempts are replaced by changed copies, never edited in place, so an object handed out earlier
 * stays as it was.
 */
import * as v from 'valibot';
import { ServiceError } from '../../../errors';
import type { ChecksService } from '../../../http/path/checks';
import type { CheckAttempt, CheckKind } from '../../../http/path/checks.records';
import { pathChecks } from '../../../http/path/path.records';
import { delay, type Latency } from '../../delay';
import { createMockBlocks } from '../blocks';
import { PASS_MARK } from '../blocks/grading';
import { pathSample } from '../sample';
import { assemble, grade } from './assemble';

/**
 * A missing ref becomes an empty tail: 'topic:numbers' for a topic, 'periodic:' for the periodic
 * check.
 */
const nameOf = (kind: CheckKind, ref: string | null) => `${kind}:${ref ?? ''}`;

export function createMockChecks({ latencyMs = 250 }: Latency = {}): ChecksService {
  // No latency here, since submit waits for its own delay once the grading is over.
  const blocks = createMockBlocks({ latencyMs: 0 });
  const attempts = new Map<string, CheckAttempt>();
  const lastScores = new Map<string, number>();
  // Counts starts and never goes down, so a restarted check can't get the id of the attempt it
  // replaces.
  let begun = 0;

  // There is at most one match, because start either returns the open attempt or deletes it before
  // it keeps a new one.
  const openOne = (kind: CheckKind, ref: string | null) =>
    [...attempts.values()].find((attempt) => attempt.status === 'open' && attempt.kind === kind && attempt.ref === ref);

  function find(id: string) {
    const attempt = attempts.get(id);
    if (!attempt) throw new ServiceError('not_found');
    return attempt;
  }
  function keep(attempt: CheckAttempt) {
    attempts.set(attempt.id, attempt);
    return attempt;
  }
  // An unknown attempt or key is not_found; an answered section, or any section of a graded
  // attempt, is section_closed.
  function openSection(id: string, key: string) {
    const attempt = find(id);
    const section = attempt.sections.find((candidate) => candidate.key === key);
    if (!section) throw new ServiceError('not_found');
    if (section.state === 'done' || attempt.status !== 'open') throw new ServiceError('section_closed');
    return { attempt, section };
  }
  // Below the pass mark the spread adds nothing and the sample's own state stands. A check without
  // a score counts as 0, and a later, lower score takes 'passed' away again.
  const standing = (kind: CheckKind, ref: string) => ({
    ...((lastScores.get(nameOf(kind, ref)) ?? 0) >= PASS_MARK && { state: 'passed' as const }),
    attemptId: openOne(kind, ref)?.id ?? null,
  });

  return {
    async next() {
      await delay(latencyMs);
      const { topics, stage } = v.parse(pathChecks, pathSample().overview.checks);
      return {
        topics: topics.map((check) => ({ ...check, ...standing('topic', check.topic) })),
        stage: stage && { ...stage, ...standing('stage', stage.stage) },
        periodic: {
          due: !lastScores.has(nameOf('periodic', null)),
          dueAt: null,
          attemptId: openOne('periodic', null)?.id ?? null,
        },
      };
    },
    async start(kind, given, restart = false) {
      await delay(latencyMs);
      const ref = kind === 'periodic' ? null : (given ?? pathSample().overview.stage);
      const open = openOne(kind, ref);
      if (open && !restart) return open;
      // Removed rather than marked, so the old id is not_found from now on. Scores of finished
      // attempts stay.
      if (open) attempts.delete(open.id);
      begun += 1;
      return keep(assemble(`mock-check-${begun}`, kind, ref));
    },
    async get(id) {
      await delay(latencyMs);
      return find(id);
    },
    async submit(id, key, kind, answer, seconds) {
      const { block } = openSection(id, key).section;
      const graded = await blocks.submit(block.unit, block.id, kind, answer, seconds);
      // Another answer may have come in during the grading.
      const { attempt, section } = openSection(id, key);
      // The section being answered isn't marked done in the list yet, hence the 1: the first
      // answer gives 0 + 1.
      const blocksDone = attempt.sections.filter(({ state }) => state === 'done').length + 1;
      const blocksTotal = attempt.sections.length;
      const result = {
        ...graded,
        feedback: graded.feedback && { ...graded.feedback, rewrite: false, previousScore: null },
        unit: { blocksDone, blocksTotal, done: blocksDone >= blocksTotal },
      };
      const answered = { ...section, state: 'done' as const, result };
      // The section is matched by identity, which works because it was read from this same attempt
      // after the grading. A section from before the await might no longer be in the list.
      keep({ ...attempt, sections: attempt.sections.map((other) => (other === section ? answered : other)) });
      // The answer is stored before the wait, so a second one sent meanwhile is already refused.
      await delay(latencyMs);
      return result;
    },
    async finish(id) {
      await delay(latencyMs);
      const attempt = find(id);
      // Finishing twice returns the graded attempt and leaves the last score alone.
      if (attempt.status !== 'open') return attempt;
      const result = grade(attempt);
      lastScores.set(nameOf(attempt.kind, attempt.ref), result.score);
      return keep({ ...attempt, status: 'graded', result });
    },
  };
}
