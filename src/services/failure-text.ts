import type { ParseKeys } from 'i18next';
import { RecorderError, type RecorderErrorCode } from '@/sound/recorder/recorder-error';
import { ServiceError, type ServiceErrorCode } from './errors';

/** "grading" is that of a text, and "recording" all of a take: from the microphone to its grade. */
export type Doing = 'loading' | 'sending' | 'grading' | 'recording';

/** Why something came to nothing, as the gateway says or the recorder. */
type Cause = ServiceErrorCode | RecorderErrorCode;

const OUR_FAULT = 'me.deleteFailed.other';
const SERVER_BUSY = 'practiceGen.error.busy';

/** What a learner is told, whatever they were doing, or by what that was. */
const TEXTS = {
  network: {
    loading: 'common.loadFailed',
    sending: 'blocks.error.network',
    grading: 'blocks.error.network',
    recording: 'vocab.say.problem.network',
  },
  bad_response: OUR_FAULT,
  server_error: OUR_FAULT,
  not_implemented: OUR_FAULT,
  maintenance: 'gate.maintenance.body',
  app_update_required: 'gate.update.bodyNoLink',
  lane_busy: {
    loading: SERVER_BUSY,
    sending: SERVER_BUSY,
    grading: 'grammar.error.lane_busy',
    recording: 'errors.lane_busy',
  },
  rate_limited: 'auth.error.rate_limited',
  feature_disabled: OUR_FAULT,
  conversation_finished: 'conversation.finished',
  floor_locked: 'conversation.floorLocked',
  path_locked: 'unit.lockedTitle',
  l1_equals_target: 'selfLevel.rejected',
  not_found: 'exam.errors.unknown',
  validation_error: {
    loading: 'exam.errors.unknown',
    sending: 'blocks.error.validation_error',
    grading: 'blocks.error.validation_error',
    recording: 'exam.attempt.takeRefused',
  },
  section_closed: 'exam.attempt.closed',
  grading_in_progress: 'exam.errors.grading',
  too_short: {
    loading: OUR_FAULT,
    sending: 'blockWrite.needsMore',
    grading: 'blockWrite.needsMore',
    recording: 'exam.attempt.tooLittleSpeech',
  },
  turn_too_long: 'exam.attempt.takeRefused',
  audio_quality: 'errors.audio_quality',
  unauthorized: OUR_FAULT,
  invalid_code: 'auth.error.invalid',
  code_expired: 'auth.error.expired',
  account_suspended: 'auth.error.suspended',

  permission: 'onboarding.mic.deniedMessage',
  unavailable: 'micCheck.result.error.body',
  silent: 'micCheck.result.silent.body',
  interrupted: 'conversation.voice.interrupted',
  cancelled: 'conversation.voice.interrupted',
  tooShort: 'lab.tooShort',
  endedTooSoon: 'placementV2.answer.tooShort',
  tooQuiet: 'errors.audio_quality',
  tooNoisy: 'errors.audio_quality',
} as const satisfies Record<Cause, ParseKeys | Record<Doing, ParseKeys>>;

const TITLES = {
  permission: 'onboarding.mic.deniedTitle',
  unavailable: 'micCheck.result.error.title',
  silent: 'micCheck.result.silent.title',
} as const satisfies { [Code in RecorderErrorCode]?: ParseKeys };

type Leaf<Text> = Text extends string ? Text : Text[keyof Text];
export type FailureText = Leaf<(typeof TEXTS)[Cause]>;

/** The texts of a place that has its own for some causes. */
export type OwnTexts<Key extends ParseKeys> = { readonly [Code in Cause]?: Key };

/**
 * What the learner is told of a failure: its true cause, wherever it occurs. What neither the gateway nor the recorder
 * names is our fault. The place's text for "server_error" then holds for all such causes.
 */
export function failureText<Key extends ParseKeys = never>(
  failure: unknown,
  doing: Doing,
  own: OwnTexts<Key> = {},
): Key | FailureText {
  if (failure instanceof RecorderError) {
    const { code } = failure;
    // The device judges a take as the gateway does.
    const isPoor = code === 'tooQuiet' || code === 'tooNoisy';
    return own[code] ?? (isPoor ? own.audio_quality : undefined) ?? TEXTS[code];
  }
  const code = failure instanceof ServiceError ? failure.code : 'server_error';
  const text = TEXTS[code];
  const usual = typeof text === 'string' ? text : text[doing];
  return own[code] ?? (usual === OUR_FAULT ? own.server_error : undefined) ?? usual;
}

/** What stands above the text where there is room for a title: only a microphone has one. */
export const failureTitle = (failure: unknown) =>
  failure instanceof RecorderError
    ? (TITLES as OwnTexts<(typeof TITLES)[keyof typeof TITLES]>)[failure.code]
    : undefined;
