import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { loadErrorText } from '@/block-kit';
import { TopRow } from '@/blocks';
import { useAsync } from '@/core/use-async';
import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import type { CheckAttempt } from '@/services/http/path/checks.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useWayOut } from '@/shell/navigation/way-out';
import { useAction } from '@/shell/use-action';
import { Button, ErrorLine, Screen, WaitBlock } from '@/ui';
import { doneCount, doneKeys, nextSection } from '../../due/check-schedule';
import { answersOnTheirWay, attemptAfter, finishCheck } from '../check-requests';
import { CheckEnd } from './check-end';
import { SectionView } from './section-view';

/** An awaited part was passed over too, but an earlier visit had answered it, and its verdict is still to come. */
type Standing = 'done' | 'skipped' | 'awaited';
/** The parts that this visit has dealt with, by their keys. */
type Standings = ReadonlyMap<string, Standing>;

const withDone = (check: CheckAttempt, standings: Standings): CheckAttempt => ({
  ...check,
  sections: check.sections.map((section) =>
    standings.get(section.key) === 'done' ? { ...section, state: 'done' } : section,
  ),
});

type Loaded = { held: CheckAttempt; sent: ReturnType<typeof answersOnTheirWay> };

/** Beside it the answers that an earlier visit left on their way. */
async function loadCheck(attemptId: string): Promise<Loaded> {
  const sent = answersOnTheirWay(attemptId);
  const held = await services.checks.get(attemptId);
  // One that was graded meanwhile may still be missing there.
  return answersOnTheirWay(attemptId).size < sent.size ? loadCheck(attemptId) : { held, sent };
}

export function CheckRunnerScreen({ attemptId }: { attemptId: string }) {
  const { t } = useTranslation();
  const load = useAsync(() => loadCheck(attemptId));
  const [standings, setStandings] = useState<Standings>(() => new Map());
  const { busy, failed, run, clearFailure } = useAction();
  const { exit, moveOn } = useWayOut(PATH_ROUTES.home, () => ({
    title: t('checks.run.exitTitle'),
    message: t('checks.run.exitMessage'),
    cancel: t('checks.run.exitCancel'),
    confirm: t('checks.run.exitConfirm'),
  }));

  const check = load.status === 'ready' ? withDone(load.data.held, standings) : null;
  const isOpen = check?.status === 'open';
  const section = isOpen ? nextSection(check, new Set(standings.keys())) : null;
  const count = Math.max(1, check?.sections.length ?? 0);
  const index = check && section ? check.sections.indexOf(section) : 0;
  const done = check ? doneCount(check) : 0;
  const passedOver = [...standings.values()].filter((standing) => standing !== 'done');
  const skipped = passedOver.filter((standing) => standing === 'skipped').length;

  const showResult = () => moveOn(PATH_ROUTES.checkResult(attemptId));
  const finish = () =>
    void run('check.finish', async () => {
      if (isOpen) await finishCheck(attemptId);
      showResult();
    });
  /** What is done stays so, whatever comes late. */
  const mark = (standing: Standing, keys: readonly string[]) =>
    setStandings((before) => {
      const open = keys.filter((key) => before.get(key) !== 'done');
      return new Map([...before, ...open.map((key) => [key, standing] as const)]);
    });
  // A kind may call this as it was before its answer was sent: it reads nothing that changes within a section.
  function goOn({ sections }: CheckAttempt, keys: readonly string[]) {
    mark('done', keys);
    if (sections.every(({ key, state }) => state === 'done' || keys.includes(key))) finish();
  }
  async function passOver(key: string) {
    const sent = load.status === 'ready' && load.data.sent.get(key);
    if (!sent) return mark('skipped', [key]);
    mark('awaited', [key]);
    // The gateway may have graded it all the same, or another device's answer to this part.
    const isDone = await sent.then(
      () => true,
      (error: unknown) => attemptAfter(error, attemptId).then((now) => now !== null && doneKeys(now).includes(key)),
    );
    mark(isDone ? 'done' : 'skipped', [key]);
  }

  async function offerSkipped() {
    clearFailure();
    // An answer of an earlier visit may have arrived since, or another device closed the check. It is asked before,
    // so that no part changes once it is begun.
    const now = await waitBriefly(services.checks.get(attemptId).catch(() => null));
    if (now && now.status !== 'open') return showResult();
    if (now) mark('done', doneKeys(now));
    setStandings((before) => new Map([...before].filter(([, standing]) => standing !== 'skipped')));
  }

  const place = t('checks.run.position', { n: index + 1, count });
  return (
    // A page for each section, so that it begins at its top.
    <Screen
      key={section?.key}
      avoidKeyboard
      topGap={8}
      spacing={12}
      top={<TopRow place={place} done={done / count} skill={null} onClose={exit} />}
    >
      {load.status === 'loading' && <WaitBlock label={t('common.loading')} onRetry={load.reload} />}
      {load.status === 'error' && (
        <>
          <ErrorLine message={loadErrorText(t, load.error)} />
          <Button label={t('common.retry')} variant="secondary" onPress={load.reload} />
        </>
      )}
      {check && section && (
        <SectionView
          check={check}
          section={section}
          position={{ index, count }}
          onDone={(keys) => goOn(check, keys)}
          onSkip={() => void passOver(section.key)}
          onOver={showResult}
          onExit={exit}
        />
      )}
      {check && !section && (
        <CheckEnd
          skipped={skipped}
          busy={busy || (skipped === 0 && passedOver.length > 0)}
          failed={failed}
          onFinish={finish}
          onBack={offerSkipped}
        />
      )}
    </Screen>
  );
}
