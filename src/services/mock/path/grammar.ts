/*
 * Serves grammar points from the sample, grades their exercises with the answer keys, and plays a
 * listener for spoken sentences. Responses are parsed with the same schemas as the HTTP service's
 * records, so the mock's data keeps the gateway's field names. The one state is a count of spoken
 * takes, which picks what is heard next.
 */
import * as v from 'valibot';
import { ServiceError } from '../../errors';
import type { GrammarService } from '../../http/path/grammar';
import { checkResponse, pointResponse, pointsResponse, speakResponse } from '../../http/path/grammar.records';
import { delay, type Latency } from '../delay';
import { entryOf } from './entry-of';
import { gradeWithKeys, shareCorrect } from './keys';
import { pathSample } from './sample';

// The sample's sentences are English.
const LAST_LETTER = /([a-z]{2})[a-z]([^a-z]*)$/i;

/** The sentence as if the end of its last long word had been swallowed. */
function almost(sentence: string): string {
  const words = sentence.split(' ');
  const at = words.findLastIndex((word, index) => index > 0 && LAST_LETTER.test(word));
  return words.map((word, index) => (index === at ? word.replace(LAST_LETTER, '$1$2') : word)).join(' ');
}

/** What is heard, in turn, whatever was said. */
const outcomesOf = (say: string) => [
  { transcript: say, pron: { score: 86 }, structure: 'ok', fix: null, hint_code: null },
  { transcript: almost(say), pron: { score: 78 }, structure: 'near', fix: say, hint_code: 'almost' },
  { transcript: say.split(' ')[0], pron: null, structure: 'off', fix: say, hint_code: 'follow_frame' },
];

export function createMockGrammar({ latencyMs = 250 }: Latency = {}): GrammarService {
  // Shared by all points and frames of this service, so the turn moves on whichever sentence is
  // spoken.
  let takes = 0;
  return {
    async points() {
      await delay(latencyMs);
      return v.parse(pointsResponse, pathSample().grammar_points);
    },
    async point(pointId) {
      await delay(latencyMs);
      return v.parse(pointResponse, entryOf(pathSample().grammar, pointId));
    },
    async check(pointId, exercises) {
      await delay(latencyMs);
      // The whole set is graded first, then cut down to the exercises that were sent, so that one
      // exercise can be checked alone. The score is worked out anew from those, and is 0 if none
      // is left.
      const graded = gradeWithKeys(`grammar/${pointId}`, exercises);
      const items = graded.items.filter(({ key }) => Object.hasOwn(exercises, key));
      return v.parse(checkResponse, { score: shareCorrect(items, 0), items });
    },
    async speak(pointId, frameIndex) {
      await delay(latencyMs);
      const frame = entryOf(pathSample().grammar, pointId).speak[frameIndex];
      // An index outside the frames gives undefined. It is refused before the count goes up, so it
      // uses no turn.
      if (!frame) throw new ServiceError('not_found');
      const outcomes = outcomesOf(frame.say);
      // Takes 0, 1 and 2 give 'ok', 'near' and 'off'; take 3 is 'ok' again.
      const outcome = outcomes[takes % outcomes.length];
      takes += 1;
      return v.parse(speakResponse, outcome);
    },
  };
}
