/*
 * Supplies the pieces of a panel that is spread over a list: a top, one piece per micro-skill, and
 * a bottom. Each is a Slice with side borders, and the two ends add the rounded edges. Put in that
 * order with no gap between them, they look like a single card, so a row gap in the list would
 * break its outline.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { MicroSkill } from '@/services/http/home/micro-skills.records';
import { Button, MicroSkillRow, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { SectionTitle } from '../section-title';
import { Note } from './panel';

// A course has hundreds of micro-skills. They are rows of the page's own list, so their panel comes in slices.

function Slice({ edge, children }: { edge?: 'top' | 'bottom'; children: ReactNode }) {
  // A middle slice has no edge, so the lookup is skipped and it gets neither a horizontal border
  // nor corners.
  const { colors } = usePalette();
  return (
    <View style={[styles.slice, edge && styles[edge], { backgroundColor: colors.surface, borderColor: colors.line }]}>
      {children}
    </View>
  );
}

/**
 * The list has no rows when isEmpty is true, so the note must stand in the top slice.
 */
export function MapPanelTop({ isEmpty }: { isEmpty: boolean }) {
  const { t } = useTranslation();
  return (
    <Slice edge="top">
      <SectionTitle>{t('skillMap.title')}</SectionTitle>
      {isEmpty && <Note>{t('skillMap.empty')}</Note>}
    </Slice>
  );
}

/**
 * Domain headings aren't list rows of their own: the first row of a domain draws the heading above
 * itself, and the caller decides which row that is.
 */
export function MapPanelRow({ skill, opensDomain }: { skill: MicroSkill; opensDomain: boolean }) {
  const { t } = useTranslation();
  const { title, domain, status, mastery, attempts } = skill;
  const name = t(`ui.microStatus.${status}`);
  // A 'new' skill shows its bare status name; other statuses add the number of attempts.
  const statusLabel = status === 'new' ? name : t('skillMap.statusWithAttempts', { status: name, count: attempts });
  return (
    <Slice>
      {opensDomain && (
        <Text variant="small" weight="bold" tone="soft" accessibilityRole="header" style={styles.domain}>
          {t(`skillMap.domain.${domain}`)}
        </Text>
      )}
      <MicroSkillRow title={title} status={status} mastery={mastery} statusLabel={statusLabel} />
    </Slice>
  );
}

type MapPanelBottomProps = { others: number; showsAll: boolean; onToggle: () => void };

/**
 * With no skills in other stages there is nothing to toggle, so the button goes. The slice stays
 * because it closes the outline, and its minimum height leaves room for the corners.
 */
export function MapPanelBottom({ others, showsAll, onToggle }: MapPanelBottomProps) {
  const { t } = useTranslation();
  const label = showsAll ? t('skillMap.onlyStage') : t('skillMap.showAll', { count: others });
  return (
    <Slice edge="bottom">{others > 0 && <Button variant="text" size="sm" label={label} onPress={onToggle} />}</Slice>
  );
}

const RADIUS = radii['2xl'];
const styles = StyleSheet.create({
  slice: { paddingHorizontal: 16, borderLeftWidth: 1, borderRightWidth: 1 },
  top: { gap: 12, paddingTop: 16, borderTopWidth: 1, borderTopLeftRadius: RADIUS, borderTopRightRadius: RADIUS },
  bottom: {
    minHeight: RADIUS,
    paddingVertical: 6,
    borderBottomWidth: 1,
    borderBottomLeftRadius: RADIUS,
    borderBottomRightRadius: RADIUS,
  },
  domain: { marginTop: 14 },
});
