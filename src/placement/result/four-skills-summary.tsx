/*
 * Lays out the result of the four-skill test: a level card for each skill of the path, a note, and
 * then the stage and the priorities where the result has them. The skill colours of the palette
 * tie the parts together, as a priority is tinted like the card of the skill it belongs to.
 */
import { useTranslation } from 'react-i18next';
import { PATH_SKILLS } from '@/services';
import type { FourSkillsOutcome } from '@/services/http/placement/placement.records';
import { SKILL_ICONS } from '@/ui';
import { usePalette } from '@/ui/theme';
import { NumberedCard } from '../numbered-card';
import { Caption, CardGrid, SkillCard, StartCard } from './result-cards';

export function FourSkillsSummary({
  four: { cefr, stageInfo, priorityInfo, writingGraded },
}: {
  four: FourSkillsOutcome;
}) {
  const { t } = useTranslation();
  const { skills } = usePalette();
  const note = t('placementV2.four.note');
  // A priority's `domain` is any string, so it is looked up among the known skills before it may
  // index the palette. One that matches none gives undefined, and its row is passed on without
  // colours.
  const colorsOf = (domain: string) => {
    const skill = PATH_SKILLS.find((known) => known === domain);
    return skill && skills[skill];
  };
  return (
    <>
      <CardGrid>
        {PATH_SKILLS.map((skill) => (
          <SkillCard
            key={skill}
            icon={SKILL_ICONS[skill]}
            skill={t(`ui.skill.${skill}`)}
            level={cefr[skill]}
            color={skills[skill].fg}
          />
        ))}
      </CardGrid>
      <Caption>{writingGraded === 'estimate' ? `${note} ${t('placementV2.four.writingEstimate')}` : note}</Caption>
      {stageInfo && (
        <StartCard
          caption={t('placementV2.four.stageTitle')}
          line={t('placementV2.four.stageLine', {
            stage: stageInfo.title,
            from: stageInfo.cefrFrom,
            to: stageInfo.cefrTo,
          })}
          body={stageInfo.summary}
        />
      )}
      {priorityInfo.length > 0 && (
        <NumberedCard
          title={t('placementV2.four.prioritiesTitle', { count: priorityInfo.length })}
          rows={priorityInfo.map(({ title, domain }) => ({ text: title, colors: colorsOf(domain) }))}
        />
      )}
    </>
  );
}
