import type { IconName } from '../icon';

type TabItem = {
  /** The name of the tab's route. */
  key: string;
  icon: IconName;
};
export type LabelledTab = TabItem & { label: string };

/** Tabs have no room for the largest text. */
export const MAX_TAB_FONT_SCALE = 1.2;

export const APP_TABS = [
  { key: 'today', icon: 'home' },
  { key: 'practice', icon: 'wave' },
  { key: 'conversation', icon: 'chat' },
  { key: 'me', icon: 'user' },
] as const satisfies readonly TabItem[];

/** In place of `APP_TABS` for a target language that has a learning path. */
export const PATH_TABS = [
  { key: 'path', icon: 'route' },
  { key: 'conversation', icon: 'chat' },
  { key: 'review', icon: 'cards' },
  { key: 'progress', icon: 'chart' },
  { key: 'me', icon: 'user' },
] as const satisfies readonly TabItem[];
