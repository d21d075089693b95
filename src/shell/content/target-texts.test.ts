/*
 * Checks how a pack's keys become the app's keys, and that only usable texts reach the catalogue.
 */
import { i18n } from '@/core/i18n';
import { appKeyOf, applyTargetStrings } from './target-texts';

// Only the first dot separates the kind from the rest, so 'gloss.a.m.' keeps its later dots. A
// null means that the text is left out.
it.each([
  ['name', 'targetNames.yue'],
  ['name.x', null],
  ['tier.B12', 'vocab.tiers.B12'],
  ['tier.b1', null],
  ['tier.B123', null],
  ['accent.hk', 'targetPick.accent.hk'],
  ['tips.th.2', 'content.tips.th.yue.2'],
  ['tips.th', null],
  ['gloss', null],
  ['gloss.a.m.', 'content.gloss.yue.a.m.'],
  ['example_gloss.go.1', 'vocab.exampleGloss.yue.go.1'],
  ['constructor.x', null],
])('knows the pack text %s as %s', (packKey, key) => {
  expect(appKeyOf(packKey, 'yue')).toBe(key);
});

// Three texts go in and two count, because the empty gloss is skipped.
it('adds what a pack brings and leaves out what is empty', () => {
  const pack = { target: 'yue', phonemeDisplay: 'jyutping', deviceTts: { ios: 'zh-HK', android: 'yue' } };
  const strings = { en: { name: 'Cantonese (HK)', 'gloss.go': '' }, vi: { 'accent.hk': 'giọng Hồng Kông' } };
  expect(applyTargetStrings({ ...pack, strings })).toBe(2);
  expect(i18n.t('targetNames.yue', { lng: 'en' })).toBe('Cantonese (HK)');
  expect(applyTargetStrings(pack)).toBe(0);
});
