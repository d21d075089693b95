/*
 * Posts diagnostics events and the times of a turn to the gateway, with the camelCase members
 * renamed by hand to the wire's snake_case. Both calls pass null where other clients pass a
 * response schema, as no record is read back.
 */
import type { DiagnosticsEvent, DiagnosticsService } from '../../diagnostics.types';
import type { HttpContext } from '../transport/client.types';

/**
 * Without a take, `take` stays undefined and JSON leaves the member out, just as it does a missing
 * code or status.
 */
const wireEvent = ({ where, code, status, message, params, take, at }: DiagnosticsEvent) => ({
  where,
  code,
  status,
  message,
  params,
  take: take && {
    duration_ms: take.durationMs,
    verdict: take.verdict,
    noise_db: take.noiseDb,
    speech_db: take.speechDb,
    has_uri: take.hasUri,
  },
  at,
});

export const createHttpDiagnostics = ({ api }: HttpContext): DiagnosticsService => ({
  send: (events) => api.post('/v1/diagnostics', { events: events.map(wireEvent) }, null),
  timing: ({ requestId, takeMs, sentMs, responseMs, playMs, play }) =>
    api.post(
      '/v1/diagnostics/timing',
      { request_id: requestId, take_ms: takeMs, sent_ms: sentMs, response_ms: responseMs, play_ms: playMs, play },
      null,
    ),
});
