import { useEffect, useEffectEvent, useState } from 'react';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { hasCode } from '@/services/errors';
import type { FourSkillsOutcome, PlacementOutcome, PlacementPart } from '@/services/http/placement/placement.records';
import { isPathEnabled } from '@/shell/navigation/path-access';
import { currentSession } from '@/shell/session-end';
import { isHandedIn, markHandedIn } from '../handed-in';
import { placementQueue, type TakeKind, useExitAccepted, usePlacementQueue } from '../placement-queue';
import { ensurePlacementForm, getPlacementSnapshot, resetPlacementSession } from '../placement-session';
import { partsLeft, queueSummary } from '../whats-left';

export type Result = { outcome: PlacementOutcome; four: FourSkillsOutcome | null };

/** Why there is no result yet. */
export type Wait = {
  reason: 'redo' | 'scoring' | 'sendFailed' | 'loadFailed' | 'loading';
  /** Nothing more will happen by itself. */
  needsLearner: boolean;
  /** The part that has refused takes; the sentences come first. */
  redoKind: TakeKind;
  refusedSentences: number;
};

type Asked = { result?: Result; parts?: PlacementPart[]; hasFailed?: boolean };
type RunKind = 'first' | 'retake';

/** The parts for which the gateway still waits. After a restart only the form tells. */
async function missingParts(isWanted: () => boolean): Promise<PlacementPart[]> {
  await ensurePlacementForm();
  const session = getPlacementSnapshot();
  if (!isWanted() || session.status !== 'ready') return [];
  const entries = placementQueue.get();
  const parts = partsLeft(session, entries, placementQueue.exitAccepted());
  // It lacks something that it has taken before. The next try goes by its own list of what is done.
  if (parts.length === 0 && queueSummary(entries).failed === 0) resetPlacementSession();
  return parts;
}

async function ask(kind: RunKind, isWanted: () => boolean): Promise<Asked> {
  // With four skills the gateway judges by the form that it has handed out.
  if (kind === 'first' && isPathEnabled() && !isHandedIn()) await ensurePlacementForm();
  if (!isWanted()) return {};
  if (kind === 'first') markHandedIn();
  try {
    const { placement } = services;
    return {
      result: isPathEnabled() ? await placement.outcomeFour() : { outcome: await placement.outcome(), four: null },
    };
  } catch (error) {
    if (isWanted() && hasCode(error, 'not_found')) {
      const parts = await missingParts(isWanted);
      if (parts.length > 0) return { parts };
    }
    if (isWanted()) logFailure('placement.result', error);
    return { hasFailed: true };
  }
}

/**
 * Waits for the uploads and asks for the result. The gateway may want more first: then `parts` names what is left,
 * and `askAgain` follows them.
 */
export function useOutcome(kind: RunKind, onResult: () => void) {
  const entries = usePlacementQueue();
  const isExitAccepted = useExitAccepted();
  const [asked, setAsked] = useState<Asked | null>(null);

  const { sending, failed, ...takes } = queueSummary(entries);
  // Who has stopped early reads nothing again.
  const rejected = isExitAccepted ? 0 : takes.rejected;
  // Asked while a retake's takes are missing, the gateway would answer with the result of the last time.
  const isDue = asked === null && sending + rejected === 0 && (kind === 'first' || failed === 0);

  const settle = useEffectEvent((answer: Asked) => {
    setAsked(answer);
    if (answer.result) onResult();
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
    if (asked?.hasFailed) return 'loadFailed';
    return kind === 'retake' ? 'scoring' : 'loading';
  }
  const refusedSentences = [...entries.values()].filter(
    (entry) => entry.status === 'rejected' && entry.kind === 'read',
  ).length;
  const wait: Wait = {
    reason: reason(),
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
