/*
 * Lets the learner name a word, spell it aloud and see which letters were heard. A take goes to
 * the spell service together with the typed word. Letters that come back are kept here with that
 * word for the comparison, and are also passed to the parent, which hands them back as heard.
 * Checking sends on the parent's letters, so they outlast this view while the comparison does not.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, StyleSheet, View } from 'react-native';
import { cutTo } from '@/core/characters';
import { services } from '@/services';
import type { SpellHearing } from '@/services/http/path/spell.records';
import { AtFoot, Banner, Button, ErrorLine, InView, Text, TextField } from '@/ui';
import { typeScale } from '@/ui/text';
import { touch, usePalette } from '@/ui/theme';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { useGradedTake } from '@/voice/listening/use-graded-take';
import { TakeNotice } from '@/voice/recording/take-notice';
import { HeardLetters } from './heard-letters';

/**
 * Both the limit of a take and the number shown under the speak bar, so the two cannot drift
 * apart.
 */
const MAX_SECONDS = 20;
const MAX_OWN_LETTERS = 80;

const TEXTS = {
  lane_busy: 'blockSpell.problem.busy',
  audio_quality: 'blockSpell.problem.quality',
  server_error: 'blockSpell.problem.failed',
} as const;

type SaySpellingProps = {
  prompt: string | null;
  /** The letters that go with the answer, perhaps from an earlier visit. */
  heard: readonly string[] | null;
  /**
   * Called with at least one letter, since a take without letters returns before it. A heard that
   * is not null thus has something to show.
   */
  onHeard: (letters: readonly string[]) => void;
  /**
   * Gets null when the learner skips the speaking, or checks before any letters were heard.
   */
  onCheck: (said: readonly string[] | null) => void;
  onBack: () => void;
  isSending: boolean;
  /** Why the last sending failed. */
  message: string | null;
};

export function SaySpelling({ prompt, heard, onHeard, onCheck, onBack, isSending, message }: SaySpellingProps) {
  const { t } = useTranslation();
  const [own, setOwn] = useState('');
  // The last take with letters, and the word it was compared with. It starts as null again when
  // the learner comes back to this view, and then heard is shown without a comparison.
  const [hearing, setHearing] = useState<(SpellHearing & { meant: string }) | null>(null);
  const [isEmpty, setEmpty] = useState(false);
  // A new object for each time the field gets focus, and null after it loses it. The object holds
  // nothing; it stands for being busy typing.
  const [typing, setTyping] = useState<object | null>(null);
  const meant = own.trim();
  // The order in answered matters, as any value but null keeps the microphone from starting by
  // itself. With "An" typed, it is an object while the field has focus and null after the blur, so
  // listening may begin. After a hearing it stays set, so a further take needs a tap.
  const { input, isGrading, isUnderWay, failure, clearProblem } = useGradedTake({
    maxSeconds: MAX_SECONDS,
    // Until there is a word to spell, the microphone waits for a tap.
    answered: typing ?? hearing ?? (meant === '' ? 'nothing typed' : null),
    disabled: isSending,
    tags: { grade: 'blockSpell.hear', recorder: 'blockSpell.recorder' },
    // An empty word is sent as undefined, so that the letters are heard without anything to
    // compare them with.
    grade: (take) => services.spell.hear(take.uri, meant || undefined),
    onGraded: (next) => {
      setEmpty(next.letters.length === 0);
      // Leaving here keeps the earlier hearing and the parent's letters, so a silent take adds a
      // warning but does not wipe out a good one.
      if (next.letters.length === 0) return;
      // Stores the word along with its matches, so that editing the field later does not put the
      // marks on the letters of another word.
      setHearing({ ...next, meant });
      onHeard(next.letters);
    },
  });

  // Check waits for a take under way, since that take may still replace the letters in heard. The
  // second button skips the speaking while there are no letters, and goes back to the items once
  // there are.
  return (
    <>
      <InView>
        <Text variant="lead">{prompt ?? t('blockSpell.sayDefault')}</Text>
      </InView>
      <OwnWord value={own} onChange={setOwn} onTyping={setTyping} />
      <InView style={styles.speaking}>
        {hearing ? (
          <HeardLetters title={t('blockSpell.heard')} {...hearing} />
        ) : (
          heard && <HeardLetters letters={heard} />
        )}
        <TakeNotice failure={failure} own={TEXTS} />
        {isEmpty && failure === null && !isGrading && <Banner variant="warn" message={t('blockSpell.problem.empty')} />}
        <SpeakBar
          input={input}
          busy={isGrading ? t('blockSpell.listening') : null}
          idle={t('blockSpell.holdToSpell')}
          release={t('blockSpell.releaseWhenDone')}
          sub={t('blockSpell.maxSeconds', { count: MAX_SECONDS })}
          accessibilityLabel={t('blockSpell.holdToSpell')}
          disabled={isSending}
          onStart={() => {
            Keyboard.dismiss();
            clearProblem();
            // Clears the warning about the previous take, which would otherwise stay on screen
            // while the learner speaks again.
            setEmpty(false);
          }}
        />
      </InView>
      {message !== null && (
        <InView>
          <ErrorLine message={message} />
        </InView>
      )}
      <AtFoot>
        <Button label={t('blockSpell.check')} disabled={isSending || isUnderWay} onPress={() => onCheck(heard)} />
        <Button
          label={t(heard ? 'blockSpell.back' : 'blockSpell.skipSay')}
          variant="text"
          disabled={isSending}
          onPress={heard ? onBack : () => onCheck(null)}
        />
      </AtFoot>
    </>
  );
}

type OwnWordProps = { value: string; onChange: (value: string) => void; onTyping: (typing: object | null) => void };

/**
 * The text is cut to its limit before it reaches the state, so the word sent with a take is never
 * longer than that.
 */
function OwnWord({ value, onChange, onTyping }: OwnWordProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.group}>
      <Text variant="bodyS" weight="bold">
        {t('blockSpell.ownLabel')}
      </Text>
      <TextField
        value={value}
        onChangeText={(text) => onChange(cutTo(text, MAX_OWN_LETTERS))}
        onFocus={() => onTyping({})}
        onBlur={() => onTyping(null)}
        accessibilityLabel={t('blockSpell.ownLabel')}
        placeholder={t('blockSpell.ownPlaceholder')}
        placeholderTextColor={colors.muted}
        autoCapitalize="words"
        autoCorrect={false}
        style={styles.field}
      />
      <Text variant="micro" tone="muted">
        {t('blockSpell.ownHint')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  speaking: { gap: 12 },
  group: { gap: 4 },
  field: { minHeight: touch.min + 8, paddingHorizontal: 14, fontSize: typeScale.body.fontSize },
});
