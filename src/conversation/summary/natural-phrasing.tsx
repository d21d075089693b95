/*
 * Shows how the learner's sentences could sound more natural, and lets them add the expressions
 * taught there to their review cards. Tips are preferred; a single rephrasing is the fallback. The
 * list of tips keeps the state of every add, and the parts below it only draw that state and
 * report presses.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { logFailure } from '@/services/diagnostics-log';
import type { ConversationSummary } from '@/services/http/conversation/conversation.records';
import { reviewSender } from '@/shell/sender/review-sender';
import { Button, Pill, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useReviewTime } from '../use-review-time';
import { Section } from './section';

type Tips = ConversationSummary['naturalTips'];
/**
 * A tip may come without an expression, hence the null taken out here; such a tip shows just its
 * rephrasing.
 */
type Expression = NonNullable<Tips[number]['expr']>;
/**
 * An expression that has not been tried has no entry at all, which is why the state can also be
 * undefined further down.
 */
type AddState = 'saving' | 'ok' | 'failed';

/**
 * With tips, the single rephrasing isn't shown even if there is one. With neither, the section is
 * left out, heading included.
 */
export function NaturalPhrasing({ tips, natural }: { tips: Tips; natural: ConversationSummary['natural'] }) {
  const { t } = useTranslation();
  if (tips.length > 0) return <NaturalTips tips={tips} />;
  if (!natural) return null;
  return (
    <Section title={t('summary.naturalTitle')}>
      <Rephrased said={natural.said} better={t('summary.better', { text: natural.better })} />
    </Section>
  );
}

function NaturalTips({ tips }: { tips: Tips }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  // By expression: two tips may teach the same one.
  const [adds, setAdds] = useState<ReadonlyMap<string, AddState>>(new Map());
  const reviewTime = useReviewTime();

  // Goes from saving to ok or failed, and a retry runs through the same steps. The failure is
  // caught here, so the promise that the press handler drops can't reject unhandled.
  async function add(wordId: string) {
    // Works on the newest map and not on the one from this render, so two adds under way at once
    // don't wipe out each other's marks. The copy is needed because React skips an update that
    // returns the same map.
    const mark = (state: AddState) => setAdds((others) => new Map(others).set(wordId, state));
    mark('saving');
    try {
      // Taken inside the try, so that an error here also ends in failed and doesn't leave the
      // button disabled.
      const at = reviewTime(wordId);
      await reviewSender.addCard({ wordId, rating: 'good', mode: 'card', at, origin: 'tip' });
      mark('ok');
    } catch (error) {
      logFailure('summary.tipAdd', error);
      mark('failed');
    }
  }

  // The state is looked up by the expression's id: when two tips teach the same one, adding it
  // under either marks both.
  return (
    <Section title={t('naturalTips.title')}>
      {tips.map(({ said, better, expr }, place) => (
        <View
          key={`${said} ${better}`}
          style={[styles.tip, place > 0 && [styles.ruled, { borderTopColor: colors.line }]]}
        >
          <Rephrased said={said} better={t('naturalTips.native', { text: better })} />
          {expr && <ToLearn expression={expr} state={adds.get(expr.id)} onAdd={() => void add(expr.id)} />}
        </View>
      ))}
    </Section>
  );
}

/**
 * Expects the better sentence already translated into its phrase, as the two callers word it
 * differently.
 */
function Rephrased({ said, better }: { said: string; better: string }) {
  const { t } = useTranslation();
  return (
    <View style={styles.rephrased}>
      <Text variant="small" tone="muted">
        {t('summary.youSaid', { text: said })}
      </Text>
      <Text variant="lead" weight="bold">
        {better}
      </Text>
    </View>
  );
}

type ToLearnProps = { expression: Expression; state: AddState | undefined; onAdd: () => void };

/**
 * The button is disabled while saving, which keeps a second press from adding the card twice.
 * After success a text takes its place and is announced politely; after a failure it comes back as
 * a retry.
 */
function ToLearn({ expression: { text, registerLabel, meaning }, state, onAdd }: ToLearnProps) {
  const { t } = useTranslation();
  return (
    <>
      <View style={styles.expression}>
        <Text variant="bodyS" weight="semibold" tone="primary" language={getTarget()}>
          {text}
        </Text>
        {registerLabel ? <Pill tone="neutral" label={registerLabel} /> : null}
      </View>
      {meaning ? (
        <Text variant="small" tone="soft">
          {meaning}
        </Text>
      ) : null}
      {state === 'ok' ? (
        <Text variant="small" weight="semibold" tone="ok" aria-live="polite">
          {t('naturalTips.added')}
        </Text>
      ) : (
        <Button
          size="xs"
          variant="secondary"
          fullWidth={false}
          label={t(state === 'failed' ? 'naturalTips.retry' : 'naturalTips.add')}
          disabled={state === 'saving'}
          onPress={onAdd}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  tip: { gap: 8 },
  ruled: { paddingTop: 12, borderTopWidth: 1 },
  rephrased: { gap: 4 },
  expression: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});
