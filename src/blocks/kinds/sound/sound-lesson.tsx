/*
 * Draws the reference part above the sorting cards: the rule, and each sound with an example word
 * that plays when tapped. Both components hold no state and show what the block hands them.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { Card, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { WordButton } from './word-button';

/**
 * Without a rule the whole card is left out, heading included, so callers can pass the block's
 * rule unchecked.
 */
export function RuleCard({ rule }: { rule: string | null }) {
  const { t } = useTranslation();
  if (!rule) return null;
  return (
    <Card tone="primarySoft" padding={14} style={styles.rule}>
      <Text variant="small" weight="bold" tone="primary">
        {t('blockSound.rule')}
      </Text>
      <Text variant="bodyS">{rule}</Text>
    </Card>
  );
}

/**
 * The sound is the list key here, as it is for the radios, so a block must not have the same `ipa`
 * twice.
 */
export function Groups({ groups }: Pick<PathBlockOf<'sound'>, 'groups'>) {
  const { t } = useTranslation();
  const { fg, bg } = usePalette().skills.speaking;
  return (
    <View style={styles.groups}>
      <Text accessibilityRole="header" weight="bold">
        {t('blockSound.groups')}
      </Text>
      {groups.map(({ ipa, example }) => (
        <View key={ipa} style={styles.group}>
          <View style={[styles.tag, { backgroundColor: bg }]}>
            <Text variant="lead" weight="bold" style={{ color: fg }}>
              /{ipa}/
            </Text>
          </View>
          <WordButton word={example} />
        </View>
      ))}
    </View>
  );
}

/**
 * The tag's minimum width of 64 lets the example buttons start on one line for short sounds, while
 * a longer one can still grow.
 */
const styles = StyleSheet.create({
  rule: { gap: 2 },
  groups: { gap: 8 },
  group: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tag: { minWidth: 64, alignItems: 'center', paddingHorizontal: 10, paddingVertical: 6, borderRadius: radii.md },
});
