export { afterGuide, guideGate, isRecordingActive, setGuideGate, waitingAtGuideGate } from '@/voice/guide/guide-gate';
export * from './constants';
export {
  type ErrorParams,
  errorCodeOf,
  hasCode,
  RecorderError,
  type RecorderErrorCode,
  ServiceError,
  type ServiceErrorCode,
} from './errors';
export { gatewayNow } from './http/gateway-clock';
export { services } from './registry';
export type { ServiceRegistry } from './registry.types';
