/*
 * Puts the conversation together on a dark screen: header, scene, footer and two help sheets.
 * `useConversation` owns the session, its phase and its lines, and the other parts are given that
 * handle or values taken from it. Before the talk has started, an opening or an error stands where
 * the scene will be. The screen itself keeps just the learner's wish for captions and decides
 * where closing leads.
 */
import { router, useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type ConversationPlace, summaryHref } from '@/shell/navigation/conversation-links';
import { useGoBack } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { useDeviceVoice } from '@/voice/playback/use-device-voice';
import { LookupSheet } from '../help/lookup-sheet';
import { SuggestionsSheet } from '../help/suggestions-sheet';
import { useConversationHelp } from '../help/use-conversation-help';
import { roleName, scenarioTitle } from '../names';
import { useConversation } from '../turns/use-conversation';
import { ConversationFooter } from './footer';
import { ConversationHeader, subtitleOf } from './header';
import { Opening, StartFailed } from './opening';
import { Scene } from './scene';
import { useStuckHint } from './use-stuck-hint';

export function ConversationScreen({ place }: { place: ConversationPlace }) {
  const { t, i18n } = useTranslation();
  const isFocused = useIsFocused();
  const isStillHere = useStillHere();
  const goBack = useGoBack('/conversation');
  useGuide('conversation');

  const conversation = useConversation({ ...place, uiLocale: i18n.language });
  const { session, phase, lines, replay } = conversation;
  // Searched from the end, so this is the partner's newest line even when the learner has spoken
  // since. It is undefined while the partner has said nothing.
  const currentLine = lines.findLast(({ speaker }) => speaker === 'ai');
  // Hooks have to run on every render, also before there is a session, hence the optional id and
  // the `false` for `scaffold`. Help is active just while the learner can speak or is speaking.
  const help = useConversationHelp({
    sessionId: session?.sessionId,
    scaffold: session?.scaffold ?? false,
    lastAiId: currentLine?.id,
    active: phase === 'idle' || phase === 'recording',
  });
  useStuckHint(conversation, isFocused);

  const [wantsCaptions, setWantsCaptions] = useState(true);
  // Both sources must be lacking: the phone has no voice for the language, and the conversation
  // has fallen back from the partner's own. With either one present the lines can still be heard.
  const isSilenced = useDeviceVoice() === 'missing' && conversation.voice === 'fallback';
  // The wish is kept apart from what is shown. With captions switched off and no voice, `isShown`
  // is true and `isWanted` false, so the lines disappear again once a voice is found.
  const captions = { isShown: wantsCaptions || isSilenced, isWanted: wantsCaptions, isSilenced };
  const partner = { name: session?.persona.name ?? '', role: session ? roleName(t, session.persona.roleId) : '' };
  // Until the gateway has told the title, the id is nothing to read.
  const untitled = { title: t('scenarios.title') };
  // The session's id goes before the one from the address as soon as it is known.
  const title = scenarioTitle(t, session?.scenarioId ?? place.scenarioId, session ?? untitled);
  // Also true for `finished`, so the scene and the footer stay on screen after the last turn.
  const hasStarted = phase !== 'loading' && phase !== 'error';

  // Serves the close button and the footer's summary button alike. Without a session, as after a
  // failed start, there is nothing to sum up and it goes back. Otherwise the summary replaces this
  // screen, so going back from there doesn't reopen a talk that has been ended.
  function leave() {
    if (!session) goBack();
    else if (isStillHere()) router.replace(summaryHref(session));
  }

  function openVoiceSettings() {
    router.navigate('/me/voice');
  }

  // The light status bar is drawn only in focus, so it doesn't carry over to a lighter screen on
  // top. Both sheets play through the conversation's `replay` at speed 1, and an empty `audioUrl`
  // from a lookup is passed as undefined.
  return (
    <Screen
      background="dark"
      scroll={false}
      spacing={8}
      footer={
        hasStarted && (
          <ConversationFooter
            conversation={conversation}
            partner={partner}
            onSummary={leave}
            onSettings={openVoiceSettings}
          />
        )
      }
    >
      {isFocused && <StatusBar style="light" />}
      <ConversationHeader
        title={title}
        subtitle={subtitleOf(t, conversation)}
        elapsed={conversation.elapsed}
        hasCaptions={captions.isShown}
        areCaptionsLocked={isSilenced}
        onCaptions={() => setWantsCaptions(!wantsCaptions)}
        onClose={leave}
      />
      {phase === 'loading' && <Opening scenarioId={place.scenarioId} />}
      {phase === 'error' && <StartFailed error={conversation.startError} onRetry={conversation.reload} />}
      {hasStarted && (
        <Scene
          conversation={conversation}
          help={help}
          partner={partner}
          currentLine={currentLine}
          captions={captions}
        />
      )}
      <SuggestionsSheet
        visible={help.sheetOpen}
        state={help.suggestions}
        onClose={help.closeSheet}
        onRetry={help.retrySuggestions}
        onPlay={({ text, audioUrl }) => replay(text, 1, audioUrl)}
      />
      <LookupSheet
        word={help.word}
        state={help.lookup}
        saved={help.saved}
        onClose={help.closeWord}
        onRetry={help.retryLookup}
        onSave={help.save}
        onListen={({ lemma, audioUrl }) => replay(lemma, 1, audioUrl || undefined)}
      />
    </Screen>
  );
}
