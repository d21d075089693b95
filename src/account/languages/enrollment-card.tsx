/*
 * Draws one studied language as a radio button, selected while its code equals the app's current
 * target. The card keeps no state of its own: a press writes the shared target, and the selection
 * follows from reading it back through the same hook. Names, accent and flag come from the
 * catalog's option, which may be undefined, so each use of it allows for that.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { useTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { Enrollment, TargetOption } from '@/services/http/account/enrollment.records';
import { LanguageMark } from '@/shell/languages/language-mark';
import { titleName, useCurrentLocale } from '@/shell/languages/language-names';
import { Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';
import { EnrollmentChips, enrollmentChips } from './enrollment-chips';

/** One language that the learner studies. A press switches the whole app to it. */
export function EnrollmentCard({ enrollment, option }: { enrollment: Enrollment; option: TargetOption | undefined }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const locale = useCurrentLocale();
  const [target, setTarget] = useTarget();
  const isActive = enrollment.target === target;
  const name = titleName(t, locale, enrollment.target, option?.name);
  // Undefined without an option or an accent. The empty fallback keeps an accent that has no
  // translation out of the line below.
  const accent = option?.accent && textOr(t, `targetPick.accent.${option.accent}`, '');
  // The option's own name appears only where it differs from the title. A title of 'Spanish', a
  // name of 'Español' and an accent of 'Mexico' give 'Español · Mexico'; if the names are equal,
  // 'Mexico' is left. Empty parts are dropped before joining, so no stray dot remains.
  const sub = [option?.name !== name && option?.name, accent].filter(Boolean).join(' · ');

  // The label stands in for the texts inside, so the chips are repeated in the hint. The active
  // mark is hidden from screen readers because the selected state already tells them.
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={spoken(name, sub)}
      accessibilityHint={enrollmentChips(t, enrollment).join(', ')}
      accessibilityState={{ selected: isActive }}
      onPress={() => setTarget(enrollment.target)}
      style={[styles.card, choiceFrame(isActive, colors, 1)]}
    >
      <View style={styles.row}>
        <LanguageMark code={enrollment.target} flag={option?.flag ?? null} size={44} />
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <Text variant="lead" weight="bold">
              {name}
            </Text>
            {isActive && (
              <View aria-hidden style={[styles.active, { backgroundColor: colors.primary }]}>
                <Text variant="micro" weight="bold" tone="onPrimary">
                  {t('targetPick.manage.active')}
                </Text>
              </View>
            )}
          </View>
          {sub !== '' && (
            <Text variant="caption" tone="soft">
              {sub}
            </Text>
          )}
        </View>
      </View>
      <EnrollmentChips outlined enrollment={enrollment} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: radii.xl },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  active: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: radii.pill },
});
