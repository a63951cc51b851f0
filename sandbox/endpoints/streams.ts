/*
 * Serves two event paths with a stream opened without arguments.
 */
import { get } from '../endpoint';

export const streamEndpoints = ['/v1/sync/events', '/v1/workspace/events'].map((path) =>
  get(path, ({ sandbox }) => sandbox.streams.open()),
);
