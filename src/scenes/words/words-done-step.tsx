import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { SceneDetail, SceneUnitLink } from '@/services/http/vocabulary/vocab-scenes.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { Banner, Button, Chevron, IconTile, PageTitle, Pill, RowBody, Screen, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Head, STEP_SCREEN } from '../head';

type WordsDoneStepProps = { scene: SceneDetail; nextLabel: string; onNext: () => void };

/** A scene uses only some of a unit's words: this offers the units. */
export function WordsDoneStep({ scene, nextLabel, onNext }: WordsDoneStepProps) {
  const { t } = useTranslation();
  return (
    <Screen {...STEP_SCREEN} footer={<Button label={nextLabel} onPress={onNext} />}>
      <Head scene={scene} step="words" />
      <Banner variant="ok" message={t('scene.links.saved', { count: scene.newWords.length })} />
      <PageTitle
        variant="h3"
        subVariant="small"
        title={t('scene.links.title')}
        sub={t('scene.links.body', { count: scene.units.length })}
      />
      {scene.units.map((link) => (
        <UnitRow key={link.unit} link={link} />
      ))}
    </Screen>
  );
}

function UnitRow({ link: { unit, title, inScene, words, done } }: { link: SceneUnitLink }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const share = t('scene.links.inScene', { n: inScene, count: words });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}. ${share}`}
      accessibilityHint={done ? t('scene.links.done') : t('scene.links.learnAll', { count: words })}
      onPress={() => router.navigate(PATH_ROUTES.unit(unit))}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: colors.surface, borderColor: colors.line, opacity: pressed ? 0.85 : 1 },
      ]}
    >
      <RowBody
        title={title}
        caption={share}
        leading={<IconTile icon="graduation" />}
        trailing={<View>{done ? <Pill tone="ok" label={t('scene.links.done')} /> : <Chevron />}</View>}
      >
        {!done && (
          <Text variant="caption" weight="bold" tone="primary">
            {t('scene.links.learnAll', { count: words })}
          </Text>
        )}
      </RowBody>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { padding: 12, borderWidth: 1, borderRadius: radii.lg },
});
