export { TAKE, testContext } from './context';
export { type Gateway, type GatewayAnswer, type ReceivedRequest, startGateway } from './gateway';
export { type CallCase, testCalls } from './test-calls';
