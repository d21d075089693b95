/*
 * Draws the cards that lead from the practice page to other activities. Each exported card reads
 * its own source, a service call or the shared content store, and returns null unless there is
 * something to open. A card that passes this test hands its texts to the common EntryCard, which
 * lays them out inside one CardButton.
 */
import type { Href } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { useContent } from '@/shell/content/content-store';
import { Chevron, Icon, Pill, Text } from '@/ui';
import type { IconName } from '@/ui/icon';
import { spoken } from '@/ui/spoken';
import { usePalette } from '@/ui/theme';
import { CardButton } from '../links';

export function NativeEntryCard() {
  const { t } = useTranslation();
  const native = useAsync(() => services.vocab.native());
  useRefreshOnFocus(native.refresh);
  // Loading and failure also end here, so the page simply has no card then, with no spinner or
  // error of its own.
  if (native.status !== 'ready' || !native.data.available) return null;

  // Returning an empty array from flatMap drops a group whose label is empty or absent: labels
  // 'A', '' and 'B' give two chips.
  const chips = native.data.groups.flatMap(({ label }) => label || []);
  return <EntryCard href="/native" icon="chat" title={t('native.title')} body={t('native.entry.body')} chips={chips} />;
}

export function CatchSoundEntryCard() {
  const { t } = useTranslation();
  const content = useContent();
  // Without sound pairs there would be nothing to play, so an empty list hides the card just as an
  // unfinished load does.
  if (content.status !== 'ready' || content.data.pairs.items.length === 0) return null;
  return (
    <EntryCard
      href="/games/catch-sound"
      icon="headphones"
      title={t('games.entry.title')}
      body={t('games.entry.body')}
    />
  );
}

type EntryCardProps = { href: Href; icon: IconName; title: string; body: string; chips?: string[] };

/**
 * Labels serve as React keys for the chips, so repeats are removed through a Set first; the first
 * of each stays in its place.
 */
function EntryCard({ href, icon, title, body, chips = [] }: EntryCardProps) {
  const { colors } = usePalette();
  return (
    <CardButton href={href} label={spoken(title, body)} hint={chips.join(', ')} style={styles.card}>
      <View style={styles.head}>
        <Icon name={icon} color={colors.primaryInk} />
        <Text variant="lead" weight="bold" style={styles.title}>
          {title}
        </Text>
        <Chevron />
      </View>
      <Text variant="small" tone="muted">
        {body}
      </Text>
      {chips.length > 0 && (
        <View style={styles.chips}>
          {[...new Set(chips)].map((label) => (
            <View key={label} style={styles.chip}>
              <Pill label={label} />
            </View>
          ))}
        </View>
      )}
    </CardButton>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: { maxWidth: '100%' },
});
