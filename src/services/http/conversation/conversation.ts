/*
 * Turns calls about a conversation into gateway requests and hands each answer to a schema that
 * makes the record. A session is started first, and its id then goes into the path of every other
 * call. A turn travels either as one whole take, or live as numbered chunks followed by a commit;
 * both ways end in the same kind of outcome. Calls that may take the gateway long ask for the slow
 * timeout at the moment they are made, so a changed remote config applies from the next call on.
 */
import type { Take } from '@/sound/device.types';
import { apiPath } from '../transport/api-path';
import { slowTimeoutMs } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import {
  type ConversationSession,
  type ConversationSummary,
  conversationStartResponse,
  liveTextResponse,
  lookupResponse,
  type ReplySuggestion,
  suggestionsResponse,
  summaryResponse,
  type TurnOutcome,
  turnResponse,
  type WordLookup,
} from './conversation.records';
import type { LiveTurns, SpokenLanguage, StartOptions } from './conversation.types';

/**
 * The request id goes out as the x-request-id header; onSent is handed on as the transport's
 * onUploaded callback.
 */
type SendOptions = { requestId: string; onSent?: () => void };

export type ConversationService = {
  start: (id: string, options?: StartOptions) => Promise<ConversationSession>;
  submitTurn: (sessionId: string, take: Take, send?: SendOptions, spoken?: SpokenLanguage) => Promise<TurnOutcome>;
  /** Without it, every turn goes out as a whole take. */
  live?: LiveTurns;
  end: (sessionId: string, uiLocale?: string) => Promise<ConversationSummary>;
  suggestions: (sessionId: string) => Promise<ReplySuggestion[]>;
  /** With the id of the line in which the word stands, also tells what the whole line means. */
  lookup: (sessionId: string, word: string, lineId?: string) => Promise<WordLookup>;
};

/**
 * Picks the one key under which the id is sent. Custom wins over the mode, and only a plain
 * scenario carries a floor: floor 2 is sent as it is, while 0 becomes undefined and drops out of
 * the JSON.
 */
function startBody(id: string, { custom, mode, floor }: StartOptions) {
  if (custom) return { custom_scenario_id: id };
  if (mode === 'free') return { topic_id: id };
  return { scenario_id: id, floor: floor || undefined };
}

export function createHttpConversation({ api, form }: HttpContext): ConversationService {
  return {
    start: (id, options = {}) =>
      api.post('/v1/conversations', startBody(id, options), conversationStartResponse, {
        // The gateway writes the scene of a learner's own scenario first.
        timeoutMs: options.custom ? slowTimeoutMs() : undefined,
      }),
    // The form is awaited before the post because the take has to be packed into it first.
    submitTurn: async (sessionId, take, send, spoken) =>
      api.postForm(apiPath`/v1/conversations/${sessionId}/turns`, await form({ spoken }, take), turnResponse, {
        requestId: send?.requestId,
        onUploaded: send?.onSent,
      }),
    live: {
      chunk: async (sessionId, turnId, n, bytes) =>
        api.postBytes(apiPath`/v1/conversations/${sessionId}/live/${turnId}/chunks/${n}`, bytes, liveTextResponse),
      heard: async (sessionId, turnId) => {
        const path = apiPath`/v1/conversations/${sessionId}/live/${turnId}/heard`;
        const heard = await api.get(path, liveTextResponse);
        // Only a missing answer or text becomes null; an empty transcript stays an empty string.
        return heard?.text ?? null;
      },
      // The request id is required here, unlike in submitTurn, and the answer is read with the
      // same schema.
      commit: async (sessionId, turnId, { chunks, speechStartMs, speechEndMs, spoken }, requestId) =>
        api.post(
          apiPath`/v1/conversations/${sessionId}/live/${turnId}/commit`,
          { chunks, speech_start_ms: speechStartMs, speech_end_ms: speechEndMs, spoken },
          turnResponse,
          { requestId, timeoutMs: slowTimeoutMs() },
        ),
      // The null in place of a schema means that no record is read from the answer.
      cancel: async (sessionId, turnId) => api.delete(apiPath`/v1/conversations/${sessionId}/live/${turnId}`, null),
    },
    // The service type also allows a locale, which this implementation does not take.
    end: async (sessionId) =>
      api.post(apiPath`/v1/conversations/${sessionId}/end`, {}, summaryResponse, { timeoutMs: slowTimeoutMs() }),
    suggestions: async (sessionId) =>
      api.post(apiPath`/v1/conversations/${sessionId}/suggestions`, {}, suggestionsResponse, {
        timeoutMs: slowTimeoutMs(),
      }),
    // An empty line id becomes undefined, so the word is looked up without its line.
    lookup: async (sessionId, word, lineId) =>
      api.post(apiPath`/v1/conversations/${sessionId}/lookup`, { word, turn_id: lineId || undefined }, lookupResponse),
  };
}
