import { createRecentMap } from '@/domain';
import { nativeModule } from '@/platform/nativeModules';
import { VizezNativeError } from '../contract/errors';
import type { NativeSubscription } from '../contract/nativeModule';

export type ConversationEnd = {
  /** "failed" for a failure. */
  reason: string;
  failure?: {
    /** "media" when the audio failed; the rest of its fields go to telemetry. */
    kind?: string;
    /** Android kept its own call. */
    platformCallRemaining?: boolean;
  };
};

/** A call as Android's system knows it. */
export type Conversation = {
  id: string;
  status: string;
  isMuted: boolean;
  /** ISO 8601. */
  connectedAt?: string;
  ended?: ConversationEnd;
};

export type ConversationEvents = {
  conversationsChanged: { conversations: Conversation[] };
  prewarmFailed: { stage?: string; errorType?: string };
  actionPerformed: { action: { kind: string } };
  audioActivated: unknown;
  audioDeactivated: unknown;
  answeredElsewhere: unknown;
};

/** The phone's module `VoIPConversations`. */
export type ConversationsModule = {
  snapshot(): Conversation[];
  setMuted(id: string, muted: boolean): Promise<void>;
  reportEnded(id: string, reason: 'failed'): Promise<void>;
  setStartHandler(handler: () => void): void;
  addListener<Event extends keyof ConversationEvents>(
    event: Event,
    listener: (payload: ConversationEvents[Event]) => void,
  ): NativeSubscription;
};

/** What is kept of a conversation that is no longer listed. */
export type TerminalRecord = { ended: ConversationEnd; muted: boolean; connectedAt?: string };
export type TerminalStore = { get(id: string): TerminalRecord | undefined };

const terminals = createRecentMap<TerminalRecord>(64);

/** A call that left the list between two reads still shows its end here. */
export const terminalStore: TerminalStore = terminals;

let loading: Promise<ConversationsModule> | undefined;

/** Loads the module once; a load that failed stays failed. */
export function androidConversations(): Promise<ConversationsModule> {
  return (loading ??= load());
}

async function load(): Promise<ConversationsModule> {
  const library = nativeModule<ConversationsModule>('VoIPConversations');
  if (!library)
    throw new VizezNativeError('NATIVE_OUTDATED', 'Install the latest native Vuvov build.');
  library.addListener('conversationsChanged', ({ conversations }) => noteEnds(conversations));
  noteEnds(library.snapshot());
  // The app starts its calls itself, never at the system's request.
  library.setStartHandler(() => {});
  return library;
}

function noteEnds(conversations: readonly Conversation[]): void {
  for (const { id, status, ended, isMuted, connectedAt } of conversations)
    if (status === 'ended' && ended) terminals.set(id, { ended, muted: isMuted, connectedAt });
}
