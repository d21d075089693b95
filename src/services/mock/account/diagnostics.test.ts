/*
 * Checks that the mock diagnostics gather what they get: two batches, of three events and two, end
 * up in one list in the order sent.
 */
import { createMockDiagnostics } from './diagnostics';

it('keeps every event and timing that it is sent, in order', async () => {
  const diagnostics = createMockDiagnostics();
  const event = (where: string) => ({ where, message: 'm', at: 't' });
  await diagnostics.send([event('a'), event('b'), event('c')]);
  await diagnostics.send([event('d'), event('e')]);
  await diagnostics.timing({ requestId: 'r', takeMs: 1, responseMs: 2 });
  expect(diagnostics.sent.map(({ where }) => where).join('')).toBe('abcde');
  expect(diagnostics.timings).toHaveLength(1);
});
