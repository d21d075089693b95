/*
 * Grades the answers that can be checked against a key or a score already given. Most graders turn
 * the answer into items, each with a key and whether it is correct, and leave score, pass and
 * micro-skill counts to byItems. Expected values are looked up by ref in the sample's key tables;
 * vocabulary works from the block's own collocations instead. Nothing is remembered between
 * answers.
 */
import { ownMember } from '@/core/own-member';
import { getConfig } from '@/core/remote-config';
import { diffSpelling, normSpelling, wrongPositions } from '@/core/spelling-diff';
import type { PathBlockOf } from '../../../http/path/blocks.records';
import type { BlockAnswer } from '../../../http/path/blocks-attempt.records';
import { say } from '../../say';
import { gradeWithKeys } from '../keys';
import { pathSample } from '../sample';
import { byItems, type Grading, outOfFour, PASS_MARK } from './grading';

/**
 * A block without keys gives an empty object, so graders fall back to empty lists instead of
 * failing.
 */
const blockKeyOf = (ref: string) => ownMember(pathSample().block_keys, ref) ?? {};

export function mockGradeQuestions(ref: string, { answers }: BlockAnswer<'quiz'>): Grading {
  const graded = gradeWithKeys(ref, answers);
  return { ...graded, passed: graded.score >= PASS_MARK, feedback: null };
}

/** By the exercises alone: the samples don't judge what was said or written, and say so. */
export function mockGradeGrammar(
  pointId: string,
  microSkills: readonly string[],
  answer: BlockAnswer<'grammar'>,
): Grading {
  // Only the items are taken over, to be counted again for this block's micro-skills. The 1 keeps
  // those skills in the result, at 0 of 0, when there are no exercises.
  const graded = byItems(microSkills, gradeWithKeys(`grammar/${pointId}`, answer.exercises).items, 1);
  const summary = say(
    'Sample feedback: the task is done. Sample data corrects no sentences.',
    'Nhận xét mẫu: bạn đã làm xong bài viết. Dữ liệu mẫu không chữa câu.',
  );
  return { ...graded, feedback: answer.text ? { summary, fixes: [] } : null };
}

export function mockGradeVocab(
  collocations: PathBlockOf<'vocab'>['collocations'],
  microSkills: readonly string[],
  answer: BlockAnswer<'vocab'>,
): Grading {
  const words = answer.words.map(({ id, correct }) => ({ key: id, correct }));
  // An answer without collocations isn't graded on them at all; once the list is there, each
  // phrase left out counts as wrong.
  const phrases = (answer.collocations ? collocations : []).flatMap(({ text, blank, choices }) => {
    if (!blank || choices.length < 2) return [];
    // The right choice is the one that rebuilds the full text: for 'make a decision' with the
    // blank '___ a decision' it is 'make'. If none does, fitting is null and no choice can be
    // correct.
    const fitting = choices.find((choice) => blank.replace('___', choice) === text) ?? null;
    const given = answer.collocations?.find((chosen) => chosen.text === text)?.choice ?? null;
    return [{ key: `colloc:${text}`, correct: given !== null && given === fitting, given, answer: fitting }];
  });
  return byItems(microSkills, [...words, ...phrases], 1);
}

export function mockGradeLink(_ref: string, microSkills: readonly string[], answer: BlockAnswer<'link'>): Grading {
  // An answer without a score gets full marks, and linking passes at any score: 0.3 still passes,
  // but counts as 1 of 4.
  const score = answer.score ?? 1;
  return { score, passed: true, micro_skills: outOfFour(microSkills, score), items: [], feedback: null };
}

export function mockGradeSound(ref: string, microSkills: readonly string[], answer: BlockAnswer<'sound'>): Grading {
  // Walks the key, not the answer: a word left unsorted is wrong, and a word the key doesn't know
  // is ignored.
  const sorted = Object.entries(blockKeyOf(ref).sort ?? {}).map(([word, group]) => {
    const given = answer.sort[word] ?? null;
    return { key: `sort:${word}`, correct: given === group, given, answer: group };
  });
  // Copied first because sort works in place and would reorder the caller's answer. Takes without
  // a score are dropped, so they count neither for nor against.
  const said = [...answer.say]
    .sort((a, b) => a.index - b.index)
    .flatMap(({ index, score }) =>
      score === null
        ? []
        : [{ key: `say:${index}`, correct: score >= getConfig().scoreNearMin, given: String(Math.round(score)) }],
    );
  return byItems(microSkills, [...sorted, ...said], 0);
}

/**
 * Names the first swapped pair of letters that belong to one group. The letters are put in
 * capitals before the comparison, so the groups must hold capitals.
 */
function confusionIn(given: string, expected: string, groups: readonly string[][]) {
  const pair = diffSpelling(normSpelling(given), normSpelling(expected))
    .swaps.map((swap) => swap.map((letter) => letter.toUpperCase()))
    .find((swap) => groups.some((group) => swap.every((letter) => group.includes(letter))));
  return pair ? { code: 'confusable', params: { given: pair[0], expected: pair[1] } } : null;
}

export function mockGradeSpell(ref: string, microSkills: readonly string[], answer: BlockAnswer<'spell'>): Grading {
  const { typed = [], confusables = [] } = blockKeyOf(ref);
  // Matched by position, so a missing entry must keep its slot. Entries beyond the key are
  // ignored.
  const items = typed.map((expected, index) => {
    const entered = answer.typed[index];
    // Blank input counts as not given; other input keeps its spaces, so the learner sees what was
    // typed.
    const given = entered?.trim() ? entered : null;
    return {
      key: String(index),
      correct: normSpelling(given) === normSpelling(expected),
      given,
      answer: expected,
      wrong: wrongPositions(given, expected),
      hint: given === null ? null : confusionIn(given, expected, confusables),
    };
  });
  return byItems(microSkills, items, 0);
}
