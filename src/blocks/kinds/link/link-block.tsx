import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { type BlockKindProps, blockErrorText, useSubmit } from '@/block-kit';
import type { BlockResult, PathBlockOf } from '@/services/http/path/blocks.records';
import { Banner, Icon, PathButton, PathCard, TapShield, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { type LinkFeature, linkFeatureOf } from './features';
import { UnknownFeature } from './unknown-feature';
import { useVisit } from './use-visit';

export function LinkBlock(props: BlockKindProps<'link'>) {
  const link = linkFeatureOf(props.block.feature);
  return link ? <Visit {...props} link={link} /> : <UnknownFeature onExit={props.onExit} />;
}

function Visit({ link, block, submit, onDone }: BlockKindProps<'link'> & { link: LinkFeature }) {
  const { t } = useTranslation();
  const { state, score, open, markDone } = useVisit(link, block.ref);
  const { send, isSending, failure } = useSubmit(submit);
  const accepted = useRef<BlockResult | null>(null);

  async function goOn() {
    const result = accepted.current ?? (await send({ done: true, score }));
    if (!result) return;
    accepted.current = result;
    onDone(result);
  }

  const isBack = state === 'done' || state === 'returned';
  // An answer that couldn't be sent hasn't counted. Its score may still be told.
  const tellsDone = state === 'done' && (score !== null || !failure);
  return (
    <View style={styles.block}>
      <FeatureCard link={link} block={block} isDone={state === 'done'} />
      {tellsDone && (
        <Text aria-live="polite" variant="bodyS" weight="semibold" tone="ok">
          {score === null ? t('blockLink.doneNote') : t('blockLink.doneScore', { percent: Math.round(score * 100) })}
        </Text>
      )}
      {state === 'returned' && (
        <Text aria-live="polite" variant="bodyS" tone="muted">
          {t('blockLink.returned')}
        </Text>
      )}
      {failure && <Banner variant="warn" message={blockErrorText(t, failure.error)} />}
      {isBack ? (
        <TapShield key={state} style={styles.block}>
          {state === 'done' ? (
            <PathButton raised label={t('blockLink.continue')} disabled={isSending} onPress={() => void goOn()} />
          ) : (
            <PathButton raised label={t('blockLink.markDone')} onPress={markDone} />
          )}
          <PathButton variant="secondary" label={t('blockLink.openAgain')} disabled={isSending} onPress={open} />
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
