import { i18n } from '@/core/i18n';
import { ownMember } from '@/core/own-member';
import { services } from '@/services';
import type { GuideClip } from '@/services/http/account/guide.types';

const FRESH_MS = 600_000;

let cached: { locale: string; fetchedAt: number; clips: Record<string, GuideClip> | null } | null = null;
let loading: Promise<void> | null = null;
let isReachable = true;

/** Whether the gateway has told what it has; else a recording may only be out of reach. */
export const areClipsKnown = () => isReachable;

/** Fetches the recorded explanations of the interface language when they are due, or at once when forced. */
export function loadGuideAudio(force = false): Promise<void> {
  const locale = i18n.language;
  if (!force && cached?.locale === locale && Date.now() - cached.fetchedAt < FRESH_MS) return Promise.resolve();
  loading ??= fetchClips(locale).finally(() => {
    loading = null;
  });
  return loading;
}

async function fetchClips(locale: string) {
  const clips = await services.guide.audio(locale).catch(() => null);
  isReachable = clips !== null;
  if (clips) cached = { locale, fetchedAt: Date.now(), clips };
  else if (cached?.locale !== locale) cached = { locale, fetchedAt: 0, clips: null };
}

/** The recording of an explanation, if it says exactly this text in the language of the interface. */
export function guideClip(key: string, text: string): string | undefined {
  const clip = cached?.locale === i18n.language && cached.clips ? ownMember(cached.clips, key) : undefined;
  return clip?.text === text ? (clip.url ?? undefined) : undefined;
}
