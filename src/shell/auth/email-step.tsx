/*
 * Asks for an email address and has a code sent to it; `onSent` gets the address once the request
 * has succeeded. Two kinds of trouble share one message: an address that fails the pattern, found
 * without a request, and a request that failed. Social sign-in is offered below the field.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { services } from '@/services';
import { Button, Text } from '@/ui';
import { TextField } from '@/ui/forms/text-field';
import { useAction } from '../use-action';
import { sendErrorFor } from './send-error';
import { SignInError } from './sign-in-error';
import { SignInFrame } from './sign-in-frame';
import { SocialSignIn } from './social-sign-in';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export function EmailStep({ onSent }: { onSent: (address: string) => void }) {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const [isMalformed, setMalformed] = useState(false);
  const { busy: isSending, failure, run, clearFailure } = useAction();
  const trouble = isMalformed ? 'emailInvalid' : failure && sendErrorFor(failure.error);
  const address = text.trim();

  // The keyboard's send key gets here even when the button is disabled, so an empty field ends up
  // as malformed. If `run` reports no success, `onSent` isn't called and the step stays.
  const send = async () => {
    if (!EMAIL.test(address)) setMalformed(true);
    else if (await run('auth.requestCode', () => services.auth.requestCode(address))) onSent(address);
  };

  return (
    <SignInFrame
      title={t('auth.emailTitle')}
      sub={t('auth.emailSub')}
      button={
        <Button
          label={isSending ? t('auth.sending') : t('auth.sendCode')}
          disabled={address === '' || isSending}
          onPress={() => void send()}
        />
      }
    >
      <View style={styles.field}>
        <Text variant="small" weight="semibold">
          {t('auth.emailLabel')}
        </Text>
        <TextField
          value={text}
          editable={!isSending}
          hasError={trouble !== null}
          onChangeText={(next) => {
            // An edit clears both kinds of trouble, as neither need hold for the new text.
            setText(next);
            setMalformed(false);
            clearFailure();
          }}
          onSubmitEditing={() => void send()}
          autoFocus
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
          returnKeyType="send"
          submitBehavior="submit"
          accessibilityLabel={t('auth.emailLabel')}
          style={styles.input}
        />
        <SignInError reason={trouble} />
      </View>
      <SocialSignIn />
    </SignInFrame>
  );
}

const styles = StyleSheet.create({
  field: { gap: 8 },
  input: { minHeight: 52, paddingHorizontal: 16, fontSize: 17 },
});
