import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { failureText } from '@/services/failure-text';
import { useAction } from '@/shell/use-action';
import { Button, ErrorLine, Screen, Text } from '@/ui';
import type { PartActions } from './part';
import { QuestionHeader } from './test-header';

type ChoicePageProps = Omit<PartActions, 'onDone'> & {
  kind: 'listen' | 'reading';
  n: number;
  total: number;
  isLast: boolean;
  choice: string | null;
  send: (choice: string) => Promise<void>;
  children: ReactNode;
};

const LOG_TAGS = { listen: 'placement.pick', reading: 'placement.reading' } as const;

/** A question that is answered by choosing, and left only once the gateway has the choice. */
export function ChoicePage({ kind, n, total, isLast, choice, send, children, ...actions }: ChoicePageProps) {
  const { t } = useTranslation();
  const { busy, failure, run } = useAction();
  return (
    <Screen
      spacing={16}
      footer={
        <>
          {failure && (
            <ErrorLine
              centered
              variant="caption"
              message={t(failureText(failure.error, 'sending', { network: `placementV2.${kind}.sendFailed` }))}
            />
          )}
          <Button
            label={t(`placementV2.${kind}.${isLast ? 'finish' : 'next'}`)}
            disabled={choice === null || busy}
            onPress={() => choice !== null && void run(LOG_TAGS[kind], () => send(choice))}
          />
        </>
      }
    >
      <QuestionHeader {...actions} n={n} total={total} />
      <View>
        <Text variant="small" tone="muted">
          {t(`placementV2.${kind}.count`, { n, total })}
        </Text>
        <Text variant="h3" accessibilityRole="header">
          {t(`placementV2.${kind}.title`)}
        </Text>
      </View>
      {children}
    </Screen>
  );
}
