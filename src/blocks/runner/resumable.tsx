/*
 * Holds a block back until the learner has said whether to go on with it or start over. Both
 * answers go through `begin`, which tells the attempt first and then lets the children mount
 * inside `DraftOf`.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Button, Card, TapShield, Text } from '@/ui';
import type { Attempt } from './attempt';
import { DraftOf } from './draft-of';

type ResumableProps = { attempt: Attempt; title: string; children: ReactNode };

/** A block, but first the question to a learner who has left it half done: go on from there, or start over? */
export function Resumable({ attempt, title, children }: ResumableProps) {
  const { t } = useTranslation();
  // Taken on the first render only, so later changes in the attempt don't bring the question back.
  const [isAsking, setAsking] = useState(attempt.isToBeResumed);
  const begin = (mode: 'resume' | 'fresh') => {
    // Has to run before the block is drawn: `DraftOf` reads the attempt's draft once, on mounting,
    // and ignores what is set afterwards.
    attempt.begin(mode);
    setAsking(false);
  };

  if (!isAsking) {
    return (
      <TapShield>
        <DraftOf attempt={attempt}>{children}</DraftOf>
      </TapShield>
    );
  }
  return (
    <Card style={styles.card}>
      <Text accessibilityRole="header" variant="h3">
        {t('blocks.resume.title')}
      </Text>
      <Text variant="bodyS" tone="soft">
        {t('blocks.resume.message', { title })}
      </Text>
      <Button label={t('blocks.resume.continue')} onPress={() => begin('resume')} />
      <Button label={t('blocks.resume.restart')} variant="secondary" onPress={() => begin('fresh')} />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 12 } });
