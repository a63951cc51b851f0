/*
 * Presents the device's call and its controls as one phone, whether the personal account or a
 * shared one is behind them. Fields prefer the shared call's values and fall back to the personal
 * phone's. Actions without a call id go by the active shared call, and those with one ask route,
 * which names the workspace or gives nothing for the personal phone. Placing a call is the
 * exception: it goes by the selected group. Requests for a shared call are addressed to that
 * call's account, which need not be the one on the screen.
 */
import { request } from '@/api';
import { scopedPath } from '@/data';
import {
  assertFreeToCall,
  callActionWorkspace,
  DEFAULT_CALL_CAPTURE,
  deliverAssistantReply,
  inviteAssistant,
  settleSentCalls,
  switchRecording,
  type CallActions,
  type CallRoad,
} from '@/voice';
import { commandRoad } from '../phone/commandRoad';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { readSharedWorkspace } from '../source/sharedReads';
import { endSharedCall } from './endSharedCall';
import {
  moveCallHere,
  requestOwnerTakeover,
  respondSharedJoin,
  selectedScope,
  showAnswer,
  type RoutedCall,
} from './enterSharedCall';
import { placeSharedCall, sharedCallCommands } from './placeSharedCall';
import type { SharedCallView } from './useSharedCalls';

/** The call on this device, be it the personal account's or a shared one's. */
export function callFields(context: SharedPhoneContext, view: SharedCallView) {
  const { personal, source, groups, calls } = context;
  const { active, shownCall, endNotice } = view;
  // It follows the device's leg whosever call that carries, and what it says has to be seen there.
  const ofDevice = personal.callError;
  // The activeCallParticipantId is the member's id in the account of the running call,
  // callParticipantId the one in the account being shown; they differ when a call is handled from
  // elsewhere. The surface scope pairs both ids as JSON, so a change of either gives a new key.
  return {
    activeCall: shownCall ?? personal.activeCall,
    activeCallContext: active?.call ?? personal.activeCallContext,
    activeCallOwner: active?.owner ?? personal.activeCallOwner,
    activeCallParticipantId: active?.membershipId ?? personal.activeCallParticipantId,
    callParticipantId: source.workspace?.membershipId ?? personal.callParticipantId,
    callSurfaceScope: JSON.stringify([personal.account.id, groups.selected.id]),
    endNotice: endNotice?.text ?? ofDevice,
    // A notice of the leg and the personal error tell of the same leg, so they go together. Any
    // other notice is dismissed alone, and a personal error behind it then becomes the endNotice.
    dismissEndNotice() {
      if (endNotice) calls.dismissEndNotice();
      if (ofDevice && (!endNotice || endNotice.ofLeg)) personal.clearError();
    },
  };
}

/** Each action goes to the account of its call, so that a call can be handled from every account. */
export function routedCallActions(context: SharedPhoneContext): Partial<CallActions> {
  const { personal, source, calls, groupId } = context;
  // Without a group the spread adds nothing, and these three actions are absent from the result.
  return {
    ...(groupId && {
      requestOwnerTakeover: (callId) => requestOwnerTakeover(context, callId),
      moveCallHere: (callId) => moveCallHere(context, callId),
      settleSentCalls: (tell) =>
        settleSentCalls(sharedCallCommands(context), () => readSharedWorkspace(groupId), tell),
    }),

    async placeCall(...order) {
      // Setups of both phones count, because the device is just as busy when the other one is
      // placing a call.
      const isPlacing = calls.outgoingSetup.holds() || personal.holdsOutgoingSetup();
      // Comes before the notices are cleared, so a refused attempt leaves them standing.
      assertFreeToCall(Boolean(calls.active() || personal.activeCall), isPlacing);
      // What was told of the last call would hide why this one fails.
      calls.dismissEndNotice();
      if (personal.callError) personal.clearError();
      // The order is passed on untouched, leaving defaults to the personal phone; those below hold
      // for shared calls.
      if (!groupId) return personal.placeCall(...order);
      const [destination, objective, capture = DEFAULT_CALL_CAPTURE, recordAudio, line] = order;
      const lineId = line ?? source.selectedLine;
      return placeSharedCall(context, { lineId, destination, objective, capture, recordAudio });
    },

    // The personal phone answers the leg whosever call it carries. The active call is looked up
    // after the wait, as it may have been found or replaced meanwhile, and its account is then
    // shown without holding up the answer.
    async answerCall() {
      await personal.answerCall();
      const active = calls.active();
      if (active) void calls.showAccountOf(active);
    },

    async endCall() {
      const active = calls.active();
      if (!active) return personal.endCall();
      // The record is taken before the wait, since ending the call clears the active one. The
      // refresh afterwards runs in the background, and its failure is dropped because the hanging
      // up is already done.
      await endSharedCall(calls, active);
      void commandRoad(context)
        .refresh()
        .catch(() => {});
    },

    async addAssistant() {
      const active = calls.active();
      if (!active) return personal.addAssistant();
      // The road leads to the call's own account, so the assistant can be added while another
      // account is shown.
      await inviteAssistant(callRoad(context, active.workspaceId), active.call.id);
      void source.loadAfterCommand();
    },

    async respondCallJoin(callId, requestId, action, revision, guard) {
      const routed = route(context, callId);
      if (!routed) return personal.respondCallJoin(callId, requestId, action, revision, guard);
      return respondSharedJoin(context, routed, { callId, requestId, action, revision }, guard);
    },

    async sendAssistantReply(callId, text) {
      const routed = route(context, callId);
      if (!routed) return personal.sendAssistantReply(callId, text);
      const { workspaceId, active } = routed;
      // For a call that isn't on this device, the member's id comes from the shown workspace.
      // Together with the personal account and the workspace it forms the key for pending replies,
      // which keeps those of different memberships apart.
      const membershipId = active?.membershipId ?? source.workspace?.membershipId;
      const path = scopedPath(workspaceId, '/v1/calls/assistant-reply');
      await deliverAssistantReply({
        pending: context.pending,
        accountId: JSON.stringify([personal.account.id, workspaceId, membershipId]),
        callId,
        call: active?.call ?? context.data.calls.find(({ id }) => id === callId),
        text,
        post: (body) => request(path, body, undefined, context.assertSignedIn),
        refresh: source.loadAfterCommand,
      });
    },

    async setCallRecording(callId, enabled) {
      const routed = route(context, callId);
      if (!routed) return personal.setCallRecording(callId, enabled);
      // The finally below passes a failure on to the caller after starting the read.
      const road = callRoad(context, routed.workspaceId, routed.guard);
      // Also a request that failed may have switched it, and the screen must not guess.
      await switchRecording(road, callId, enabled).finally(() => void source.loadAfterCommand());
    },
  };
}

/**
 * Bundles what the voice helpers need to act in one account: the scoped path, the pending
 * commands, a way to read and a way to show an answer. Without a guard, requests go out with no
 * check of the shown account.
 */
function callRoad(context: SharedPhoneContext, accountId: string, guard?: () => void): CallRoad {
  const { pending } = context;
  return {
    accountId,
    pending,
    post: (path: string, body: object) =>
      request(scopedPath(accountId, path), body, undefined, guard),
    readWorkspace: () => readSharedWorkspace(accountId),
    showCall: (callId, answer) => showAnswer(context, callId, answer),
  };
}

/** Nothing for a call that is the personal phone's to handle. */
function route(context: SharedPhoneContext, callId: string): RoutedCall | undefined {
  const { personal, calls, groupId = null } = context;
  const shared = calls.active();
  const workspaceId = callActionWorkspace(callId, {
    personalCallId: personal.activeCall?.id,
    activeGroup: shared ? { callId: shared.call.id, workspaceId: shared.workspaceId } : undefined,
    selectedGroupId: groupId,
  });
  if (!workspaceId) return undefined;
  // The device's own call gets an empty guard, so switching accounts doesn't stop an action on it.
  // For another call, selectedScope checks the selection at once and again whenever the guard
  // runs.
  if (shared?.call.id === callId) return { workspaceId, active: shared, guard: () => {} };
  return { workspaceId, active: null, guard: selectedScope(context) };
}
