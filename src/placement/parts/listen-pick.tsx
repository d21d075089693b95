/*
 * Plays a word and has the learner pick the picture that matches it, one item at a time. The outer
 * component looks up the first item that the placement queue still counts as left and shows a
 * fresh page for it; that page plays the word, holds the choice and sends it. A sent item is
 * seeded into the queue, whose change renders the outer component again, so the next item comes up
 * without a counter of its own. When no item is left, the part reports that it is done.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { ownMember } from '@/core/own-member';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import { hasCode } from '@/services/errors';
import type { PlacementForm } from '@/services/http/placement/placement.records';
import { Button, Icon, PictureChoice, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { Silence } from '@/voice/playback/silence';
import { placementQueue, usePlacementQueue } from '../placement-queue';
import { watchRun } from '../placement-session';
import { firstLeft } from '../whats-left';
import { ChoicePage } from './choice-page';
import { type PartActions, usePartDone } from './part';
import { usePromptSound } from './use-prompt-sound';

/**
 * Sent as the picked value in place of a concept, by way of the same `pick` and `send`, so the
 * word must have been heard for this answer too.
 */
const DONT_KNOW = 'dont_know';

type Item = PlacementForm['listenPick'][number];

export function ListenPick({ items, onDone, ...actions }: PartActions & { items: readonly Item[] }) {
  const entries = usePlacementQueue();
  const place = firstLeft(items, entries);
  const item = items[place];
  // With nothing left the place is negative and `item` undefined. The hook stands above the early
  // return because hooks must run in every render.
  usePartDone(item === undefined, onDone);

  if (item === undefined) return null;
  // With four items of which the second and the fourth are left, `place` is 1 and `n` is 2; the
  // slice from index 2 still holds the fourth, so this isn't the last.
  const isLast = firstLeft(items.slice(place + 1), entries) < 0;
  // The key gives each item its own choice and its own sound state; without it the last pick would
  // show on the next word.
  return <Picks key={item.id} {...actions} item={item} n={place + 1} total={items.length} isLast={isLast} />;
}

type PicksProps = Omit<PartActions, 'onDone'> & { item: Item; n: number; total: number; isLast: boolean };

function Picks({ item, n, total, isLast, ...actions }: PicksProps) {
  const { t } = useTranslation();
  const [choice, setChoice] = useState<string | null>(null);
  const word = usePromptSound('placementListen', item);

  /** Nobody is placed by a word that they never heard. */
  function pick(picked: string) {
    setChoice(picked);
    // A press while the word plays must not toggle, since that would stop it. Before that, the
    // toggle starts the word and also keeps the automatic first play from starting.
    if (!word.isHeard && !word.isPlaying) word.toggle();
  }

  async function send(picked: string) {
    // Taken before the request, so that a reply arriving after the run has changed leaves the new
    // run's queue alone.
    const isSameRun = watchRun();
    // `not_found` is noted in the queue and still thrown on, so the item isn't seeded after a
    // failure.
    await services.placement.submitPick(item.id, picked).catch((error: unknown) => {
      if (isSameRun() && hasCode(error, 'not_found')) placementQueue.noteForgotten();
      throw error;
    });
    // Also when the learner has left meanwhile: they mustn't be asked again.
    if (isSameRun()) placementQueue.seed([item.id]);
  }

  // The picture is marked at once, but the page gets null as its choice until the word has been
  // heard.
  return (
    <ChoicePage
      {...actions}
      kind="listen"
      n={n}
      total={total}
      isLast={isLast}
      choice={word.isHeard ? choice : null}
      send={send}
    >
      <Speaker isPlaying={word.isPlaying} onPress={word.toggle} />
      <Silence sound={word}>
        <Button variant="secondary" label={t('placementV2.skipA11y')} onPress={actions.onSkip} />
      </Silence>
      <View style={styles.choices}>
        <PictureChoice
          options={item.choices.map((concept) => ({
            concept,
            label: textOr(t, `placementV2.concepts.${concept}`, concept),
            uri: ownMember(item.images, concept),
          }))}
          selected={choice}
          onSelect={pick}
        />
        <DontKnow selected={choice === DONT_KNOW} onPress={() => pick(DONT_KNOW)} />
      </View>
      <Text variant="caption" tone="muted" style={styles.centred}>
        {t('placementV2.listen.note')}
      </Text>
    </ChoicePage>
  );
}

function Speaker({ isPlaying, onPress }: { isPlaying: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  return (
    <View style={styles.speaker}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('placementV2.listen.replay')}
        accessibilityState={{ busy: isPlaying }}
        onPress={() => onPress()}
        style={[styles.disc, { backgroundColor: colors.primary, opacity: isPlaying ? 0.8 : 1 }]}
      >
        <Icon name="speaker" size={32} color={colors.onPrimary} />
      </Pressable>
      <Text variant="caption" tone="muted">
        {t('placementV2.listen.replayHint')}
      </Text>
    </View>
  );
}

function DontKnow({ selected, onPress }: { selected: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // The frame comes last in the style array, so its width of 2 replaces the 1.5 of the sheet;
  // unselected, only the colour is set here and 1.5 stays.
  const frame = selected ? { borderColor: colors.primary, borderWidth: 2 } : { borderColor: colors.line };
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={t('placementV2.listen.dontKnow')}
      accessibilityState={{ selected }}
      onPress={() => onPress()}
      style={[styles.dontKnow, { backgroundColor: colors.surface }, frame]}
    >
      <Text variant="bodyS" weight="semibold" tone="soft" style={styles.centred}>
        {t('placementV2.listen.dontKnow')}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  speaker: { alignItems: 'center', gap: 6 },
  disc: { width: 72, height: 72, borderRadius: 36, alignItems: 'center', justifyContent: 'center' },
  choices: { gap: 12 },
  dontKnow: { minHeight: 52, justifyContent: 'center', padding: 10, borderWidth: 1.5, borderRadius: radii.xl },
});
