import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync } from '@/core/use-async';
import { Button, DataPending, PageTitle, Screen } from '@/ui';
import { learnLanguages, signOut } from './account-state';

/** Stands between the sign-in and the app until the gateway has told what the account learns. */
export function LanguagesUnknownScreen() {
  const { t } = useTranslation();
  const languages = useAsync(learnLanguages);
  // The learner has only been at the door: their exam drafts go on waiting.
  const leave = () => signOut('expired');
  return (
    <Screen
      footer={languages.status === 'error' && <Button variant="text" label={t('auth.changeEmail')} onPress={leave} />}
    >
      <View style={styles.page}>
        {languages.status === 'error' && <PageTitle title={t('targetPick.manage.title')} />}
        <DataPending load={languages} failedText={t('targetPick.loadFailed')} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({ page: { gap: 16, paddingTop: 24 } });
