/*
 * Holds the table of practice entries and picks those that can be opened right now.
 * `visibleEntries` walks the table, skips an entry whose flag is off, asks the others for an
 * address and drops those that answer null. The caller gets plain data with a ready `to`, and
 * nothing is remembered between calls.
 */
import type { Href } from 'expo-router';
import { linkFeatureOf } from '@/blocks';
import { examHref } from '@/exam';
import type { IconName } from '@/ui/icon';

export const EXPLORE_SECTIONS = ['pronunciation', 'listening', 'words', 'goals'] as const;

type Flag = 'listening' | 'pairs' | 'prosody' | 'tones' | 'native' | 'scenes';

/** What there is content for. Whatever isn't known yet counts as missing. */
export type Availability = Record<Flag, boolean> & { examId: string | null };

type Entry = {
  id: string;
  section: (typeof EXPLORE_SECTIONS)[number];
  icon: IconName;
  /** Null where there is nothing to open. */
  href: (available: Availability) => Href | null;
  /**
   * Left out where no flag decides. The exam entry has none either, because its `href` already
   * answers null without an `examId`.
   */
  needs?: Flag;
};

/** Where a link block of that feature leads. */
const linked = (feature: string) => () => linkFeatureOf(feature)?.open(null) ?? null;

/**
 * `as const` keeps ids and sections as literals, which the translation keys are built from, while
 * `satisfies` still checks each row. The order of the rows is the order of the result.
 */
const EXPLORE_ENTRIES = [
  { id: 'sentences', section: 'pronunciation', icon: 'mic', href: () => '/lab/record' },
  { id: 'pairs', section: 'pronunciation', icon: 'wave', href: linked('lab_pairs') },
  { id: 'prosody', section: 'pronunciation', icon: 'wave', href: linked('lab_prosody'), needs: 'prosody' },
  { id: 'tones', section: 'pronunciation', icon: 'wave', href: () => '/lab/tones', needs: 'tones' },
  { id: 'map', section: 'pronunciation', icon: 'chart', href: () => '/lab/phoneme-map' },
  { id: 'ownSentence', section: 'pronunciation', icon: 'pen', href: linked('own_sentence') },
  { id: 'dictation', section: 'listening', icon: 'headphones', href: () => '/listening/dictation', needs: 'listening' },
  { id: 'scenes', section: 'listening', icon: 'play', href: linked('scene'), needs: 'scenes' },
  { id: 'game', section: 'listening', icon: 'headphones', href: linked('game'), needs: 'pairs' },
  { id: 'native', section: 'words', icon: 'chat', href: linked('native'), needs: 'native' },
  { id: 'vocabProgress', section: 'words', icon: 'cards', href: () => '/vocab/progress' },
  { id: 'weeklyGoal', section: 'goals', icon: 'flag', href: () => '/me/weekly-goal' },
  { id: 'exam', section: 'goals', icon: 'graduation', href: ({ examId }) => (examId ? examHref.hub(examId) : null) },
] as const satisfies readonly Entry[];

export const visibleEntries = (available: Availability) =>
  EXPLORE_ENTRIES.flatMap((entry) => {
    // Widened to `Entry`, since several of the literal rows have no `needs` to take out.
    const { href, needs }: Entry = entry;
    const to = !needs || available[needs] ? href(available) : null;
    return to ? [{ id: entry.id, section: entry.section, icon: entry.icon, to }] : [];
  });
