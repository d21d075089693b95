/*
 * Builds a check out of the sample lesson blocks and later grades it. assemble picks blocks by the
 * kind of check, gives them their shorter times and wraps each in an open section. grade reads the
 * results that have been put into those sections since, first by skill and then overall. Both are
 * pure apart from reading the sample.
 */
import * as v from 'valibot';
import { sum } from '@/core/numbers';
import type { BlockKind, PathSkill } from '../../../constants';
import { blockResponse } from '../../../http/path/blocks.records';
import type { CheckAttempt, CheckKind, CheckResult, CheckSection } from '../../../http/path/checks.records';
import { PASS_MARK } from '../blocks/grading';
import { pathSample } from '../sample';

/** The kinds of block in a check, with the minutes for one: less than in a lesson, which also teaches. */
const MINUTES: Record<CheckKind, Readonly<Record<string, number>>> = {
  topic: { listen: 1, read: 0.5, quiz: 1 },
  stage: { listen: 8, speak: 7, read: 7, write: 8 },
  periodic: { listen: 7, write: 8 },
};
/**
 * Quiz has no entry, so its sections carry a null skill and stay out of the scores by skill.
 */
const SKILL_OF: Partial<Record<BlockKind, PathSkill>> = {
  listen: 'listening',
  speak: 'speaking',
  read: 'reading',
  write: 'writing',
};

function blocksFor(kind: CheckKind) {
  const blocks = Object.values(pathSample().blocks);
  // A topic check takes all matching blocks in the sample's order; the other kinds take one block
  // each, in the order of MINUTES.
  if (kind === 'topic') return blocks.filter((block) => Object.hasOwn(MINUTES.topic, block.kind));
  return Object.keys(MINUTES[kind]).flatMap((wanted) => {
    const ofKind = blocks.filter((block) => block.kind === wanted);
    // Prefers one unit, else takes the first of that kind. The slice gives an empty list, not
    // undefined, when there is none, so the kind is simply skipped.
    return ofKind.find(({ unit }) => unit === 'ordinals_1') ?? ofKind.slice(0, 1);
  });
}

export function assemble(id: string, kind: CheckKind, ref: string | null): CheckAttempt {
  const sections = blocksFor(kind).map((sample, index): CheckSection => {
    // Minutes are replaced before parsing, so the schema checks the new value too.
    const block = v.parse(blockResponse, { ...sample, minutes: MINUTES[kind][sample.kind] });
    return { key: `s${index + 1}`, skill: SKILL_OF[block.kind] ?? null, state: 'todo', block, result: null };
  });
  const minutes = sum(sections.map(({ block }) => block.minutes));
  return { id, kind, ref, status: 'open', minutes, sections, skippedSkills: [], result: null };
}

/** What a good check makes solid. */
const LEARNT = { id: 'L.numbers', title: 'Listening for numbers', from: 'learning', to: 'solid' } as const;

/**
 * The floor of 1 makes an empty list 0 instead of NaN.
 */
const mean = (scores: number[]) => scores.reduce((sum, score) => sum + score, 0) / Math.max(1, scores.length);
/**
 * An unanswered section still takes part in the division: 0.8 and no result give 0.4.
 */
const meanOf = (sections: CheckSection[]) => mean(sections.map(({ result }) => result?.score ?? 0));

/** A section that wasn't answered counts nothing. */
export function grade({ kind, sections }: CheckAttempt): CheckResult {
  const bySkill = Object.values(SKILL_OF).flatMap((skill) => {
    const own = sections.filter((section) => section.skill === skill);
    return own.length > 0 ? [{ skill, score: meanOf(own), previous: kind === 'periodic' ? 0.5 : null }] : [];
  });
  // Averaging by skill gives each skill the same weight: listening at 1 and 1 with writing at 0.4
  // gives 0.7, not 0.8. A topic check averages its sections, so that quizzes count.
  const score = kind === 'topic' || bySkill.length === 0 ? meanOf(sections) : mean(bySkill.map((part) => part.score));
  // Only a stage check can be passed or failed; the others report null, though a score of 0.6 or
  // more still marks the skill as learnt.
  return {
    score,
    passed: kind === 'stage' ? score >= PASS_MARK : null,
    bySkill,
    microSkillsChanged: score >= PASS_MARK ? [LEARNT] : [],
  };
}
