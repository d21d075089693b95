import { createMockDiagnostics } from './account/diagnostics';
import { notBuilt } from './not-built';

it('keeps every event and timing that it is sent, in order', async () => {
  const diagnostics = createMockDiagnostics();
  const event = (where: string) => ({ where, message: 'm', at: 't' });
  await diagnostics.send([event('a'), event('b'), event('c')]);
  await diagnostics.send([event('d'), event('e')]);
  await diagnostics.timing({ requestId: 'r', takeMs: 1, responseMs: 2 });
  expect(diagnostics.sent.map(({ where }) => where).join('')).toBe('abcde');
  expect(diagnostics.timings).toHaveLength(1);
});

it('fails as one operation, not as a service, where nothing is built', async () => {
  const words = notBuilt<{ list: () => Promise<string[]>; count: () => number }>({ count: () => 0 });
  await expect((await Promise.resolve(words)).list()).rejects.toMatchObject({ code: 'not_implemented' });
  expect(words.count()).toBe(0);
});
