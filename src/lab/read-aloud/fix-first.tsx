/*
 * Puts the word to work on first into a card, with the advice that describeFix builds from its
 * sounds. The sentence around them comes from a translation, which RichText fills in and whose
 * bold parts it renders through the function given here.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { RichText } from '@/core/i18n/rich-text';
import { Pressable } from '@/platform/pressable';
import type { PronunciationWord } from '@/services/http/lab/pronunciation-result.records';
import { Card, Icon, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { describeFix } from './describe-fix';

/**
 * `onPress` decides more than the action: without it the card has no chevron and isn't announced
 * as a button.
 */
type FixFirstProps = { word: PronunciationWord; onPress?: () => void };

/** The one word that is worth the next try, and what was wrong with it. */
export function FixFirst({ word, onPress }: FixFirstProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const card = (
    <Card style={styles.card}>
      <View style={styles.texts}>
        <Text variant="overline" tone="primary">
          {t('lab.fixFirst')}
        </Text>
        <Text variant="bodyS">
          <RichText
            textKey="lab.fix.line"
            values={{ word: word.text, detail: describeFix(t, word) }}
            bold={(text) => (
              <Text variant="bodyS" weight="bold">
                {text}
              </Text>
            )}
          />
        </Text>
      </View>
      {onPress && <Icon name="chevronRight" size={20} color={colors.muted} />}
    </Card>
  );
  // The same card is returned bare or wrapped, so both forms look alike apart from the chevron.
  if (!onPress) return card;
  return (
    <Pressable accessibilityRole="button" onPress={() => onPress()} style={({ pressed }) => pressed && styles.pressed}>
      {card}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 4 },
  pressed: { opacity: 0.7 },
});
