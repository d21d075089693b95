/*
 * Offers going back in two forms, a lone icon button and a whole top bar. Both hand the path's
 * home route to useGoBack and call what it returns.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useGoBack } from '@/shell/navigation/go-back';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconButton, PathTopBar } from '@/ui';

// From a screen that a link or a reminder opened first, both lead to the path.

export function BackButton() {
  const { t } = useTranslation();
  const goBack = useGoBack(PATH_ROUTES.home);
  return <IconButton icon="chevronLeft" label={t('common.back')} onPress={goBack} style={styles.back} />;
}

export function BackBar({ title }: { title?: string }) {
  const { t } = useTranslation();
  const goBack = useGoBack(PATH_ROUTES.home);
  return <PathTopBar leading="back" leadingLabel={t('common.back')} onLeadingPress={goBack} title={title} />;
}

/**
 * The negative margins pull the button 12 towards the start edge, whichever side that is in the
 * reading direction, and let what follows move up by 8.
 */
const styles = StyleSheet.create({ back: { alignSelf: 'flex-start', marginStart: -12, marginBottom: -8 } });
