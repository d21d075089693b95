import { useEffect, useEffectEvent, useState } from 'react';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode } from '@/services/errors';
import type { FourSkillsOutcome, PlacementOutcome, PlacementPart } from '@/services/http/placement/placement.records';
import { isPathEnabled } from '@/shell/navigation/path-access';
import { sendAnswers } from '@/shell/onboarding/pending-saves';
import { currentSession } from '@/shell/session-end';
import { placementQueue, type TakeKind, usePlacementQueue } from '../placement-queue';
import { endRun, ensurePlacementForm, getPlacementSnapshot, watchRun } from '../placement-session';
import { runStanding, useIsStopped } from '../run-standing';
import { dropText } from '../text-draft';
import { partsLeft, queueSummary } from '../whats-left';

export type Result = { outcome: PlacementOutcome; four: FourSkillsOutcome | null };

/** Why there is no result yet. */
export type Wait = {
  reason: 'redo' | 'scoring' | 'sendFailed' | 'loadFailed' | 'loading';
  /** Behind "sendFailed" and "loadFailed". */
  error: unknown;
  /** Nothing more will happen by itself. */
  needsLearner: boolean;
  /** The part that has refused takes; the sentences come first. */
  redoKind: TakeKind;
  refusedSentences: number;
};

type Asked = { result?: Result; parts?: PlacementPart[]; failure?: { error: unknown } };
type RunKind = 'first' | 'retake';

/** Null without a form at hand. */
function partsLeftNow(): PlacementPart[] | null {
  const session = getPlacementSnapshot();
  return session.status === 'ready' ? partsLeft(session, placementQueue.get(), runStanding.isStopped()) : null;
}

/** The parts for which the gateway still waits. After a restart only the form tells. */
async function missingParts(isWanted: () => boolean): Promise<PlacementPart[]> {
  await ensurePlacementForm();
  const parts = partsLeftNow();
  if (!isWanted() || parts === null) return [];
  // It lacks something that it has taken before. The next try goes by its own list of what is done.
  if (parts.length === 0) endRun();
  return parts;
}

async function ask(kind: RunKind, isWanted: () => boolean): Promise<Asked> {
  // The result goes into the enrolment. One that was lost on the way and came after it would begin without a result.
  await sendAnswers();
  if (!isWanted()) return {};
  // With four skills the gateway judges by the form that it has handed out.
  const isJudgedByForm = kind === 'first' && isPathEnabled() && !runStanding.isHandedIn();
  if (isJudgedByForm || runStanding.isExitOpen()) await ensurePlacementForm();
  if (!isWanted()) return {};
  // Asked without a sentence, the gateway may close the run. After a restart only the form tells whether one is missing.
  const left = partsLeftNow();
  if (left === null && runStanding.isExitOpen()) {
    const session = getPlacementSnapshot();
    return { failure: { error: session.status === 'failed' ? session.error : null } };
  }
  if (left?.includes('read')) return { parts: left };
  const isSameRun = watchRun();
  runStanding.handIn();
  try {
    const { placement } = services;
    return {
      result: isPathEnabled() ? await placement.outcomeFour() : { outcome: await placement.outcome(), four: null },
    };
  } catch (error) {
    const isOpen = hasCode(error, 'not_found');
    if (isOpen && isSameRun()) runStanding.reopen();
    if (isOpen && isWanted()) {
      const parts = await missingParts(isWanted);
      if (parts.length > 0) return { parts };
    }
    if (isWanted()) logFailure('placement.result', error);
    return { failure: { error } };
  }
}

/**
 * Waits for the uploads and asks for the result. The gateway may want more first: then `parts` names what is left,
 * and `askAgain` follows them.
 */
export function useOutcome(kind: RunKind, onResult: (result: Result) => void) {
  const entries = usePlacementQueue();
  const isExitAccepted = useIsStopped();
  const [asked, setAsked] = useState<Asked | null>(null);

  const { sending, failed, ...takes } = queueSummary(entries);
  // Who has stopped early reads nothing again.
  const rejected = isExitAccepted ? 0 : takes.rejected;
  // Asked while a take is missing, the gateway may close the run without it, or answer with the last result.
  const isDue = asked === null && sending + rejected + failed === 0;

  const settle = useEffectEvent((answer: Asked) => {
    setAsked(answer);
    if (!answer.result) return;
    // The gateway may have taken it without a word of that coming back. The next test asks for a text of its own.
    dropText();
    onResult(answer.result);
  });
  useEffect(() => {
    if (!isDue) return;
    let isOpen = true;
    const session = currentSession();
    const isWanted = () => isOpen && session === currentSession();
    void ask(kind, isWanted).then((answer) => isWanted() && settle(answer));
    return () => {
      isOpen = false;
    };
  }, [isDue, kind]);

  function reason(): Wait['reason'] {
    if (rejected > 0) return 'redo';
    if (sending > 0) return 'scoring';
    if (failed > 0) return 'sendFailed';
    if (asked?.failure) return 'loadFailed';
    return kind === 'retake' ? 'scoring' : 'loading';
  }
  const refusedSentences = [...entries.values()].filter(
    (entry) => entry.status === 'rejected' && entry.kind === 'read',
  ).length;
  const wait: Wait = {
    reason: reason(),
    error: [...entries.values()].find(({ status }) => status === 'failed')?.error ?? asked?.failure?.error,
    needsLearner: reason() !== 'scoring' && reason() !== 'loading',
    redoKind: refusedSentences > 0 ? 'read' : 'answer',
    refusedSentences,
  };

  return {
    result: asked?.result ?? null,
    parts: asked?.parts ?? null,
    wait,
    /** Sends again what was lost, too. */
    askAgain() {
      placementQueue.retryFailed();
      setAsked(null);
    },
  };
}
