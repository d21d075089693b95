/*
 * Lays out the middle of the conversation screen: notices, target words and the partner on top,
 * and below them a scrolling transcript that ends in the turn under way. The conversation handle
 * and the help handle supply the data, and presses go straight back to their functions. The only
 * state kept here is two measured heights. They come from the layout of the earlier lines and of
 * the rescue card, and add up to the place that the transcript keeps in view. In a low window the
 * same parts are moved or left out.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { ConversationLine } from '@/services/http/conversation/conversation.records';
import { Banner, Bubble, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import type { Partner } from '../dock/dock-lines';
import { RescueCard } from '../dock/rescue-card';
import { SuggestionList } from '../help/suggestion-list';
import { TargetWordChips } from '../help/target-word-chips';
import type { useConversationHelp } from '../help/use-conversation-help';
import type { ConversationHandle } from '../turns/use-conversation';
import { CurrentLine } from './current-line';
import { PartnerRow } from './partner-row';
import { offersSummary, SceneClosedNote } from './scene-closed';
import { Transcript } from './transcript';
import { TurnBubble } from './turn-bubble';
import { VoiceMissingCard } from './voice-missing-card';

/**
 * Applied before captions are looked at, so hidden lines of the partner use up places too: of
 * twelve lines in turn, six bubbles show while captions are off.
 */
const EARLIER_LINES = 12;
const IDEA_RATE = 0.85;

type SceneProps = {
  conversation: ConversationHandle;
  help: ReturnType<typeof useConversationHelp>;
  partner: Partner;
  /**
   * Has to be the very object that `conversation.lines` holds. The earlier lines leave it out by
   * identity, so a copy would be drawn twice.
   */
  currentLine: ConversationLine | undefined;
  /** Silenced: nobody has a voice to read the partner's lines, so they are shown whatever the learner wants. */
  captions: { isShown: boolean; isWanted: boolean; isSilenced: boolean };
};

/** All between the header and the dock: the partner, and what has been said. */
export function Scene({ conversation, help, partner, currentLine, captions }: SceneProps) {
  const { t } = useTranslation();
  const { session, phase, rescue, replay } = conversation;
  const isScaffold = session?.scaffold ?? false;
  const { suggestions } = help;
  // Only a scaffold session shows its ideas in the transcript; the others get the button in the
  // partner row, which checks the same flag the other way round. An empty list stands for each
  // case without ideas, also while they load, so the code below needs to check the length alone.
  const ideas = isScaffold && !rescue && phase !== 'finished' && suggestions.status === 'ready' ? suggestions.data : [];
  // On a small screen, hints and ideas would push the line that the learner has to answer out of sight.
  const [earlierHeight, setEarlierHeight] = useState(0);
  // Keeps the value of the last rescue after that has ended, which is why it is added only while
  // there is one.
  const [suggestionTop, setSuggestionTop] = useState(0);
  const lineTop = earlierHeight + (rescue ? suggestionTop : 0);
  // In a low window, what stands above the transcript gives way to the line that the learner has to answer or say.
  const isLow = useIsLowWindow();
  // Each of these stands for something extra below the transcript that takes height from it.
  const hasTallFooter =
    conversation.sceneClosed || conversation.failed || conversation.audioProblem !== null || conversation.suggestButton;
  // A low window alone only moves the notice into the transcript. Together with a tall footer it
  // also drops the word chips, and in a rescue or after a failure the partner row too.
  const isCramped = isLow && hasTallFooter;
  // False unless the fallback voice is in use. It is placed above the transcript or inside it,
  // depending on `isLow`, and so never shows twice.
  const notice = conversation.voice === 'fallback' && <BusyVoiceNotice isSilenced={captions.isSilenced} />;

  // While a turn is being sent and no ideas show, `upTo` is undefined and the transcript follows
  // its end, where the partner's dots appear. At other times the start of the current line is what
  // must stay in view.
  return (
    <>
      {!isLow && notice}
      {session && !isCramped && <TargetWordChips words={session.targetWords} used={conversation.usedWords} />}
      {!(isCramped && (rescue || conversation.failed)) && (
        <PartnerRow conversation={conversation} partner={partner} onIdeas={help.openSheet} />
      )}
      <Transcript style={styles.transcript} upTo={phase === 'sending' && ideas.length === 0 ? undefined : lineTop}>
        <View style={styles.earlier} onLayout={({ nativeEvent }) => setEarlierHeight(nativeEvent.layout.height)}>
          <EarlierLines
            lines={conversation.lines}
            currentLine={currentLine}
            partnerName={partner.name}
            hasCaptions={captions.isShown}
          />
        </View>
        {rescue && <RescueCard rescue={rescue} onPlay={replay} onSuggestionTop={setSuggestionTop} />}
        {!rescue && currentLine && (captions.isShown || isScaffold) && (
          <CurrentLine
            line={currentLine}
            activeWord={help.word}
            isForced={captions.isSilenced && !captions.isWanted}
            onWord={help.openWord}
            onPlay={replay}
          />
        )}
        {isLow && offersSummary(conversation) && <SceneClosedNote conversation={conversation} />}
        {isLow && notice}
        <TurnInProgress conversation={conversation} />
        {ideas.length > 0 && (
          <>
            <Text variant="caption" weight="semibold" tone="onDarkMuted">
              {t('convHelp.scaffoldTitle')}
            </Text>
            <SuggestionList dark items={ideas} onPlay={(idea) => replay(idea.text, IDEA_RATE, idea.audioUrl)} />
          </>
        )}
      </Transcript>
    </>
  );
}

/**
 * With no voice at all the learner gets a card with something to do about it; with a substitute
 * voice, a plain banner will do.
 */
function BusyVoiceNotice({ isSilenced }: { isSilenced: boolean }) {
  const { t } = useTranslation();
  if (isSilenced) return <VoiceMissingCard />;
  return <Banner variant="warn" title={t('conversation.busyTitle')} message={t('conversation.busyBody')} />;
}

type EarlierLinesProps = {
  lines: readonly ConversationLine[];
  currentLine: ConversationLine | undefined;
  partnerName: string;
  hasCaptions: boolean;
};

/**
 * The learner's own lines show in any case; those of the partner only with captions.
 */
function EarlierLines({ lines, currentLine, partnerName, hasCaptions }: EarlierLinesProps) {
  const { t } = useTranslation();
  // The places are taken before lines are dropped, so a line keeps its key as others follow. With
  // 15 lines, the last of them current, 14 are left and places 2 to 13 are drawn.
  const earlier = [...lines.entries()].filter(([, line]) => line !== currentLine).slice(-EARLIER_LINES);
  return earlier.map(([place, { speaker, text }]) =>
    speaker === 'learner' ? (
      <Bubble key={place} kind="user" language={getTarget()}>
        {text}
      </Bubble>
    ) : (
      hasCaptions && (
        <Text key={place} variant="small" tone="onDarkMuted" language={getTarget()}>
          {t('conversation.line', { name: partnerName, text })}
        </Text>
      )
    ),
  );
}

function TurnInProgress({ conversation }: { conversation: ConversationHandle }) {
  const { t } = useTranslation();
  const { heard, listen, isHeard } = conversation;

  // A final text already looks like a line that has been said, while an interim one stays in the
  // placeholder. The partner's dots follow either, and stand alone when nothing has been heard.
  if (conversation.phase === 'sending') {
    return (
      <>
        {heard &&
          (heard.final ? (
            <Bubble kind="user" language={getTarget()}>
              {heard.text}
            </Bubble>
          ) : (
            <TurnBubble text={heard.text} />
          ))}
        <TurnBubble side="ai" />
      </>
    );
  }
  // Before sending, the learner's placeholder needs speech or a listener that waits for it. The
  // words go in only while speech is heard, so that text from before can't show up. In a rescue it
  // is left out.
  return (
    <>
      {conversation.showVoiceHint && (
        <Text variant="caption" tone="onDarkMuted" style={styles.hint}>
          {t('conversation.voice.hint')}
        </Text>
      )}
      {!conversation.rescue && (isHeard || listen.state === 'waiting') && (
        <TurnBubble heard={isHeard} text={isHeard ? heard?.text : undefined} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // Takes back most of the margin below a page: the dock belongs to what is said.
  transcript: { flex: 1, marginBottom: -12 },
  earlier: { gap: 10 },
  hint: { textAlign: 'center' },
});
