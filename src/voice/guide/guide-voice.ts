import { i18n } from '@/core/i18n';
import { textOr } from '@/core/i18n/lookup';
import { createListeners } from '@/core/listeners';
import { isUnderNotice, noticeGone } from '@/core/notice';
import { getConfig } from '@/core/remote-config';
import { KEYS, storage } from '@/core/storage';
import { wait } from '@/core/wait';
import { watchScreenReader } from '@/platform/accessibility/speech-reader';
import { services } from '@/services';
import {
  audioPlayingCount,
  holdAudioPlaying,
  isRecordingActive,
  recordingOver,
  setGuideGate,
  waitingAtGuideGate,
} from '@/sound/guide-gate';
import { pickGuideVoice } from '@/sound/player/device-voice';
import { tellUnheard } from '@/sound/player/unheard';
import { areClipsKnown, guideClip, loadGuideAudio } from './guide-clips';
import { type GuideKey, LESSON_GUIDES } from './guide-keys';

export type GuideState = {
  /** Whose text is heard now. */
  speaking: GuideKey | null;
  /** Whose text is about to be heard, or is. */
  pending: GuideKey | null;
  /** The guided screen that the learner sees. */
  screen: GuideKey | null;
  /** The bar says that the voice has been turned off. */
  turnedOff: boolean;
  /** The bar offers to turn the voice off. */
  offerOff: boolean;
};

const UNSCHEDULED_LIMIT_MS = 2000;
const TAP_LIMIT_MS = 1500;
const TAP_SLOP = 10;
const OFFERS_AT_SKIPS = [3, 10];

let state: GuideState = { speaking: null, pending: null, screen: null, turnedOff: false, offerOff: false };
const { subscribe, notify } = createListeners();

export const getGuideState = () => state;
export const subscribeGuide = subscribe;

function change(changes: Partial<GuideState>) {
  state = { ...state, ...changes };
  notify();
}

/** Screens announce while they are being drawn, when no other screen may be told to draw itself. */
function setPending(pending: GuideKey | null) {
  state = { ...state, pending };
  queueMicrotask(notify);
}

let isScreenReaderRunning = false;
watchScreenReader((isRunning) => {
  isScreenReaderRunning = isRunning;
});

export const guideSetting = () => storage.getBoolean(KEYS.guideVoice) ?? true;
export const setGuideSetting = (on: boolean) => storage.set(KEYS.guideVoice, on);
const guideEnabled = () => guideSetting() && getConfig().guide.enabled;

const countKey = (key: GuideKey) => `${KEYS.guideCount}.${key}`;
const guideCount = (key: GuideKey) => storage.getNumber(countKey(key)) ?? 0;

/** Whether a screen explains itself without being asked. */
export function wouldAutoSpeak(key: GuideKey): boolean {
  const { autoRepeats, lessonRepeats } = getConfig().guide;
  if (!guideEnabled() || isScreenReaderRunning) return false;
  if (LESSON_GUIDES.has(key)) return lessonRepeats === 0 || guideCount(key) < lessonRepeats;
  return guideCount(key) < autoRepeats;
}

type Announcement = {
  key: GuideKey;
  scheduled: boolean;
  timer?: ReturnType<typeof setTimeout>;
  ended: Promise<void>;
  end: () => void;
};

/** The explanation that is about to be heard, or is. Sounds and recordings wait for its end, however it ends. */
let announcement: Announcement | null = null;

function announce(key: GuideKey): Announcement {
  announcement?.end();
  let settle = () => {};
  const ended = new Promise<void>((resolve) => {
    settle = resolve;
  });
  const mine: Announcement = {
    key,
    scheduled: false,
    ended,
    end() {
      clearTimeout(mine.timer);
      if (announcement === mine) {
        announcement = null;
        setPending(null);
      }
      settle();
    },
  };
  announcement = mine;
  setPending(key);
  return mine;
}

/** Called while a screen is being built, so that its first sound already waits for the explanation. */
export function announceGuide(key: GuideKey) {
  if (announcement?.key === key || state.speaking === key || !wouldAutoSpeak(key)) return;
  const mine = announce(key);
  mine.timer = setTimeout(mine.end, UNSCHEDULED_LIMIT_MS);
}

/** Speaks the explanation after a delay; the returned function takes that back. */
export function scheduleGuide(key: GuideKey, delayMs: number): () => void {
  const current = announcement?.key === key ? announcement : null;
  if (!wouldAutoSpeak(key)) {
    current?.end();
    return () => {};
  }
  const mine = current && !current.scheduled ? current : announce(key);
  mine.scheduled = true;
  clearTimeout(mine.timer);
  const speakWhenSeen = async () => {
    while (isUnderNotice()) await noticeGone();
    if (announcement === mine) await speakGuide(key);
    mine.end();
  };
  mine.timer = setTimeout(() => void speakWhenSeen(), delayMs);
  return mine.end;
}

/** The speech that is heard now. */
let speech: Promise<void> | null = null;

/** Speaks an explanation now. Forced, it is heard whatever the learner's setting, and isn't counted. */
export async function speakGuide(key: GuideKey, { force = false } = {}): Promise<void> {
  if (force && isRecordingActive()) {
    const hasMadeWay = recordingOver();
    const release = holdAudioPlaying();
    await hasMadeWay;
    release();
    if (state.screen !== key) return;
  }
  if (!getConfig().guide.enabled || isRecordingActive() || isUnderNotice()) return;
  // The learner was quicker than the screen, and hears it already.
  if (!force && speech && state.speaking === key) return speech;
  if (!force && (!wouldAutoSpeak(key) || audioPlayingCount() > waitingAtGuideGate())) return;
  const text = textOr(i18n.t, `guide.${key}`, '');
  if (!text) return;

  void loadGuideAudio();
  // A recording that breaks off begins again with the phone's voice; that is still one time.
  const times = guideCount(key) + 1;
  const countHeard = () => storage.set(countKey(key), times);
  const mine = playGuide(text, guideClip(key, text), force ? undefined : countHeard);
  speech = mine;
  change({ speaking: key, turnedOff: false, offerOff: false });
  await mine;
  if (speech !== mine) return;
  speech = null;
  change({ speaking: null });
}

async function playGuide(text: string, url: string | undefined, countHeard: (() => void) | undefined) {
  const { language } = i18n;
  let isHeard = false;
  const onStart = () => {
    isHeard = true;
    countHeard?.();
  };
  const end = await services.audio.playGuide(text, { language, url, onStart }).catch(() => 'failed');
  // Only whoever has asked for it misses it.
  if (end !== 'failed' || isHeard || countHeard) return;
  tellUnheard({ language, lacksVoice: !url && areClipsKnown() && !(await pickGuideVoice(language))?.voiceId });
}

export function stopGuide() {
  announcement?.end();
  if (!state.speaking) return;
  speech = null;
  services.audio.stopGuide();
  change({ speaking: null });
}

export function skipGuide() {
  stopGuide();
  const skips = (storage.getNumber(KEYS.guideSkips) ?? 0) + 1;
  storage.set(KEYS.guideSkips, skips);
  if (OFFERS_AT_SKIPS.includes(skips)) change({ offerOff: true });
}

export function turnOffGuide() {
  setGuideSetting(false);
  stopGuide();
  change({ turnedOff: true, offerOff: false });
}

export const dismissTurnedOff = () => change({ turnedOff: false });
export const dismissOfferOff = () => change({ offerOff: false });

/** The guided screens that have focus, the newest last: a sheet lies over its screen. */
let screens: GuideKey[] = [];

export function enterGuideScreen(key: GuideKey) {
  screens = [...screens, key];
  change({ screen: key });
}

export function leaveGuideScreen(key: GuideKey) {
  const index = screens.lastIndexOf(key);
  screens = screens.filter((_, place) => place !== index);
  change({ screen: screens.at(-1) ?? null });
  if (state.speaking === key) stopGuide();
}

type Touch = { at: number; x: number; y: number; key: GuideKey | null; moved: boolean };
let lastTouch: Touch | null = null;
let cutsByTap = 0;

const heardOrPending = () => state.speaking ?? announcement?.key ?? null;

export function noteTouchStart(x: number, y: number) {
  lastTouch = { at: Date.now(), x, y, key: heardOrPending(), moved: false };
}

export function noteTouchMove(x: number, y: number) {
  if (lastTouch && Math.hypot(x - lastTouch.x, y - lastTouch.y) > TAP_SLOP) lastTouch.moved = true;
}

/** Whether the sound that asks now was started by a tap of a learner who has heard enough. */
function isTappedAway(): boolean {
  const key = heardOrPending();
  if (!lastTouch || key === null) return false;
  return !lastTouch.moved && lastTouch.key === key && Date.now() - lastTouch.at < TAP_LIMIT_MS;
}

setGuideGate(() => {
  if (!isTappedAway()) return announcement?.ended ?? speech;
  cutsByTap += 1;
  stopGuide();
  return null;
});

/**
 * For screens that begin with a sound of their own: waits until the explanation has been heard. False when a tap cut
 * it short; then the learner has already asked for something else, and the screen leaves its first sound out.
 * To be awaited before the sound is played, not within: a sound that counts as playing keeps the guide silent.
 */
export async function guideFirst(key: GuideKey): Promise<boolean> {
  if (!wouldAutoSpeak(key)) return true;
  const cutsBefore = cutsByTap;
  // The screen that is opening now announces its explanation in this very moment.
  await wait(0);
  await (announcement?.ended ?? speech);
  return cutsByTap === cutsBefore;
}
