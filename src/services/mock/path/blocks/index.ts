/*
 * Serves the sample blocks of a unit and grades answers to them. A unit id and a block id join
 * into a ref, which finds the block, its keys and its place in the unit's progress. Submitting
 * picks a grader by kind, records the attempt, and parses the result with the schema of the HTTP
 * layer, as get does with the block. Attempts and submitted refs live in the closure, so each new
 * mock starts from nothing.
 */
import * as v from 'valibot';
import type { BlockKind } from '../../../constants';
import type { BlocksService } from '../../../http/path/blocks';
import { blockResponse, blockResultResponse } from '../../../http/path/blocks.records';
import type { BlockAnswer } from '../../../http/path/blocks-attempt.records';
import { delay, type Latency } from '../../delay';
import { entryOf } from '../entry-of';
import { pathSample } from '../sample';
import type { SampleBlock } from '../sample/pieces';
import { mockGradeScript } from '../script/graders';
import { mockGradeSpeak, mockGradeWrite } from './ai-graders';
import type { Grading } from './grading';
import {
  mockGradeGrammar,
  mockGradeLink,
  mockGradeQuestions,
  mockGradeSound,
  mockGradeSpell,
  mockGradeVocab,
} from './machine-graders';

/**
 * Mapped over BlockKind, so a new kind without a grader fails to compile.
 */
type Graders = { [Kind in BlockKind]: (answer: BlockAnswer<Kind>) => Grading };

function blockAt(ref: string) {
  const { script_blocks, blocks } = pathSample();
  // On a shared ref the entry in blocks wins, being spread last.
  return entryOf({ ...script_blocks, ...blocks }, ref);
}

function gradersOf(ref: string, sample: SampleBlock): Graders {
  const block = v.parse(blockResponse, sample);
  // The table's own list, not the parsed copy: a grader may know its block by it.
  const skills = sample.micro_skills;
  const questions = (answer: BlockAnswer<'quiz'>) => mockGradeQuestions(ref, answer);
  return {
    listen: questions,
    read: questions,
    quiz: questions,
    // The whole table is built for any block, so kind is tested to reach its own fields; the empty
    // fallbacks serve the entries that don't apply.
    vocab: (answer) => mockGradeVocab(block.kind === 'vocab' ? block.collocations : [], skills, answer),
    grammar: (answer) => mockGradeGrammar(block.kind === 'grammar' ? block.point : '', skills, answer),
    write: (answer) => mockGradeWrite(skills, answer),
    speak: () => mockGradeSpeak(skills, block.kind === 'speak' ? block.targetWords : []),
    sound: (answer) => mockGradeSound(ref, skills, answer),
    spell: (answer) => mockGradeSpell(ref, skills, answer),
    link: (answer) => mockGradeLink(ref, skills, answer),
    handwrite: (answer) => mockGradeScript(skills, answer),
    typing: (answer) => mockGradeScript(skills, answer),
  };
}

export function createMockBlocks({ latencyMs = 250 }: Latency = {}): BlocksService {
  let attempts = 0;
  // A set, so that repeating a block doesn't raise blocks_done. A failed answer counts as done
  // too.
  const submitted = new Set<string>();

  function progressOf(unitId: string) {
    // The slash keeps a unit 'a_1' from also claiming the blocks of 'a_10'. Script blocks aren't
    // counted.
    const refs = Object.keys(pathSample().blocks).filter((ref) => ref.startsWith(`${unitId}/`));
    const done = refs.filter((ref) => submitted.has(ref)).length;
    return { blocks_done: done, blocks_total: refs.length, done: done === refs.length };
  }

  return {
    async get(unitId, blockId) {
      await delay(latencyMs);
      return v.parse(blockResponse, blockAt(`${unitId}/${blockId}`));
    },
    async submit(unitId, blockId, kind, answer) {
      await delay(latencyMs);
      const ref = `${unitId}/${blockId}`;
      const block = blockAt(ref);
      // Runs before anything is recorded: a grader that throws leaves attempts and progress as
      // they were.
      const grading = gradersOf(ref, block)[kind](answer);
      attempts += 1;
      // Has to come before progressOf, or the unit's last block would never report the unit as
      // done.
      submitted.add(ref);
      return v.parse(blockResultResponse, {
        ...grading,
        attempt_id: `mock-${attempts}`,
        grading: block.grading,
        unit: progressOf(unitId),
      });
    },
  };
}
