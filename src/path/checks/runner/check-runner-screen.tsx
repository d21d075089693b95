import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { loadErrorText, TopRow, useWayOut } from '@/blocks';
import { useAsync } from '@/core/use-async';
import { waitBriefly } from '@/core/wait';
import { services } from '@/services';
import type { CheckAttempt } from '@/services/http/path/checks.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { useAction } from '@/shell/use-action';
import { Button, ErrorLine, Screen, WaitBlock } from '@/ui';
import { doneCount, doneKeys, nextSection } from '../../due/check-schedule';
import { answersOnTheirWay, finishCheck } from '../check-requests';
import { CheckEnd } from './check-end';
import { SectionView } from './section-view';

const NONE: ReadonlySet<string> = new Set();

const plus = (keys: ReadonlySet<string>, ...more: readonly string[]): ReadonlySet<string> =>
  new Set([...keys, ...more]);
const minus = (keys: ReadonlySet<string>, key: string): ReadonlySet<string> =>
  new Set([...keys].filter((other) => other !== key));

const withDone = (check: CheckAttempt, keys: ReadonlySet<string>): CheckAttempt => ({
  ...check,
  sections: check.sections.map((section) => (keys.has(section.key) ? { ...section, state: 'done' } : section)),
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
  const [answered, setAnswered] = useState(NONE);
  const [skipped, setSkipped] = useState(NONE);
  /** Passed over, but answered by an earlier visit. The verdict is still to come. */
  const [awaited, setAwaited] = useState(NONE);
  const { busy, failed, run, clearFailure } = useAction();
  const { exit, moveOn } = useWayOut(PATH_ROUTES.home, () => ({
    title: t('checks.run.exitTitle'),
    message: t('checks.run.exitMessage'),
    cancel: t('checks.run.exitCancel'),
    confirm: t('checks.run.exitConfirm'),
  }));

  const check = load.status === 'ready' ? withDone(load.data.held, answered) : null;
  const isOpen = check?.status === 'open';
  const section = isOpen ? nextSection(check, plus(skipped, ...awaited)) : null;
  const count = Math.max(1, check?.sections.length ?? 0);
  const index = check && section ? check.sections.indexOf(section) : 0;
  const done = check ? doneCount(check) : 0;
  const left = isOpen ? check.sections.filter(({ key, state }) => state === 'todo' && !awaited.has(key)).length : 0;

  const showResult = () => moveOn(PATH_ROUTES.checkResult(attemptId));
  const finish = () =>
    void run('check.finish', async () => {
      if (isOpen) await finishCheck(attemptId);
      showResult();
    });
  // A kind may call this as it was before its answer was sent: it reads nothing that changes within a section.
  function goOn(check: CheckAttempt, keys: readonly string[]) {
    setAnswered((before) => plus(before, ...keys));
    if (doneCount(withDone(check, new Set(keys))) === count) finish();
  }
  async function passOver(key: string) {
    const sent = load.status === 'ready' && load.data.sent.get(key);
    if (!sent) return setSkipped((keys) => plus(keys, key));
    setAwaited((keys) => plus(keys, key));
    // The gateway may have graded it all the same, or another device's answer to this part.
    const isDone = await sent.then(
      () => true,
      () =>
        services.checks.get(attemptId).then(
          (now) => doneKeys(now).includes(key),
          () => false,
        ),
    );
    (isDone ? setAnswered : setSkipped)((keys) => plus(keys, key));
    setAwaited((keys) => minus(keys, key));
  }

  async function offerSkipped() {
    clearFailure();
    // An answer of an earlier visit may have arrived since, or another device closed the check. It is asked before,
    // so that no part changes once it is begun.
    const now = await waitBriefly(services.checks.get(attemptId).catch(() => null));
    if (now && now.status !== 'open') return showResult();
    if (now) setAnswered((before) => plus(before, ...doneKeys(now)));
    setSkipped(NONE);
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
          skipped={left}
          busy={busy || (left === 0 && awaited.size > 0)}
          failed={failed}
          onFinish={finish}
          onBack={offerSkipped}
        />
      )}
    </Screen>
  );
}
