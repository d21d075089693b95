/*
 * Lets the learner work through one grammar point by wrapping it in a block that `GrammarBlock`
 * can show. The attempt links the parts: `Resumable` gets it to offer going on, and the block's
 * answer passes through `submit` to its `send`, which calls the review queue.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { createAttempt, GrammarBlock, Resumable } from '@/blocks';
import { services } from '@/services';
import type { PathBlockOf } from '@/services/http/path/blocks.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconButton, Screen, Text } from '@/ui';

/**
 * No unit stands behind this block, so `unit` is empty and the id comes from the point: "a/an"
 * gives "relearn:a/an".
 */
const blockOf = (point: string): PathBlockOf<'grammar'> => ({
  id: `relearn:${point}`,
  unit: '',
  kind: 'grammar',
  point,
  title: null,
  minutes: 6,
  skill: null,
  grading: 'machine',
  microSkills: [],
  layer: null,
});

/**
 * The point is the key, so that progress left in one point isn't offered in another.
 */
const attemptAt = (point: string) =>
  createAttempt<'grammar'>({
    scope: 'relearn:',
    key: point,
    send: (answer, _kind, seconds) => services.reviewQueue.relearn(point, answer, seconds),
  });

/** A grammar point learnt again outside any unit. */
export function GrammarPointScreen({ point, name }: { point: string; name?: string }) {
  const { t } = useTranslation();
  const leave = useGoBack(PATH_ROUTES.review);
  // The initializer runs on the first render only, so later renders keep the same attempt.
  const [attempt] = useState(() => attemptAt(point));
  const title = t('reviewTab.relearnHeader');

  const header = (
    <View style={styles.header}>
      <IconButton icon="close" label={t('common.back')} onPress={leave} style={styles.close} />
      <Text variant="overline" tone="muted" style={styles.title}>
        {title}
      </Text>
    </View>
  );
  return (
    <Screen avoidKeyboard topGap={8} spacing={12} top={header}>
      <Resumable attempt={attempt} title={name ?? title}>
        <GrammarBlock
          unit={{ id: '', title, stage: '' }}
          block={blockOf(point)}
          position={{ index: 0, count: 1 }}
          submit={(answer) => attempt.submit('grammar', answer)}
          onDone={leave}
          onExit={leave}
          isSingleTry={false}
        />
      </Resumable>
    </Screen>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  close: { marginStart: -12 },
  title: { flex: 1 },
});
