import { appendWavFile } from '@/platform/file-part';
import { appendWavFile as appendInBrowser } from '@/platform/file-part.web';
import type { Take } from '@/sound/device.types';
import { type Gateway, startGateway, TAKE, testContext } from '../testing';
import { createHttpClient } from './client';
import { uploadForm } from './upload';

const measured: Take = {
  ...TAKE,
  summary: { noiseDb: -45.35, speechDb: -20, snrDb: 25.35, windows: 12 },
  speech: { startMs: 812.5, endMs: 2000.2 },
};

describe('the form of a take', () => {
  let gateway: Gateway;
  beforeAll(async () => {
    gateway = await startGateway();
  });
  afterAll(() => gateway.close());

  it('holds the fields of the call, the measured levels and the sound', async () => {
    const { api, form } = testContext(gateway);
    const fields = { text: 'Tôi khoẻ', frame_index: 0, spoken: undefined };
    await api.postForm('/v1/takes', await form(fields, measured), null);
    const [request] = gateway.requests;
    expect(Object.entries(request?.form ?? {})).toEqual([
      ['text', 'Tôi khoẻ'],
      ['frame_index', '0'],
      ['noise_db', '-45.3'],
      ['speech_db', '-20'],
      ['speech_start_ms', '813'],
      ['speech_end_ms', '2000'],
    ]);
    expect(request?.files?.['audio']).toMatchObject({ fileName: 'take.wav', type: 'audio/wav' });
    expect(request?.files?.['audio']?.bytes.toString('base64')).toBe(TAKE.uri.split(',')[1]);
  });

  it.each([null, ''])('fails before it is sent when the take has no file (%j)', async (uri) => {
    const { form } = testContext(gateway);
    await expect(form({}, { ...TAKE, uri })).rejects.toMatchObject({
      code: 'validation_error',
      message: 'take has no audio file',
    });
  });
});

it('gives a phone the address of the file, and a browser its content', async () => {
  const append = jest.fn();
  await appendWavFile({ append } as unknown as FormData, 'audio', 'file:///take.wav');
  expect(append).toHaveBeenCalledWith('audio', { uri: 'file:///take.wav', name: 'take.wav', type: 'audio/wav' });

  const form = new FormData();
  const phoneFetch = globalThis.fetch;
  globalThis.fetch = (async () => ({ blob: async () => new Blob(['RIFF']) })) as unknown as typeof fetch;
  await appendInBrowser(form, 'audio', 'blob:take').finally(() => {
    globalThis.fetch = phoneFetch;
  });
  expect(form.get('audio')).toMatchObject({ name: 'take.wav', type: 'audio/wav', size: 4 });
});

describe('the upload', () => {
  /** Does what a device's request does, when the test says so. */
  class FakeRequest {
    static latest: FakeRequest;
    upload: { onprogress?: (event: object) => void; onload?: () => void } = {};
    status = 0;
    responseText = '';
    log: unknown[] = [];
    onload?: () => void;
    onerror?: () => void;
    ontimeout?: () => void;
    onabort?: () => void;
    constructor() {
      FakeRequest.latest = this;
    }
    open = (...args: unknown[]) => this.log.push(['open', ...args]);
    setRequestHeader = (...args: unknown[]) => this.log.push(args);
    getResponseHeader = (name: string) => (name === 'date' ? 'today' : null);
    send = (body: unknown) => this.log.push(['send', body]);
    abort = () => {
      this.log.push('abort');
      this.onabort?.();
    };
  }
  beforeAll(() => {
    Object.defineProperty(globalThis, 'XMLHttpRequest', { value: FakeRequest, configurable: true });
  });

  function start(onUploaded?: () => void) {
    const abort = new AbortController();
    const request = { method: 'POST', headers: { Accept: 'a' }, body: 'form', signal: abort.signal, onUploaded };
    return { abort, answer: uploadForm('https://gateway/x', request), device: () => FakeRequest.latest };
  }

  it('tells once that all has gone out, and gives the answer', async () => {
    const onUploaded = jest.fn();
    const { answer, device } = start(onUploaded);
    const { upload, log } = device();
    upload.onprogress?.({ total: 0, loaded: 0 });
    upload.onprogress?.({ total: 9, loaded: 8 });
    expect(onUploaded).not.toHaveBeenCalled();
    upload.onprogress?.({ total: 9, loaded: 9 });
    upload.onload?.();
    expect(onUploaded).toHaveBeenCalledTimes(1);
    expect(log).toEqual([
      ['open', 'POST', 'https://gateway/x'],
      ['Accept', 'a'],
      ['send', 'form'],
    ]);

    Object.assign(device(), { status: 422, responseText: '{}' }).onload?.();
    const { status, headers, text } = await answer;
    expect([status, headers.get('date'), await text()]).toEqual([422, 'today', '{}']);
  });

  it('has as long as something of it moves, and then the whole time-out for its answer', async () => {
    jest.useFakeTimers();
    const options = { baseUrl: 'https://gateway', getToken: () => 'token', getLocale: () => 'vi' };
    const api = createHttpClient({ ...options, formFetchImpl: uploadForm });
    const onUploaded = jest.fn();
    const watch = { timeoutMs: 60_000, stallMs: () => 30_000, onUploaded };
    const answer = api.postForm('/v1/takes', new FormData(), null, watch).catch((failure: Error) => failure.message);
    const { upload, log } = FakeRequest.latest;
    const isGivenUp = () => log.includes('abort');
    for (const loaded of [1, 2, 3]) {
      jest.advanceTimersByTime(29_000);
      upload.onprogress?.({ total: 9, loaded });
    }
    upload.onload?.();
    expect(onUploaded).toHaveBeenCalledTimes(1);
    jest.advanceTimersByTime(59_000);
    expect(isGivenUp()).toBe(false);
    jest.advanceTimersByTime(1000);
    expect([isGivenUp(), await answer]).toEqual([true, 'timeout']);

    void api.postForm('/v1/takes', new FormData(), null, watch).catch(() => {});
    jest.advanceTimersByTime(30_000);
    expect(FakeRequest.latest.log).toContain('abort');
    jest.useRealTimers();
  });

  it.each<[string, (request: FakeRequest, abort: AbortController) => void]>([
    ['Network request failed', (request) => request.onerror?.()],
    ['Network request timed out', (request) => request.ontimeout?.()],
    ['Aborted', (_request, abort) => abort.abort()],
  ])('fails with "%s"', async (message, fail) => {
    const { abort, answer, device } = start();
    fail(device(), abort);
    await expect(answer).rejects.toThrow(message);
  });
});
