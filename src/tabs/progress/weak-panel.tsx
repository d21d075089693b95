/*
 * Lists the weakest skills as rows that lead to practice. The rows come ready and in order from
 * the caller, and a tap passes the id of the skill to the practice route.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { MicroSkill } from '@/services/http/home/micro-skills.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { Chevron, RowBody, Text } from '@/ui';
import { touch } from '@/ui/theme';
import { Panel } from './panel';

export function WeakPanel({ rows }: { rows: MicroSkill[] }) {
  const { t } = useTranslation();
  const router = useRouter();
  // Without rows the whole panel goes, title included. The check comes after the hooks, because
  // they must run in the same order on every render.
  if (rows.length === 0) return null;
  // The accessibility label names the skill to practise, and the domain moves to the hint, since
  // the label is read in place of the texts inside the row. The place can serve as key because a
  // row keeps no state of its own.
  return (
    <Panel title={t('progress.weakest')}>
      {rows.map(({ id, title, domain }, place) => (
        <Pressable
          // biome-ignore lint/suspicious/noArrayIndexKey: the gateway may name a skill twice.
          key={place}
          accessibilityRole="button"
          accessibilityLabel={t('progress.practiceA11y', { skill: title })}
          accessibilityHint={`${t(`skillMap.domain.${domain}`)}. ${t('progress.practice')}`}
          onPress={() => router.navigate(PATH_ROUTES.practice(id))}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <RowBody
            title={title}
            caption={t(`skillMap.domain.${domain}`)}
            weight="semibold"
            trailing={
              <>
                <Text variant="small" weight="semibold" tone="primary">
                  {t('progress.practice')}
                </Text>
                <Chevron />
              </>
            }
          />
        </Pressable>
      ))}
    </Panel>
  );
}

/**
 * The minimum height keeps a row large enough to touch, even when its text is short.
 */
const styles = StyleSheet.create({
  row: { justifyContent: 'center', minHeight: touch.min },
  pressed: { opacity: 0.7 },
});
