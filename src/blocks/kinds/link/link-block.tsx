/*
 * Sends the learner to another feature and hands in the result once that has been finished.
 * LinkBlock shows Visit for a feature it knows and a notice for any other. In Visit, an end comes
 * from the stored draft, from useVisit on the return or from the learner's own word, and an effect
 * submits it at once. Continue then passes the accepted result to onDone, after another try if the
 * last send failed.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, blockErrorText, useBlockDraft, useSubmit } from '@/block-kit';
import { isRecord } from '@/core/is-record';
import { clamp } from '@/core/numbers';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import { Banner, Icon, PathButton, PathCard, TapShield, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { type LinkFeature, linkFeatureOf } from './features';
import { UnknownFeature } from './unknown-feature';
import { type Ended, useVisit } from './use-visit';

export function LinkBlock(props: BlockKindProps<'link'>) {
  // Deciding here lets Visit count on a link, so that its hooks run without a check for null.
  const link = linkFeatureOf(props.block.feature);
  return link ? <Visit {...props} link={link} /> : <UnknownFeature onExit={props.onExit} />;
}

/**
 * The draft is of unknown shape, so anything but a record with `done: true` means no end. A score
 * is held between 0 and 1, so 1.2 becomes 1, and one that isn't a number becomes null: done, but
 * without a score.
 */
function restoreEnd(stored: unknown): Ended | null {
  if (!isRecord(stored) || stored.done !== true) return null;
  return { score: typeof stored.score === 'number' ? clamp(stored.score, 0, 1) : null };
}

function Visit({ link, block, submit, onDone, isSingleTry }: BlockKindProps<'link'> & { link: LinkFeature }) {
  const { t } = useTranslation();
  const { initial, save } = useBlockDraft();
  // Read once, on the first render: handIn writes to the same draft later, and that must not count
  // as an earlier end.
  const [before] = useState(() => restoreEnd(initial));
  const { state, ended, open, markDone } = useVisit(link, block.ref, before);
  const { send, isSending, failure } = useSubmit(submit);
  // The last accepted result. It stays when a later send fails, which is why `hasCounted` looks at
  // the failure too.
  const [result, setResult] = useState<BlockResult | null>(null);

  // The draft is saved before sending, so an end that couldn't be sent is found by restoreEnd when
  // the block is next opened, and is sent then.
  async function handIn({ score }: Ended): Promise<BlockResult | null> {
    save({ done: true, score });
    const accepted = await send({ done: true, score });
    if (accepted) setResult(accepted);
    return accepted;
  }
  // An effect event sees the newest `result` without being run by it. Were `result` a dependency
  // of the effect, an end with a score of 0.9 would be sent again after each acceptance.
  const handInAtOnce = useEffectEvent((end: Ended) => {
    // Once it counts, only another score can change anything.
    if (result === null || end.score !== null) void handIn(end);
  });
  // Runs on mount for a restored end, and after that for each new `ended` object. useVisit makes a
  // new one per finished visit, so a second visit with an equal score is handed in as well.
  useEffect(() => {
    if (ended) handInAtOnce(ended);
  }, [ended]);

  // After a failure this sends again first. If that isn't accepted either, a result from an
  // earlier visit still lets the learner go on; with none, the block stays where it is.
  async function goOn(end: Ended) {
    const accepted = (failure && (await handIn(end))) || result;
    if (accepted) onDone(accepted);
  }

  // Compared with null and not tested for truth, so that a score of 0 is shown as 0%.
  const percent = ended && ended.score !== null ? Math.round(ended.score * 100) : null;
  const hasCounted = result !== null && !failure;
  // An end with a score is announced at once, one without only after it was accepted. When the
  // learner marks it done, the shield's key goes from 'returned' to 'done', so a new shield is
  // mounted as Continue takes that button's place. With a single try, opening again is offered
  // only until there is a result.
  return (
    <View style={styles.block}>
      <FeatureCard link={link} block={block} isDone={ended !== null} />
      {ended && (percent !== null || hasCounted) && (
        <Text aria-live="polite" variant="bodyS" weight="semibold" tone="ok">
          {percent === null ? t('blockLink.doneNote') : t('blockLink.doneScore', { percent })}
        </Text>
      )}
      {!ended && state === 'returned' && (
        <Text aria-live="polite" variant="bodyS" tone="muted">
          {t('blockLink.returned')}
        </Text>
      )}
      {failure && <Banner variant="warn" message={blockErrorText(t, failure.error)} />}
      {ended || state === 'returned' ? (
        <TapShield key={ended ? 'done' : state} style={styles.block}>
          {ended ? (
            <PathButton raised label={t('blockLink.continue')} disabled={isSending} onPress={() => void goOn(ended)} />
          ) : (
            <PathButton raised label={t('blockLink.markDone')} onPress={markDone} />
          )}
          {!(isSingleTry && result) && (
            <PathButton variant="secondary" label={t('blockLink.openAgain')} disabled={isSending} onPress={open} />
          )}
        </TapShield>
      ) : (
        <PathButton
          raised
          icon="play"
          label={t(state === 'away' ? 'blockLink.openAgain' : 'blockLink.open')}
          onPress={open}
        />
      )}
    </View>
  );
}

/**
 * `isDone` follows the end and not its acceptance, so the check mark can show while the answer is
 * still being sent or has failed.
 */
function FeatureCard({ link, block, isDone }: { link: LinkFeature; block: PathBlockOf<'link'>; isDone: boolean }) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  const { fg, bg } = isDone ? skills.solid : { fg: colors.primaryInk, bg: colors.primarySoft };
  return (
    <PathCard padding={16} style={styles.block}>
      <View style={styles.heading}>
        <View style={[styles.badge, { backgroundColor: bg }]}>
          <Icon name={isDone ? 'check' : link.icon} size={22} color={fg} />
        </View>
        <View style={styles.titles}>
          <Text accessibilityRole="header" variant="lead" weight="bold">
            {t(`blockLink.feature.${link.feature}.title`)}
          </Text>
          <Text variant="caption" tone="muted">
            {block.optional ? t('blockLink.optional') : t('blockLink.minutes', { count: block.minutes })}
          </Text>
        </View>
      </View>
      <Text variant="bodyS" tone="soft">
        {t(`blockLink.feature.${link.feature}.body`)}
      </Text>
    </PathCard>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
  titles: { flex: 1 },
});
