/*
 * Checks, with mocked services and fake timers, that lines are downloaded strictly one after
 * another and that loading ahead crosses from one part into the next. The log takes the beginning
 * and the arrival of a download, so two overlapping downloads would break the expected pairs.
 */
import { wait } from '@/core/wait';
import { services } from '@/services';
import type { ListeningSection } from '@/services/http/exam/exam-questions.records';
import { createLineAudio } from './line-audio';

it('loads one line after another, also beyond the end of a part', async () => {
  jest.useFakeTimers();
  const log: string[] = [];
  jest.spyOn(services.exam, 'lineAudio').mockImplementation(async (...[, , , part, line]) => {
    return { audioUrl: `${part} ${line}`, text: null };
  });
  jest.spyOn(services.audio, 'fetchFile').mockImplementation(async (url) => {
    log.push(`${url} begins`);
    await wait(20_000);
    log.push(`${url} is here`);
    return url;
  });
  jest.spyOn(services.audio, 'playSample').mockImplementation(async () => {
    await wait(5000);
    return 'ended';
  });

  const parts = [
    { id: 'p1', lineCount: 3 },
    { id: 'p2', lineCount: 1 },
  ];
  const { playLine } = createLineAudio('general', 'a1', { key: 's1', parts } as unknown as ListeningSection);
  for (const line of [0, 1]) {
    const heard = playLine({ part: 0, line }, () => true, jest.fn());
    await jest.advanceTimersByTimeAsync(30_000);
    await heard;
  }
  // The loop ends 60 s in, about when `p1 2` arrives. `p2 0` then loads until 80 s, so these 30 s
  // let it finish.
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();

  const lines = ['p1 0', 'p1 1', 'p1 2', 'p2 0'];
  expect(log).toEqual(lines.flatMap((line) => [`${line} begins`, `${line} is here`]));
});
