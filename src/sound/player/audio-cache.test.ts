/*
 * Downloads from a small HTTP server on the loopback interface and checks which files the cache
 * keeps, names and deletes. Requests go over real sockets through jsdom's `XMLHttpRequest`, while
 * a map from address to byte count takes the place of the file system. Before each test the map
 * holds just one take from another folder, so a size of 1 means that no download was left behind.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { JSDOM } from 'jsdom';
import { dropAudioFile, fetchAudioFile, sweepAudioCache } from './audio-cache';

let mockFiles = new Map<string, number>();
jest.mock('@/platform/audio/files', () => ({
  audioFiles: {
    write(path: string, bytes: Uint8Array) {
      mockFiles.set(`file:///cache/${path}`, bytes.length);
      return `file:///cache/${path}`;
    },
    remove(address: string) {
      if (address.includes('stuck')) throw new Error('in use');
      // Resolves the `..` as a file system would, so an address that leads out of the folder would
      // really delete the take if it got this far.
      mockFiles.delete(address.replace('audio-fetch/../', ''));
    },
    list: (folder: string) => [...mockFiles.keys()].filter((address) => address.startsWith(`file:///cache/${folder}/`)),
  },
}));

let server: Server;
let host: string;
beforeAll((done) => {
  server = createServer((request, response) => {
    if (request.url?.startsWith('/silent')) return;
    if (request.url?.startsWith('/stuck')) return void response.write('sou');
    if (request.url?.startsWith('/slow')) {
      // A letter every 200 ms and the end after 1000 ms: longer in all than the 800 ms limit, yet
      // no single gap reaches it.
      for (const [place, sign] of [...'sound'].entries()) setTimeout(() => response.write(sign), 200 * place);
      return void setTimeout(() => response.end(), 1000);
    }
    response.statusCode = request.url?.startsWith('/missing') ? 404 : 200;
    response.end(request.url?.startsWith('/empty') ? '' : 'sound');
  });
  server.listen(0, '127.0.0.1', () => {
    host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
    // The page gets the server's own origin, since the server sends no headers that would allow
    // another one.
    globalThis.XMLHttpRequest = new JSDOM('', { url: host }).window.XMLHttpRequest;
    done();
  });
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});
beforeEach(() => {
  mockFiles = new Map([['file:///cache/takes/take-1.wav', 1]]);
});

// The pattern wants a `?` or the end after the extension, so `.wav#part` falls back to mp3.
it.each([
  ['/line.M4A?token=1', 'm4a'],
  ['/line.ogg', 'ogg'],
  ['/line.wav#part', 'mp3'],
  ['/line', 'mp3'],
])('keeps %s as a file that ends in %s', async (path, extension) => {
  const address = await fetchAudioFile(host + path);
  expect(address).toMatch(new RegExp(`^file:///cache/audio-fetch/\\d+-\\d+\\.${extension}$`));
  expect(mockFiles.get(address)).toBe(5);
});

it.each([
  ['/missing', 'audio_http_404'],
  ['/empty', 'audio_empty'],
  ['/silent', /abort/i],
  ['/stuck', /abort/i],
])('fails for %s and leaves no file', async (path, message) => {
  await expect(fetchAudioFile(host + path, { timeoutMs: 200 })).rejects.toThrow(message);
  expect(mockFiles.size).toBe(1);
});

it('goes on with what is only slow', async () => {
  expect(mockFiles.get(await fetchAudioFile(`${host}/slow`, { timeoutMs: 800 }))).toBe(5);
});

it('deletes only what it has fetched', async () => {
  const [first, second] = [await fetchAudioFile(`${host}/a.mp3`), await fetchAudioFile(`${host}/b.mp3`)];
  expect(first).not.toBe(second);
  // The folder's list has no address spelled like this, so it never gets to `remove`.
  dropAudioFile('file:///cache/audio-fetch/../takes/take-1.wav');
  dropAudioFile(`${host}/audio-fetch/a.mp3`);
  expect(mockFiles.size).toBe(3);
  dropAudioFile(first);
  dropAudioFile(first);
  expect(mockFiles.size).toBe(2);
  sweepAudioCache();
  expect([...mockFiles.keys()]).toEqual(['file:///cache/takes/take-1.wav']);
});

it('sweeps the other sounds when one can’t be deleted', () => {
  mockFiles = new Map(['stuck.mp3', 'a.mp3', 'b.mp3'].map((name) => [`file:///cache/audio-fetch/${name}`, 1]));
  sweepAudioCache();
  expect([...mockFiles.keys()]).toEqual(['file:///cache/audio-fetch/stuck.mp3']);
});
