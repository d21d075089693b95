/*
 * Lets the learner type the code that was sent to `email`, check it or ask for another. Checking
 * and resending both report into one `trouble`, which `SignInError` shows and the next keystroke
 * clears. `Resend` keeps its own countdown and tells the step how a request ended through
 * `onDone`. While a code is being checked, the field and the other actions are disabled, so the
 * address and the code can't change under the request.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatClock } from '@/core/formatters';
import { RichText } from '@/core/i18n/rich-text';
import { getConfig } from '@/core/remote-config';
import { Pressable } from '@/platform/pressable';
import { services } from '@/services';
import { Button, LiveView, OtpInput, Text } from '@/ui';
import { touch } from '@/ui/theme';
import { useAction } from '../use-action';
import { sendErrorFor } from './send-error';
import { SignInError, type SignInTrouble } from './sign-in-error';
import { SignInFrame } from './sign-in-frame';
import { useSignIn } from './use-sign-in';

const CODE_LENGTH = 6;

type CodeStepProps = { email: string; onChangeEmail: () => void };

export function CodeStep({ email, onChangeEmail }: CodeStepProps) {
  const { t } = useTranslation();
  const signIn = useSignIn();
  const [code, setCode] = useState('');
  const { busy: isVerifying, run } = useAction();
  const [trouble, setTrouble] = useState<{ reason: SignInTrouble; until?: string | null } | null>(null);
  const [wasResent, setResent] = useState(false);

  // The length is checked here as well as on the button, because `onSubmit` of the input gets here
  // without the button.
  const verify = () =>
    code.length === CODE_LENGTH &&
    run('auth.verify', async () => {
      setTrouble(null);
      // Another tab, or a request that was slow, may have made another address the pending one.
      const refusal = await signIn(services.auth.verifyCode(code, email));
      // A refusal comes back as a value, not as an error; without one there is no trouble to show.
      if (refusal) setTrouble(troubleOf(refusal));
    });
  // A failed resend leaves the typed code in place. After a successful one the field is emptied,
  // since its digits were meant for the earlier code.
  const onResent = (failure?: SignInTrouble) => {
    setResent(failure === undefined);
    setTrouble(failure ? { reason: failure } : null);
    if (!failure) setCode('');
  };

  return (
    <SignInFrame
      title={t('auth.title')}
      sub={
        <RichText
          textKey="auth.sentTo"
          values={{ email }}
          bold={(address) => (
            <Text weight="semibold" tone="ink">
              {address}
            </Text>
          )}
        />
      }
      button={
        <Button
          label={isVerifying ? t('auth.confirming') : t('auth.confirm')}
          disabled={code.length < CODE_LENGTH || isVerifying}
          onPress={() => void verify()}
        />
      }
    >
      <OtpInput
        value={code}
        length={CODE_LENGTH}
        onChange={(next) => {
          setCode(next);
          setTrouble(null);
        }}
        onSubmit={() => void verify()}
        error={trouble !== null}
        editable={!isVerifying}
        autoFocus
        label={t('auth.codeLabel', { count: CODE_LENGTH })}
      />
      <View>
        <SignInError reason={trouble?.reason ?? null} until={trouble?.until} />
        <LiveView>
          {wasResent && trouble === null && (
            <Text variant="small" tone="ok">
              {t('auth.resent')}
            </Text>
          )}
        </LiveView>
        <Resend email={email} disabled={isVerifying} onDone={onResent} />
        <TextButton label={t('auth.changeEmail')} disabled={isVerifying} onPress={onChangeEmail} />
      </View>
    </SignInFrame>
  );
}

const TROUBLES: readonly SignInTrouble[] = ['suspended', 'invalid', 'expired', 'rate_limited', 'network'];

type FailedSignIn = { reason: string; until?: string | null };
/**
 * A reason outside the list becomes 'failed', so `SignInError` gets one that it knows: 'suspended'
 * stays as it is, 'server_error' turns into 'failed'. `until` is passed on either way.
 */
const troubleOf = ({ reason, until }: FailedSignIn) => ({
  reason: TROUBLES.find((trouble) => trouble === reason) ?? 'failed',
  until,
});

type ResendProps = { email: string; disabled: boolean; onDone: (failure?: SignInTrouble) => void };

/** Counts down to another code, then offers it. */
function Resend({ email, disabled, onDone }: ResendProps) {
  const { t } = useTranslation();
  // The countdown starts when the step mounts, since a code has just been sent by then.
  const [secondsLeft, setSecondsLeft] = useState(() => getConfig().otpResendMinS);
  const { busy: isSending, run } = useAction();
  // One timeout per second: each tick changes `secondsLeft`, which runs the effect again, so 30
  // goes to 29 and on to 0, where no timer is set and the button appears. The cleanup cancels a
  // pending tick when the step unmounts.
  useEffect(() => {
    if (secondsLeft <= 0) return;
    const timer = setTimeout(() => setSecondsLeft(secondsLeft - 1), 1000);
    return () => clearTimeout(timer);
  }, [secondsLeft]);

  const resend = () =>
    run('auth.resend', async () => {
      // Thrown again after it is reported, so the lines below are skipped: the countdown stays at
      // 0, and the learner can retry at once.
      await services.auth.requestCode(email).catch((error: unknown) => {
        onDone(sendErrorFor(error));
        throw error;
      });
      // Leaving 0 sets the effect's timer going again. The config is read anew, as its value may
      // have changed since the step mounted.
      setSecondsLeft(getConfig().otpResendMinS);
      onDone();
    });

  if (secondsLeft <= 0) {
    return <TextButton label={t('auth.resendNow')} disabled={disabled || isSending} onPress={() => void resend()} />;
  }
  return (
    <View style={styles.link}>
      <Text variant="small" tone="muted">
        {t('auth.resendIn', { time: formatClock(secondsLeft) })}
      </Text>
    </View>
  );
}

type TextButtonProps = { label: string; disabled: boolean; onPress: () => void };

function TextButton({ label, disabled, onPress }: TextButtonProps) {
  return (
    <Pressable accessibilityRole="button" disabled={disabled} onPress={onPress} style={styles.link}>
      <Text variant="small" weight="semibold" tone="primary">
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The countdown and the button that takes its place share this style, so both have at least the
 * height of a touch target.
 */
const styles = StyleSheet.create({
  link: { minHeight: touch.min, justifyContent: 'center', alignSelf: 'flex-start' },
});
