import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { VocabWord } from '@/services/http/vocabulary/vocab.records';
import type { ReviewRating } from '@/services/http/vocabulary/vocab.types';
import { Button, Screen, TapShield, Text } from '@/ui';

/** What the session gives each card. */
type Frame = { header: ReactNode; onNext: () => void };

/** Of a card's answers the session keeps the first. */
export type WordCardProps = Frame & { word: VocabWord; onAnswer: (rating: ReviewRating) => void };
export type QueueCardProps<Card> = Frame & { card: Card; onAnswer: (correct: boolean, score?: number) => void };

type CardPageProps = Frame & {
  prompt?: string;
  isAnswered: boolean;
  /** The footer until then; afterwards it leads to the next card. */
  whileOpen?: ReactNode;
  /** In the footer all the time, above the rest. */
  dock?: ReactNode;
  nextLabel?: string;
  avoidKeyboard?: boolean;
  /** It ends in keys: on a short screen the page begins with these, not with its header. */
  endsInKeys?: boolean;
  children: ReactNode;
};

export function CardPage(props: CardPageProps) {
  const { header, prompt, isAnswered, whileOpen, dock, nextLabel, avoidKeyboard, endsInKeys, onNext, children } = props;
  const { t } = useTranslation();
  const next = (
    <TapShield>
      <Button label={nextLabel ?? t('review.say.next')} onPress={onNext} />
    </TapShield>
  );
  const footer = (isAnswered || whileOpen || dock) && (
    <View style={styles.footer}>
      {dock}
      {isAnswered ? next : whileOpen}
    </View>
  );
  return (
    <Screen
      spacing={16}
      footer={footer}
      // On a short screen the verdict comes up below the edge.
      followsEnd={isAnswered || endsInKeys}
      avoidKeyboard={avoidKeyboard}
      hideFooterOnKeyboard
    >
      {header}
      {prompt ? (
        <Text variant="h3" accessibilityRole="header">
          {prompt}
        </Text>
      ) : null}
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 8 } });
