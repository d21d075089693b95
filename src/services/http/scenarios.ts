/*
 * Lists the ready scenarios and topics, and lists, creates and deletes the learner's custom ones.
 * Each call is a single request whose answer is checked by a schema; nothing is kept between
 * calls, so a list has to be loaded again after a change.
 */
import type { InterviewStyle, LearnerLevel } from '../constants';
import { apiPath } from './api-path';
import type { HttpContext } from './client.types';
import {
  type CustomScenario,
  type CustomScenarioKind,
  customScenarioResponse,
  customScenariosResponse,
  type Scenario,
  type ScenarioList,
  scenariosResponse,
  topicsResponse,
} from './scenarios.records';

/**
 * Only `title` and `brief` are required.
 */
export type CustomScenarioDraft = {
  title: string;
  brief: string;
  aiRole?: string;
  learnerRole?: string;
  level?: LearnerLevel | null;
  kind?: CustomScenarioKind;
  interviewStyle?: InterviewStyle;
};

export type ScenariosService = {
  list: () => Promise<ScenarioList>;
  topics: () => Promise<Scenario[]>;
  listCustom: () => Promise<CustomScenario[]>;
  createCustom: (draft: CustomScenarioDraft) => Promise<CustomScenario>;
  deleteCustom: (id: string) => Promise<void>;
};

export function createHttpScenarios({ api }: HttpContext): ScenariosService {
  return {
    list: () => api.get('/v1/scenarios', scenariosResponse),
    topics: () => api.get('/v1/topics', topicsResponse),
    listCustom: () => api.get('/v1/scenarios/custom', customScenariosResponse),
    // Roles left as empty strings become undefined, so a blank field counts as not given. `level`
    // is passed on as it is, which keeps null distinct from undefined.
    createCustom: ({ title, brief, aiRole, learnerRole, level, kind, interviewStyle }) =>
      api.post(
        '/v1/scenarios/custom',
        {
          title,
          brief,
          ai_role: aiRole || undefined,
          learner_role: learnerRole || undefined,
          level,
          kind,
          interview_style: interviewStyle,
        },
        customScenarioResponse,
      ),
    deleteCustom: async (id) => api.delete(apiPath`/v1/scenarios/custom/${id}`, null),
  };
}
