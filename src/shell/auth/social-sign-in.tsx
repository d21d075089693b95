/*
 * Offers Google sign-in when both the phone's provider list and the remote flag allow it. On
 * mounting it asks for the providers and resumes an attempt that is still pending; a press and a
 * resumed attempt take the same path through signInWith, which turns a refusal into the line under
 * the button.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useRemoteConfig } from '@/core/remote-config';
import { services } from '@/services';
import type { SocialProvider } from '@/services/auth.types';
import { Button, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useAction } from '../use-action';
import { SignInError } from './sign-in-error';
import { useSignIn } from './use-sign-in';

type Trouble = { reason: 'network' | 'failed' | 'suspended' | 'social'; until?: string | null };

/** Signing in with an account that the phone knows already. Without a provider there is nothing to see. */
export function SocialSignIn() {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const { flags } = useRemoteConfig();
  const signIn = useSignIn();
  const [providers, setProviders] = useState<readonly SocialProvider[]>([]);
  const { busy: isBusy, run } = useAction();
  const [trouble, setTrouble] = useState<Trouble | null>(null);

  // The old message goes first, so it does not stand beside a new attempt. A cancelled attempt
  // stays silent, a suspension keeps its end date, and a reason such as 'expired' is shown as
  // 'social'.
  const signInWith = (provider: SocialProvider) =>
    run('auth.social', async () => {
      setTrouble(null);
      const refusal = await signIn(services.auth.signInWith(provider));
      if (refusal === null || refusal.reason === 'cancelled') return;
      if (refusal.reason === 'suspended') setTrouble(refusal);
      else
        setTrouble({ reason: refusal.reason === 'network' || refusal.reason === 'failed' ? refusal.reason : 'social' });
    });

  // An effect event sees the latest signInWith without being a dependency, so the effect below can
  // run on mounting alone.
  const resume = useEffectEvent((provider: SocialProvider) => void signInWith(provider));
  useEffect(() => {
    // Keeps a list that arrives after unmounting from being set. If the request fails, the list
    // stays empty and the block hidden.
    let isOpen = true;
    services.auth.socialProviders().then(
      (list) => isOpen && setProviders(list),
      () => undefined,
    );
    const pending = services.auth.pendingSocial?.();
    if (pending) resume(pending);
    return () => {
      isOpen = false;
    };
  }, []);

  // This return stands after the effect, so a pending attempt is resumed even when no button is
  // shown.
  if (!providers.includes('google') || !flags.googleLogin) return null;
  return (
    <View style={styles.block}>
      <View style={styles.divider}>
        <View style={[styles.line, { backgroundColor: colors.line }]} />
        <Text variant="small" tone="muted">
          {t('auth.or')}
        </Text>
        <View style={[styles.line, { backgroundColor: colors.line }]} />
      </View>
      <Button
        variant="secondary"
        label={t('auth.continueGoogle')}
        disabled={isBusy}
        onPress={() => void signInWith('google')}
      />
      <SignInError reason={trouble?.reason ?? null} until={trouble?.until} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 14 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: 1 },
});
