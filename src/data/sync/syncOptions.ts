import type { WorkspaceSnapshot } from '@/domain';
import type { HttpFetch } from '@/platform/http';

/** What a stream is to the sync: where it is, and which of its events bring a workspace. */
export type WorkspaceStreamAdapter = {
  path(): string;
  event(name: string, data: unknown): WorkspaceSnapshot | undefined;
};

export type WorkspaceSyncCoreOptions = {
  apiUrl: string;
  loadSnapshot(signal: AbortSignal): Promise<WorkspaceSnapshot>;
  /** Without one, whole workspaces are streamed. */
  stream?: WorkspaceStreamAdapter;
  acceptsWorkspace?(workspace: WorkspaceSnapshot): boolean;
  onWorkspace(workspace: WorkspaceSnapshot): void;
  onReachable(reachable: boolean): void;
  /** The read that was to repair an ended stream has failed. */
  onError(error: unknown): void;
  onStreamError?(error: unknown): void;
  requestAuth?(): Promise<Pick<RequestInit, 'credentials'> & { headers: Record<string, string> }>;
  streamFetch?: HttpFetch;
  wait?(ms: number, signal: AbortSignal): Promise<void>;
  random?(): number;
  redactStreamErrors?: boolean;
};

export type WorkspaceResyncReason = 'foreground' | 'network' | 'manual';
