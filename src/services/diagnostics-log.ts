import { isRecord } from '@/core/is-record';
import { clamp } from '@/core/numbers';
import { readStoredList } from '@/core/read-stored';
import { KEYS, storage } from '@/core/storage';
import type { Take } from '@/sound/device.types';
import type { DiagnosticsEvent } from './diagnostics.types';
import { ServiceError } from './errors';

export const MAX_QUEUE = 50;
const MAX_TAG = 60;
const MAX_MESSAGE = 300;
const MAX_PARAMS = 1000;
/** What JSON adds around a stack. */
const STACK_MARGIN = 12;
const SHORTEST_STACK = 40;

const EMAIL = /[^\s@]+@[^\s@]+\.[^\s@]+/g;
const LONGEST_EMAIL = 254;
const MAX_MASKED = 2000;

type Members = Record<string, unknown>;

function withoutEmails(text: string): string {
  // The pattern's time grows with the square of a text without spaces, so a long one is cut first.
  const masked = text.slice(0, MAX_MASKED).replace(EMAIL, '[email]');
  if (text.length <= MAX_MASKED) return masked;
  // The cut may have gone through an address, in the last word.
  return masked.slice(0, Math.max(masked.lastIndexOf(' '), masked.length - LONGEST_EMAIL));
}

const jsonLength = (value: unknown) => JSON.stringify(value).length;

/** A copy with all of its texts masked, or undefined when it can't be written as JSON. */
function maskedCopy(params: Members): Members | undefined {
  try {
    const mask = (_name: string, value: unknown) => (typeof value === 'string' ? withoutEmails(value) : value);
    return JSON.parse(JSON.stringify(params, mask));
  } catch {
    return undefined;
  }
}

const ifShort = (params: Members | undefined) =>
  params !== undefined && jsonLength(params) <= MAX_PARAMS ? params : undefined;

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

function eventOf(where: string, error: unknown): DiagnosticsEvent {
  const { code, name, status, message, params }: Members = Object(error);
  const isStatus = typeof status === 'number' && Number.isInteger(status) && status >= 0 && status <= 999;
  return {
    where: where.slice(0, MAX_TAG),
    code: (textOf(code) ?? textOf(name))?.slice(0, MAX_TAG),
    status: isStatus ? status : undefined,
    message: withoutEmails(textOf(message) ?? String(error)).slice(0, MAX_MESSAGE),
    params: isRecord(params) && Object.keys(params).length > 0 ? ifShort(maskedCopy(params)) : undefined,
    at: new Date().toISOString(),
  };
}

function takeFacts({ durationMs, verdict, summary, uri }: Take): DiagnosticsEvent['take'] {
  const level = (db: number) =>
    summary.windows > 0 && Number.isFinite(db) ? clamp(Math.round(db * 10) / 10, -200, 10) : undefined;
  return {
    durationMs: Math.max(0, Math.round(durationMs)),
    verdict,
    noiseDb: level(summary.noiseDb),
    speechDb: level(summary.speechDb),
    hasUri: Boolean(uri),
  };
}

/** The failures that wait to be sent, oldest first. */
export const pendingDiagnostics = () =>
  readStoredList(KEYS.diagnostics, (event): event is DiagnosticsEvent => isRecord(event));

export function keepDiagnostics(events: readonly DiagnosticsEvent[]) {
  if (events.length === 0) storage.remove(KEYS.diagnostics);
  else storage.set(KEYS.diagnostics, JSON.stringify(events.slice(-MAX_QUEUE)));
}

/** Logging must not add a failure to the one that it reports. */
function record(makeEvent: () => DiagnosticsEvent) {
  try {
    const event = makeEvent();
    console.warn(`[voralin] ${JSON.stringify(event)}`);
    keepDiagnostics([...pendingDiagnostics(), event]);
  } catch {
    // Nobody is left to tell.
  }
}

/** Records a failure that was caught, under a dotted tag such as "placement.submit". */
export function logFailure(where: string, error: unknown, take?: Take) {
  // It would go out under the next learner's token.
  if (error instanceof ServiceError && error.isOfEndedSession) return;
  record(() => ({ ...eventOf(where, error), ...(take && { take: takeFacts(take) }) }));
}

/** Records a failure with facts of its own. A `stack` gets the room that the others leave. */
export function logEvent(where: string, error: unknown, extra: Members) {
  record(() => {
    const event = eventOf(where, error);
    const { stack, ...facts } = extra;
    const params = maskedCopy({ ...event.params, ...facts });
    const room = params === undefined ? 0 : MAX_PARAMS - jsonLength(params) - STACK_MARGIN;
    if (typeof stack !== 'string' || room <= SHORTEST_STACK) return { ...event, params: ifShort(params) };
    const start = withoutEmails(stack).slice(0, room);
    // JSON writes a line's end as two characters.
    const excess = Math.max(0, jsonLength({ ...params, stack: start }) - MAX_PARAMS);
    return { ...event, params: { ...params, stack: start.slice(0, start.length - excess) } };
  });
}
