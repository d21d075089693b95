import { wait } from '@/core/wait';
import { ServiceError } from '@/services/errors';
import type { ExamService } from '@/services/http/exam/exam';

type Upload = ExamService['uploadSpeaking'];

/** An upload of which all leaves the device, before its answer comes or fails to. */
export const leaves =
  (answer: () => unknown): Upload =>
  async (_exam, _attempt, _section, _question, _take, watch) => {
    watch?.onUploaded?.();
    return answer() as ReturnType<Upload>;
  };

/** The gateway has all of it, but the connection breaks, or a proxy gives up, before the answer. */
export const leavesUnanswered = (code: 'network' | 'server_error' = 'network') =>
  leaves(() => {
    throw new ServiceError(code);
  });

/** An upload on a dead line: nothing of it moves until it is given up. */
export const isStuck: Upload = async (_exam, _attempt, _section, _question, _take, watch) => {
  await wait(watch?.stallMs?.() ?? Number.POSITIVE_INFINITY);
  throw new ServiceError('network');
};
