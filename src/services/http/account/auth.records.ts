/*
 * Checks the gateway's answer to a sign-in and reshapes it: `id` and `email` go into `account`,
 * the other members move to the top, and `onboarding` is left out when null or absent.
 */
import * as v from 'valibot';
import { learnerLevel } from '../transport/core.records';
import { filledText, wireRecord } from '../transport/wire';

/** The answer to a sign-in. */
export const verifyResponse = v.pipe(
  v.object({
    token: filledText,
    user: v.object({
      id: v.string(),
      email: v.string(),
      onboarded: v.boolean(),
      onboarding: v.nullish(
        wireRecord({
          l1: v.nullable(v.string()),
          goal: v.nullable(v.string()),
          target: v.string(),
          self_report: learnerLevel,
        }),
      ),
    }),
  }),
  v.transform(({ token, user: { id, email, onboarded, onboarding } }) => ({
    account: { id, email },
    token,
    onboarded,
    ...(onboarding && { onboarding }),
  })),
);
/**
 * Taken from the schema's output, so it has the names after reading, such as `selfReport`.
 */
export type SignInAnswer = v.InferOutput<typeof verifyResponse>;
export type OnboardingAnswers = NonNullable<SignInAnswer['onboarding']>;
