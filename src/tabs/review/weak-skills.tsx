/*
 * Lists weak skills as links, each with the one action that helps with it. The domain decides the
 * icon and colours, while the action decides the address and the caption. Both are looked up per
 * row, so a skill of one domain can lead to any kind of action.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { PathSkill } from '@/services/constants';
import type { MicroDomain } from '@/services/http/path/path-shared.records';
import type { WeakMicroSkill } from '@/services/http/vocabulary/review-queue.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { IconTile } from '@/ui';
import type { IconName } from '@/ui/icon';
import { usePalette } from '@/ui/theme';
import { LinkRow } from '../links';
import { SectionTitle } from '../section-title';

/** `skill` lends its colours; a domain without one takes the app's own. */
const DOMAINS: Record<MicroDomain, { icon: IconName; skill?: PathSkill }> = {
  listening: { icon: 'headphones', skill: 'listening' },
  speaking: { icon: 'mic', skill: 'speaking' },
  reading: { icon: 'book', skill: 'reading' },
  writing: { icon: 'pen', skill: 'writing' },
  grammar: { icon: 'graduation' },
  vocabulary: { icon: 'cards' },
  pronunciation: { icon: 'wave', skill: 'speaking' },
};

/**
 * `ref` means something different for each kind: a library item, a unit, or otherwise something to
 * practise. Practice is the fallback, so a new kind would end up there unless it gets a branch.
 */
function actionHref({ kind, ref }: WeakMicroSkill['action']) {
  if (kind === 'library') return PATH_ROUTES.libraryItem(ref);
  return kind === 'unit' ? PATH_ROUTES.unit(ref) : PATH_ROUTES.practice(ref);
}

export function WeakSkills({ skills }: { skills: WeakMicroSkill[] }) {
  const { t } = useTranslation();
  const palette = usePalette();
  // Leaves out the heading along with the list when there is nothing weak.
  if (skills.length === 0) return null;
  return (
    <View style={styles.list}>
      <SectionTitle>{t('reviewTab.weakTitle')}</SectionTitle>
      {skills.map(({ microSkill, title, domain, action }) => {
        // `skill` is undefined for grammar and vocabulary. The pair is then undefined as well, and
        // the tile uses its default colours.
        const { icon, skill } = DOMAINS[domain];
        return (
          <LinkRow
            key={microSkill}
            href={actionHref(action)}
            leading={<IconTile icon={icon} pair={skill && palette.skills[skill]} />}
            title={title}
            caption={t(`reviewTab.action.${action.kind}`)}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 8 } });
