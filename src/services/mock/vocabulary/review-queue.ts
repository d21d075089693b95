/*
 * Serves a review queue of grammar and sound cards, grammar points to relearn and weak skills.
 * `sampleQueue` supplies the full set in the snake_case form of the gateway, and `view` removes
 * what has been dealt with and parses the rest with the response schema. `answer` and `relearn`
 * only add ids to two sets, which the next `view` reads. Those sets belong to one created service,
 * so a new one starts with the full queue.
 */
import * as v from 'valibot';
import { blockResultResponse } from '../../http/path/blocks.records';
import type { ReviewQueueService } from '../../http/vocabulary/review-queue';
import { reviewQueueResponse } from '../../http/vocabulary/review-queue.records';
import { delay, type Latency } from '../delay';
import { mockGradeGrammar } from '../path/blocks/machine-graders';
import { say } from '../say';

function sampleQueue() {
  // One grammar point feeds three places: its card, the relearn list and the title of the weak
  // skill. Sharing the object keeps their texts and count the same.
  const plural = {
    point: 'plural_s',
    title: say('Plural nouns with -s', 'Danh từ số nhiều thêm -s'),
    count: 3,
    example: 'I have two brother.',
  };
  // The cards differ in their payload, which goes with `kind`. The due time is the same for all,
  // so it is added at the end.
  const cards = [
    {
      id: 'g_mock_plural',
      kind: 'grammar',
      grammar: {
        point: plural.point,
        point_title: plural.title,
        wrong: plural.example,
        right: 'I have two brothers.',
        why: say(
          'For two or more, a noun that can be counted takes -s.',
          'Từ hai trở lên, danh từ đếm được phải thêm -s.',
        ),
        count: plural.count,
      },
    },
    {
      id: 'g_mock_ordinal',
      kind: 'grammar',
      grammar: {
        point: 'ordinal_dates',
        point_title: say('Dates with ordinal numbers', 'Số thứ tự khi nói ngày'),
        wrong: 'My birthday is on the three of May.',
        right: 'My birthday is on the third of May.',
        why: say(
          'A date takes an ordinal number: first, second, third.',
          'Ngày trong tháng dùng số thứ tự: first, second, third.',
        ),
        count: 1,
      },
    },
    { id: 's_θ', kind: 'sound', sound: { phoneme: 'θ', word: 'think', audio_url: null } },
  ].map((card) => ({ ...card, due_at: '2026-11-21T08:00:00.000Z' }));
  const weak = [
    {
      micro_skill: 'L.numbers',
      title: say('Hearing numbers and times', 'Nghe số và giờ'),
      domain: 'listening',
      action: { kind: 'library', ref: 'lib_bus_times' },
    },
    {
      micro_skill: 'G.plural_s',
      title: plural.title,
      domain: 'grammar',
      action: { kind: 'practice', ref: 'G.plural_s' },
    },
  ];
  return { cards, relearn: [plural], weak };
}

export function createMockReviewQueue({ latencyMs = 250 }: Latency = {}): ReviewQueueService {
  // Ids of cards that were answered, rightly or wrongly. An id that occurs twice or matches no
  // card does no harm.
  const answeredCardIds = new Set<string>();
  // Points whose exercises were passed. This is separate from the cards: passing 'plural_s' leaves
  // the card 'g_mock_plural' in the queue until it is answered.
  const relearnt = new Set<string>();

  function view() {
    const sample = sampleQueue();
    // Cards are filtered before they are counted, so the counts match what is left. With
    // 'g_mock_plural' answered, grammar falls from 2 to 1 and sounds stays at 1.
    const cards = sample.cards.filter(({ id }) => !answeredCardIds.has(id));
    const countOf = (kind: string) => cards.filter((card) => card.kind === kind).length;
    // The queue holds no word cards, so the number of words is fixed and answers don't lower it.
    const counts = { words: 6, grammar: countOf('grammar'), sounds: countOf('sound') };
    const relearn = sample.relearn.filter(({ point }) => !relearnt.has(point));
    // Parsing throws if the sample no longer fits the schema. It also completes the record:
    // `chars` isn't set here, yet callers get it as 0.
    return v.parse(reviewQueueResponse, { counts, minutes: 3, cards, relearn, weak: sample.weak });
  }

  return {
    async queue() {
      await delay(latencyMs);
      return view();
    },
    async answer(items) {
      await delay(latencyMs);
      // The ids must be recorded before `view` runs below, or the returned counts would still
      // include these cards.
      for (const { cardId } of items) answeredCardIds.add(cardId);
      return { reviewed: items.length, counts: view().counts };
    },
    async relearn(point, answer) {
      await delay(latencyMs);
      // The skill id is the point with a prefix, 'G.plural_s' for 'plural_s', the same form as in
      // the list of weak skills.
      const graded = mockGradeGrammar(point, [`G.${point}`], answer);
      // A failed attempt records nothing, so the point stays in the relearn list and can be tried
      // again.
      if (graded.passed) relearnt.add(point);
      return v.parse(blockResultResponse, { ...graded, attempt_id: `mock-relearn-${point}`, grading: 'machine' });
    },
  };
}
