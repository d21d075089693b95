import * as v from 'valibot';
import { readStored } from '@/core/read-stored';
import { isSameAnswer } from '@/core/same-answer';
import { KEYS, storage } from '@/core/storage';
import { LEARNER_LEVELS, services } from '@/services';
import { confirmed } from '@/services/confirmed';
import { logFailure } from '@/services/diagnostics-log';
import { leavesDoubt, ServiceError } from '@/services/errors';
import { createQueue } from '../request-queue';
import { currentSession } from '../session-end';

/**
 * What the learner told the app and the gateway hasn't taken yet. A lost request must not leave an account without
 * its languages; whatever is noted here is sent again until the gateway takes or refuses it.
 */
const pendingSaves = v.object({
  l1: v.optional(v.string()),
  enrolment: v.optional(v.object({ target: v.string(), selfReport: v.picklist(LEARNER_LEVELS) })),
  goal: v.optional(v.string()),
  reminder: v.optional(v.boolean()),
  newsEmails: v.optional(v.boolean()),
  complete: v.optional(v.literal(true)),
});
type PendingSaves = v.InferOutput<typeof pendingSaves>;
type Answers = { [Name in keyof PendingSaves]-?: NonNullable<PendingSaves[Name]> };
type AnswerName = keyof Answers;

const read = (): PendingSaves => readStored(KEYS.pendingSaves, pendingSaves) ?? {};

function write(saves: PendingSaves) {
  if (Object.values(saves).some((value) => value !== undefined)) storage.set(KEYS.pendingSaves, JSON.stringify(saves));
  else storage.remove(KEYS.pendingSaves);
}

// In the order in which the gateway needs them.
const send: { [Name in AnswerName]: (value: Answers[Name]) => Promise<unknown> } = {
  l1: (l1) => services.profile.updateSettings({ l1 }),
  enrolment: (choice) => services.enrollment.upsert(choice),
  goal: (goal) => services.profile.updateSettings({ goal }),
  reminder: (reminder) => services.profile.updateSettings({ reminder }),
  newsEmails: (newsEmails) =>
    confirmed(
      services.profile.updateSettings({ newsEmails }),
      async () => (await services.profile.get()).newsEmails === newsEmails,
    ),
  complete: () => services.profile.completeOnboarding(),
};

const REFUSALS = ['l1_equals_target', 'validation_error'];
export const isRefusal = (error: unknown) => error instanceof ServiceError && REFUSALS.includes(error.code);

/** Only answers to the same question wait for each other. */
const queues: { [Name in AnswerName]: ReturnType<typeof createQueue> } = {
  l1: createQueue(),
  enrolment: createQueue(),
  goal: createQueue(),
  reminder: createQueue(),
  newsEmails: createQueue(),
  complete: createQueue(),
};

async function sendNoted<Name extends AnswerName>(name: Name) {
  const session = currentSession();
  const value = read()[name] as Answers[Name] | undefined;
  if (value === undefined) return;
  const settle = () => {
    // A newer answer to the same question is still on its way.
    if (isSameAnswer(read()[name], value)) write({ ...read(), [name]: undefined });
  };
  try {
    await send[name](value);
    if (session === currentSession()) settle();
  } catch (error) {
    if (session !== currentSession()) return;
    if (!isRefusal(error)) return logFailure(`onboarding.${name}`, error);
    settle();
    throw error;
  }
}

const note = <Name extends AnswerName>(name: Name, value: Answers[Name]) => write({ ...read(), [name]: value });

/**
 * Saves an answer. What the gateway refuses fails; anything else that goes wrong is kept for later, and the learner
 * goes on.
 */
export function saveAnswer<Name extends AnswerName>(name: Name, value: Answers[Name]): Promise<void> {
  note(name, value);
  return queues[name].send(() => sendNoted(name));
}

/**
 * Saves an answer that counts only once the gateway has taken it: every failure fails. It then takes the place of an
 * older one that still waits, which would overwrite it later.
 */
function saveAnswerOrFail<Name extends AnswerName>(name: Name, value: Answers[Name]): Promise<void> {
  const session = currentSession();
  return queues[name].send(async () => {
    await send[name](value);
    if (session === currentSession()) write({ ...read(), [name]: undefined });
  });
}

/**
 * Changes an answer, or fails. After a failure that leaves doubt the gateway is told again of the one `before`, which
 * the learner goes on seeing.
 */
export function changeAnswer<Name extends AnswerName>(name: Name, value: Answers[Name], before: Answers[Name]) {
  const session = currentSession();
  return saveAnswerOrFail(name, value).catch((error: unknown) => {
    if (leavesDoubt(error) && session === currentSession()) saveAnswer(name, before).catch(() => undefined);
    throw error;
  });
}

/** Sends what the gateway hasn't taken yet. Never fails. */
export async function sendAnswers(): Promise<void> {
  const session = currentSession();
  for (const name of Object.keys(send) as AnswerName[]) {
    // An account that counts as onboarded without its enrolment would get the wrong language at its next sign-in.
    if (session !== currentSession() || (name === 'complete' && read().enrolment)) return;
    await queues[name]
      .send(() => sendNoted(name))
      .catch((refusal: unknown) => logFailure(`onboarding.${name}`, refusal));
  }
}

/** Tells the gateway that the learner has answered everything, after what it hasn't heard yet. */
export function saveCompletion(): Promise<void> {
  note('complete', true);
  return sendAnswers();
}
