/*
 * Opens the event stream and reads it chunk by chunk: the decoded text goes to a consumer, which
 * cuts it into events and hands on the workspaces they bring. It ends only by throwing, be it for
 * a refused request, a body that is over or text that doesn't parse. Decoder, parser and version
 * count belong to one connection, so a new one starts afresh.
 */
import { channelUpdateGeneration, observeChannelResponse } from '@/api';
import { isPlainObject, type WorkspaceSnapshot, parsedJson } from '@/domain';
import { soundWorkspace } from '../records/soundRecords';
import { untilAborted } from '../waiting/waitFor';
import { ServerEventParser, WorkspaceEventParser } from './serverEvents';
import type { StreamAttempt } from './streamAttempt';
import type { WorkspaceSyncCoreOptions } from './syncOptions';

export const SNAPSHOT_STREAM_PATH = '/v1/workspace/events';

/** What has gone quiet for so long without a workspace had nothing new to say. */
const NO_NEWS_MS = 2000;

type Apply = (workspace: WorkspaceSnapshot) => void;

/** Follows one connection to its end, which is always a failure. */
export async function followStream(
  options: WorkspaceSyncCoreOptions,
  { signal, touch }: StreamAttempt,
  apply: Apply,
  /** The stream has opened, and has nothing new to say. */
  onNoNews: () => void,
): Promise<never> {
  const reader = (await connect(options, signal)).getReader();
  const decoder = new TextDecoder();
  let awaitsNews = true;
  const consume = createConsumer(options, (workspace) => {
    awaitsNews = false;
    apply(workspace);
  });
  // Clearing the flag first means this is told at most once per connection, and not at all after a
  // workspace has come.
  const endQuiet = () => {
    awaitsNews = false;
    onNoNews();
  };
  try {
    for (;;) {
      // Each chunk starts the wait anew, so chunks 1.5 seconds apart never set it off. When it
      // does go off, the read under way simply goes on.
      const timer = awaitsNews ? setTimeout(endQuiet, NO_NEWS_MS) : undefined;
      const { done, value } = await untilAborted(reader.read(), signal).finally(() =>
        clearTimeout(timer),
      );
      if (done) throw new Error('Vuvov updates disconnected.');
      touch();
      // With `stream: true` a character whose bytes are split between two chunks is held until the
      // rest arrives.
      consume(decoder.decode(value, { stream: true }));
    }
  } finally {
    // Not awaited, so a slow cancel can't hold up the error on its way to the caller.
    void reader
      .cancel()
      .then(() => reader.releaseLock())
      .catch(() => {});
  }
}

async function connect(options: WorkspaceSyncCoreOptions, signal: AbortSignal) {
  const { apiUrl, stream, streamFetch } = options;
  // Taken before anything is awaited, so the response is reported with the generation the request
  // began under.
  const generation = channelUpdateGeneration();
  if (!streamFetch) throw new Error('Vuvov update transport is unavailable.');
  const auth = await untilAborted(Promise.resolve(options.requestAuth?.()), signal);
  const path = stream?.path() ?? SNAPSHOT_STREAM_PATH;
  // `headers` comes after `...auth` and merges both sets; the other way round, auth's headers
  // would replace `Accept`.
  const sent = streamFetch(apiUrl.replace(/\/$/, '') + path, {
    ...auth,
    headers: { Accept: 'text/event-stream', ...auth?.headers },
    signal,
  });
  const response = await untilAborted(sent, signal);
  const { status, headers } = response;
  if (status === 200) observeChannelResponse(path, status, undefined, generation);
  if (status === 426) {
    const body = parsedJson(await untilAborted(response.text(), signal));
    observeChannelResponse(path, status, body, generation);
  }
  // The error carries the status and the raw `Retry-After` text, null without that header, for the
  // caller to act on.
  if (!response.ok) {
    const retryAfter = headers.get('Retry-After');
    throw Object.assign(new Error(`Vuvov updates failed (${status}).`), { status, retryAfter });
  }
  if (!response.body) throw new Error('Vuvov updates are unavailable on this device.');
  return response.body;
}

/** Turns the text of one connection into workspaces. */
function createConsumer(
  { stream, redactStreamErrors }: WorkspaceSyncCoreOptions,
  apply: Apply,
): (text: string) => void {
  if (!stream) return createSnapshotConsumer(new WorkspaceEventParser(redactStreamErrors), apply);
  const parser = new ServerEventParser(redactStreamErrors);
  return (text) => {
    for (const { name, data } of parser.push(text)) {
      const workspace = stream.event(name, data);
      if (workspace) apply(workspace);
    }
  };
}

function createSnapshotConsumer(parser: WorkspaceEventParser, apply: Apply) {
  let lastVersion = 0;
  return (text: string) => {
    for (const data of parser.push(text)) {
      const workspace = workspaceOfEvent(data);
      const version = isPlainObject(data) && typeof data.version === 'number' ? data.version : 0;
      // An event without a numeric version counts as 0 and is dropped. Of versions 3, 2, 3, 4 only
      // the first and last are applied; an unsound workspace doesn't raise the mark.
      if (!workspace || !Number.isSafeInteger(version) || version <= lastVersion) continue;
      lastVersion = version;
      apply(workspace);
    }
  };
}

export function workspaceOfEvent(data: unknown): WorkspaceSnapshot | undefined {
  return isPlainObject(data) ? soundWorkspace(data.workspace) : undefined;
}
