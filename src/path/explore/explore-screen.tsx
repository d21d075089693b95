/*
 * Draws the practice entries as titled groups of cards. The availability goes into
 * `visibleEntries`, and its result decides both which groups appear and which cards stand in them,
 * so the screen fills up as the sources become ready. A press navigates to the `to` that the entry
 * already carries.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { PageTitle, Screen } from '@/ui';
import { LinkCard } from '../parts/link-card';
import { Section } from '../parts/section';
import { BackButton } from '../parts/way-back';
import { EXPLORE_SECTIONS, visibleEntries } from './explore-entries';
import { useAvailability } from './use-availability';

/** The ways to everything that can be practised outside the path. */
export function ExploreScreen() {
  const { t } = useTranslation();
  const entries = visibleEntries(useAvailability());
  // Filtering the constant list keeps the groups in a fixed order and leaves out an empty one:
  // with nothing available, 'listening' has no entry, so its title isn't drawn either.
  const sections = EXPLORE_SECTIONS.filter((name) => entries.some(({ section }) => section === name));
  return (
    <Screen spacing={16}>
      <BackButton />
      <PageTitle title={t('explore.title')} sub={t('explore.subtitle')} subVariant="bodyS" />
      {sections.map((name) => (
        <View key={name} style={styles.section}>
          <Section title={t(`explore.section.${name}`)} />
          <View style={styles.tiles}>
            {entries
              .filter(({ section }) => section === name)
              .map(({ id, icon, to }) => (
                <LinkCard
                  key={id}
                  shape="half"
                  icon={icon}
                  title={t(`explore.item.${id}.title`)}
                  sub={t(`explore.item.${id}.sub`)}
                  onPress={() => router.navigate(to)}
                />
              ))}
          </View>
        </View>
      ))}
    </Screen>
  );
}

const styles = StyleSheet.create({ section: { gap: 8 }, tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 } });
