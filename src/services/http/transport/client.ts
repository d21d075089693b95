/*
 * Sends calls to the gateway and resolves with a checked value or fails with a ServiceError. Each
 * method describes its request as a Call; `send` reads the token once, `sendWith` judges the
 * answer, and `exchange` does the transport under a time-out. An answer outside 2xx becomes a
 * GatewayError, and may be reported through the callbacks for a refused token or a closed gateway.
 * The token sent is compared with the current one afterwards, so that a late result can't touch a
 * newer session. Only `get` repeats itself, once, after a network failure.
 */
import * as v from 'valibot';
import { getConfig } from '@/core/remote-config';
import { requestCache } from '@/platform/storage/request-cache';
import { BLOCK_KINDS } from '../../constants';
import { type ErrorParams, GATEWAY_CODES, type GatewayCode, hasCode, ServiceError } from '../../errors';
import { moment, noteGatewayDate } from '../../gateway-clock';
import { escaped } from './api-path';
import type { Answer, HttpClient, QueryValue, RequestOptions, ResponseSchema } from './client.types';

type TransportRequest = {
  method: string;
  headers: Record<string, string>;
  body?: string | Uint8Array | FormData;
  signal: AbortSignal;
  /** Some of a form has gone out, but not all. */
  onMoved?: () => void;
  /**
   * All of the form has gone out; with a stall limit, the usual time-out starts here.
   */
  onUploaded?: () => void;
};

/**
 * The part of a fetch Response that the client uses, so that another transport or a test can
 * supply it.
 */
type TransportAnswer = {
  status: number;
  headers: { get: (name: string) => string | null };
  text: () => Promise<string>;
};

/**
 * Must resolve for refusals too, whatever their status. A rejection is taken for a network
 * failure, which makes a read go out again.
 */
export type Transport = (address: string, request: TransportRequest) => Promise<TransportAnswer>;

export type HttpClientOptions = {
  baseUrl: string;
  /** Null when nobody is signed in; undefined while that can't be told, and then nothing is sent. */
  getToken: () => string | null | undefined;
  getLocale: () => string;
  /**
   * Used when a request names no target of its own.
   */
  getTarget?: () => string | undefined;
  appVersion?: string;
  ota?: { runtimeVersion?: string | null; updateId?: string | null };
  device?: { platform?: string; model?: string | null; osVersion?: string | null };
  /**
   * For requests that set no time-out; without it the remote configuration decides.
   */
  timeoutMs?: number;
  /** The current token was refused. */
  onUnauthorized?: () => void;
  /** The gateway is closed for maintenance, or this app is too old for it. */
  onBlocked?: () => void;
  /**
   * Replaces fetch, and with it the cache options that are passed to fetch.
   */
  fetchImpl?: Transport;
  /**
   * Takes bodies that are FormData; without it they go the way of all others.
   */
  formFetchImpl?: Transport;
};

/**
 * These codes count at whatever status they come with, even a 401.
 */
const BLOCKING_CODES: readonly GatewayCode[] = ['maintenance', 'app_update_required'];

/**
 * Only the code is required. A params or message of the wrong type makes the whole body
 * unreadable, and the refusal then counts as server_error.
 */
const errorBody = v.object({
  error: v.object({
    code: v.string(),
    params: v.optional(v.record(v.string(), v.unknown())),
    message: v.optional(v.string()),
  }),
});

/** The gateway's refusal: an answer outside 2xx. */
export class GatewayError extends ServiceError {
  override name = 'GatewayError';

  constructor(
    readonly gatewayCode: GatewayCode,
    override readonly status: number,
    message?: string,
    params?: ErrorParams,
  ) {
    super(gatewayCode, message, params);
  }
}

/** For requests on which the gateway works for some seconds. */
export const slowTimeoutMs = () => getConfig().httpSlowTimeoutMs;

/** For takes of any length. */
export const uploadTimeoutMs = (durationMs: number) => slowTimeoutMs() + 2 * durationMs;

/**
 * Undefined is a clear sign of failure, since no JSON text parses to it; the text "null" gives
 * null.
 */
function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * The cut comes last, so the 80 characters are counted after the others have been dropped.
 */
const headerValue = (raw: string) =>
  raw
    .replace(/[^\x20-\x7e]/g, '')
    .trim()
    .slice(0, 80);

/**
 * Null and undefined are left out, but 0, false and empty text stay: { page: 0, q: undefined }
 * gives "?page=0". With nothing left there is no "?" either.
 */
function queryText(query: Record<string, QueryValue> = {}): string {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    value === undefined || value === null ? [] : [`${escaped(key)}=${escaped(value)}`],
  );
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}

function readRefusal(bodyText: string): { code: GatewayCode; message?: string; params?: ErrorParams } {
  const read = v.safeParse(errorBody, parseJson(bodyText));
  if (!read.success) return { code: 'server_error' };
  const { code, message, params } = read.output.error;
  // A code that the app doesn't know becomes server_error but keeps its message and params.
  return { code: GATEWAY_CODES.find((known) => known === code) ?? 'server_error', message, params };
}

type Call = {
  method: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE';
  path: string;
  body?: string | Uint8Array | FormData;
  contentType?: string;
  options?: RequestOptions;
};

export function createHttpClient(client: HttpClientOptions): HttpClient {
  // The request is spread last, so its own members win over the cache options.
  const plainTransport: Transport =
    client.fetchImpl ?? ((address, request) => fetch(address, { ...requestCache.options, ...request } as RequestInit));

  // Null means a request without Authorization. Undefined fails before anything is sent, so no
  // request passes for one of a signed-out user.
  function tokenFor({ auth }: RequestOptions): string | null {
    if (auth === false) return null;
    const token = client.getToken();
    if (token === undefined) throw new ServiceError('network', 'the token cannot be read now');
    return token;
  }

  function headersOf({ contentType, options = {} }: Call, token: string | null): Record<string, string> {
    const headers: Record<string, string> = { Accept: 'application/json', 'X-UI-Locale': client.getLocale() };
    const add = (name: string, value: string | null | undefined) => {
      if (value) headers[name] = headerValue(value);
    };
    add('X-Target-Language', options.target ?? client.getTarget?.());
    headers['X-Block-Kinds'] = BLOCK_KINDS.join(',');
    if (client.appVersion) headers['X-App-Version'] = client.appVersion;
    add('X-App-Runtime', client.ota?.runtimeVersion);
    add('X-App-Update', client.ota?.updateId);
    add('X-Platform', client.device?.platform);
    add('X-Device-Model', client.device?.model);
    add('X-OS-Version', client.device?.osVersion);
    add('X-Request-Id', options.requestId);
    // The token goes in whole; headerValue would cut it to 80 characters.
    if (token !== null) headers['Authorization'] = `Bearer ${token}`;
    // Forms come without a content type, because the transport must add the boundary that
    // separates their parts.
    if (contentType) headers['Content-Type'] = contentType;
    return { ...headers, ...requestCache.headers };
  }

  /** The status and the body's text. The time-out covers both; an unread body reads as empty. */
  async function exchange(call: Call, token: string | null, wantsBody: boolean) {
    const { method, path, body, options = {} } = call;
    const transport = (body instanceof FormData && client.formFetchImpl) || plainTransport;
    const address = client.baseUrl + path + queryText(options.query);
    const headers = headersOf(call, token);
    const abort = new AbortController();
    const { signal } = abort;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // One timer runs at a time: each call drops the last limit and starts a new one.
    const abortIn = (ms: number) => {
      clearTimeout(timer);
      timer = setTimeout(() => abort.abort(), ms);
    };
    const timeoutMs = options.timeoutMs ?? client.timeoutMs ?? getConfig().httpTimeoutMs;
    const { stallMs, onUploaded } = options;
    // Spread after the plain onUploaded in the request, so this one wins when a stall limit is
    // set. It starts the time-out for the answer before it tells the caller.
    const watch = stallMs && {
      onMoved: () => abortIn(stallMs()),
      onUploaded() {
        abortIn(timeoutMs);
        onUploaded?.();
      },
    };
    abortIn(stallMs?.() ?? timeoutMs);
    const timedOut = new Promise<never>((_resolve, reject) => {
      signal.addEventListener('abort', () => reject(new Error('timeout')));
    });
    // The wait ends with the time-out even where a transport doesn't notice the abort.
    const inTime = <T>(work: Promise<T>) => Promise.race([work, timedOut]);
    const sentAt = moment();
    try {
      const answer = await inTime(transport(address, { method, headers, body, signal, onUploaded, ...watch }));
      const { status } = answer;
      // Noted before the status is judged, so refusals set the clock too.
      noteGatewayDate(answer.headers.get('date'), sentAt);
      const isOk = status >= 200 && status < 300;
      // A refusal counts by its status, even if its body breaks off.
      if (!isOk) return { status, isOk, bodyText: await inTime(answer.text()).catch(() => '') };
      // A body that nobody wants isn't waited for.
      return { status, isOk, bodyText: wantsBody && status !== 204 ? await inTime(answer.text()) : '' };
    } catch (failure) {
      const reason = failure instanceof Error ? failure.message : String(failure);
      // The signal tells a time-out from a broken connection, whatever error the transport throws
      // on an abort.
      throw new ServiceError('network', signal.aborted ? 'timeout' : reason);
    } finally {
      clearTimeout(timer);
    }
  }

  // The block is reported first, so a 401 with the code "maintenance" tells both callbacks. Its
  // error is still "unauthorized", because the status outweighs the body's code.
  function refusal(status: number, bodyText: string, token: string | null, options: RequestOptions): GatewayError {
    const { code, message, params } = readRefusal(bodyText);
    if (BLOCKING_CODES.includes(code) && options.reportsBlock !== false) client.onBlocked?.();
    if (status !== 401) return new GatewayError(code, status, message, params);
    // A late answer to an earlier session must not end the one that has begun since. Without a token none has begun.
    if (token !== null && client.getToken() === token) client.onUnauthorized?.();
    return new GatewayError('unauthorized', status, message, params);
  }

  async function send<S extends ResponseSchema>(schema: S, call: Call): Promise<Answer<S>> {
    const token = tokenFor(call.options ?? {});
    try {
      return await sendWith(token, schema, call);
    } catch (failure) {
      // `refusal` has told onUnauthorized by now. If that handler drops the token at once, the 401
      // itself counts as a failure of an ended session.
      if (failure instanceof ServiceError) failure.isOfEndedSession = token !== null && client.getToken() !== token;
      throw failure;
    }
  }

  async function sendWith<S extends ResponseSchema>(token: string | null, schema: S, call: Call): Promise<Answer<S>> {
    const { options = {} } = call;
    const { status, isOk, bodyText } = await exchange(call, token, schema !== null);
    if (!isOk) throw refusal(status, bodyText, token, options);
    // Must come before the parsing, where empty text would count as broken JSON. Only an optional
    // schema accepts it.
    if (schema === null || (schema.type === 'optional' && bodyText.trim() === '')) return undefined as Answer<S>;

    const problem = (text: string) => new ServiceError('bad_response', `${call.method} ${call.path}: ${text}`);
    const json = parseJson(bodyText);
    if (json === undefined) throw problem('response is not JSON');
    const read = v.safeParse(schema, json);
    if (read.success) return read.output as Answer<S>;
    // Only the first issue is told, with its path, such as "tags.1"; an issue with the whole value
    // has none and shows "(root)".
    const [issue] = read.issues;
    throw problem(`${v.getDotPath(issue) ?? '(root)'}: ${issue.message}`);
  }

  const sendJson = <S extends ResponseSchema>(
    method: Call['method'],
    path: string,
    body: unknown,
    schema: S,
    options?: RequestOptions,
  ) => send(schema, { method, path, body: JSON.stringify(body), contentType: 'application/json', options });

  return {
    async get(path, schema, options) {
      const call: Call = { method: 'GET', path, options };
      const token = client.getToken();
      try {
        return await send(schema, call);
      } catch (failure) {
        // Time-outs count as well, so a read can take up to two time-outs before it fails.
        const isLost = hasCode(failure, 'network');
        // Once the session is another, the question is no longer its own.
        if (isLost && options?.retry !== false && client.getToken() === token) return send(schema, call);
        throw failure;
      }
    },
    post: (path, body, schema, options) => sendJson('POST', path, body, schema, options),
    postForm(path, form, schema, options) {
      // Forms get the slow time-out by default, not the client's general one.
      const timeoutMs = options?.timeoutMs ?? slowTimeoutMs();
      return send(schema, { method: 'POST', path, body: form, options: { ...options, timeoutMs } });
    },
    postBytes: (path, body, schema, options) =>
      send(schema, { method: 'POST', path, body, contentType: 'application/octet-stream', options }),
    patch: (path, body, schema, options) => sendJson('PATCH', path, body, schema, options),
    put: (path, body, schema, options) => sendJson('PUT', path, body, schema, options),
    delete: (path, schema, options) => send(schema, { method: 'DELETE', path, options }),
  };
}
