import type { AppConfig } from '@/core/app-config';
import { i18n } from '@/core/i18n';
import { baseLanguage } from '@/core/language-tag';
import { getTarget } from '@/core/target';
import { appInfo } from '@/platform/app-info';
import { deviceInfo } from '@/platform/device-info';
import { appendWavFile } from '@/platform/file-part';
import { runningUpdate } from '@/platform/updates';
import type { SocialCredentials } from './auth.types';
import { createHttpAuth } from './http/auth';
import { createHttpBlocks } from './http/blocks';
import { createHttpChecks } from './http/checks';
import { createHttpClient } from './http/client';
import type { HttpContext } from './http/client.types';
import { createHttpConfig } from './http/config';
import { createHttpContent } from './http/content';
import { createHttpConversation } from './http/conversation';
import { createHttpDiagnostics } from './http/diagnostics';
import { createHttpEnrollment } from './http/enrollment';
import { createHttpExam } from './http/exam';
import { createHttpFeedback } from './http/feedback';
import { createHttpGames } from './http/games';
import { createHttpGrammar } from './http/grammar';
import { createHttpGuide } from './http/guide';
import { createHttpLab } from './http/lab';
import { createHttpLibrary } from './http/library';
import { createHttpMicroSkills } from './http/micro-skills';
import { createHttpPairs } from './http/pairs';
import { createHttpPath } from './http/path';
import { createHttpPlacement } from './http/placement';
import { createHttpPractice } from './http/practice';
import { createHttpPracticeGen } from './http/practice-gen';
import { createHttpProfile } from './http/profile';
import { createHttpProsody } from './http/prosody';
import { createHttpReport } from './http/report';
import { createHttpReviewQueue } from './http/review-queue';
import { createHttpScenarios } from './http/scenarios';
import { createHttpSkills } from './http/skills';
import { createHttpSoundMap } from './http/sound-map';
import { createHttpSpell } from './http/spell';
import { createTakeForm } from './http/take-form';
import { createHttpToday } from './http/today';
import { createHttpTts } from './http/tts';
import { uploadForm } from './http/upload';
import { createHttpVocab } from './http/vocab';
import { createHttpVocabBranches } from './http/vocab-branches';
import type { DataServices } from './registry.types';
import { notifyBlocked, notifyUnauthorized } from './session-handlers';
import { createSocialCredentials } from './social-credentials';
import { getToken } from './token-store';

export const createHttpServices = (ctx: HttpContext, social: SocialCredentials | null = null): DataServices => ({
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

export function createGatewayServices(settings: AppConfig): DataServices {
  if (!settings.gatewayUrl) {
    throw new Error('EXPO_PUBLIC_DATA_SOURCE=http needs the address of the gateway in EXPO_PUBLIC_GATEWAY_URL');
  }
  const api = createHttpClient({
    baseUrl: settings.gatewayUrl,
    getToken,
    getLocale: () => baseLanguage(i18n.language) || 'en',
    getTarget,
    appVersion: appInfo().version,
    ota: runningUpdate(),
    device: { platform: 'android', ...deviceInfo },
    onUnauthorized: notifyUnauthorized,
    onBlocked: notifyBlocked,
    formFetchImpl: uploadForm,
  });
  return createHttpServices({ api, form: createTakeForm(appendWavFile) }, createSocialCredentials(settings));
}
