/*
 * Takes the learner through one dictation sentence: it plays the item, collects what they type,
 * marks it and hands the result on. The typed text lives in a ref, while `result` decides which
 * half of the screen shows. As long as it is null the field can be edited and the footer offers
 * check and skip; once it is set the field locks, the hint goes, the marks appear and the footer
 * offers the way on. Checking only stores the result here; the caller hears of it when the learner
 * presses the next or finish button.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, StyleSheet, View } from 'react-native';
import { contentText } from '@/core/i18n/content-text';
import { useRemoteConfig } from '@/core/remote-config';
import { targetKey } from '@/core/target';
import type { ListeningItem } from '@/services/http/account/content.records';
import { Banner, Button, Header, Icon, LiveView, PageTitle, Screen, TapShield, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { usePlayback } from '@/voice/playback/playback';
import { Silence } from '@/voice/playback/silence';
import { useAskedSound } from '@/voice/playback/use-asked-sound';
import type { WalkPlace } from '../drills/walk';
import { DictationField } from './field';
import { checkDictation, type DictationResult, dictationAccuracy } from './marking';
import { DictationPlayer } from './player';

type DictationSentenceProps = {
  item: ListeningItem;
  place: WalkPlace;
  /** Without a result the learner skips the sentence, or has written what they never heard. */
  onDone: (result: DictationResult | null) => void;
  onExit: () => void;
};

export function DictationSentence({ item, place, onDone, onExit }: DictationSentenceProps) {
  const { t } = useTranslation();
  const playback = usePlayback();
  const { listeningSpeeds: speeds } = useRemoteConfig();
  const [chosenSpeed, setChosenSpeed] = useState(1);
  const [isEmpty, setEmpty] = useState(false);
  const [result, setResult] = useState<DictationResult | null>(null);
  // A ref, since nothing drawn here depends on the text: a keystroke need not render the whole
  // screen, and `check` still reads the latest text.
  const typed = useRef('');
  // The choice counts only while the configured list has it, else the middle entry stands in. With
  // 0.5, 0.75 and 1.25 the initial 1 is missing, so index floor(3 / 2) = 1 gives 0.75; an empty
  // list gives 1. Because this is worked out on each render, a changed list takes effect without
  // resetting the state.
  const speed = speeds.includes(chosenSpeed) ? chosenSpeed : (speeds[Math.floor(speeds.length / 2)] ?? 1);

  // The key 'item' must match the one compared with `playback.playing` below, or the player would
  // not show that it is playing.
  const sound = useAskedSound(playback, 'item', item, { rate: speed });
  // Text of nothing but spaces counts as empty. That case returns before the playback and the
  // keyboard are touched, so the learner can go on listening and typing under the warning.
  const check = () => {
    const hasText = typed.current.trim() !== '';
    setEmpty(!hasText);
    if (!hasText) return;
    playback.stop();
    // The result stands where the keyboard was.
    Keyboard.dismiss();
    // Marks the text as typed, untrimmed. Nothing sets the result back to null, so a mounted
    // sentence is marked once; the next one needs a fresh mount.
    setResult(checkDictation(item.text, typed.current));
  };

  return (
    <Screen
      avoidKeyboard
      spacing={18}
      opensAtEnd={!place.isFirst}
      followsEnd={result !== null || isEmpty}
      footer={
        result ? (
          <Button
            label={t(place.isLast ? 'listening.finish' : 'listening.next')}
            onPress={() => onDone(sound.isHeard ? result : null)}
          />
        ) : (
          <>
            <Button label={t('listening.check')} onPress={check} />
            <TapShield>
              <Button variant="text" label={t('listening.skip')} onPress={() => onDone(null)} />
            </TapShield>
          </>
        )
      }
    >
      <Header
        leading="close"
        leadingLabel={t('listening.exit')}
        onLeadingPress={onExit}
        mode="luyen"
        trailing={t('lab.sentenceOf', { n: place.n, total: place.total })}
      />
      <PageTitle title={t('listening.title')} sub={t('listening.sub')} subVariant="bodyS" />
      <DictationPlayer
        isPlaying={playback.playing === 'item'}
        onPress={sound.listen}
        speeds={speeds}
        speed={speed}
        onSpeed={setChosenSpeed}
      />
      <Silence sound={sound} />
      <DictationField
        editable={result === null}
        isEmpty={isEmpty}
        onChange={(text) => {
          typed.current = text;
          // The warning goes with the first change, not with the next check.
          setEmpty(false);
        }}
      />
      {!result && item.hint && <Hint id={item.hint} />}
      <LiveView style={styles.result}>{result && <Marked text={item.text} result={result} />}</LiveView>
    </Screen>
  );
}

function Hint({ id }: { id: string }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const hint = contentText(t, targetKey('hints', id));
  // An id without a text in the content draws nothing, so no lone icon is left behind.
  if (!hint) return null;
  return (
    <View style={styles.hint}>
      <Icon name="info" size={20} color={colors.muted} />
      <Text variant="small" tone="muted" style={styles.hintText}>
        {t('listening.hint', { hint })}
      </Text>
    </View>
  );
}

function Marked({ text, result }: { text: string; result: DictationResult }) {
  const { t } = useTranslation();
  const { correct, mismatched, marksOnly } = result;

  // The order matters: with no mistakes both counts would be 0 and the second test would hold too.
  // With 2 mismatches, both in marks only, the title speaks of marks alone. With 3, of which 1 is
  // marks only, the accuracy decides, and the line below the banner mentions that 1.
  function title() {
    if (correct) return t('listening.correct');
    if (marksOnly === mismatched) return t('listening.marksOnly', { count: marksOnly });
    // Exactly 0.5 still counts as almost right.
    return dictationAccuracy(text, result) < 0.5 ? t('blocks.wrong') : t('listening.almost', { count: mismatched });
  }
  return (
    <>
      <Banner variant={correct ? 'ok' : 'warn'} title={title()} message={t('listening.correctAnswer', { text })} />
      {marksOnly > 0 && marksOnly < mismatched && (
        <Text variant="small" tone="muted">
          {t('listening.marksAlso', { count: marksOnly })}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  hint: { flexDirection: 'row', gap: 8 },
  hintText: { flex: 1 },
  result: { gap: 8 },
});
