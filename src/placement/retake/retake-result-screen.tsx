import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { formatShortDate } from '@/core/formatters';
import { openHome } from '@/shell/navigation/go-back';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { SCREENS } from '@/shell/navigation/screens';
import { useAction } from '@/shell/use-action';
import { Button, PageTitle, Screen, TapShield } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { FormGate } from '../parts/form-gate';
import { FourSkillsRun } from '../parts/four-skills-run';
import { endRun } from '../placement-session';
import { applyOutcome, mayApply } from '../result/apply-outcome';
import { FourSkillsSummary } from '../result/four-skills-summary';
import { MoveError } from '../result/move-error';
import { NoCertificateNote } from '../result/result-cards';
import { StartingPoint, StartingPointTitle } from '../result/starting-point';
import { type Result, useOutcome } from '../result/use-outcome';
import { MendButton, WaitCard } from '../result/waiting';
import { Comparison, isCompared, Verdict } from './comparison';
import { RETAKE_HREF } from './retake-href';

const TITLES = { higher: 'titleUp', lower: 'titleDown', same: 'titleSame', first: 'titleSame' } as const;

function HomeButton({ variant }: { variant?: 'text' }) {
  const { t } = useTranslation();
  const isOnPath = usePathEnabled();
  return (
    <Button
      variant={variant}
      label={t(isOnPath ? 'unitResult.backToPath' : 'placementV2.retake.today')}
      onPress={openHome}
    />
  );
}

export function RetakeResultScreen() {
  const router = useRouter();
  const { result, parts, wait, askAgain } = useOutcome('retake', endRun);
  useGuide('retakeResult', { when: result !== null });

  if (result) return <RetakeResult {...result} />;
  // Whoever leaves from here keeps the open run: the next retake goes on with it.
  if (parts) {
    return (
      <FormGate onSkip={openHome} onExit={openHome}>
        {(test) => <FourSkillsRun test={test} parts={parts} onDone={askAgain} onSkip={openHome} onExit={openHome} />}
      </FormGate>
    );
  }
  const wayOut = <HomeButton variant="text" />;
  return (
    <Screen
      footer={
        wait.needsLearner ? (
          <MendButton wait={wait} onRedo={() => router.replace(RETAKE_HREF)} onRetry={askAgain}>
            {wayOut}
          </MendButton>
        ) : (
          wayOut
        )
      }
    >
      <WaitCard wait={wait} />
    </Screen>
  );
}

function RetakeResult({ outcome: graded, four }: Result) {
  const { t, i18n } = useTranslation();
  const router = useRouter();
  const [outcome, setOutcome] = useState(graded);
  const [now] = useState(Date.now);
  const { busy, failure, run } = useAction();
  const mayMove = mayApply(outcome);
  const move = () => run('placement.apply', async () => setOutcome(await applyOutcome(outcome)));

  return (
    <Screen
      spacing={16}
      footer={
        <TapShield key={String(mayMove)} style={styles.buttons}>
          {mayMove ? (
            <>
              {failure && <MoveError error={failure.error} />}
              <Button label={t('placementV2.retake.move')} disabled={busy} onPress={() => void move()} />
              <Button variant="text" label={t('placementV2.retake.keep')} onPress={openHome} />
            </>
          ) : (
            <>
              <HomeButton />
              <Button
                variant="text"
                label={t('placementV2.retake.history')}
                onPress={() => router.navigate(SCREENS.placementHistory.href)}
              />
            </>
          )}
        </TapShield>
      }
    >
      {isCompared(outcome) ? (
        <>
          <PageTitle
            kicker={t('placementV2.retake.kicker', { date: formatShortDate(now, i18n.language) })}
            title={t(`placementV2.retake.${TITLES[outcome.change]}`)}
          />
          <Comparison outcome={outcome} />
          <Verdict outcome={outcome} />
          {four && <FourSkillsSummary four={four} />}
          <NoCertificateNote />
        </>
      ) : (
        <>
          <StartingPointTitle />
          <StartingPoint outcome={outcome} four={four} />
        </>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 14 } });
