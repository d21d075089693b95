export { TAKE, testContext } from './context';
export { type Gateway, type GatewayAnswer, startGateway } from './gateway';
export { testCalls } from './test-calls';
