/*
 * Reads sample content with `contentResponse` and, in `bundleOf`, a second time with `keptContent`
 * after a trip through JSON, which must change nothing. The cases vary one valid `content` to show
 * which faults in a target pack cost a single member and which get the whole content refused.
 */
import * as v from 'valibot';
import { contentResponse, keptContent } from './content.records';

const pairWord = { word: 'ship', ipa: 'ʃɪp' };
const content = {
  version: '7',
  placement: { sentences: [{ id: 'p1', text: 'Hello.', max_seconds: 5 }] },
  lab: { start_index: 1, sentences: [{ id: 'l1', text: 'Hi.', sample_url: '', ipa: '' }] },
  listening: { items: [{ id: 'i1', text: 'Hi.', hint: null, audio_url: 'https://x/a.mp3' }] },
  pairs: { items: [{ id: 'm1', a: pairWord, b: pairWord, sound_a: 'ɪ', sound_b: 'iː', play: 'b' }] },
};
const option = { word: 'mā', tone: 't1', audio_url: null };
const withTones = (options: unknown[]) => ({ ...content, tones: { tones: [], items: [{ id: 'q', options }] } });

/** As the gateway sends it, then again as the device has kept it. */
function bundleOf(raw: unknown) {
  const bundle = v.parse(contentResponse, raw);
  expect(v.parse(keptContent, JSON.parse(JSON.stringify(bundle)))).toEqual(bundle);
  return bundle;
}

it('reads the content of a target language', () => {
  // The empty `sample_url` and `ipa` and the null `hint` leave no member behind, and a missing
  // `start_index` becomes 0.
  expect(bundleOf(content)).toStrictEqual({
    version: '7',
    placement: { startIndex: 0, sentences: [{ id: 'p1', text: 'Hello.', maxSeconds: 5 }] },
    lab: { startIndex: 1, sentences: [{ id: 'l1', text: 'Hi.' }] },
    listening: { startIndex: 0, items: [{ id: 'i1', text: 'Hi.', audioUrl: 'https://x/a.mp3' }] },
    pairs: { startIndex: 0, items: [{ id: 'm1', a: pairWord, b: pairWord, soundA: 'ɪ', soundB: 'iː', play: 'b' }] },
  });
  // The second reading in `bundleOf` finds `romanization` where the gateway had `ipa`, and has to
  // keep it.
  const ipa = { id: 'l1', text: '你好', ipa: 'nǐ hǎo' };
  expect(bundleOf({ ...content, lab: { sentences: [ipa] } }).lab.sentences).toStrictEqual([
    { id: 'l1', text: '你好', romanization: 'nǐ hǎo' },
  ]);
  // Two options are the fewest that a question may have.
  expect(bundleOf(withTones([option, option])).tones?.items[0]?.options[0]).toStrictEqual({
    word: 'mā',
    tone: 't1',
  });
});

const pack = { target: 'fr', phoneme_display: 'ipa', device_tts: { ios: 'fr-FR', android: 'fr' } };
const plainPack = { target: 'fr', phonemeDisplay: 'ipa', deviceTts: { ios: 'fr-FR', android: 'fr' } };
/**
 * The mixed case is deliberate input: such a colour is accepted and kept as written.
 */
const red = { kind: 'rect', x: 0, y: 0, w: 3, h: 2, fill: '#Ff0000' };
const flagOf = (...shapes: unknown[]) => ({ flag: { view_box: [3, 2], shapes } });

// An empty last column means that the pack reads as if the member had not been sent. 21 characters
// are one more than `phoneme_display` may have, so it falls back to `ipa`. One bad shape costs the
// whole flag, the good `red` included, and a polygon of four numbers falls short of the six it
// needs.
it.each([
  ['a long way to write phonemes', { phoneme_display: 'x'.repeat(21) }, {}],
  ['a good flag', flagOf(red), { flag: { viewBox: [3, 2], shapes: [red] } }],
  ['a flag with a named colour', flagOf(red, { ...red, fill: 'red' }), {}],
  ['a flag with a line for a polygon', flagOf({ kind: 'polygon', points: [0, 0, 1, 1], fill: '#ffffff' }), {}],
  ['texts for something that is no language', { strings: { VI: { a: 'b' } } }, {}],
  ['tuning that is not a number', { tuning: { score_good_min: '80' } }, {}],
  ['an unknown unit', { vocab_unit: 'letter' }, {}],
  ['features', { features: ['prosody'] }, { features: ['prosody'] }],
])('reads a target pack with %s', (_case, members, read) => {
  const bundle = bundleOf({ ...content, pack: { ...pack, ...members } });
  expect(bundle.pack).toStrictEqual({ ...plainPack, ...read });
});

// The same `extras` go in and come out: keys inside these maps are data, so `score_good_min` isn't
// renamed as a member would be.
it('reads the texts and the tuning of a pack', () => {
  const extras = { strings: { vi: { 'lab.title': 'Phòng luyện' } }, tuning: { score_good_min: 85 } };
  expect(bundleOf({ ...content, pack: { ...pack, ...extras } }).pack).toEqual({
    ...plainPack,
    ...extras,
  });
});

// None of these faults is forgiven. A broken `features` fails the pack and with it the whole
// content, unlike a broken `tuning`.
it.each([
  ['a drill that starts before its list', { ...content, lab: { start_index: -1, sentences: [] } }],
  ['a tone question without a choice', withTones([option])],
  ['features that are no list', { ...content, pack: { ...pack, features: 'prosody' } }],
])('refuses %s', (_case, raw) => {
  expect(v.safeParse(contentResponse, raw).success).toBe(false);
});
