/*
 * Checks which words a learner gets for a failure, by its cause and by what they were doing. The
 * first test goes through i18n to the English sentence, so it also catches a key that leads to the
 * wrong text; the second compares bare keys, since its own texts only need to be told apart.
 */
import { i18n } from '@/core/i18n';
import { RecorderError, type RecorderErrorCode } from '@/sound/recorder/recorder-error';
import { ServiceError, type ServiceErrorCode } from './errors';
import { type Doing, failureText } from './failure-text';

const said = (failure: unknown, doing: Doing) => i18n.t(failureText(failure, doing));
const ofGateway = (code: ServiceErrorCode) => new ServiceError(code);
const ofRecorder = (code: RecorderErrorCode) => new RecorderError(code);

it.each<[unknown, Doing, RegExp]>([
  [ofGateway('network'), 'loading', /^Could not load\. Check your network/],
  [ofGateway('network'), 'sending', /^No connection/],
  [ofGateway('network'), 'recording', /^The recording was not sent/],
  [ofGateway('lane_busy'), 'recording', /^The AI voice is busy/],
  [ofGateway('lane_busy'), 'grading', /^The grader is busy/],
  [ofGateway('lane_busy'), 'loading', /^The server is busy/],
  [ofGateway('rate_limited'), 'sending', /too many times/],
  [ofGateway('too_short'), 'recording', /not said enough/],
  [ofGateway('turn_too_long'), 'recording', /^That recording could not be used/],
  [ofGateway('validation_error'), 'recording', /^That recording could not be used/],
  [ofGateway('bad_response'), 'sending', /on our side/],
  [new TypeError('undefined is not a function'), 'loading', /on our side/],
  [ofRecorder('permission'), 'recording', /^Turn on microphone access/],
  [ofRecorder('unavailable'), 'recording', /^Another app may be using the microphone/],
  [ofRecorder('silent'), 'recording', /received no sound/],
])('tells the true cause of %p while %s', (failure, doing, text) => {
  // An error of neither known class, such as the `TypeError`, is read as "server_error" and so
  // gets the sentence that blames our side.
  expect(said(failure, doing)).toMatch(text);
});

it('takes the words of a place, and the device’s judgement of a take for the gateway’s', () => {
  // Two own texts answer three of the four failures. `tooNoisy` has none itself and borrows that
  // of `audio_quality`; `bad_response` and `feature_disabled` share the our-fault text, which
  // "server_error" replaces. `silent` matches neither and keeps the usual text.
  const own = { audio_quality: 'ownSentence.quality', server_error: 'blocks.error.generic' } as const;
  const failures = [
    ofRecorder('tooNoisy'),
    ofGateway('bad_response'),
    ofGateway('feature_disabled'),
    ofRecorder('silent'),
  ];
  const [generic, silent] = ['blocks.error.generic', 'micCheck.result.silent.body'];
  const texts = failures.map((failure) => failureText(failure, 'recording', own));
  expect(texts).toEqual(['ownSentence.quality', generic, generic, silent]);
});
