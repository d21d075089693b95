/*
 * Turns a fetched record of unknown shape into a complete RemoteConfig, and lays one target
 * language's grading thresholds over it. Both jobs walk the WIRE table, which ties a wire key to a
 * field and a check, and write what passes into a copy. Single values come first, then the pairs
 * whose order matters, since a pair can break although both halves pass. A refused value leaves
 * the one underneath standing: the default in a merge, the record's own in an overlay.
 */
import { isVersion } from './app-version';
import { isRecord } from './is-record';
import { DEFAULT_TARGET } from './target';

/**
 * Must survive a trip through JSON, since copyOf clones it that way, and may nest only one level
 * deep, since writeField splits a path into two names.
 */
export type RemoteConfig = {
  scoreGoodMin: number;
  scoreNearMin: number;
  minErrorConfidence: number;
  prosodySlopeThreshold: number;
  audio: { maxNoiseDb: number; minSpeechDb: number; minSnrDb: number; minDurationMs: number; quietNoiseDb: number };
  minHoldMs: number;
  voice: {
    autoListen: boolean;
    endSilenceMs: number;
    endSilencePatientMs: number;
    noSpeechS: number;
    maxSpeechS: number;
    speechMarginDb: number;
    minSpeechMs: number;
  };
  slowRate: number;
  listeningSpeeds: number[];
  labReadAloudMaxS: number;
  turnMaxS: number;
  liveUpload: { enabled: boolean; chunkMs: number };
  liveText: 'off' | 'after' | 'during';
  otpResendMinS: number;
  httpTimeoutMs: number;
  httpSlowTimeoutMs: number;
  laneBusyRetryMs: number;
  defaultReminderTime: string;
  flags: { maintenance: boolean; conversation: boolean; appleLogin: boolean; googleLogin: boolean };
  minVersion: string;
  latestVersion: string;
  updateUrl: { ios: string; android: string };
  otaReloadBefore: string;
  targetsEnabled: string[];
  guide: { enabled: boolean; autoRepeats: number; lessonRepeats: number };
  path: { access: 'off' | 'testers' | 'all'; sessionDefaultMinutes: number; sessionExamMinutes: number };
};

/**
 * Every field needs a value here, because mergeRemote fills in only what the record brings. The
 * pairs must keep their own rules too (50 below 75, -55 below -45, 25000 not below 10000), as a
 * broken pair falls back to these values.
 */
export const DEFAULT_CONFIG: Readonly<RemoteConfig> = {
  scoreGoodMin: 75,
  scoreNearMin: 50,
  minErrorConfidence: 0.7,
  prosodySlopeThreshold: 0.12,
  audio: { maxNoiseDb: -45, minSpeechDb: -38, minSnrDb: 12, minDurationMs: 600, quietNoiseDb: -55 },
  minHoldMs: 1000,
  voice: {
    autoListen: false,
    endSilenceMs: 900,
    endSilencePatientMs: 1500,
    noSpeechS: 8,
    maxSpeechS: 15,
    speechMarginDb: 12,
    minSpeechMs: 200,
  },
  slowRate: 0.75,
  listeningSpeeds: [0.8, 1, 1.25],
  labReadAloudMaxS: 15,
  turnMaxS: 30,
  liveUpload: { enabled: false, chunkMs: 500 },
  liveText: 'off',
  otpResendMinS: 30,
  httpTimeoutMs: 10_000,
  httpSlowTimeoutMs: 25_000,
  laneBusyRetryMs: 800,
  defaultReminderTime: '20:00',
  flags: { maintenance: false, conversation: true, appleLogin: true, googleLogin: true },
  minVersion: '0.0.0',
  latestVersion: '0.0.0',
  updateUrl: { ios: '', android: '' },
  otaReloadBefore: '',
  targetsEnabled: [DEFAULT_TARGET],
  guide: { enabled: true, autoRepeats: 1, lessonRepeats: 0 },
  path: { access: 'off', sessionDefaultMinutes: 20, sessionExamMinutes: 40 },
};

type Check = (value: unknown) => boolean;

/**
 * Both ends count. NaN fails the comparisons, and a number sent as text is refused, not converted.
 */
const between =
  (min: number, max: number): Check =>
  (value) =>
    typeof value === 'number' && value >= min && value <= max;
/**
 * 80.0 passes, being the same number as 80 once parsed; 75.5 doesn't.
 */
const whole =
  (min: number, max: number): Check =>
  (value) =>
    Number.isInteger(value) && between(min, max)(value);
const yesNo: Check = (value) => typeof value === 'boolean';
/**
 * The pattern needs its own ^ and $, or a match in the middle of a value would do. It must not
 * carry the g flag, with which `test` remembers its place between calls.
 */
const text =
  (pattern: RegExp): Check =>
  (value) =>
    typeof value === 'string' && pattern.test(value);
const oneOf =
  (...allowed: string[]): Check =>
  (value) =>
    typeof value === 'string' && allowed.includes(value);
const version: Check = (value) => typeof value === 'string' && isVersion(value);
/**
 * The range check comes before the comparisons, so that only numbers are compared. Equal
 * neighbours are refused, as in [1, 1, 1.5].
 */
const speeds: Check = (value) =>
  Array.isArray(value) &&
  value.length === 3 &&
  value.every(between(0.5, 2)) &&
  value[0] < value[1] &&
  value[1] < value[2];
const storeLink = text(/^(https:\/\/\S{4,290})?$/);
/**
 * No blanks around the commas, and the default target must be in the list, so that a record can't
 * take it away.
 */
const targetCodes: Check = (value) =>
  text(/^[a-z]{2,3}(,[a-z]{2,3})*$/)(value) && String(value).split(',').includes(DEFAULT_TARGET);

/** "minHoldMs", "audio.maxNoiseDb" */
type FieldPath = {
  /**
   * A field that is a plain object gives "name.member"; the others, arrays included, give their
   * own name. A misspelt field in WIRE thus fails to compile.
   */
  [Name in keyof RemoteConfig]: RemoteConfig[Name] extends Record<string, unknown>
    ? `${Name}.${keyof RemoteConfig[Name] & string}`
    : Name;
}[keyof RemoteConfig];

// Wire key, the field that it fills, and the check of its value, in the order in which they are applied.
const WIRE: readonly [wire: string, field: FieldPath, check: Check][] = [
  ['score_good_min', 'scoreGoodMin', whole(1, 100)],
  ['score_near_min', 'scoreNearMin', whole(0, 99)],
  ['min_error_confidence', 'minErrorConfidence', between(0.3, 1)],
  ['prosody_slope_threshold', 'prosodySlopeThreshold', between(0.01, 1)],
  ['audio.max_noise_db', 'audio.maxNoiseDb', whole(-80, 0)],
  ['audio.min_speech_db', 'audio.minSpeechDb', whole(-80, 0)],
  ['audio.min_snr_db', 'audio.minSnrDb', whole(0, 40)],
  ['audio.min_duration_ms', 'audio.minDurationMs', whole(200, 3000)],
  ['audio.quiet_noise_db', 'audio.quietNoiseDb', whole(-90, 0)],
  ['min_hold_ms', 'minHoldMs', whole(300, 3000)],
  ['voice.auto_listen', 'voice.autoListen', yesNo],
  ['voice.end_silence_ms', 'voice.endSilenceMs', whole(300, 4000)],
  ['voice.end_silence_patient_ms', 'voice.endSilencePatientMs', whole(300, 4000)],
  ['voice.no_speech_s', 'voice.noSpeechS', whole(3, 30)],
  ['voice.max_speech_s', 'voice.maxSpeechS', whole(5, 30)],
  ['voice.speech_margin_db', 'voice.speechMarginDb', whole(3, 30)],
  ['voice.min_speech_ms', 'voice.minSpeechMs', whole(100, 1000)],
  ['slow_rate', 'slowRate', between(0.5, 1)],
  ['listening_speeds', 'listeningSpeeds', speeds],
  ['lab.read_aloud_max_s', 'labReadAloudMaxS', whole(5, 30)],
  ['conversation.turn_max_s', 'turnMaxS', whole(5, 30)],
  ['conversation.live_upload', 'liveUpload.enabled', yesNo],
  ['conversation.live_chunk_ms', 'liveUpload.chunkMs', whole(200, 2000)],
  ['conversation.live_text', 'liveText', oneOf('off', 'after', 'during')],
  ['auth.otp_resend_min_s', 'otpResendMinS', whole(0, 600)],
  ['http_timeout_ms', 'httpTimeoutMs', whole(7000, 60_000)],
  ['http_slow_timeout_ms', 'httpSlowTimeoutMs', whole(7000, 120_000)],
  ['lane_busy_retry_ms', 'laneBusyRetryMs', whole(200, 5000)],
  ['default_reminder_time', 'defaultReminderTime', text(/^([01]\d|2[0-3]):[0-5]\d$/)],
  ['flags.maintenance', 'flags.maintenance', yesNo],
  ['flags.conversation', 'flags.conversation', yesNo],
  ['flags.apple_login', 'flags.appleLogin', yesNo],
  ['flags.google_login', 'flags.googleLogin', yesNo],
  ['min_version', 'minVersion', version],
  ['latest_version', 'latestVersion', version],
  ['update_url_ios', 'updateUrl.ios', storeLink],
  ['update_url_android', 'updateUrl.android', storeLink],
  ['targets.enabled', 'targetsEnabled', targetCodes],
  ['guide.voice.enabled', 'guide.enabled', yesNo],
  ['guide.voice.auto_repeats', 'guide.autoRepeats', whole(0, 20)],
  ['guide.voice.lesson_repeats', 'guide.lessonRepeats', whole(0, 100)],
  ['path.access', 'path.access', oneOf('off', 'testers', 'all')],
  ['path.session_default_minutes', 'path.sessionDefaultMinutes', whole(5, 120)],
  ['path.session_exam_minutes', 'path.sessionExamMinutes', whole(5, 120)],
  ['ota.reload_before', 'otaReloadBefore', text(/^(\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}Z)?$/)],
];

/**
 * These must be spelt as in WIRE; overlay ignores a tuning under any other key.
 */
const TUNED = ['score_good_min', 'score_near_min', 'min_error_confidence', 'prosody_slope_threshold'];

/**
 * Follows a dotted path one name at a time: "audio.min_snr_db" looks up `audio`, then `min_snr_db`
 * in it. A missing step gives undefined, while a null at the end is returned and so meets the
 * check.
 */
function readMember(raw: unknown, path: string): unknown {
  let value = raw;
  for (const name of path.split('.')) {
    if (!isRecord(value) || !Object.hasOwn(value, name)) return undefined;
    value = value[name];
  }
  return value;
}

/**
 * Changes `config` in place, so callers hand in a copy. The value must have passed its check, as
 * the compiler doesn't compare it with the field. A nested member is set inside its object, so its
 * siblings stay.
 */
function writeField(config: RemoteConfig, path: FieldPath, value: unknown) {
  const [name, member] = path.split('.') as [keyof RemoteConfig, string?];
  if (member === undefined) Object.assign(config, { [name]: value });
  else Object.assign(config[name], { [member]: value });
}

/**
 * A deep copy: a spread would share `audio`, `flags` and the other nested objects, and writeField
 * would then change the source.
 */
const copyOf = (config: RemoteConfig) => JSON.parse(JSON.stringify(config)) as RemoteConfig;

/** Lays a fetched record over the defaults; a value that breaks its rule costs that value alone. */
export function mergeRemote(raw: unknown): { config: RemoteConfig; rejected: string[] } {
  const config = copyOf(DEFAULT_CONFIG);
  // Wire keys in table order, then the pairs that failed, each named by the rule it broke.
  const rejected: string[] = [];
  for (const [wire, field, check] of WIRE) {
    const value = readMember(raw, wire);
    // Absent keeps the default and isn't reported. A null isn't absent: it goes on to the check
    // and is rejected.
    if (value === undefined) continue;
    // The target list is the one field whose wire form differs: "en,yue" is checked as text and
    // stored as ['en', 'yue'].
    if (!check(value)) rejected.push(wire);
    else writeField(config, field, field === 'targetsEnabled' ? String(value).split(',') : value);
  }
  // Waits for the loop, when both values are final. Both go back together, since resetting one
  // might not help: with near 20 and good 10, a near of 50 would still be too high.
  if (config.scoreNearMin >= config.scoreGoodMin) {
    config.scoreGoodMin = DEFAULT_CONFIG.scoreGoodMin;
    config.scoreNearMin = DEFAULT_CONFIG.scoreNearMin;
    rejected.push('score_near_min<score_good_min');
  }
  // Equal values are refused as well: a quiet limit of -45 sent alone meets the default of -45,
  // and both are reset.
  if (config.audio.quietNoiseDb >= config.audio.maxNoiseDb) {
    config.audio.quietNoiseDb = DEFAULT_CONFIG.audio.quietNoiseDb;
    config.audio.maxNoiseDb = DEFAULT_CONFIG.audio.maxNoiseDb;
    rejected.push('audio.quiet_noise_db<audio.max_noise_db');
  }
  // Equal is allowed here. A record that raises the first timeout above 25000 must raise the slow
  // one with it, or it loses both.
  if (config.httpSlowTimeoutMs < config.httpTimeoutMs) {
    config.httpTimeoutMs = DEFAULT_CONFIG.httpTimeoutMs;
    config.httpSlowTimeoutMs = DEFAULT_CONFIG.httpSlowTimeoutMs;
    rejected.push('http_slow_timeout_ms>=http_timeout_ms');
  }
  return { config, rejected };
}

/**
 * Flat and keyed by wire names such as "score_good_min", not by field names.
 */
export type TargetTuning = Readonly<Record<string, number>>;

/** The record with one target language's own grading thresholds over it. */
export function overlay(config: RemoteConfig, tuning: TargetTuning | null): RemoteConfig {
  // Here the caller gets the same object back, not a copy, so the result is for reading only.
  if (tuning === null) return config;
  const tuned = copyOf(config);
  for (const [wire, field, check] of WIRE) {
    if (!TUNED.includes(wire) || !Object.hasOwn(tuning, wire)) continue;
    // A value that fails is dropped without a report, and the record's own stays.
    if (check(tuning[wire])) writeField(tuned, field, tuning[wire]);
  }
  // The record's pair is already in order, so it serves as the fallback: near 95 over a record of
  // 90 and 70 gives 90 and 70 again.
  if (tuned.scoreNearMin >= tuned.scoreGoodMin) {
    tuned.scoreGoodMin = config.scoreGoodMin;
    tuned.scoreNearMin = config.scoreNearMin;
  }
  return tuned;
}
