import { wait } from '@/core/wait';
import { ServiceError } from '@/services/errors';
import type { ExamService } from '@/services/http/exam/exam';
import { GatewayError } from '@/services/http/transport/client';

type Upload = ExamService['uploadSpeaking'];

/** An upload of which all leaves the device, before its answer comes or fails to. */
export const leaves =
  (answer: () => unknown): Upload =>
  async (_exam, _attempt, _section, _question, _take, watch) => {
    watch?.onUploaded?.();
    return answer() as ReturnType<Upload>;
  };

/** All of it leaves, but then the connection breaks, or there is only a failure's `status`: 504 is that of a proxy. */
export const leavesUnanswered = (status?: 500 | 504, afterMs = 0) =>
  leaves(async () => {
    if (afterMs > 0) await wait(afterMs);
    throw status ? new GatewayError('server_error', status) : new ServiceError('network');
  });

/** An upload on a dead line: nothing of it moves until it is given up. */
export const isStuck: Upload = async (_exam, _attempt, _section, _question, _take, watch) => {
  await wait(watch?.stallMs?.() ?? Number.POSITIVE_INFINITY);
  throw new ServiceError('network');
};
