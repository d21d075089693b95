/*
 * Lays out the full card of one vocabulary word. Picture, heading, meaning, grammar facts and
 * example sit inside the `Card`; the caller's `afterCard`, the films, the expression facts and the
 * regional variants follow below it. The heading and the example get the same `playback`, so they
 * share one playing state. Parts the word has no data for are mostly left out, while the meaning's
 * own line stays.
 */
import type { TFunction } from 'i18next';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import { Banner, Card, Text } from '@/ui';
import type { PlaybackControl } from '@/voice/playback/playback';
import { regionKey, wordMeaning } from '../kit/meanings';
import { Example } from './example';
import { ExprFacts } from './expr-facts';
import { InFilms } from './in-films';
import { WordHeading, WordPicture } from './word-parts';

type WordCardBodyProps = { word: VocabWord; playback: PlaybackControl; imageSize?: number; afterCard?: ReactNode };

export function WordCardBody({ word, playback, imageSize = 180, afterCard }: WordCardBodyProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.body}>
      <Card style={styles.body}>
        <WordPicture word={word} size={imageSize} />
        <WordHeading word={word} playback={playback} />
        <View style={styles.meaning}>
          <Text variant="overline" tone="muted">
            {t('vocab.card.meaning')}
          </Text>
          <Text variant="lead">{wordMeaning(t, word)}</Text>
          {grammarFacts(t, word).map((fact) => (
            <Text key={fact} variant="caption" tone="muted">
              {fact}
            </Text>
          ))}
        </View>
        <Example word={word} playback={playback} />
      </Card>
      {afterCard}
      <InFilms wordId={word.id} />
      {word.expr && <ExprFacts word={word} />}
      {word.variants?.map(({ region, text }) => (
        <Banner
          key={`${region} ${text}`}
          message={t('vocab.card.variant', { region: textOr(t, regionKey(region), region), text })}
        />
      ))}
    </View>
  );
}

/**
 * Builds the caption lines under the meaning in a fixed order: gender, plural, forms. A word with
 * none of them gives an empty list, and nothing is drawn.
 */
function grammarFacts(t: TFunction, { gender, article, plural, forms = [] }: VocabWord): string[] {
  const facts: string[] = [];
  if (gender) {
    const name = t(`vocab.card.gender.${gender}`);
    // The article is told only together with a gender. A word that has an article but no gender
    // gets no line for it here.
    facts.push(article ? t('vocab.card.genderWithArticle', { gender: name, article }) : name);
  }
  if (plural) facts.push(t('vocab.card.plural', { plural }));
  // Two forms "went" and "gone" make one fact, "went · gone" inside the translated sentence, not
  // two lines.
  if (forms.length > 0) facts.push(t('vocab.card.forms', { forms: forms.join(' · ') }));
  return facts;
}

const styles = StyleSheet.create({ body: { gap: 14 }, meaning: { gap: 2 } });
