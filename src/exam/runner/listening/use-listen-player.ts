/*
 * Joins the player, the line audio and the draft for one mounted section. A step of the player is
 * saved to the draft, a cursor that changes in the draft moves the player, and React reads the
 * player's state through `useSyncExternalStore`.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { services } from '@/services';
import type { ListeningSection } from '@/services/http/exam/exam-questions.records';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { useDrafted } from '../drafts/draft-sync';
import type { SectionExchange } from '../exchange/section-exchange';
import { createLineAudio } from './line-audio';
import { linesBefore, totalLines } from './listen-cursor';
import { createListenPlayer } from './listen-player';

/** The player of a section, which begins where the draft says and keeps its place there. */
export function useListenPlayer(exam: string, attemptId: string, section: ListeningSection, draft: SectionExchange) {
  // Lazy state creates the audio and the player once per mount; later changes of the arguments
  // don't rebuild them.
  const [audio] = useState(() => createLineAudio(exam, attemptId, section));
  const [{ subscribe, getState, play, halt, skipTo, setSeen }] = useState(() =>
    createListenPlayer({
      parts: section.parts,
      saved: draft.initial.cursor,
      plays: section.plays?.plays,
      playLine: audio.playLine,
      onCursor: (cursor) => draft.save({ cursor }),
      stop: () => services.audio.stop(),
      // A successful exchange of the draft serves as the test for a connection.
      isOnline: () =>
        draft.readAndSave().then(
          () => true,
          () => false,
        ),
    }),
  );
  const isSeen = useScreenSeen();
  useEffect(() => setSeen(isSeen), [isSeen, setSeen]);
  // `halt` is the cleanup here, so leaving the screen stops the sound. It stands before
  // `audio.open`, whose cleanup deletes the files, so playing stops first.
  useEffect(() => halt, [halt]);
  const cursor = useDrafted(draft, (work) => work.cursor);
  useEffect(() => {
    // The starting cursor was already given to the player as `saved`.
    if (cursor !== draft.initial.cursor) skipTo(cursor);
  }, [cursor, draft, skipTo]);
  useEffect(() => audio.open(), [audio]);

  const state = useSyncExternalStore(subscribe, getState);
  return { ...state, play, halt, played: linesBefore(section.parts, state.cursor), total: totalLines(section.parts) };
}

export type ListenPlayer = ReturnType<typeof useListenPlayer>;
