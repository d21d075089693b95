/*
 * Turns a unit into a node of the lane, with a caption for its progress or its lock, and a press
 * that opens it only when `canOpenUnit` agrees. The current unit alone also gets its skills and a
 * call to start or continue. The overview is needed just to find the title of a prerequisite unit.
 */
import { router } from 'expo-router';
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { canOpenUnit } from '@/core/can-open-unit';
import type { PathOverview, PathUnitItem } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PathNode, SkillDots, Text } from '@/ui';
import { nodeState, unitTitle } from '../path-model';

function captionOf(t: TFunction, unit: PathUnitItem, overview: PathOverview): string {
  const { state, lock, blocksDone: done, blocksTotal: count } = unit;
  // Asked before the state, so that a unit without blocks is never captioned as done or as 0 of 0.
  if (count === 0) return t('path.unitDrafting');
  if (state === 'done') return t('path.unitDone', { count });
  if (state !== 'locked' || !lock) return t('path.unitBlocks', { done, count });
  if (lock.reason === 'stage') return t('path.lock.stage');
  // The title is looked up in the topics of all stages; a missing or unknown id falls back to the
  // wording without a name.
  const title = typeof lock.params.unit === 'string' ? unitTitle(overview, lock.params.unit) : null;
  return title ? t('path.lock.prereqNamed', { title }) : t('path.lock.prereq');
}

export function UnitNode({ unit, overview }: { unit: PathUnitItem; overview: PathOverview }) {
  const { t } = useTranslation();
  const isCurrent = unit.state === 'current';
  const action = isCurrent ? t(unit.blocksDone > 0 ? 'path.continueUnit' : 'path.startUnit') : undefined;
  return (
    <PathNode
      state={nodeState(unit)}
      label={unit.title}
      caption={captionOf(t, unit, overview)}
      hint={action}
      onPress={canOpenUnit(unit) ? () => router.navigate(PATH_ROUTES.unit(unit.id)) : undefined}
    >
      {isCurrent && (
        <>
          <SkillDots
            skills={unit.skills}
            label={unit.skills.map((skill) => t(`ui.skill.${skill}`)).join(t('path.sep'))}
          />
          <Text variant="small" weight="bold" tone="primary">
            {action}
          </Text>
        </>
      )}
    </PathNode>
  );
}
