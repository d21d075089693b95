/*
 * Lets the learner type a sentence or pick an earlier one, and start practising it. The text
 * belongs to the parent: typing and picking both go out through `onChange` and come back as
 * `text`. The field shows that text as typed, while the counter, the limit and the start button
 * all judge its tidied form.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { countCharacters } from '@/core/characters';
import { Pressable } from '@/platform/pressable';
import { Banner, Button, Card, Icon, PageTitle, Screen, Text } from '@/ui';
import { TextField } from '@/ui/forms/text-field';
import { usePalette } from '@/ui/theme';
import { ReadAloudNotice } from '../read-aloud-notice';
import type { ReadAloud } from '../use-read-aloud';
import { canPractise, OWN_SENTENCE_MAX, tidy } from './own-sentences';

type OwnSentenceFormProps = {
  header: ReactNode;
  text: string;
  recent: readonly string[];
  /** Tells what went wrong with the last take. */
  reading: ReadAloud;
  /**
   * Gets the whole new text, from the keyboard or from a tapped recent sentence, which therefore
   * replaces the draft.
   */
  onChange: (text: string) => void;
  /**
   * The tidied sentence isn't handed over, so the parent has to tidy `text` itself to practise
   * what was counted here.
   */
  onStart: () => void;
};

export function OwnSentenceForm({ header, text, recent, reading, onChange, onStart }: OwnSentenceFormProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // Worked out on each render and never written back to the field; otherwise a space typed at the
  // end could vanish before the next word.
  const sentence = tidy(text);
  // Surplus white space doesn't use up the limit: "  Where is\n the   gate? " becomes "Where is
  // the gate?" and counts 18. The same object fills the visible counter and its spoken label.
  const count = { n: countCharacters(sentence), max: OWN_SENTENCE_MAX };
  // Exactly the maximum is still allowed. Longer text isn't cut off: the field and the counter
  // turn to their error look and the learner shortens it.
  const isTooLong = count.n > count.max;

  // The notice is given only the failure and its tag, not the whole reading.
  return (
    <Screen
      avoidKeyboard
      spacing={20}
      footer={<Button label={t('ownSentence.start')} disabled={!canPractise(sentence)} onPress={onStart} />}
    >
      {header}
      <PageTitle title={t('ownSentence.title')} sub={t('ownSentence.intro')} variant="h2" subVariant="bodyS" gap={8} />
      <View style={styles.entry}>
        <TextField
          multiline
          value={text}
          hasError={isTooLong}
          idleBorder={1.5}
          onChangeText={onChange}
          autoCapitalize="sentences"
          placeholder={t('ownSentence.placeholder')}
          placeholderTextColor={colors.muted}
          accessibilityLabel={t('ownSentence.inputLabel')}
          style={styles.field}
        />
        <View style={styles.limits}>
          <Text variant="caption" tone="muted" style={styles.fill}>
            {t('ownSentence.limit', { max: count.max })}
          </Text>
          <Text
            variant="caption"
            tone={isTooLong ? 'danger' : 'muted'}
            accessibilityLabel={t('ownSentence.counterA11y', count)}
          >
            {t('ownSentence.counter', count)}
          </Text>
        </View>
      </View>
      <ReadAloudNotice reading={{ failure: reading.failure, tag: reading.tag }} />
      {recent.length > 0 && <Recent sentences={recent} onPick={onChange} />}
      <Banner message={t('ownSentence.syntheticNote')} />
    </Screen>
  );
}

/**
 * A tap only fills the field, so the learner can still edit before starting. The sentence is the
 * React key, so the list must hold no duplicates.
 */
function Recent({ sentences, onPick }: { sentences: readonly string[]; onPick: (sentence: string) => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.recent}>
      <Text variant="lead" accessibilityRole="header">
        {t('ownSentence.recent')}
      </Text>
      {sentences.map((sentence) => (
        <Pressable
          key={sentence}
          accessibilityRole="button"
          accessibilityLabel={sentence}
          accessibilityHint={t('ownSentence.useRecent')}
          onPress={() => onPick(sentence)}
          style={({ pressed }) => pressed && styles.pressed}
        >
          <Card style={styles.row}>
            <Text variant="bodyS" style={styles.fill}>
              {sentence}
            </Text>
            <Icon name="chevronRight" size={20} color={colors.muted} />
          </Card>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The field grows with its text between the two heights; beyond the upper one it scrolls and
 * leaves room for the rest of the form.
 */
const styles = StyleSheet.create({
  entry: { gap: 8 },
  field: {
    minHeight: 120,
    maxHeight: 200,
    padding: 14,
    fontSize: 17,
    lineHeight: 25,
    textAlignVertical: 'top',
  },
  limits: { flexDirection: 'row', gap: 12 },
  fill: { flex: 1 },
  recent: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { opacity: 0.7 },
});
