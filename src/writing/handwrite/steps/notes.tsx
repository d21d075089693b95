/*
 * Puts the pad's state into words. StrokeNote speaks of a single event while writing goes on, and
 * DoneNote sums up the whole character from the counts in the state. Both only read what they are
 * given and keep nothing themselves.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { LiveView, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { isRefusal, type PadEvent, type PadState } from '../../pad/pad-state';
import { useNumeral } from '../../use-numeral';

/** What became of the last stroke. It keeps its room while there is nothing to say. */
export function StrokeNote({ event }: { event: PadEvent | null }) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  // Events count strokes from 0 and the learner from 1, hence the added ones. An accepted order
  // event with index 2 and expected 0 names strokes 3 and 1; one that was not accepted names only
  // the expected stroke. Other kinds, and no event, give null.
  function wording() {
    if (event?.kind === 'miss') return t('handwrite.note.miss', { n: numeral(event.expected + 1) });
    if (event?.kind === 'hint') return t('handwrite.note.hint', { n: numeral(event.index + 1) });
    if (event?.kind !== 'order') return null;
    const expected = numeral(event.expected + 1);
    return event.accepted
      ? t('handwrite.note.order', { n: numeral(event.index + 1), expected })
      : t('handwrite.note.orderStrict', { expected });
  }
  // A refusal is asked for first, so an order event that counts as one is shown as danger and not
  // as a mere warning.
  const tone = isRefusal(event) ? 'danger' : event?.kind === 'order' ? 'warn' : 'soft';
  return (
    <Text aria-live="polite" variant="small" weight="semibold" tone={tone} style={styles.stroke}>
      {wording()}
    </Text>
  );
}

/**
 * Each name is both a field of PadState and the end of a translation key, so a new one needs both.
 * Their order here is the order in the note.
 */
const COUNTS = ['mistakes', 'orderErrors', 'hints'] as const;

export function DoneNote({ c, pad }: { c: string; pad: PadState }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const numeral = useNumeral();
  // Counts of zero are left out: 2 mistakes, 0 order errors and 1 hint give two phrases. `count`
  // lets i18next choose the plural form, while `n` is the number as it is written out.
  const flaws = COUNTS.filter((name) => pad[name] > 0).map((name) =>
    t(`handwrite.done.${name}`, { count: pad[name], n: numeral(pad[name]) }),
  );
  const isClean = flaws.length === 0;
  const tone = isClean ? 'ok' : 'primary';
  return (
    <LiveView accessible style={[styles.done, { backgroundColor: isClean ? colors.okBg : colors.primarySoft }]}>
      <Text weight="bold" tone={tone}>
        {t('handwrite.done.title', { c })}
      </Text>
      <Text variant="small" tone={tone}>
        {isClean ? t('handwrite.done.clean') : flaws.join(' · ')}
      </Text>
    </LiveView>
  );
}

const styles = StyleSheet.create({
  stroke: { minHeight: 42, textAlign: 'center' },
  done: { padding: 12, gap: 2, borderRadius: radii.lg },
});
