/*
 * Opens a check and shows what it will ask before the learner begins. The screen requests the
 * attempt as soon as it is shown, and stays with a loading or an error view until it has one. Then
 * it lists the parts by skill, names the skipped skills and puts the buttons to go on or start
 * over in the footer. Starting over goes through the same startCheck, with its restart flag set.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { ServiceError } from '@/services/errors';
import type { CheckAttempt, CheckKind } from '@/services/http/path/checks.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { PageTitle, PathError, PathLoading, Screen, Text } from '@/ui';
import { partsOf } from '../../due/check-schedule';
import { PathPending } from '../../parts/path-pending';
import { RuledCard } from '../../parts/ruled-card';
import { Section } from '../../parts/section';
import { BackBar } from '../../parts/way-back';
import { startCheck } from '../check-requests';
import { SkillRow, SkippedSkills } from '../skill-row';
import { IntroButtons } from './intro-buttons';

/**
 * Goes by the reason and not the error code, since different codes can carry it.
 */
const lacksContent = (error: unknown) => error instanceof ServiceError && error.params.reason === 'check_empty';

/** Showing it begins the attempt, or picks up the open one. `subject` is the topic or the stage that is checked. */
export function CheckIntroScreen({ kind, subject }: { kind: CheckKind; subject: string | null }) {
  const { t } = useTranslation();
  const goBack = useGoBack(PATH_ROUTES.home);
  // A visit that begins while the request of an earlier one is pending shares it, as startCheck
  // joins requests by kind and subject.
  const load = useAsync(() => startCheck(kind, subject));
  const bar = <BackBar title={t(`checks.kind.${kind}`)} />;

  if (load.status !== 'ready') {
    // Asking again wouldn't add lessons, so for an empty check the retry button leads back. Other
    // failures go to PathPending together with the load.
    return (
      <Screen spacing={16}>
        {bar}
        {load.status === 'loading' ? (
          <PathLoading label={t('checks.intro.assembling')} />
        ) : lacksContent(load.error) ? (
          <PathError message={t('checks.intro.empty')} retryLabel={t('common.back')} onRetry={goBack} />
        ) : (
          <PathPending load={load} />
        )}
      </Screen>
    );
  }
  const attempt = load.data;
  // After a failed restart the reload asks without the flag, so it picks up the open attempt
  // instead of trying to replace it again.
  const buttons = (
    <IntroButtons attempt={attempt} restart={() => startCheck(kind, subject, true)} onRestartFailed={load.reload} />
  );
  return (
    <Screen spacing={16} footer={buttons}>
      {bar}
      <PageTitle
        variant="h2"
        subVariant="bodyS"
        title={t(`checks.intro.title.${kind}`)}
        sub={t(`checks.intro.body.${kind}`)}
      />
      <Parts attempt={attempt} />
      <SkippedSkills skills={attempt.skippedSkills} />
      <Text variant="small" tone="muted">
        {t(`checks.intro.note.${kind}`)}
      </Text>
    </Screen>
  );
}

/**
 * Rows are keyed by skill, with 'mixed' for null, so partsOf must give one group per skill at
 * most. A group without questions is counted in tasks.
 */
function Parts({ attempt }: { attempt: CheckAttempt }) {
  const { t } = useTranslation();
  return (
    <View style={styles.group}>
      <Section title={t('checks.intro.thisTime')} />
      <RuledCard>
        {partsOf(attempt).map(({ skill, questions, tasks, minutes }) => (
          <SkillRow
            key={skill ?? 'mixed'}
            skill={skill}
            caption={
              questions > 0
                ? t('checks.intro.questions', { count: questions })
                : t('checks.intro.tasks', { count: tasks })
            }
          >
            <Text variant="small" weight="semibold" tone="muted">
              {t('checks.intro.minutes', { count: minutes })}
            </Text>
          </SkillRow>
        ))}
      </RuledCard>
    </View>
  );
}

const styles = StyleSheet.create({ group: { gap: 8 } });
