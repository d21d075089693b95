/*
 * Explains a mistake: what was said, what should have been said, and why. The same body serves
 * each context; in a review the closing button leads back to the card, elsewhere it invites
 * another try. Both buttons call `onClose`, so the caller decides what closing means.
 */
import type { TFunction } from 'i18next';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { textOr } from '@/core/i18n/lookup';
import { useTarget } from '@/core/target';
import { Button, Card, Pill, Text } from '@/ui';
import { whyKey } from '../kit/meanings';
import type { WhyWrongInfo } from './why-wrong-store';

/**
 * The most specific reason wins: a hint that came with the mistake, then the text for its note in
 * the target language, then a general sentence.
 */
function reasonOf(t: TFunction, { hint, note, word = '', context }: WhyWrongInfo, target: string): string {
  // A review asks for a single word.
  const usual = t(context === 'review' ? 'vocab.why.genericWord' : 'vocab.why.generic');
  // `||` lets an empty hint fall through as well, where `??` would show an empty reason.
  return hint || (note && textOr(t, whyKey(note, target), '', { word })) || usual;
}

/**
 * `info.said` may be null when nothing was made out, and then that block is left out while the
 * right wordings still show.
 */
export function WhyWrongBody({ info, onClose }: { info: WhyWrongInfo; onClose: () => void }) {
  const { t } = useTranslation();
  const [target] = useTarget();
  return (
    <View style={styles.body}>
      <View style={styles.part}>
        <Pill tone="danger" label={t('vocab.why.badge')} />
        <Text variant="caption" tone="muted">
          {t(`vocab.why.context.${info.context}`)}
        </Text>
      </View>
      {info.said ? <Wordings title={t('vocab.why.youSaid')} texts={[info.said]} tone="danger" /> : null}
      <Wordings title={t('vocab.why.shouldSay')} texts={info.correct} tone="ok" />
      <Card tone="soft" padding={14} radius="lg" style={styles.part}>
        <Text variant="bodyS" weight="bold">
          {t('vocab.why.whyTitle')}
        </Text>
        <Text variant="bodyS" tone="soft">
          {reasonOf(t, info, target)}
        </Text>
      </Card>
      <Text variant="caption" tone="muted">
        {t('vocab.why.addedToReview')}
      </Text>
      {info.context === 'review' ? (
        // The card is answered: nothing more can be said on it.
        <Button label={t('vocab.why.backToCard')} onPress={onClose} />
      ) : (
        <Button icon="mic" label={t('vocab.why.sayAgain')} onPress={onClose} />
      )}
    </View>
  );
}

/**
 * The texts are in the language being learnt, unlike the title, so they carry the target language.
 * Each text is its own key, so a list must not hold the same wording twice.
 */
function Wordings({ title, texts, tone }: { title: string; texts: readonly string[]; tone: 'danger' | 'ok' }) {
  const [target] = useTarget();
  return (
    <View style={styles.part}>
      <Text variant="overline" tone="muted">
        {title}
      </Text>
      {texts.map((text) => (
        <Text key={text} variant="lead" tone={tone} language={target}>
          {text}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ body: { gap: 14 }, part: { gap: 4 } });
