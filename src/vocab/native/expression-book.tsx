/*
 * Lists the groups of native expressions with the learner's progress in each, below a button for
 * the reviews that are due. It works from the overview that it is given and loads nothing: a press
 * leads to the review or to the words of one group.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NativeOverview } from '@/services/http/vocabulary/vocab.records';
import { Button, Icon, ProgressBar, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { PressableCard } from './pressable-card';

/**
 * Nothing due means no review button at all. A group with 5 of 20 started fills a quarter of its
 * bar, and an empty group shows 0 instead of dividing by zero.
 */
export function ExpressionBook({ overview: { due, groups } }: { overview: NativeOverview }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // A group without a label shows its id here but passes an empty title on to the next screen. The
  // bar is hidden from screen readers, as the head already states the counts.
  return (
    <>
      {due > 0 && (
        <Button
          icon="clock"
          label={t('native.reviewDue', { count: due })}
          onPress={() => router.navigate('/vocab/review')}
        />
      )}
      <View style={styles.book}>
        <Text variant="overline" tone="muted" accessibilityRole="header">
          {t('native.groupsTitle')}
        </Text>
        {groups.map(({ id, label, started, total }) => (
          <PressableCard
            key={id}
            onPress={() => router.navigate({ pathname: '/native/words', params: { group: id, title: label ?? '' } })}
            head={
              <>
                <Text weight="bold" style={styles.name}>
                  {label ?? id}
                </Text>
                <Text variant="small" tone="muted">
                  {t('native.groupProgress', { started, total })}
                </Text>
                <Icon name="chevronRight" size={18} color={colors.muted} />
              </>
            }
          >
            <View aria-hidden>
              <ProgressBar value={total > 0 ? started / total : 0} />
            </View>
          </PressableCard>
        ))}
      </View>
    </>
  );
}

/**
 * The name takes the spare width, which pushes the counts and the chevron to the end of the row.
 */
const styles = StyleSheet.create({ book: { gap: 10 }, name: { flex: 1 } });
