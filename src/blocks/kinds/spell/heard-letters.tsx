/*
 * Shows spelled letters as a card with a row of boxes. Given a word and its matches, the row shows
 * the letters of that word with the unheard ones marked, and a line below gives the outcome.
 * Without them it shows the letters as heard. In both cases the label still names the letters
 * heard.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { formatInteger } from '@/core/formatters';
import { expectedLetters } from '@/core/spelling-diff';
import type { SpellHearing } from '@/services/http/path/spell.records';
import { Card, Text } from '@/ui';
import { LetterRow } from './letter-boxes';

type HeardLettersProps = {
  title?: string;
  letters: readonly string[];
  /** What the learner meant to spell when the letters were spoken, and which of its letters were heard. */
  meant?: string;
  matched?: SpellHearing['matched'];
};

export function HeardLetters({ title, letters, meant, matched }: HeardLettersProps) {
  const { t, i18n } = useTranslation();
  const label = t('blockSpell.heardLabel', { letters: letters.join(' ') });
  // Collects the places that were not heard: [false, true] gives [0] and a count of 1. These
  // places index expectedLetters(meant), so both must split the word alike.
  const missed = matched?.flatMap((isHeard, place) => (isHeard ? [] : place)) ?? [];
  const count = missed.length;
  return (
    <Card aria-live="polite" style={styles.card}>
      {title !== undefined && (
        <Text variant="bodyS" weight="bold">
          {title}
        </Text>
      )}
      {meant && matched ? (
        <>
          <LetterRow letters={expectedLetters(meant)} bad={new Set(missed)} label={label} />
          <Text variant="small" tone={count === 0 ? 'ok' : 'danger'}>
            {count === 0
              ? t('blockSpell.heardAll')
              : t('blockSpell.heardSome', { count, n: formatInteger(count, i18n.language) })}
          </Text>
        </>
      ) : (
        <LetterRow letters={letters} label={label} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
