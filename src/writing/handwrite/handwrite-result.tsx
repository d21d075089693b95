/*
 * Shows the graded attempt: a summary on top, a row for each practised character, and the buttons
 * to go on or start again. Two sources meet in a row: the learner's own entries tell the level and
 * the wrong strokes, the gateway's result tells whether the character passed. Both are looked up
 * by the character itself, so a character that occurs twice gets the same row twice.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NextView, ResultBox } from '@/block-kit';
import { getTarget } from '@/core/target';
import { bestEntries } from '@/services/handwrite-grade';
import type { BlockResult, HandwriteChar } from '@/services/http/path/blocks.records';
import type { ResultItem } from '@/services/http/path/path-shared.records';
import { Button, Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useNumeral } from '../use-numeral';
import { LEVEL_IDS, type LevelEntry } from './plan';

type HandwriteResultProps = {
  chars: readonly HandwriteChar[];
  entries: readonly LevelEntry[];
  result: BlockResult;
  onNext: () => void;
  onRestart?: () => void;
};

export function HandwriteResult({ chars, entries, result, onNext, onRestart }: HandwriteResultProps) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  const best = bestEntries(entries);
  // Both numbers of the title come from the graded items, not from `chars`: a character that could
  // only be looked at has a row but no item, so three rows may stand under "2/2".
  const right = numeral(result.items.filter(({ correct }) => correct).length);
  return (
    <NextView style={styles.result}>
      <ResultBox
        result={result}
        hasSecondTry={Boolean(onRestart)}
        title={t('handwrite.result.title', { right, total: numeral(result.items.length) })}
      />
      {chars.map(({ c }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a block may hold a character twice.
        <CharRow key={place} c={c} entry={best.get(c)} verdict={result.items.find(({ key }) => key === c)} />
      ))}
      <View style={styles.buttons}>
        <Button label={t('handwrite.continue')} onPress={onNext} />
        {onRestart && <Button label={t('handwrite.retry')} variant="text" onPress={onRestart} />}
      </View>
    </NextView>
  );
}

type CharRowProps = { c: string; entry?: LevelEntry; verdict?: ResultItem };

/**
 * The keys are also the last part of the text keys under `handwrite.result`, so a new status needs
 * a text as well as a tone.
 */
const TONES = { passed: 'ok', notPassed: 'danger', skipped: 'danger', viewOnly: 'muted' } as const;

function statusOf(entry?: LevelEntry, verdict?: ResultItem): keyof typeof TONES {
  // A character without stroke data leaves no entry and gets no verdict. This must come first, or
  // it would end up as not passed.
  if (!entry && !verdict) return 'viewOnly';
  // Goes before the verdict: a skipped character stays skipped even if the gateway calls it
  // correct.
  if (entry?.skipped) return 'skipped';
  // An entry without a verdict counts as not passed.
  return verdict?.correct ? 'passed' : 'notPassed';
}

function CharRow({ c, entry, verdict }: CharRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const numeral = useNumeral();
  const status = statusOf(entry, verdict);
  // `accessible` makes the row a single element for screen readers, so character, status and level
  // are read together.
  return (
    <Card accessible padding={12} style={styles.row}>
      <Text variant="title" weight="regular" language={getTarget()} style={styles.char}>
        {c}
      </Text>
      <View style={styles.texts}>
        <Text variant="bodyS" weight="bold" tone={TONES[status]}>
          {t(`handwrite.result.${status}`)}
        </Text>
        {entry && (
          <Text variant="caption" tone="muted">
            {t('handwrite.result.level', { level: t(`handwrite.level.${LEVEL_IDS[entry.level]}`) })}
            {entry.mistakes > 0 &&
              ` · ${t('handwrite.done.mistakes', { count: entry.mistakes, n: numeral(entry.mistakes) })}`}
          </Text>
        )}
      </View>
      {status !== 'viewOnly' && (
        <Icon name={status === 'passed' ? 'check' : 'close'} size={20} color={colors[TONES[status]]} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  result: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  char: { minWidth: 44, textAlign: 'center' },
  texts: { flex: 1 },
  buttons: { gap: 4 },
});
