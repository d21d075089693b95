import { runInThisContext } from 'node:vm';
import type { Take } from '@/sound/device.types';
import { createHttpClient, type HttpClientOptions, type Transport } from '../transport/client';
import type { HttpContext } from '../transport/client.types';
import { createTakeForm } from '../transport/take-form';
import type { Gateway } from './gateway';

// Jest replaces the global `fetch` by a stand-in for the phone's; this is Node's own.
const nodeFetch = runInThisContext('fetch') as typeof fetch;

const transport: Transport = async (address, request) => {
  const answer = await nodeFetch(address, request as RequestInit);
  request.onUploaded?.();
  return answer;
};

// A tenth of a second of silence: 16000 Hz, one channel, 16 bits.
function wavFile(): Buffer {
  const bytes = Buffer.alloc(44 + 3200);
  bytes.write('RIFF');
  bytes.writeUInt32LE(bytes.length - 8, 4);
  bytes.write('WAVEfmt ', 8);
  bytes.writeUInt32LE(16, 16);
  bytes.writeUInt16LE(1, 20);
  bytes.writeUInt16LE(1, 22);
  bytes.writeUInt32LE(16_000, 24);
  bytes.writeUInt32LE(32_000, 28);
  bytes.writeUInt16LE(2, 32);
  bytes.writeUInt16LE(16, 34);
  bytes.write('data', 36);
  bytes.writeUInt32LE(3200, 40);
  return bytes;
}

/** A take with a real sound file, without measured levels, so that its form has the call's own fields only. */
export const TAKE: Take & { uri: string } = {
  uri: `data:audio/wav;base64,${wavFile().toString('base64')}`,
  durationMs: 100,
  summary: { noiseDb: 0, speechDb: 0, snrDb: 0, windows: 0 },
  verdict: 'ok',
};

/** What gateway services are made from, talking to a test gateway over a real connection. */
export function testContext(gateway: Gateway, options: Partial<HttpClientOptions> = {}): HttpContext {
  return {
    api: createHttpClient({
      baseUrl: gateway.url,
      getToken: () => 'test-token',
      getLocale: () => 'vi',
      getTarget: () => 'en',
      fetchImpl: transport,
      formFetchImpl: transport,
      ...options,
    }),
    form: createTakeForm(async (form, name, uri) => {
      form.append(name, await (await nodeFetch(uri)).blob(), 'take.wav');
    }),
  };
}
