/**
 * The one way into the domain: every public record, rule and refusal by its name. A name that two
 * modules export is a type error here.
 */
export * from './accounts';
export * from './calls';
export * from './contacts';
export * from './messaging';
export * from './numbers';
export { apiHost, webHost } from './base/serviceHosts';
export { createRecentMap } from './base/recentMap';
export { createTurns } from './base/turns';
