import { wait } from '@/core/wait';
import { services } from '@/services';
import type { ListeningSection } from '@/services/http/exam/exam-questions.records';
import { createLineAudio } from './line-audio';

it('loads one line after another on a slow connection, and plays from its address what takes too long', async () => {
  jest.useFakeTimers();
  /** How long each line takes; the last of them is the first of the next part. */
  const needs = [10_000, 5000, 30_000, 5000];
  const log: string[] = [];
  jest.spyOn(services.exam, 'lineAudio').mockImplementation(async (...[, , , part, line]) => {
    return { audioUrl: `${part === 'p1' ? line : 3}`, text: null };
  });
  jest.spyOn(services.audio, 'fetchFile').mockImplementation(async (url, { timeoutMs = 0 } = {}) => {
    log.push(`${url} begins`);
    const ms = needs[Number(url)] ?? 0;
    await wait(Math.min(ms, timeoutMs));
    log.push(`${url} ${ms > timeoutMs ? 'is late' : 'is here'}`);
    if (ms > timeoutMs) throw new Error('aborted');
    return `file ${url}`;
  });
  const playSample = jest.spyOn(services.audio, 'playSample').mockResolvedValue('ended');

  const parts = [
    { id: 'p1', lineCount: 3 },
    { id: 'p2', lineCount: 1 },
  ];
  const { playLine } = createLineAudio('general', 'a1', { key: 's1', parts } as unknown as ListeningSection);
  for (const line of [0, 1, 2]) {
    const heard = playLine({ part: 0, line }, () => true, jest.fn());
    await jest.advanceTimersByTimeAsync(30_000);
    await heard;
  }
  jest.useRealTimers();

  expect(log).toEqual([
    ...['0 begins', '0 is late', '0 begins', '0 is here'],
    ...['1 begins', '1 is here'],
    ...['2 begins', '2 is late', '2 begins', '2 is late'],
    ...['3 begins', '3 is here'],
  ]);
  expect(playSample.mock.calls.map(([, options]) => options?.url)).toEqual(['file 0', 'file 1', '2']);
});
