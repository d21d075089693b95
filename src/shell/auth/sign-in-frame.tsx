/*
 * Lays out a page that makes room for the keyboard, with a back button, a title and the caller's
 * content, and puts the caller's button in the footer above the terms. It holds no state, so what
 * a step tracks stays with that step.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { IconButton, PageTitle, Screen, Text } from '@/ui';
import { useGoBack } from '../navigation/go-back';

type SignInFrameProps = { title: string; sub: ReactNode; button: ReactNode; children: ReactNode };

/** The page that both steps of the sign-in share. */
export function SignInFrame({ title, sub, button, children }: SignInFrameProps) {
  const { t } = useTranslation();
  const goBack = useGoBack('/welcome');
  return (
    <Screen
      avoidKeyboard
      footer={
        <>
          {button}
          <Text variant="caption" tone="muted" style={styles.terms}>
            {t('auth.terms')}
          </Text>
        </>
      }
    >
      <IconButton icon="chevronLeft" label={t('common.back')} onPress={goBack} style={styles.back} />
      <PageTitle gap={8} title={title} sub={sub} />
      {children}
    </Screen>
  );
}

/**
 * The negative margin moves the back button ten units left of where it would otherwise start.
 */
const styles = StyleSheet.create({
  back: { alignSelf: 'flex-start', marginLeft: -10 },
  terms: { textAlign: 'center' },
});
