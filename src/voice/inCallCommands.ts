/*
 * Asks the service to bring the assistant into a call or to switch its recording. Both go through
 * `carryOut` with a key, a way to send and a way to find the effect in a freshly read workspace,
 * and then update the shown call. If `carryOut` rejects, the shown call is left as it was.
 */
import type { PendingCommands } from '@/data';
import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import { callRecording } from '@/presentation';
import type { ShowCall } from './context';

/** How the account of a call is asked for something, and read. */
export type CallRoad = {
  accountId: string;
  pending: Pick<PendingCommands, 'carryOut'>;
  post(path: string, body: object): Promise<unknown>;
  readWorkspace(): Promise<Pick<WorkspaceSnapshot, 'calls'>>;
  showCall: ShowCall;
};

export async function inviteAssistant(road: CallRoad, callId: string): Promise<void> {
  const { accountId, pending, post } = road;
  const answer = await pending.carryOut<Partial<SyncedCall>>(
    { accountId, kind: 'assistant-join', fingerprint: callId },
    {
      // `Object` turns an empty answer into `{}`, so `showCall` still gets an object.
      send: async () => Object(await post('/v1/calls/assistant', { id: callId })),
      find: () => callWith(road, callId, ({ assistantJoined }) => assistantJoined === true),
    },
  );
  road.showCall(callId, answer);
}

export async function switchRecording(road: CallRoad, callId: string, enabled: boolean) {
  const { accountId, pending, post } = road;
  // The fingerprint holds `enabled` too, so on and off for one call are different commands.
  await pending.carryOut<unknown>(
    { accountId, kind: 'recording', fingerprint: JSON.stringify([callId, enabled]) },
    {
      send: () => post('/v1/calls/recording', { callId, enabled }),
      find: () => callWith(road, callId, (call) => callRecording(call).enabled === enabled),
    },
  );
  // When switched off this is `false`, which spreads to nothing: only `recordingPaused: true` is
  // shown, and the capture fields stay out of the update.
  const recorded = enabled && { capture: true, recordAudio: true };
  road.showCall(callId, { ...recorded, recordingPaused: !enabled });
}

async function callWith(road: CallRoad, callId: string, wanted: (call: SyncedCall) => boolean) {
  const { calls } = await road.readWorkspace();
  return calls.find((call) => call.id === callId && wanted(call));
}
