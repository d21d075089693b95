import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { MicroSkill } from '@/services/http/home/micro-skills.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { Text } from '@/ui';
import { touch } from '@/ui/theme';
import { Chevron } from '../links';
import { Note, Panel } from './panel';

export function WeakPanel({ rows }: { rows: MicroSkill[] }) {
  const { t } = useTranslation();
  const router = useRouter();
  if (rows.length === 0) return null;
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
          <View style={styles.texts}>
            <Text variant="bodyS" weight="semibold">
              {title}
            </Text>
            <Note>{t(`skillMap.domain.${domain}`)}</Note>
          </View>
          <Text variant="small" weight="semibold" tone="primary">
            {t('progress.practice')}
          </Text>
          <Chevron />
        </Pressable>
      ))}
    </Panel>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: touch.min },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, marginEnd: 4 },
});
