/*
 * Maps the blocks and skills of the path to icons and colours. Both icon tables are records over
 * their unions, so a new kind or skill doesn't compile without an icon.
 */
import { ownMember } from '@/core/own-member';
import type { BlockKind, PathSkill } from '@/services/constants';
import type { IconName } from '../icon';
import type { Palette } from '../theme';

/**
 * Icons repeat, as the pen does for `write` and `handwrite`, so they don't identify a kind.
 */
export const BLOCK_ICONS: Readonly<Record<BlockKind, IconName>> = {
  vocab: 'cards',
  grammar: 'graduation',
  listen: 'headphones',
  read: 'book',
  write: 'pen',
  speak: 'mic',
  quiz: 'check',
  sound: 'wave',
  spell: 'speaker',
  link: 'route',
  handwrite: 'pen',
  typing: 'keyboard',
};

export const SKILL_ICONS: Readonly<Record<PathSkill, IconName>> = {
  listening: 'headphones',
  speaking: 'mic',
  reading: 'book',
  writing: 'pen',
};

/** A skill that this version doesn't know yet is drawn in grey. */
export const skillPair = ({ skills, colors }: Palette, skill: PathSkill | 'solid') =>
  ownMember(skills, skill) ?? { fg: colors.muted, bg: colors.chip };
