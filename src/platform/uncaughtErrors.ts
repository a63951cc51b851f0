/**
 * React Native takes the whole app down for an error that nobody has caught in a press or a timer, and
 * what is linked for updates over the air keeps the system from hearing of it: a release build would
 * then be an empty window. So such an error costs the press and no more. Telemetry, which listens
 * before this does, reports it.
 */
export function surviveUncaughtErrors(): void {
  ErrorUtils.setGlobalHandler((error) => console.error(error));
}
