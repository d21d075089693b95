/*
 * Lists the studied languages and lets the learner switch between them or add another. The screen
 * loads the catalog and hands it down once it is ready. Switching takes place inside the cards; an
 * added language is reported back up to the screen, which decides whether to switch to it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { setTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { type LanguageCatalog, useLanguageCatalog } from '@/shell/languages/language-catalog';
import { useStillHere } from '@/shell/navigation/still-here';
import { DataPending, Screen, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { SettingsHeader } from '../settings-header';
import { AddLanguageSheet } from './add-language-sheet';
import { EnrollmentCard } from './enrollment-card';

export function LanguagesScreen() {
  const { t } = useTranslation();
  useGuide('languages');
  const catalog = useLanguageCatalog();
  // A function and not a flag, because the question is asked when the request ends, perhaps long
  // after this render.
  const isStillHere = useStillHere();
  // Runs after the language has been added. Skipping the switch undoes nothing: the learner keeps
  // the new language and the current target stays as it was.
  const showAdded = (target: string) => {
    // A learner who has left may be in the middle of a lesson by now.
    if (isStillHere()) setTarget(target);
  };
  return (
    <Screen spacing={16}>
      <SettingsHeader title={t('targetPick.manage.title')} sub={t('targetPick.manage.sub')} />
      <DataPending load={catalog} failedText={t('targetPick.loadFailed')} />
      {catalog.status === 'ready' && <Languages catalog={catalog.data} onAdded={showAdded} />}
    </Screen>
  );
}

/**
 * Mounted only with a loaded catalog. The sheet stays mounted while hidden, so a request that is
 * still running when it closes can compare its count of closings.
 */
function Languages({ catalog, onAdded }: { catalog: LanguageCatalog; onAdded: (target: string) => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [isAdding, setAdding] = useState(false);
  // Cards are keyed by target, so a language may appear only once among the items. One that is
  // studied but not in the available list still gets a card, with an undefined option.
  return (
    <>
      <View accessibilityRole="radiogroup" accessibilityLabel={t('targetPick.manage.title')} style={styles.cards}>
        {catalog.items.map((enrollment) => (
          <EnrollmentCard
            key={enrollment.target}
            enrollment={enrollment}
            option={catalog.available.find(({ target }) => target === enrollment.target)}
          />
        ))}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('targetPick.manage.add')}
        onPress={() => setAdding(true)}
        style={[styles.add, { borderColor: colors.primaryBar }]}
      >
        <Text variant="h3" tone="primary">
          +
        </Text>
        <Text weight="bold" tone="primary" style={styles.addText}>
          {t('targetPick.manage.add')}
        </Text>
      </Pressable>
      <Text variant="caption" tone="muted">
        {t('targetPick.manage.addNote')}
      </Text>
      <AddLanguageSheet visible={isAdding} catalog={catalog} onClose={() => setAdding(false)} onAdded={onAdded} />
    </>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 10 },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 56,
    padding: 12,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: radii.xl,
  },
  addText: { flexShrink: 1 },
});
