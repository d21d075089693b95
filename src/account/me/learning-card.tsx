/*
 * Shows the language being learned as a card that leads to the list of languages. The current
 * target is looked up in the catalog twice: among the available languages for name and flag, and
 * among the studied ones for the chips. The card also works without a catalog, with no chips and a
 * flag from the target pack.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { getTargetPack, useTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { LanguageCatalog } from '@/shell/languages/language-catalog';
import { LanguageMark } from '@/shell/languages/language-mark';
import { titleName, useCurrentLocale } from '@/shell/languages/language-names';
import { Card, Chevron, RowBody } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii } from '@/ui/theme';
import { EnrollmentChips, enrollmentChips } from '../languages/enrollment-chips';

export function LearningCard({ catalog }: { catalog: LanguageCatalog | undefined }) {
  const { t } = useTranslation();
  const router = useRouter();
  const locale = useCurrentLocale();
  const [target] = useTarget();
  // This and the enrolment are looked up separately, so either can be undefined while the other is
  // found.
  const option = catalog?.available.find((entry) => entry.target === target);
  const enrollment = catalog?.items.find((item) => item.target === target);
  const title = t('me.learning.title', { name: titleName(t, locale, target, option?.name) });
  // Counts the studied languages, and says 0 as long as there is no catalog.
  const hint = t('me.learning.hint', { count: catalog?.items.length ?? 0 });

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(title, hint)}
      accessibilityHint={enrollment && enrollmentChips(t, enrollment).join(', ')}
      onPress={() => router.navigate('/me/languages')}
      style={styles.button}
    >
      {({ pressed }) => (
        <Card style={[styles.card, pressed && styles.pressed]}>
          <RowBody
            title={title}
            caption={hint}
            captionSize="micro"
            leading={<LanguageMark code={target} flag={option?.flag ?? packFlag(target)} />}
            trailing={<Chevron />}
          />
          {enrollment && <EnrollmentChips enrollment={enrollment} />}
        </Card>
      )}
    </Pressable>
  );
}

/**
 * The pack's flag counts only if the pack belongs to the language asked for: with a pack for 'en'
 * and a target of 'es' the result is null, not the wrong flag. A missing or empty flag gives null
 * too.
 */
function packFlag(target: string) {
  const pack = getTargetPack();
  return (pack.target === target && pack.flag) || null;
}

const styles = StyleSheet.create({
  button: { borderRadius: radii['2xl'] },
  card: { gap: 12 },
  pressed: { opacity: 0.85 },
});
