/*
 * Maps the id of a part to its component and hands it its share of the form or the path. The ways
 * out are passed through unchanged, except that early exit and "can't read" go to reading aloud
 * alone.
 */
import type { PlacementPart } from '@/services/http/placement/placement.records';
import type { Test } from '../whats-left';
import { AnswerQuestions } from './answer-questions';
import { ListenPick } from './listen-pick';
import type { PartActions } from './part';
import { ReadAloud } from './read-aloud';
import { ReadingPart } from './reading-part';
import { WritingPart } from './writing-part';

type TestPartProps = PartActions & { id: PlacementPart; test: Test; onEarlyExit: () => void; onCantRead: () => void };

/** One part of the test. With nothing left to do in it, it draws nothing and is done at once. */
export function TestPart({ id, test: { form, path }, onEarlyExit, onCantRead, ...actions }: TestPartProps) {
  switch (id) {
    case 'listen':
      return <ListenPick {...actions} items={form.listenPick} />;
    case 'read':
      return <ReadAloud {...actions} sentences={form.sentences} onEarlyExit={onEarlyExit} onCantRead={onCantRead} />;
    case 'answer':
      return <AnswerQuestions {...actions} questions={form.questions} />;
    case 'reading':
      // Reading and writing need the path. While it is missing nothing is mounted, so `onDone`
      // isn't called from here either.
      return path && <ReadingPart {...actions} view={path.reading} />;
    case 'writing':
      return path && <WritingPart {...actions} writing={path.writing} />;
  }
}
