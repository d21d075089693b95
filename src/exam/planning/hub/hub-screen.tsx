/*
 * Loads the home record of one exam and lays it out as a column of cards and links. ExamHubScreen
 * owns the loading, the refresh on focus and the redirect for a missing goal, so Hub is rendered
 * only with a goal in hand. Hub passes parts of the record down to the cards and builds their
 * routes with examHref, while the test rows get the whole record and navigate by themselves.
 * Changes made on those other screens come back through the refresh.
 */
import { Redirect, useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { EXAM_SKILLS, services } from '@/services';
import type { ExamGoal, ExamHome, WeakArea } from '@/services/http/exam/exam.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, Card, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { examHref } from '../../exam-href';
import { percent } from '../../kit/band/band-scale';
import { loadScale, useExamProfile } from '../../kit/band/exam-profile';
import { useBandTexts } from '../../kit/band/use-band-texts';
import { ExamHeader } from '../../kit/exam-header';
import { LoadGate } from '../../kit/load-gate';
import { RowLink } from '../../kit/row-link';
import { withExamName } from '../exam-info';
import { BandCard } from './band-card';
import { SkillTile } from './skill-tile';
import { LevelCheckRows, MockRows } from './test-rows';
import { TodayCard } from './today-card';

/** The home of one exam: the goal, where the learner stands, and the way to every lesson and test. */
export function ExamHubScreen({ exam }: { exam: string }) {
  useGuide('examHub');
  useExamProfile(exam);
  const goBack = useGoBack('/');
  const load = useAsync(
    () => services.exam.home(exam),
    () => ({ exams: services.exam.list(), scale: loadScale(exam) }),
  );
  // The hub can stay mounted beneath the screens it opens. Without this, a finished test or lesson
  // would not show on the way back.
  useRefreshOnFocus(load.refresh);

  // The name may be undefined, and Hub then leaves the title blank.
  const { page, name } = withExamName(exam, load);
  // Home stays null while the page is loading or has failed, which selects the plain header and
  // LoadGate below.
  const home = page.status === 'ready' ? page.data : null;
  // The band card and the header both need a target band, so a home without a goal cannot be
  // drawn. Redirect replaces this route, so going back does not land on the hub and bounce forward
  // again.
  if (home && !home.goal) return <Redirect href={examHref.goal(exam)} />;
  return (
    <Screen spacing={12}>
      {home?.goal ? (
        <Hub exam={exam} name={name} home={home} goal={home.goal} onBack={goBack} />
      ) : (
        <>
          <ExamHeader title="" onLeading={goBack} />
          <LoadGate state={page}>{() => null}</LoadGate>
        </>
      )}
    </Screen>
  );
}

type HubProps = { exam: string; name: string | undefined; home: ExamHome; goal: ExamGoal; onBack: () => void };

/**
 * The goal comes as a separate prop because the check in ExamHubScreen has already ruled out null,
 * which the type of home.goal still allows.
 */
function Hub({ exam, name, home, goal, onBack }: HubProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const texts = useBandTexts();
  // Either of these can be missing, and its row or card is then left out.
  const { openAttempt, today } = home;
  const aim = { variant: texts.variant(goal.variant), band: texts.band(goal.targetBand) };
  // The comparison is with null and not a test for truth, so a floor of 0 would still get the text
  // that mentions it.
  const sub =
    goal.floor === null ? t('exam.hub.sub', aim) : t('exam.hub.subFloor', { ...aim, floor: texts.band(goal.floor) });

  return (
    <>
      {/* An exam without variants leaves nothing before the first dot. */}
      <ExamHeader
        title={name ? t('exam.entry.title', { name }) : ''}
        sub={sub.replace(/^ · /, '')}
        onLeading={onBack}
      />
      {openAttempt && (
        <RowLink
          icon="play"
          title={t('exam.hub.resume', { title: openAttempt.title })}
          sub={t('exam.hub.resumeSub')}
          onPress={() => router.navigate(examHref.attempt(exam, openAttempt.id))}
        />
      )}
      <BandCard bands={home.bands} goal={goal} />
      {today && <TodayCard lesson={today} onPress={() => router.navigate(examHref.lesson(exam, today.itemId))} />}
      <View style={styles.tiles}>
        {EXAM_SKILLS.map((skill) => (
          <SkillTile
            key={skill}
            skill={skill}
            estimate={home.bands[skill]}
            onPress={() => router.navigate(examHref.skill(exam, skill))}
          />
        ))}
      </View>
      {home.weak.length > 0 && <WeakestAreas areas={home.weak.slice(0, 3)} />}
      <LevelCheckRows exam={exam} home={home} />
      <MockRows exam={exam} home={home} />
      <Button
        label={t('exam.hub.changeGoal')}
        variant="text"
        size="sm"
        onPress={() => router.navigate(examHref.goal(exam))}
      />
    </>
  );
}

/**
 * Gets at most three areas and at least one, because Hub slices the list and skips the card when
 * it is empty. The order is that of the home record; nothing is sorted here, so the record has to
 * put the weakest first.
 */
function WeakestAreas({ areas }: { areas: readonly WeakArea[] }) {
  const { t } = useTranslation();
  return (
    <Card style={styles.weak}>
      <Text variant="overline" tone="muted">
        {t('exam.hub.weak')}
      </Text>
      {areas.map((area) => (
        <View key={area.id} style={styles.area}>
          <Text variant="bodyS" style={styles.label}>
            {area.label}
          </Text>
          <Text variant="bodyS" weight="semibold" tone="soft">
            {t('exam.percent', { value: percent(area) })}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  weak: { gap: 8 },
  area: { flexDirection: 'row', gap: 12 },
  label: { flex: 1 },
});
