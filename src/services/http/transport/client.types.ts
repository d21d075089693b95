import type { GenericSchema, InferOutput } from 'valibot';
import type { Take } from '@/sound/device.types';

export type QueryValue = string | number | boolean | null | undefined;

export type RequestOptions = {
  query?: Record<string, QueryValue>;
  /** False sends no token; a 401 then doesn't end the session. */
  auth?: boolean;
  /** False keeps an answer of "maintenance" or "app_update_required" from being told to the shell. */
  reportsBlock?: boolean;
  timeoutMs?: number;
  requestId?: string;
  /** Reads only: false never sends the request again by itself. */
  retry?: boolean;
  /** The target language that the request speaks of, when it is no longer the current one. */
  target?: string;
  /** Forms only: told once the whole body has gone out. */
  onUploaded?: () => void;
  /**
   * Forms only: how long the body may stand still on its way, asked anew whenever something of it moves. The time-out
   * then begins when all of it has gone out, so that no line is too slow.
   */
  stallMs?: () => number;
};

/** What a sender can know, and decide, while a recording goes out. */
export type UploadWatch = Pick<RequestOptions, 'onUploaded' | 'stallMs'>;

/** Reads and checks an answer; null when the caller wants no value back. */
export type ResponseSchema = GenericSchema<unknown, unknown> | null;
export type Answer<S extends ResponseSchema> = S extends GenericSchema ? InferOutput<S> : undefined;

export type HttpClient = {
  /** Sent once more after a network failure. */
  get: <const S extends ResponseSchema>(path: string, schema: S, options?: RequestOptions) => Promise<Answer<S>>;
  post: <const S extends ResponseSchema>(
    path: string,
    body: unknown,
    schema: S,
    options?: RequestOptions,
  ) => Promise<Answer<S>>;
  postForm: <const S extends ResponseSchema>(
    path: string,
    form: FormData,
    schema: S,
    options?: RequestOptions,
  ) => Promise<Answer<S>>;
  postBytes: <const S extends ResponseSchema>(
    path: string,
    body: Uint8Array,
    schema: S,
    options?: RequestOptions,
  ) => Promise<Answer<S>>;
  patch: <const S extends ResponseSchema>(
    path: string,
    body: unknown,
    schema: S,
    options?: RequestOptions,
  ) => Promise<Answer<S>>;
  put: <const S extends ResponseSchema>(
    path: string,
    body: unknown,
    schema: S,
    options?: RequestOptions,
  ) => Promise<Answer<S>>;
  delete: <const S extends ResponseSchema>(path: string, schema: S, options?: RequestOptions) => Promise<Answer<S>>;
};

export type FormFields = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** Builds the form in which a take is uploaded: the call's own fields, the take's levels, its sound file. */
export type TakeForm = (fields: FormFields, take: Take) => Promise<FormData>;

/** What every gateway service is made from. */
export type HttpContext = { api: HttpClient; form: TakeForm };
