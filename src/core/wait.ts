export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Answers null when the work takes longer: a request that hangs must keep nobody waiting. */
export const waitBriefly = <Answer>(work: Promise<Answer>, patienceMs = 2000): Promise<Answer | null> =>
  Promise.race([work, wait(patienceMs).then(() => null)]);
