/*
 * Runs the reading and writing of one test in memory. Each answer moves the search one level up or
 * down, and the nearest unanswered question comes next until six are answered. Once the writing is
 * in as well, the result joins the levels found here with the listening and speaking of the graded
 * outcome. It takes the stage and priorities from the path sample.
 */
import * as v from 'valibot';
import { CEFR_LEVELS, type CefrLevel, type LearnerLevel } from '../../constants';
import { ServiceError } from '../../errors';
import { skillMapResponse } from '../../http/home/micro-skills.records';
import { overviewResponse } from '../../http/path/path.records';
import type { FourSkillsOutcome, PlacementOutcome, PlacementReading } from '../../http/placement/placement.records';
import { pathSample } from '../path/sample';
import { MOCK_READING, type ReadingItem } from './data';

const READING_LENGTH = 6;
/**
 * Only levels that have a question get a rank, so one step up or down lands on a level that can be
 * asked.
 */
const READING_LEVELS = CEFR_LEVELS.filter((level) => MOCK_READING.some(({ cefr }) => cefr === level));

const rankOf = ({ cefr }: ReadingItem) => READING_LEVELS.indexOf(cefr);

function writingLevel(text: string | null): CefrLevel {
  // Splitting leaves empty strings at the ends of padded text; the filter drops them, so blank
  // text counts 0 words.
  const words = (text ?? '').split(/\s+/).filter(Boolean).length;
  if (words < 3) return 'Pre-A1';
  if (words < 15) return 'A1';
  return words < 40 ? 'A2' : 'B1';
}

/** The reading questions and the writing task of one test with four skills. */
export function startSeries(testLevel: LearnerLevel | null) {
  const answered: { item: ReadingItem; isCorrect: boolean }[] = [];
  // null means not handed in yet; a skipped task has an entry of its own.
  let writing: { cefr: CefrLevel; graded: 'skipped' | 'estimate' } | null = null;

  /** The unanswered question nearest to this level, the easier one when two are as near. */
  function nearest(rank: number): ReadingItem | undefined {
    const distance = (item: ReadingItem) => Math.abs(rankOf(item) - rank);
    // filter makes a new array, so sorting leaves the shared pool in order. The sort is stable, so
    // ties in distance and rank keep the order of the pool.
    return MOCK_READING.filter((item) => !answered.some((answer) => answer.item === item)).sort(
      (a, b) => distance(a) - distance(b) || rankOf(a) - rankOf(b),
    )[0];
  }
  // The learner's level serves as the rank: with Pre-A1 at 0, level 2 starts at A2. An unknown
  // level starts like 1.
  let current = nearest(testLevel ?? 1);

  function reading(): PlacementReading {
    // Copied field by field to keep the answer and the level out of what the screen receives.
    const item = current && { id: current.id, passage: current.passage, stem: current.stem, options: current.options };
    return { index: answered.length, total: READING_LENGTH, done: !item, item: item ?? null };
  }

  function isReached(level: CefrLevel) {
    const answers = answered.filter(({ item }) => item.cefr === level);
    // More than half must be right: 1 of 2 isn't enough, and a level without answers isn't
    // reached.
    return 2 * answers.filter(({ isCorrect }) => isCorrect).length > answers.length;
  }

  return {
    reading,
    isWritten: () => writing !== null,
    isComplete: () => answered.length >= READING_LENGTH && writing !== null,
    answer(itemId: string, choice: string): PlacementReading {
      // Refuses a question already answered, one not asked, and anything after the last.
      if (current?.id !== itemId) throw new ServiceError('not_found');
      const isCorrect = choice === current.answer;
      answered.push({ item: current, isCorrect });
      // The rank may go past either end, such as 5 after a right B2 answer; nearest() still finds
      // the closest question left.
      current = answered.length < READING_LENGTH ? nearest(rankOf(current) + (isCorrect ? 1 : -1)) : undefined;
      return reading();
    },
    write(text: string | null) {
      writing = { cefr: writingLevel(text), graded: text === null ? 'skipped' : 'estimate' };
    },
    result({ listening, speaking }: PlacementOutcome): FourSkillsOutcome {
      // The highest level reached counts, even when a lower one was failed.
      const level = READING_LEVELS.findLast(isReached) ?? 'Pre-A1';
      const { stages } = v.parse(overviewResponse, pathSample().overview);
      // Pre-A1 and A1 lead to the first stage, higher levels to the second, or to the first if
      // there is no second.
      const stage = stages[level === 'Pre-A1' || level === 'A1' ? 0 : 1] ?? stages[0];
      const skills = v.parse(skillMapResponse, pathSample().skill_map).microSkills.slice(0, 3);
      return {
        stage: stage?.id ?? null,
        cefr: { listening, speaking, reading: level, writing: writing?.cefr ?? null },
        priorities: skills.map(({ id }) => id),
        stageInfo: stage
          ? { id: stage.id, title: stage.title, summary: stage.summary, cefrFrom: stage.cefrFrom, cefrTo: stage.cefrTo }
          : null,
        priorityInfo: skills.map(({ id, domain, title }) => ({ id, domain, title })),
        writingGraded: writing?.graded ?? null,
      };
    },
  };
}
