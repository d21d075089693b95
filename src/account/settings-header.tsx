import { StyleSheet, View } from 'react-native';
import { useGoBack } from '@/shell/navigation/go-back';
import { Header, PageTitle } from '@/ui';

/** A link may have opened the screen; then the way back leads to the learner's own page. */
export const useBackToMe = () => useGoBack('/me');

export function SettingsHeader({ title, sub }: { title: string; sub?: string }) {
  const goBack = useBackToMe();
  return (
    <View style={styles.header}>
      <Header leading="back" onLeadingPress={goBack} />
      <PageTitle title={title} sub={sub} variant="h2" subVariant="bodyS" />
    </View>
  );
}

const styles = StyleSheet.create({ header: { gap: 6 } });
