export * from './constants';
export { gatewayNow } from './gateway-clock';
export { services } from './registry';
export type { ServiceRegistry } from './registry.types';
