import { ServiceError } from '../errors';

/**
 * Stands in for a sample service that isn't written yet: every operation fails with "not_implemented", but for those
 * that are given.
 */
export function notBuilt<Service extends object>(operations: Partial<Service> = {}): Service {
  return new Proxy(operations, {
    get(target, name) {
      if (Object.hasOwn(target, name)) return Reflect.get(target, name);
      // Whoever awaits the service itself asks for "then".
      if (typeof name === 'symbol' || name === 'then') return undefined;
      return async () => {
        throw new ServiceError('not_implemented', `no sample data for "${name}" yet`);
      };
    },
  }) as Service;
}
