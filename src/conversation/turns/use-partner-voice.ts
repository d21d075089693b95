import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useAppActive } from '@/platform/app-state';
import { services } from '@/services';
import type { ConversationLine } from '@/services/http/conversation/conversation.records';
import { guideFirst } from '@/voice/guide/guide-voice';
import { type PlaybackControl, usePlayback } from '@/voice/playback/playback';
import type { ReportTiming } from './spoken-turn';

const SOUND_ID = 'ai';

function createPartnerVoice({ play, stop }: Pick<PlaybackControl, 'play' | 'stop'>) {
  let isAttended = false;
  /** A line that came while the learner was elsewhere. */
  let owed: ConversationLine | null = null;
  /** The first line, while the guide voice still explains the screen. */
  let opening: ConversationLine | null = null;

  function hush() {
    owed = null;
    opening = null;
    stop();
  }

  async function say(line: ConversationLine, report?: ReportTiming) {
    if (isAttended) {
      // Under the same id, a replay that still sounds would only be stopped, and the line never heard.
      hush();
      await play(SOUND_ID, () => services.audio.playSample(line.text, { url: line.audioUrl, onStart: report }));
    } else {
      opening = null;
      owed = line;
    }
    report?.('none');
  }

  return {
    say: (line: ConversationLine, report?: ReportTiming) => void say(line, report),
    open(line: ConversationLine) {
      opening = line;
      void guideFirst('conversation').then(() => (opening === line ? say(line) : undefined));
    },
    /** Asked for while something sounds, it stops that instead. */
    replay(text: string, rate = 1, url?: string) {
      opening = null;
      void play(SOUND_ID, () => services.audio.playSample(text, { rate, url }));
    },
    hush,
    /** The learner sees the conversation, until the returned function is called. */
    attend() {
      isAttended = true;
      if (owed) void say(owed);
      return () => {
        isAttended = false;
      };
    },
  };
}

/** Every sound of a conversation. Nothing plays over another screen: a line waits until the learner is back. */
export function usePartnerVoice() {
  const isActive = useAppActive();
  const playback = usePlayback();
  const [voice] = useState(() => createPartnerVoice(playback));
  // After the playback's own focus effect: until that has run, it plays nothing.
  useFocusEffect(useCallback(() => (isActive ? voice.attend() : undefined), [isActive, voice]));
  return { voice, speaking: playback.playing === SOUND_ID };
}
