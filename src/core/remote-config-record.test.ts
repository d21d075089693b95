/*
 * Exercises the merging of a fetched record and the tuning laid over it. A value or pair that
 * breaks its rule falls back and is named in `rejected`. A refused tuning falls back to the record
 * beneath it and is not reported.
 */
import { DEFAULT_CONFIG, mergeRemote, overlay } from './remote-config-record';

// A container of the wrong kind counts as absent, not as rejected: nothing can be looked up inside
// null or 5, so no check runs.
it.each([null, 'text', 7, [], {}, { audio: null }, { audio: 5, voice: 'x' }])('reads %j as the defaults', (raw) => {
  expect(mergeRemote(raw)).toEqual({ config: DEFAULT_CONFIG, rejected: [] });
});

it('takes what passes its check, false and 0 included', () => {
  const raw = {
    score_good_min: 80.0,
    score_near_min: 0,
    audio: { min_snr_db: 0 },
    flags: { conversation: false },
    targets: { enabled: 'en,yue' },
    update_url_android: 'https://example.org/app',
    ota: { reload_before: '2026-03-01T08:00:00Z' },
  };
  const { config, rejected } = mergeRemote(raw);
  expect(rejected).toEqual([]);
  expect(config).toMatchObject({
    scoreGoodMin: 80,
    scoreNearMin: 0,
    audio: { minSnrDb: 0, maxNoiseDb: -45 },
    flags: { conversation: false, googleLogin: true },
    targetsEnabled: ['en', 'yue'],
    updateUrl: { android: 'https://example.org/app' },
    otaReloadBefore: '2026-03-01T08:00:00Z',
  });
  // mergeRemote must write into a deep copy; with shared nested objects the merge above would have
  // changed these defaults.
  expect(DEFAULT_CONFIG).toMatchObject({ audio: { minSnrDb: 12 }, flags: { conversation: true } });
});

// The last four records pass every single check and fail only as pairs, such as near 80 against
// the default good of 75, or a timeout of 30000 against the default slow one of 25000.
it.each([
  ['score_good_min', { score_good_min: 75.5 }],
  ['score_good_min', { score_good_min: null }],
  ['flags.maintenance', { flags: { maintenance: 'true' } }],
  ['listening_speeds', { listening_speeds: [1, 1, 1.5] }],
  ['listening_speeds', { listening_speeds: [0.5, 1, 1.5, 2] }],
  ['default_reminder_time', { default_reminder_time: '24:00' }],
  ['min_version', { min_version: '1.4' }],
  ['update_url_android', { update_url_android: 'https://abc' }],
  ['update_url_android', { update_url_android: 'http://example.org' }],
  ['targets.enabled', { targets: { enabled: 'vi,ja' } }],
  ['targets.enabled', { targets: { enabled: 'en, vi' } }],
  ['ota.reload_before', { ota: { reload_before: '2026-03-01T08:00:00.5Z' } }],
  ['score_near_min<score_good_min', { score_near_min: 80 }],
  ['score_near_min<score_good_min', { score_near_min: 60, score_good_min: 60 }],
  ['audio.quiet_noise_db<audio.max_noise_db', { audio: { quiet_noise_db: -40 } }],
  ['http_slow_timeout_ms>=http_timeout_ms', { http_timeout_ms: 30_000 }],
])('rejects %s in %j and keeps the defaults', (key, raw) => {
  expect(mergeRemote(raw)).toEqual({ config: DEFAULT_CONFIG, rejected: [key] });
});

// 80 isn't below 75, so both thresholds go back; 150 lies outside 1 to 100 and is passed over.
it.each([
  [{ score_near_min: 80 }, 75, 50],
  [{ score_good_min: 85 }, 85, 50],
  [{ score_good_min: 150 }, 75, 50],
])('tunes the thresholds with %j', (tuning, good, near) => {
  expect(overlay(DEFAULT_CONFIG, tuning)).toMatchObject({ scoreGoodMin: good, scoreNearMin: near });
});

// 95 passes its own check but not against 90, so 90 and 70 return. The noise limit isn't tunable
// and is ignored.
it('falls back to the record under the tuning, not to the defaults', () => {
  const { config } = mergeRemote({ score_good_min: 90, score_near_min: 70 });
  expect(overlay(config, { score_near_min: 95, 'audio.max_noise_db': -10 })).toEqual(config);
});
