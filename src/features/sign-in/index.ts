export { AuthGate } from './AuthGate';
export * from './screens';
