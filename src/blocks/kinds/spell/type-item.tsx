/*
 * Shows one item of the spell block: the line to play, the speed slider and the boxes to type
 * into. The typed text belongs to the parent, which gets each change through onChange and also
 * picks the item by its index. Below come the letters that are easily confused, if the block lists
 * any, and on the last item a word about the speaking that follows.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { Card, Icon, Pill, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { RateSlider } from '@/voice/playback/rate-slider';
import { LetterBoxes } from './letter-boxes';
import { PlayLine } from './play-line';

type TypeItemProps = {
  block: PathBlockOf<'spell'>;
  /**
   * Counts from 0. The learner sees it one higher, so index 0 of 3 items reads as 1 of 3.
   */
  index: number;
  value: string;
  onChange: (value: string) => void;
  /**
   * Set while the answers are being sent, so that the text cannot change under way.
   */
  locked: boolean;
};

/** One spelled line to listen to, and the boxes to type it into. */
export function TypeItem({ block: { items, confusables, canSay }, index, value, onChange, locked }: TypeItemProps) {
  const { t, i18n } = useTranslation();
  const { colors } = usePalette();
  const item = items[index];
  // An index without an item draws nothing. This comes after the hooks, which React needs in the
  // same order on each render.
  if (!item) return null;
  // Writes numbers the way the language of the app does. In the texts below, count picks the
  // plural form and n is the number shown.
  const number = (count: number) => formatInteger(count, i18n.language);
  // Serves as the visible heading and as the name of the field for screen readers, as the field
  // itself has no visible text.
  const label = t(`blockSpell.typeLabel.${item.kind}`);

  // An email item makes the boxes drop spaces and bring up the email keyboard. The note about
  // speaking needs both canSay and the last index, because that is where the parent's button leads
  // on to it.
  return (
    <>
      <Text variant="small" tone="muted">
        {t(`blockSpell.intro.${item.kind}`)}
      </Text>
      <Text variant="overline" tone="muted">
        {t('blockSpell.itemOf', { n: number(index + 1), total: number(items.length) })}
      </Text>
      <PlayLine line={item.line} url={item.audioUrl} />
      <RateSlider compact />
      <View style={styles.group}>
        <Text variant="bodyS" weight="bold">
          {label}
        </Text>
        <LetterBoxes
          value={value}
          onChange={onChange}
          length={item.length}
          email={item.kind === 'email'}
          label={label}
          editable={!locked}
        />
        <Text variant="micro" tone="muted">
          {t('blockSpell.letters', { count: item.length, n: number(item.length) })}
        </Text>
      </View>
      {confusables.length > 0 && (
        <Card padding={12} style={styles.group}>
          <Text variant="small" weight="bold" tone="soft">
            {t('blockSpell.confusablesTitle')}
          </Text>
          <View style={styles.pills}>
            {confusables.map((letters) => (
              <Pill key={letters.join()} label={letters.join(' · ')} tone="neutral" />
            ))}
          </View>
        </Card>
      )}
      {canSay && index === items.length - 1 && (
        <View style={styles.outlook}>
          <Icon name="mic" size={18} color={colors.muted} />
          <Text variant="small" tone="muted" style={styles.outlookText}>
            {t('blockSpell.nextSay')}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  group: { gap: 6 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  outlook: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  outlookText: { flex: 1 },
});
