import type { TFunction } from 'i18next';
import { textOr } from '@/core/i18n/lookup';
import { clamp } from '@/core/numbers';

const NAMED_FLOORS = 4;

export const floorName = (t: TFunction, floor: number) =>
  textOr(t, `scenarios.floor.${clamp(Math.round(floor), 1, NAMED_FLOORS)}`, '');

type Titled = { title?: string; customScenario?: { title: string } };

/** The learner's own title first, then the app's, which is in their language, then the gateway's. */
export const scenarioTitle = (t: TFunction, id: string, known?: Titled | null) =>
  known?.customScenario?.title || textOr(t, `scenarios.items.${id}.title`, '') || known?.title || id;

/** Empty for a scenario that the app has no text for. */
export const scenarioSummary = (t: TFunction, id: string) => textOr(t, `scenarios.items.${id}.summary`, '');

/** Empty for a role that the app has no text for: its id would tell the learner nothing. */
export const roleName = (t: TFunction, roleId: string) => textOr(t, `conversation.roles.${roleId}`, '');

export const languageName = (t: TFunction, code: string) => textOr(t, `languageNames.${code}`, code);
