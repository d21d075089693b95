/*
 * Lists the scenarios and topics of the gateway and lists, creates and deletes the learner's own
 * scenarios. Each method is a single request whose answer goes through a schema from the records
 * module; nothing is kept between calls, so a list has to be fetched again to show a change.
 */
import { apiPath } from '../transport/api-path';
import type { HttpContext } from '../transport/client.types';
import type { CustomScenarioDraft } from './scenarios.records';
import {
  type CustomScenario,
  customScenarioResponse,
  customScenariosResponse,
  type Scenario,
  type ScenarioList,
  scenariosResponse,
  topicsResponse,
} from './scenarios.records';

/**
 * The contract that callers depend on; it names records only, with nothing of the wire format.
 */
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
    // Takes the draft apart field by field, so extra properties on it are not sent. An empty role
    // becomes undefined and drops out of the JSON, but a null level goes out as null.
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
    // The id is escaped by the path tag, and with null for a schema no record is read.
    deleteCustom: async (id) => api.delete(apiPath`/v1/scenarios/custom/${id}`, null),
  };
}
