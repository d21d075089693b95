/*
 * Closes the words act of a scene: a banner counts the new words, and below it stands a row for
 * each unit that the scene links to. The path overview is fetched alongside and decides only which
 * rows are closed, so the rows and the footer button don't wait for it. A row leads to its unit
 * through the router, while the footer button hands control back through `onNext`.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { canOpenUnit } from '@/core/can-open-unit';
import { useAsync } from '@/core/use-async';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import type { SceneDetail, SceneUnitLink } from '@/services/http/vocabulary/vocab-scenes.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { Banner, Button, Chevron, IconTile, PageTitle, Pill, RowBody, Screen, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Head, STEP_SCREEN } from '../head';

type WordsDoneStepProps = { scene: SceneDetail; nextLabel: string; onNext: () => void };

/** A scene uses only some of a unit's words: this offers the units. */
export function WordsDoneStep({ scene, nextLabel, onNext }: WordsDoneStepProps) {
  const { t } = useTranslation();
  const path = useAsync(() => services.path.overview());
  // Empty while the overview loads and also when it fails, so that no row is closed then. A linked
  // unit that the overview doesn't list counts as open too.
  const units = path.status === 'ready' ? path.data.topics.flatMap((topic) => topic.units) : [];
  // A film may use words of a later stage.
  const isClosed = (id: string) => units.some((unit) => unit.id === id && !canOpenUnit(unit));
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
        <UnitRow key={link.unit} link={link} isClosed={isClosed(link.unit)} />
      ))}
    </Screen>
  );
}

/**
 * `done` goes before `isClosed` in what is shown and read out: a finished unit has the pill and no
 * offer, even when it is closed. `isClosed` alone decides whether the row can be pressed.
 */
function UnitRow({ link, isClosed }: { link: SceneUnitLink; isClosed: boolean }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { unit, title, inScene, words, done } = link;
  // With `inScene` 3 and `words` 12, the caption gets both numbers, but the offer names 12: it is
  // for the whole unit.
  const offer = isClosed ? t('unit.lockedTitle') : t('scene.links.learnAll', { count: words });
  const share = t('scene.links.inScene', { n: inScene, count: words });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}. ${share}`}
      accessibilityHint={done ? t('scene.links.done') : offer}
      disabled={isClosed}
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
        trailing={<View>{done ? <Pill tone="ok" label={t('scene.links.done')} /> : !isClosed && <Chevron />}</View>}
      >
        {!done && (
          <Text variant="caption" weight="bold" tone={isClosed ? 'muted' : 'primary'}>
            {offer}
          </Text>
        )}
      </RowBody>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { padding: 12, borderWidth: 1, borderRadius: radii.lg },
});
