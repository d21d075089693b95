/*
 * Shows the learner's profile, what they learn, and the rows for help and for leaving the account.
 * The profile is loaded first, and until it is ready `DataPending` stands in for the cards. Once
 * it is there, `Learning` adds the language catalog, which its two children share. Both loads are
 * tied to the focus of the screen: the profile is read at each return, the catalog only if it had
 * failed.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { Profile } from '@/services/http/account/profile.records';
import { useLanguageCatalog } from '@/shell/languages/language-catalog';
import { Card, DataPending, PageTitle, Screen, Text } from '@/ui';
import { usePalette } from '@/ui/theme';
import { useGuide } from '@/voice/guide/use-guide';
import { AppVersion } from './app-version';
import { HelpRows } from './help-rows';
import { LearningCard } from './learning-card';
import { LearningRows } from './learning-rows';
import { useLeave } from './use-leave';

export function MeScreen() {
  const { t } = useTranslation();
  useGuide('me');
  // Loaded again at each visit, for the sounds that were practised since. Without a connection what is shown stays.
  const profile = useAsync<Profile>((shown) =>
    services.profile.get().catch((error) => {
      // On the first load there is no earlier profile, so the error goes on to `DataPending`,
      // which shows the failed text.
      if (shown) return shown;
      throw error;
    }),
  );
  useRefreshOnFocus(profile.refresh);
  // Called above the condition, so that a sign-out or deletion under way keeps its busy state even
  // if the rows below are unmounted.
  const leave = useLeave();
  return (
    <Screen spacing={16} safeBottom={false}>
      <PageTitle title={t('me.title')} />
      <DataPending load={profile} layout="cards" failedText={t('me.loadFailed')} />
      {profile.status === 'ready' && (
        <>
          <ProfileCard profile={profile.data} />
          <Learning profile={profile.data} />
          <HelpRows leave={leave} />
          <AppVersion />
        </>
      )}
    </Screen>
  );
}

function ProfileCard({ profile: { name, email } }: { profile: Profile }) {
  const { colors } = usePalette();
  // Destructuring takes the first whole character, so an emoji isn't cut in half. An empty name
  // gives an empty circle instead of an error.
  const [initial = ''] = name;
  return (
    <Card style={styles.profile}>
      <View aria-hidden style={[styles.avatar, { backgroundColor: colors.primary }]}>
        <Text variant="h3" tone="onPrimary">
          {initial.toUpperCase()}
        </Text>
      </View>
      <View style={styles.names}>
        <Text variant="lead" weight="bold">
          {name}
        </Text>
        <Text variant="small" tone="muted">
          {email}
        </Text>
      </View>
    </Card>
  );
}

function Learning({ profile }: { profile: Profile }) {
  const load = useLanguageCatalog();
  // Nothing here tells of a failure, and without the list the first language can't be changed.
  useRefreshOnFocus(() => load.status === 'error' && load.refresh());
  // Undefined while the list loads and also after a failure, so both children must do without it.
  const catalog = load.status === 'ready' ? load.data : undefined;
  return (
    <>
      <LearningCard catalog={catalog} />
      <LearningRows profile={profile} catalog={catalog} />
    </>
  );
}

/**
 * The radius is half of the avatar's width and height, which makes it a circle: change the three
 * together. `flex: 1` keeps a long address within the row.
 */
const styles = StyleSheet.create({
  profile: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  avatar: { width: 52, height: 52, borderRadius: 26, alignItems: 'center', justifyContent: 'center' },
  names: { flex: 1 },
});
