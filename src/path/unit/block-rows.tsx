/*
 * Lists the blocks of a unit as rows that open them, each captioned with its minutes, its result
 * and, for vocabulary, what the films hold. One block is marked as the current one; when none is
 * left to do, a closing line says so below the rows. A locked unit shows every row as locked and
 * marks none as current.
 */
import { router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { UnitFilms } from '@/scenes';
import type { PathUnitBlock } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { BlockRow, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { blockToDo, isTried, titleOf } from './unit-rules';

function captionOf(t: TFunction, language: string, block: PathUnitBlock, films: UnitFilms | null): string {
  const parts = [t('unit.minutes', { count: block.minutes })];
  // A score takes the place of the plain "done". The test is against null because 0 is a score
  // too; 0.856 is shown as 86 percent.
  if (block.score !== null)
    parts.push(t('unit.score', { percent: formatInteger(Math.round(block.score * 100), language) }));
  else if (block.state === 'done') parts.push(t('unit.done'));
  if (isTried(block)) parts.push(t('unit.tried'));
  // Without films there is no hint. Seen ones win over those merely in films: with 2 seen and 5 in
  // films, only the 2 are mentioned.
  if (block.kind === 'vocab' && films) {
    if (films.seen.size > 0) parts.push(t('unit.seenInFilm', { count: films.seen.size }));
    else if (films.inFilms.size > 0) parts.push(t('unit.inFilm', { count: films.inFilms.size }));
  }
  return parts.join(t('path.sep'));
}

type BlockRowsProps = { unitId: string; blocks: PathUnitBlock[]; films: UnitFilms | null; locked: boolean };

export function BlockRows({ unitId, blocks, films, locked }: BlockRowsProps) {
  const { t, i18n } = useTranslation();
  // The rows compare this block by identity, so it has to be an element of the same array.
  const next = blockToDo(blocks);
  // A unit without blocks has none to do either, and mustn't be announced as all done.
  if (blocks.length === 0) return null;
  return (
    <View style={styles.rows}>
      {blocks.map((block) => (
        <BlockRow
          key={block.id}
          kind={block.kind}
          skill={block.skill}
          title={titleOf(t, block)}
          caption={captionOf(t, i18n.language, block, films)}
          state={locked ? 'locked' : block.state}
          current={!locked && block === next}
          trailing={block.grading === 'ai' ? <AiChip /> : null}
          hint={block.grading === 'ai' ? t('ui.grading.ai') : undefined}
          onPress={() => router.navigate(PATH_ROUTES.block(unitId, block.id))}
        />
      ))}
      {!next && (
        <Text variant="small" weight="semibold" tone="ok">
          {t('unit.allDone')}
        </Text>
      )}
    </View>
  );
}

/**
 * Borrows the colours of the writing skill. The row gets the same text as its hint.
 */
function AiChip() {
  const { t } = useTranslation();
  const { fg, bg } = usePalette().skills.writing;
  return (
    <View style={[styles.chip, { backgroundColor: bg }]}>
      <Text variant="micro" weight="bold" style={{ color: fg }}>
        {t('ui.grading.ai')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 8 },
  chip: { paddingHorizontal: 7, paddingVertical: 2, borderRadius: radii.pill },
});
