import { createServer, type IncomingHttpHeaders, type IncomingMessage, type ServerResponse } from 'node:http';

export type ReceivedRequest = {
  method: string;
  /** Without the query, as it was sent: percent signs and all. */
  path: string;
  query: Record<string, string>;
  headers: IncomingHttpHeaders;
  /** The JSON that was sent, or undefined. */
  json?: unknown;
  /** The text fields of a multipart form. */
  form?: Record<string, string>;
  /** The file parts of a multipart form. */
  files?: Record<string, { fileName: string; type: string; bytes: Buffer }>;
  bytes: Buffer;
};

export type GatewayAnswer = {
  status?: number;
  headers?: Record<string, string>;
  /** The body as JSON, or as the given text. */
  json?: unknown;
  text?: string;
  /** Waits before it answers. */
  delayMs?: number;
  /** Sends the headers at once and keeps the body back for so long. */
  bodyDelayMs?: number;
  /** Breaks the connection instead of answering. */
  drop?: boolean;
};

export type Gateway = {
  url: string;
  /** Every request so far, oldest first. */
  requests: ReceivedRequest[];
  /** Queues answers for the next requests. */
  answer: (...answers: GatewayAnswer[]) => void;
  /** Forgets the requests and the queued answers. */
  reset: () => void;
  close: () => Promise<void>;
};

/** Answers when no answer is queued. */
export type Respond = (request: ReceivedRequest) => GatewayAnswer | Promise<GatewayAnswer>;

const JSON_TYPE = 'application/json';

// What a browser needs before it lets a page of another address talk to the server.
const CORS = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, PATCH, PUT, DELETE',
  'access-control-max-age': '600',
  'access-control-expose-headers': 'Date',
};

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

async function readBytes(message: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of message) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks);
}

function readForm(bytes: Buffer, type: string): Pick<ReceivedRequest, 'form' | 'files'> {
  const form: Record<string, string> = {};
  const files: NonNullable<ReceivedRequest['files']> = {};
  const boundary = /boundary="?([^";]+)/.exec(type)?.[1];
  // Latin 1 gives one character for each byte, so that the file comes through whole.
  for (const part of bytes.toString('latin1').split(`--${boundary}`).slice(1, -1)) {
    const end = part.indexOf('\r\n\r\n');
    const head = Buffer.from(part.slice(0, end), 'latin1').toString();
    const body = Buffer.from(part.slice(end + 4, -2), 'latin1');
    const name = /[; ]name="([^"]*)"/.exec(head)?.[1] ?? '';
    const fileName = /filename="([^"]*)"/.exec(head)?.[1];
    if (fileName === undefined) form[name] = body.toString();
    else files[name] = { fileName, type: /content-type: *(.*)/i.exec(head)?.[1] ?? '', bytes: body };
  }
  return { form, files };
}

async function readRequest(message: IncomingMessage): Promise<ReceivedRequest> {
  const [path = '', search = ''] = (message.url ?? '').split('?');
  const bytes = await readBytes(message);
  const type = message.headers['content-type'] ?? '';
  return {
    method: message.method ?? '',
    path,
    query: Object.fromEntries(new URLSearchParams(search)),
    headers: message.headers,
    bytes,
    ...(type === JSON_TYPE && { json: JSON.parse(bytes.toString()) }),
    ...(type.startsWith('multipart/') && readForm(bytes, type)),
  };
}

async function write(response: ServerResponse, answer: GatewayAnswer) {
  const { status = 200, json, text = json === undefined ? '' : JSON.stringify(json) } = answer;
  if (answer.delayMs) await wait(answer.delayMs);
  if (answer.drop) return response.destroy();
  response.writeHead(status, { ...CORS, 'content-type': JSON_TYPE, ...answer.headers });
  response.flushHeaders();
  if (answer.bodyDelayMs) await wait(answer.bodyDelayMs);
  return response.end(text);
}

/** A gateway on a free port of this machine, for tests in Node and for journeys in a browser. */
export async function startGateway(respond: Respond = () => ({ json: {} }), port = 0): Promise<Gateway> {
  const requests: ReceivedRequest[] = [];
  const queue: GatewayAnswer[] = [];

  async function serve(message: IncomingMessage, response: ServerResponse) {
    if (message.method === 'OPTIONS') {
      const asked = message.headers['access-control-request-headers'] ?? '';
      response.writeHead(204, { ...CORS, 'access-control-allow-headers': asked }).end();
      return;
    }
    const request = await readRequest(message);
    requests.push(request);
    await write(response, queue.shift() ?? (await respond(request)));
  }

  const server = createServer((message, response) => {
    serve(message, response).catch((failure) => response.writeHead(500, CORS).end(String(failure)));
  });
  await new Promise<void>((resolve) => server.listen(port, '127.0.0.1', resolve));
  const address = server.address();

  return {
    url: `http://127.0.0.1:${typeof address === 'object' && address ? address.port : port}`,
    requests,
    answer: (...answers) => queue.push(...answers),
    reset() {
      requests.length = 0;
      queue.length = 0;
    },
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}
