import { useLasted } from './useLasted';

const OFFLINE_AFTER_MS = 5000;

export type ReplyConnection = 'online' | 'connecting' | 'offline';

/** A short break in the connection is not called offline. */
export function useReplyConnection(online: boolean, reachable?: boolean | null): ReplyConnection {
  const offline = useLasted(!online && reachable === false, OFFLINE_AFTER_MS);
  if (online) return 'online';
  return offline ? 'offline' : 'connecting';
}

type FieldFacts = {
  draftsLoaded: boolean;
  /** The account's lines may be still to come. */
  loading?: boolean;
  line: { sms: boolean } | undefined;
  /** A short code or a sender's name can't be texted. */
  answerable: boolean;
  connection: ReplyConnection;
};

/** What the empty field says, which is `usual` while nothing is in the way. */
export function fieldState(
  { draftsLoaded, loading, line, answerable, connection }: FieldFacts,
  usual: string,
) {
  if (!draftsLoaded) return { placeholder: 'Restoring draft…', editable: false };
  if (!line && loading) return { placeholder: 'Connecting…', editable: false };
  if (!line) return { placeholder: 'This line is no longer available', editable: false };
  if (!line.sms) return { placeholder: "This line can't send texts", editable: false };
  if (!answerable) return { placeholder: "This sender can't be answered", editable: false };
  const placeholders = { online: usual, connecting: 'Connecting…', offline: 'Connect to send' };
  return { placeholder: placeholders[connection], editable: true };
}
