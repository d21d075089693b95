/*
 * Shows how a graded word was said, in the fullest form that its grade allows. With phonemes it
 * becomes a grid of sounds: soundRows splits them into rows, and a row is drawn twice, first as
 * tiles with captions from captionOf, then as bars whose heights come from clarityBars. Without
 * phonemes it falls back to a score card, or to the bare level when there is no score either.
 * Nothing is held in state here; the word passed in decides it all.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { appConfig } from '@/core/app-config';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { PronunciationPhoneme, PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import { Card, PhonemeTile, SampleBadge, ScoreCard, Text, useLevelLabel } from '@/ui';
import { usePalette } from '@/ui/theme';
import { clarityBars, soundRows } from './word-sounds';

/**
 * Both the height of the box around the bars and the scale of a bar. clarityBars gives shares of
 * at most 1, so a bar can't outgrow its box.
 */
const BAR_HEIGHT = 36;

/** How well a word was said, sound by sound where the engine tells. */
export function WordSoundsCard({ word }: { word: PronunciationWord }) {
  return word.phonemes.length > 0 ? <Sounds word={word} /> : <Score word={word} />;
}

/** Of some languages the engine grades a word as a whole, perhaps by its level alone. */
function Score({ word: { score, level } }: { word: PronunciationWord }) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  // Compared with null on purpose: 0 is a real score and still gets its score card.
  if (score === null) {
    return (
      <Card>
        <Text>{levelLabel(level)}</Text>
      </Card>
    );
  }
  return (
    <View>
      <ScoreCard title={t('lab.understandable')} value={score} level={level} caption={levelLabel(level)} />
      <SampleBadge labelKey="lab.sampleData" variant="micro" tone="muted" />
    </View>
  );
}

function Sounds({ word: { phonemes } }: { word: PronunciationWord }) {
  const { t } = useTranslation();
  // The object itself is kept, not its symbol, since a word may hold the same sound twice.
  // soundRows slices without copying the phonemes, so the comparison by identity below still finds
  // the last one.
  const last = phonemes.at(-1);
  // Tiles and bar columns are laid out in two separate rows, so both must use this same share or
  // the bars would drift from under their tiles.
  const share = ({ ipa }: PronunciationPhoneme) => (ipa.length > 1 ? 1.2 : 1);
  return (
    <Card style={styles.card}>
      <Text variant="overline" tone="muted">
        {t('wordDetail.partsTitle')}
      </Text>
      {soundRows(phonemes).map((row, rowPlace) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a word can hold a sound several times; only its place is its own.
        <View key={rowPlace} style={styles.rows}>
          <View style={styles.row}>
            {row.map((phoneme, place) => (
              <PhonemeTile
                // biome-ignore lint/suspicious/noArrayIndexKey: as above.
                key={place}
                ipa={phoneme.ipa}
                level={phoneme.level}
                caption={captionOf(t, phoneme, phoneme === last)}
                flex={share(phoneme)}
              />
            ))}
          </View>
          <View style={styles.row}>
            {row.map((phoneme, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: as above.
              <View key={place} style={[styles.column, { flexGrow: share(phoneme) }]}>
                <Bars phoneme={phoneme} />
              </View>
            ))}
          </View>
        </View>
      ))}
      <Text variant="micro" tone="muted">
        {t('wordDetail.legend')}
        {appConfig.dataSource === 'mock' && ` · ${t('common.sampleData')}`}
      </Text>
    </Card>
  );
}

/**
 * The order matters: a mistake is told before the level. A substitution without a known saidIpa
 * matches no mistake and falls through to the level, so 'near' or 'weak' is shown instead of an
 * empty "said".
 */
function captionOf(t: TFunction, { error, saidIpa, level }: PronunciationPhoneme, isLast: boolean): string {
  if (error === 'substitution' && saidIpa) return t('wordDetail.caption.said', { said: saidIpa });
  if (error === 'deletion') return t(isLast ? 'wordDetail.caption.missingFinal' : 'wordDetail.caption.missing');
  if (error === 'insertion') return t('wordDetail.caption.extra');
  if (level === 'good') return t('levels.good');
  return t(level === 'near' ? 'soundMap.legend.near' : 'wordDetail.caption.weak');
}

function Bars({ phoneme: { ipa, score, level } }: { phoneme: PronunciationPhoneme }) {
  const { t } = useTranslation();
  const { levels } = usePalette();
  // The label rounds the score, the bars use it as it is. A score of 75 gives shares 0.4125,
  // 0.675, 0.525, 0.75 and 0.465, drawn 15, 24, 19, 27 and 17 high.
  return (
    <View {...readAsOne(t('wordDetail.bars', { ipa, value: Math.round(score) }))} style={styles.bars}>
      {clarityBars(score).map((share, place) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place; only its height changes.
          key={place}
          style={[styles.bar, { height: Math.round(share * BAR_HEIGHT), backgroundColor: levels[level].bar }]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  rows: { gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  column: { flexBasis: 0, flexShrink: 1, alignItems: 'center' },
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: 3, height: BAR_HEIGHT },
  bar: { width: 3, borderRadius: 2 },
});
