/*
 * Shows how one item was graded: a heading with level and verdict, the meaning, and the answer. A
 * wrong pick is set side by side with the right one, while other results list what was typed and
 * the answer below each other. Remarks on a mix-up of sounds or on tones are added when they
 * apply. Everything is worked out from the props on each render.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { TypingItem } from '@/services/http/path/blocks.records';
import type { ResultItem } from '@/services/http/path/path-shared.records';
import { Card, Icon, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { levelName, levelOf, type TypingRecord } from './modes';
import { isHomophoneMixUp } from './verdicts';

/**
 * The block supplies the method and candidates, the item its level and meaning, and the row the
 * verdict. The caller must pair row and item, as nothing here compares them.
 */
type ResultRowProps = { block: TypingRecord; item: TypingItem; row: ResultItem };

export function ResultRow({
  block: { method, candidates },
  item,
  row: { correct, given, answer, hint },
}: ResultRowProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const level = levelOf(item);
  // The order matters: a correct row counts as right even if it carries no given text. An
  // incorrect one without given text, null or empty, counts as skipped.
  const verdict = correct ? 'right' : given ? 'wrong' : 'skipped';
  // Levels 2 and 3 count as picks unless the method is direct; a block with no method counts too.
  // The two cells also need both texts, so a skipped pick falls through to the plain answer. For 尼
  // given and 你 wanted, both offered under 'nei', the remark on equal sound follows the cells.
  const isWrongPick = !correct && method?.kind !== 'direct' && (level === 2 || level === 3);
  return (
    <Card padding={14} style={styles.card}>
      <View style={styles.heading}>
        <Icon name={correct ? 'check' : 'close'} size={18} color={correct ? colors.ok : colors.danger} />
        <Text variant="bodyS" weight="bold" style={styles.title}>
          {levelName(t, method, level)} · {t(`typing.result.${verdict}`)}
        </Text>
      </View>
      {item.meaning ? <Remark text={item.meaning} /> : null}
      {isWrongPick && given && answer ? (
        <>
          <View style={styles.cells}>
            <CompareCell label={t('typing.result.youPicked')} text={given} bad />
            <CompareCell label={t('typing.result.correct')} text={answer} />
          </View>
          {isHomophoneMixUp(given, answer, candidates) && <Remark text={t('typing.result.homophone')} />}
        </>
      ) : (
        <>
          {verdict === 'wrong' && <Remark text={t('typing.result.youTyped', { given })} />}
          {answer ? (
            <Text variant="lead" weight="bold" language={getTarget()}>
              {answer}
            </Text>
          ) : null}
        </>
      )}
      {hint?.code === 'tone_ok' && <Remark text={t('typing.result.toneOk')} />}
      {hint?.code === 'tone_off' && <Remark text={t('typing.result.toneOff')} />}
    </Card>
  );
}

/**
 * One look for all the side notes, so that meaning, hints and explanations read alike.
 */
function Remark({ text }: { text: string }) {
  return (
    <Text variant="small" tone="soft">
      {text}
    </Text>
  );
}

/**
 * One half of the comparison. Being accessible as a whole, it is read out as a single element,
 * label and text together, so the character isn't heard without knowing whose it is.
 */
function CompareCell({ label, text, bad = false }: { label: string; text: string; bad?: boolean }) {
  const { colors } = usePalette();
  const tone = bad ? 'danger' : 'ok';
  return (
    <View accessible style={[styles.cell, { backgroundColor: bad ? colors.dangerBg : colors.okBg }]}>
      <Text variant="small" weight="semibold" tone={tone} style={styles.centered}>
        {label}
      </Text>
      <Text variant="title" weight="regular" tone={tone} language={getTarget()} style={styles.centered}>
        {text}
      </Text>
    </View>
  );
}

/**
 * Equal flex gives the two cells the same width however long their texts are.
 */
const styles = StyleSheet.create({
  card: { gap: 6 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  cells: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1, padding: 8, borderRadius: radii.md },
  centered: { textAlign: 'center' },
});
