/*
 * Shows the stage the learner is in, how far it is from being passed, and what the next one asks
 * for. Progress comes with the skill map, while titles, levels and weeks come from the list of
 * stages, which may be undefined. The panel therefore works without the list, using general
 * wording, and fills in the names once they are there.
 */
import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatInteger, toTenths } from '@/core/formatters';
import type { SkillMap } from '@/services/http/home/micro-skills.records';
import type { PathStage } from '@/services/http/path/path.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { Button, Icon, StageHeader, Text } from '@/ui';
import { raiseTapShields } from '@/ui/tap-shield';
import { usePalette } from '@/ui/theme';
import { Note, Panel } from './panel';
import { currentStage, solidNeeded, stagePassed } from './progress-model';

export function StagePanel({ map, stages }: { map: SkillMap; stages: PathStage[] | undefined }) {
  const { t, i18n } = useTranslation();
  const router = useRouter();
  // Null while the stages are undefined, as they are until the overview loads or when it fails.
  const stage = currentStage(stages, map.stage);
  const isNamed = stage !== null;
  // Starts with the value of the first render, so a panel that has its name from the start raises
  // no shield on mount.
  const wasNamed = useRef(isNamed);
  // The names may come late, and all the rows below make room.
  useEffect(() => {
    // The caption that appears with the name pushes the rows down, and a tap aimed at one row
    // could hit another. The ref is updated afterwards, so each switch raises the shields once.
    if (isNamed !== wasNamed.current) raiseTapShields();
    wasNamed.current = isNamed;
  }, [isNamed]);
  const { solid, total, ratio } = map.stageProgress;
  const next = map.toNextStage;
  // Stays null for an unnamed next stage, and the note still appears with a general title. It is
  // hidden only when the stage is known and its entry is marked as not available.
  const nextStage = next?.stage ? currentStage(stages, next.stage) : null;
  // An exam stage has no check that would pass it.
  const stageHref = (stage?.examBranch ? PATH_ROUTES.stage : PATH_ROUTES.stagePass)(map.stage);

  // Equal ends are written once, so a stage from B1 to B1 reads "B1" and not as a range. Weeks
  // left are added unless they are null; 0 is still shown.
  const captionOf = ({ cefrFrom: from, cefrTo: to, weeksLeft }: PathStage) => {
    const levels = from === to ? from : t('progress.cefrRange', { from, to });
    return weeksLeft === null ? levels : `${levels} · ${t('progress.weeksLeft', { count: toTenths(weeksLeft) })}`;
  };
  return (
    <Panel>
      <StageHeader
        title={stage?.title ?? t('progress.stageCurrent')}
        caption={stage ? captionOf(stage) : undefined}
        progress={ratio}
        progressLabel={t('progress.solidOf', {
          count: total,
          solid: formatInteger(solid, i18n.language),
          total: formatInteger(total, i18n.language),
        })}
      />
      <Status progress={map.stageProgress} />
      {next?.stage && nextStage?.entry.available !== false ? (
        <Note>
          {t('progress.toNext', {
            count: next.solidNeeded,
            stage: nextStage?.title ?? t('progress.nextStage'),
          })}
        </Note>
      ) : null}
      <Button variant="text" size="sm" label={t('progress.stageLink')} onPress={() => router.navigate(stageHref)} />
    </Panel>
  );
}

/**
 * The order of the checks matters: an empty stage is sorted out first, so that 0 of 0 skills is
 * never judged as passed or not.
 */
function Status({ progress }: { progress: SkillMap['stageProgress'] }) {
  const { t } = useTranslation();
  const color = usePalette().skills.solid.fg;
  if (progress.total === 0) return <Note>{t('progress.stageEmpty')}</Note>;
  if (stagePassed(progress)) {
    return (
      <View style={styles.passed}>
        <Icon name="check" size={18} color={color} />
        <Text variant="small" weight="semibold" style={[styles.passedText, { color }]}>
          {t('progress.stagePassed')}
        </Text>
      </View>
    );
  }
  // Can be 0 although the stage is not passed: enough skills are solid, but the final check is
  // still open. The text then names the check instead of a number of skills.
  const count = solidNeeded(progress);
  // 0.28 * 100 is slightly more than 28 in floating point, so it is rounded before it is shown.
  const pct = Math.round(progress.passRatio * 100);
  return (
    <Text variant="small">{count > 0 ? t('progress.stageNeed', { count, pct }) : t('progress.stageFinalCheck')}</Text>
  );
}

const styles = StyleSheet.create({
  passed: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  passedText: { flex: 1 },
});
