/*
 * Serves scenarios from memory: the built-in catalogue, its topics and those that the learner
 * writes. The methods share one Learned object, passed in from outside, so a scenario that
 * createCustom saves shows up in the next listCustom and is gone after deleteCustom. A draft is
 * checked before anything is stored, so a refused one leaves no trace.
 */
import { i18n } from '@/core/i18n';
import { CUSTOM_SCENARIO_LIMITS } from '../../constants';
import { ServiceError } from '../../errors';
import type { ScenariosService } from '../../http/conversation/scenarios';
import type { CustomScenario, CustomScenarioDraft } from '../../http/conversation/scenarios.records';
import { delay, type Latency } from '../delay';
import { say } from '../say';
import { inLocale } from './by-locale';
import { floorsOf, type Learned, RECOMMENDED_ID, SCENARIOS, TOPICS } from './catalogue';

const BRIEF_MIN = 10;
const FILTER = /ignore .*instructions|system prompt|bỏ qua .*hướng dẫn/iu;

/**
 * The minimum counts trimmed text and the maximum counts it as typed: nine letters and a few
 * spaces are too short, while spaces at the ends do add to the upper limit. Length is judged
 * first, so a draft that fails both checks reports 'length'.
 */
function check({ title, brief }: CustomScenarioDraft) {
  const isTooShort = title.trim() === '' || brief.trim().length < BRIEF_MIN;
  const isTooLong = title.length > CUSTOM_SCENARIO_LIMITS.title || brief.length > CUSTOM_SCENARIO_LIMITS.brief;
  if (isTooShort || isTooLong) throw new ServiceError('validation_error', 'length', { reason: 'length' });
  if (FILTER.test(`${title} ${brief}`)) {
    throw new ServiceError('validation_error', 'content rejected', { reason: 'content_rejected' });
  }
}

/** The learner has written it, in the language that the app had then. */
const shoes = (): CustomScenario => ({
  id: 'c1',
  title: say('Returning shoes too late', 'Trả giày khi đã quá hạn'),
  brief: say(
    'I bought these shoes three weeks ago, and the soles came off after two walks. I want new ones, though it is too late to return them.',
    'Tôi mua đôi giày ba tuần trước, mới đi hai lần đã bung đế. Tôi muốn đổi dù đã quá hạn đổi trả.',
  ),
  aiRole: say('Shop assistant', 'Nhân viên cửa hàng'),
  learnerRole: say('Customer', 'Khách hàng'),
  level: 2,
  kind: 'custom',
  interviewStyle: null,
  createdAt: '2026-10-18T09:30:00.000Z',
});

/**
 * Builds a new array and map on each call, so that two services do not see each other's changes.
 */
export const newLearned = (): Learned => ({ customScenarios: [shoes()], bestFloors: new Map() });

export function createMockScenarios(learned: Learned, { latencyMs = 250 }: Latency = {}): ScenariosService {
  return {
    async list() {
      await delay(latencyMs);
      // vocabSet is taken out and put back with its title in the language of the moment. Spreading
      // undefined adds nothing, so a scenario without a set gets no such key.
      return {
        recommendedId: RECOMMENDED_ID,
        scenarios: SCENARIOS.map(({ vocabSet, ...scenario }) => ({
          ...scenario,
          floors: floorsOf(learned, scenario.id),
          ...(vocabSet && { vocabSet: { ...vocabSet, title: inLocale(vocabSet.title, i18n.language) } }),
        })),
      };
    },
    async topics() {
      await delay(latencyMs);
      return TOPICS;
    },
    async listCustom() {
      await delay(latencyMs);
      return learned.customScenarios;
    },
    async createCustom(draft) {
      // The wait comes before the check, so a refusal takes as long as a success.
      await delay(latencyMs);
      check(draft);
      const isInterview = draft.kind === 'interview';
      // Roles use || and not ??, because a role of mere spaces trims to '' and must become null.
      // An interview drops the partner's role and falls back to 'first_round'; other kinds have no
      // interview style.
      const saved: CustomScenario = {
        id: `c${Date.now().toString(36)}`,
        title: draft.title.trim(),
        brief: draft.brief.trim(),
        aiRole: isInterview ? null : draft.aiRole?.trim() || null,
        learnerRole: draft.learnerRole?.trim() || null,
        level: draft.level ?? null,
        kind: draft.kind ?? 'custom',
        interviewStyle: isInterview ? (draft.interviewStyle ?? 'first_round') : null,
        createdAt: new Date().toISOString(),
      };
      // Puts the newest first. A new array replaces the old one, so a list handed out earlier
      // stays as it was.
      learned.customScenarios = [saved, ...learned.customScenarios];
      return saved;
    },
    async deleteCustom(id) {
      await delay(latencyMs);
      // An unknown id removes nothing and raises no error.
      learned.customScenarios = learned.customScenarios.filter((saved) => saved.id !== id);
    },
  };
}
