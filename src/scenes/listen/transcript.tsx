/*
 * Shows the dialogue as bubbles, the learner's lines on one side and the others' on the opposite
 * one. The viewing decides how many shots are listed and which is highlighted; the one piece of
 * state kept here is which bubble shows its meaning. A tap changes that state and asks the owner
 * to replay the shot.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { SceneDetail, SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';
import { Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { phrasesOf } from '../lines/mark-words';
import { Marked } from '../lines/marked';
import type { Viewing } from './viewing';

/**
 * Whose lines count as the learner's when the scene names no learner.
 */
const USUAL_LEARNER = 'Sam';

type TranscriptProps = {
  scene: SceneDetail;
  viewing: Viewing;
  phrases: readonly string[];
  onReplay: (shot: number) => void;
};

/** The lines of the shots reached so far. A tap shows a line's meaning and plays its shot again. */
export function Transcript({ scene, viewing, phrases, onReplay }: TranscriptProps) {
  const { t } = useTranslation();
  // The id of the open line, so opening one closes the other.
  const [open, setOpen] = useState<string | null>(null);
  // Uses the furthest shot, not the current one, so going back removes no lines. The slice's end
  // is exclusive: furthest 2 lists shots 0, 1 and 2.
  const shots = viewing.finished ? scene.shots : scene.shots.slice(0, viewing.furthest + 1);
  // The id is made of positions: "2 0" is the first line of the third shot. It stays the same as
  // the list grows, because new lines join at the end.
  const lines = shots.flatMap((each, shot) =>
    each.lines.map((line, place) => ({ line, shot, id: `${shot} ${place}` })),
  );

  return (
    <View style={styles.transcript}>
      {lines.map(({ line, shot, id }) => (
        <LineBubble
          key={id}
          line={line}
          phrases={phrases}
          isLearners={line.speaker === (scene.learner ?? USUAL_LEARNER)}
          isCurrent={viewing.started && shot === viewing.shot}
          isOpen={id === open}
          onPress={() => {
            // A tap on the open line closes it, yet its shot is played again all the same.
            setOpen(id === open ? null : id);
            onReplay(shot);
          }}
        />
      ))}
      <Text variant="caption" tone="muted" style={styles.hint}>
        {t(hintOf(scene))}
      </Text>
    </View>
  );
}

/**
 * Picks the hint by two questions: whether the scene has words, and whether a tap can show a
 * meaning. A single line with a gloss is enough for the second.
 */
function hintOf({ words, shots }: SceneDetail) {
  const hasMeanings = shots.some(({ lines }) => lines.some(({ gloss }) => gloss));
  if (words.length > 0) return hasMeanings ? 'scene.listen.tapHintWords' : 'scene.listen.tapHintWordsReplay';
  return hasMeanings ? 'scene.listen.tapHint' : 'scene.listen.tapHintReplay';
}

type LineBubbleProps = {
  line: SceneLine;
  phrases: readonly string[];
  isLearners: boolean;
  isCurrent: boolean;
  isOpen: boolean;
  onPress: () => void;
};

/**
 * The meaning needs both an open bubble and a gloss; a line without one just replays.
 */
function LineBubble({ line, phrases, isLearners, isCurrent, isOpen, onPress }: LineBubbleProps) {
  const { colors } = usePalette();
  // The padding gives up what the border takes, 12 + 2 or 13 + 1 across, so the text stays in
  // place when a bubble becomes current.
  const borderWidth = isCurrent ? 2 : 1;
  const look = {
    alignSelf: isLearners ? 'flex-end' : 'flex-start',
    backgroundColor: isLearners ? colors.primarySoft : colors.surface,
    borderColor: isCurrent ? colors.primary : colors.line,
    borderWidth,
    paddingHorizontal: 14 - borderWidth,
    paddingVertical: 10 - borderWidth,
  } as const;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected: isCurrent }}
      onPress={() => onPress()}
      style={[styles.bubble, look]}
    >
      <Text variant="micro" weight="semibold" tone="muted">
        {line.speaker}
      </Text>
      <Marked text={line.text} phrases={phrasesOf(line, phrases)} />
      {isOpen && line.gloss ? (
        <Text variant="small" tone="soft">
          {line.gloss}
        </Text>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  transcript: { gap: 8 },
  bubble: { maxWidth: '92%', borderRadius: radii.xl },
  hint: { marginTop: 4, textAlign: 'center' },
});
