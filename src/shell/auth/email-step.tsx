import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { services } from '@/services';
import { Button, Text } from '@/ui';
import { MAX_FONT_SCALE } from '@/ui/text';
import { fonts, radii, usePalette } from '@/ui/theme';
import { type SendTrouble, sendErrorFor } from './send-error';
import { SignInError } from './sign-in-error';
import { SignInFrame } from './sign-in-frame';
import { SocialSignIn } from './social-sign-in';
import { useAfterSignIn } from './use-after-sign-in';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export function EmailStep({ onSent }: { onSent: (address: string) => void }) {
  const { t } = useTranslation();
  const afterSignIn = useAfterSignIn();
  const [text, setText] = useState('');
  const [isSending, setSending] = useState(false);
  const [trouble, setTrouble] = useState<SendTrouble | null>(null);
  const address = text.trim();

  const send = async () => {
    if (isSending) return;
    if (!EMAIL.test(address)) {
      setTrouble('emailInvalid');
      return;
    }
    setSending(true);
    setTrouble(null);
    try {
      await services.auth.requestCode(address);
      onSent(address);
    } catch (error) {
      setTrouble(sendErrorFor(error));
    }
    setSending(false);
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
        <EmailField
          value={text}
          editable={!isSending}
          hasError={trouble !== null}
          onChange={(next) => {
            setText(next);
            setTrouble(null);
          }}
          onSubmit={() => void send()}
        />
        <SignInError reason={trouble} />
      </View>
      <SocialSignIn onSignedIn={afterSignIn} />
    </SignInFrame>
  );
}

type EmailFieldProps = {
  value: string;
  editable: boolean;
  hasError: boolean;
  onChange: (text: string) => void;
  onSubmit: () => void;
};

function EmailField({ value, editable, hasError, onChange, onSubmit }: EmailFieldProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [isFocused, setFocused] = useState(false);
  const border = hasError ? colors.danger : isFocused ? colors.primary : colors.lineStrong;
  return (
    <TextInput
      value={value}
      editable={editable}
      onChangeText={onChange}
      onSubmitEditing={onSubmit}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
      autoFocus
      keyboardType="email-address"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      returnKeyType="send"
      submitBehavior="submit"
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      accessibilityLabel={t('auth.emailLabel')}
      style={[
        styles.input,
        { color: colors.ink, backgroundColor: colors.surface, borderColor: border, borderWidth: isFocused ? 2 : 1 },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: { gap: 8 },
  // Its border shows the focus.
  input: {
    outlineWidth: 0,
    minHeight: 52,
    paddingHorizontal: 16,
    borderRadius: radii.lg,
    fontSize: 17,
    fontFamily: fonts.regular,
  },
});
