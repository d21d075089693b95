import { setSessionEndedHandler } from '../session-handlers';

type Operation = (...args: unknown[]) => unknown;

/**
 * Makes the sample services anew whenever a session ends, so that they forget the learner; what is still under way
 * ends in the old ones. A sample therefore keeps what it remembers inside its `create…` function, never in its module.
 */
export function perLearner<Services extends Record<keyof Services, object>>(create: () => Services): Services {
  let current = create();
  setSessionEndedHandler(() => {
    current = create();
  });

  // Whoever holds a service, or one of its operations, reaches the present learner's.
  function standIn(name: keyof Services) {
    const service: object = Object.create(current[name]);
    for (const [member, first] of Object.entries(current[name])) {
      const find = (): unknown => Reflect.get(current[name], member);
      const call: Operation = (...args) => (find() as Operation).apply(current[name], args);
      const access = typeof first === 'function' ? { value: call, writable: true } : { get: find };
      Object.defineProperty(service, member, { ...access, enumerable: true, configurable: true });
    }
    return service;
  }

  const names = Object.keys(current) as (keyof Services)[];
  return Object.fromEntries(names.map((name) => [name, standIn(name)])) as Services;
}
