import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, ErrorLine } from '@/ui';
import { SpeakBar } from '@/voice/listening/speak-bar';
import { MicRefused } from '@/voice/recording/mic-refused';
import type { ScoredSay } from './use-scored-say';

/** `hint` tells what is to be said. How, the bar tells by itself. */
type SayFooterProps = { say: ScoredSay; hint?: string };

export function SayFooter({ say: { hold, scoring, problem, canRetry, retry }, hint }: SayFooterProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.footer}>
      {problem === 'mic' && <MicRefused />}
      {problem !== null && problem !== 'mic' && (
        <ErrorLine centered variant="caption" message={t(`vocab.say.problem.${problem}`)} />
      )}
      {canRetry && (
        <Button
          variant="secondary"
          size="xs"
          fullWidth={false}
          label={t('common.retry')}
          onPress={retry}
          style={styles.retry}
        />
      )}
      <SpeakBar
        input={hold}
        busy={scoring ? t('vocab.say.scoring') : null}
        idle={t('vocab.say.hold')}
        release={t('vocab.say.release')}
        accessibilityLabel={t('vocab.say.hold')}
        sub={problem === null ? hint : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 8 },
  retry: { alignSelf: 'center' },
});
