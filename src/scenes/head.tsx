/*
 * Draws the top of a scene's steps: the way back to the overview, a line that says which act this
 * is, a bar with one segment per act, and a short guide text. The acts, the progress and the way
 * back come from `SceneNavContext`, the rest from the props. Without a provider it still draws,
 * from the scene alone.
 */
import type { TFunction } from 'i18next';
import { createContext, useContext } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { SceneAct } from '@/services/constants';
import type { SceneDetail, SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { Icon, Text } from '@/ui';
import { radii, touch, usePalette } from '@/ui/theme';
import { isDone, sceneActs, voiceOnly } from './acts';

type SceneNav = { acts: readonly SceneAct[]; progress: SceneProgressRecord; toOverview: () => void };
/**
 * Null where no lesson is around. `Head` then works the acts out from the scene, disables the way
 * back and paints no segment as done.
 */
export const SceneNavContext = createContext<SceneNav | null>(null);

/** What the `Screen` of every step has in common. */
export const STEP_SCREEN = { spacing: 16 } as const;

type HeadStep = SceneAct | 'question' | 'end';

/**
 * The question is the second half of the act "listen", so both light the same segment and show the
 * same act number. The end belongs to no act, which leaves no segment marked as current. As a full
 * `Record`, it makes the type check fail when a step is added without an entry.
 */
const ACT_OF_STEP: Record<HeadStep, SceneAct | null> = {
  listen: 'listen',
  question: 'listen',
  words: 'words',
  cloze: 'cloze',
  role: 'role',
  turn: 'turn',
  end: null,
};

/** `index` is that of the word on show. */
type HeadProps = { scene: SceneDetail; step: HeadStep; index?: number };

export function Head({ scene, step, index }: HeadProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const nav = useContext(SceneNavContext);
  const acts = nav?.acts ?? sceneActs(scene);
  const act = ACT_OF_STEP[step];
  const title = scene.title ?? '';

  // Numbers count from 1: with five acts, "role" at index 3 reads as act 4 of 5. A step without an
  // act gets the name of the summary instead.
  function actLine() {
    if (!act) return t('scene.overview.summary');
    const place = { n: acts.indexOf(act) + 1, total: acts.length, name: t(`scene.acts.${act}.title`) };
    // Compared with undefined because index 0 is the first word, and a test for truth would drop
    // its "word 1".
    if (index === undefined) return t('scene.head.act', place);
    return t('scene.head.actWord', { ...place, word: index + 1, words: scene.words.length });
  }

  // The current act keeps its own colour even when it is already done, so the learner who repeats
  // an act can still see the place in the bar.
  function colorOf(segment: SceneAct) {
    if (segment === act) return colors.primary;
    return nav && isDone(nav.progress, segment) ? colors.okBar : colors.track;
  }

  return (
    <View style={styles.head}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('scene.head.toOverview', { title })}
        disabled={!nav}
        onPress={() => nav?.toOverview()}
        style={({ pressed }) => [styles.back, { opacity: pressed ? 0.6 : 1 }]}
      >
        <Icon name="chevronLeft" size={22} color={colors.ink} />
        <Text variant="bodyS" weight="bold" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
      </Pressable>
      <Text variant="caption" weight="semibold" tone="muted" aria-live="polite">
        {actLine()}
      </Text>
      <View aria-hidden style={styles.bar}>
        {acts.map((segment) => (
          <View key={segment} style={[styles.segment, { backgroundColor: colorOf(segment) }]} />
        ))}
      </View>
      {step !== 'end' && (
        <Text variant="small" tone="soft">
          {guideText(t, step, voiceOnly(scene))}
        </Text>
      )}
    </View>
  );
}

/**
 * Only the two watching steps have other words for a scene with voice only; the later steps share
 * one text per step. The end is kept out by the type, since no guide text is drawn for it.
 */
function guideText(t: TFunction, step: Exclude<HeadStep, 'end'>, isVoiceOnly: boolean) {
  if (isVoiceOnly && step === 'listen') return t('scene.voiceOnly.guideListen');
  if (isVoiceOnly && step === 'question') return t('scene.voiceOnly.guideQuestion');
  return t(`scene.guide.${step}`);
}

/**
 * The back button is as wide as its content, but not smaller than a touch target or wider than the
 * screen's column. The title has to be able to shrink for that, or a long one would push past the
 * edge instead of being cut to one line. Segments share the bar equally, whatever the number of
 * acts.
 */
const styles = StyleSheet.create({
  head: { gap: 6 },
  back: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    minWidth: touch.min,
    minHeight: touch.min,
    borderRadius: radii.md,
  },
  title: { flexShrink: 1 },
  bar: { flexDirection: 'row', gap: 4, marginBottom: 4 },
  segment: { flex: 1, height: 5, borderRadius: radii.pill },
});
