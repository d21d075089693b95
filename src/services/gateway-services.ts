/*
 * Builds the data services that talk to the gateway over HTTP. `createGatewayServices` makes one
 * client out of the settings, the details of app and device, and the session handlers. It joins
 * that client with a form builder into one context, which `createHttpServices` hands to each
 * service factory. So what the client is given here, such as the token getter or the reaction to
 * an ended session, applies to all the services that send through it.
 */
import type { AppConfig } from '@/core/app-config';
import { i18n } from '@/core/i18n';
import { baseLanguage } from '@/core/language-tag';
import { getTarget } from '@/core/target';
import { appInfo } from '@/platform/app-info';
import { deviceInfo } from '@/platform/device-info';
import { appendWavFile } from '@/platform/file-part';
import { runningUpdate } from '@/platform/updates';
import type { SocialCredentials } from './auth.types';
import { createHttpAuth } from './http/account/auth';
import { createHttpConfig } from './http/account/config';
import { createHttpContent } from './http/account/content';
import { createHttpDiagnostics } from './http/account/diagnostics';
import { createHttpEnrollment } from './http/account/enrollment';
import { createHttpFeedback } from './http/account/feedback';
import { createHttpGuide } from './http/account/guide';
import { createHttpProfile } from './http/account/profile';
import { createHttpTts } from './http/account/tts';
import { createHttpConversation } from './http/conversation/conversation';
import { createHttpScenarios } from './http/conversation/scenarios';
import { createHttpExam } from './http/exam/exam';
import { createHttpLibrary } from './http/home/library';
import { createHttpMicroSkills } from './http/home/micro-skills';
import { createHttpPractice } from './http/home/practice';
import { createHttpSkills } from './http/home/skills';
import { createHttpToday } from './http/home/today';
import { createHttpGames } from './http/lab/games';
import { createHttpLab } from './http/lab/lab';
import { createHttpPairs } from './http/lab/pairs';
import { createHttpProsody } from './http/lab/prosody';
import { createHttpReport } from './http/lab/report';
import { createHttpSoundMap } from './http/lab/sound-map';
import { createHttpBlocks } from './http/path/blocks';
import { createHttpChecks } from './http/path/checks';
import { createHttpGrammar } from './http/path/grammar';
import { createHttpPath } from './http/path/path';
import { createHttpPracticeGen } from './http/path/practice-gen';
import { createHttpSpell } from './http/path/spell';
import { createHttpPlacement } from './http/placement/placement';
import { createHttpClient } from './http/transport/client';
import type { HttpContext } from './http/transport/client.types';
import { createTakeForm } from './http/transport/take-form';
import { uploadForm } from './http/transport/upload';
import { createHttpReviewQueue } from './http/vocabulary/review-queue';
import { createHttpVocab } from './http/vocabulary/vocab';
import { createHttpVocabBranches } from './http/vocabulary/vocab-branches';
import type { DataServices } from './registry.types';
import { notifyBlocked, notifyUnauthorized } from './session-handlers';
import { createSocialCredentials } from './social-credentials';
import { getToken } from './token-store';

/**
 * The factories share one `ctx`, and with it one client. `auth` alone takes something more: the
 * social credentials. Left at null, they make `socialProviders` answer with an empty list and
 * `signInWith` with `unavailable`. The return type makes the compiler ask for each service that
 * `DataServices` requires, so a new one has to be entered here as well.
 */
const createHttpServices = (ctx: HttpContext, social: SocialCredentials | null = null): DataServices => ({
  config: createHttpConfig(ctx),
  auth: createHttpAuth(ctx, social),
  placement: createHttpPlacement(ctx),
  today: createHttpToday(ctx),
  lab: createHttpLab(ctx),
  content: createHttpContent(ctx),
  practice: createHttpPractice(ctx),
  soundMap: createHttpSoundMap(ctx),
  pairs: createHttpPairs(ctx),
  games: createHttpGames(ctx),
  prosody: createHttpProsody(ctx),
  report: createHttpReport(ctx),
  feedback: createHttpFeedback(ctx),
  diagnostics: createHttpDiagnostics(ctx),
  scenarios: createHttpScenarios(ctx),
  conversation: createHttpConversation(ctx),
  profile: createHttpProfile(ctx),
  enrollment: createHttpEnrollment(ctx),
  vocab: createHttpVocab(ctx),
  skills: createHttpSkills(ctx),
  exam: createHttpExam(ctx),
  path: createHttpPath(ctx),
  blocks: createHttpBlocks(ctx),
  microSkills: createHttpMicroSkills(ctx),
  grammar: createHttpGrammar(ctx),
  practiceGen: createHttpPracticeGen(ctx),
  library: createHttpLibrary(ctx),
  checks: createHttpChecks(ctx),
  reviewQueue: createHttpReviewQueue(ctx),
  spell: createHttpSpell(ctx),
  vocabBranches: createHttpVocabBranches(ctx),
  tts: createHttpTts(ctx),
  guide: createHttpGuide(ctx),
});

/**
 * A call builds a new client and new services. State that a service keeps in its closure, such as
 * the request counters in `createHttpAuth` or the running fetch in `createHttpConfig`, is
 * therefore not shared between two sets.
 */
export function createGatewayServices(settings: AppConfig): DataServices {
  // An empty address counts as missing too. Failing here names the setting to fill in, before a
  // client exists that has nowhere to send to.
  if (!settings.gatewayUrl) {
    throw new Error('EXPO_PUBLIC_DATA_SOURCE=http needs the address of the gateway in EXPO_PUBLIC_GATEWAY_URL');
  }
  // `getToken`, `getLocale` and `getTarget` are handed over as functions, since their values can
  // change while the client lives. The version, the running update and the device details are read
  // once, at this point.
  const api = createHttpClient({
    baseUrl: settings.gatewayUrl,
    getToken,
    // `||` rather than `??`, so that an empty language also ends up as 'en'.
    getLocale: () => baseLanguage(i18n.language) || 'en',
    getTarget,
    appVersion: appInfo().version,
    ota: runningUpdate(),
    device: { platform: 'android', ...deviceInfo },
    onUnauthorized: notifyUnauthorized,
    onBlocked: notifyBlocked,
    formFetchImpl: uploadForm,
  });
  // The way to attach a WAV file is passed in, just as `uploadForm` is above, so the platform's
  // part in sending recordings is chosen here.
  return createHttpServices({ api, form: createTakeForm(appendWavFile) }, createSocialCredentials(settings));
}
