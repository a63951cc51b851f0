/*
 * Places an outgoing call for the selected shared account. An order that needs no phone is left to
 * `createRemoteCall`; any other is dialled on this device by `dialDirect`, which gets its request,
 * its scope checks and its view of the call from here. That view turns the stages of the dialling
 * into changes of the active call in `calls`. An end first looks at which call is shown, so that
 * one arriving late leaves another call alone.
 */
import { sessionGuard } from '@/api';
import type { SyncedCall } from '@/domain';
import type { ActiveCall } from '@/native';
import {
  createRemoteCall,
  dialDirect,
  directCall,
  needsNoPhone,
  placedCall,
  postForCall,
  UNCONFIRMED_CALL_END_MESSAGE,
  type CallOrder,
  type DialedCallView,
  type DirectDial,
  type PlacedCall,
} from '@/voice';
import { commandRoad } from '../phone/commandRoad';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { readSharedWorkspace } from '../source/sharedReads';
import { refreshSharedCalls } from './refreshSharedCalls';
import { selectedSeat } from './selectedSeat';
import {
  sameSharedCall,
  sharedCallOnLeg,
  sharedVoiceMatches,
  type SharedActiveCall,
} from './sharedActiveCall';
import type { SharedCalls } from './sharedCalls';

export const sharedCallCommands = ({ personal, groups, pending, data }: SharedPhoneContext) => ({
  accountId: groups.contextKey,
  ownerId: personal.account.id,
  pending,
  calls: data.calls,
});

/** Places a call of the selected account. Gives nothing when the member ended it during its setup. */
export async function placeSharedCall(
  context: SharedPhoneContext,
  typed: Omit<CallOrder, 'ownerDelivery'>,
): Promise<PlacedCall | null> {
  const { source, groups, calls } = context;
  const { canonical, path } = commandRoad(context);
  // Comes before `dispatchSharedCall`, whose `selectedSeat` counts on an account being selected.
  source.assertSelected();
  const order = { ...typed, destination: canonical(typed.destination, typed.lineId) };
  const commands = sharedCallCommands(context);
  // Another member may be signed in by the time that it is sent, or sent again.
  const assertSignedIn = sessionGuard('Your account changed.');
  // How long the assistant may talk is the account's to say, not a member's.
  const send = (body: object) =>
    postForCall(path('/v1/calls'), { ...body, maxDurationMinutes: undefined }, () => {
      assertSignedIn();
      calls.assertScope(groups.selected.id);
    });
  const readWorkspace = () => readSharedWorkspace(groups.selected.id);
  const call = await (needsNoPhone(order)
    ? createRemoteCall(order, commands, { send, readWorkspace, refresh: source.loadAfterCommand })
    : dispatchSharedCall(context, order, directCall(order, commands, send)));
  if (!call) return null;
  // Not awaited, so the caller has its call without waiting for the read. The other branch was
  // already given this read as its `refresh`.
  if (!needsNoPhone(order)) void source.loadAfterCommand();
  return placedCall(call);
}

/**
 * The seat is taken once, before dialling. The scope checks and the record use it from then on, so
 * the call stays with its account when the member chooses another during the setup.
 */
export function dispatchSharedCall(
  context: SharedPhoneContext,
  { destination, lineId }: CallOrder,
  creation: Pick<DirectDial, 'create' | 'giveUp'>,
): Promise<SyncedCall | null> {
  const { personal, calls } = context;
  const road = commandRoad(context);
  const seat = selectedSeat(context, lineId);
  let record: SharedActiveCall | undefined;
  return dialDirect({
    accountId: personal.account.id,
    destination,
    path: road.path,
    inScope: () => calls.sameScope(seat.workspaceId),
    assertScope: () => calls.assertScope(seat.workspaceId),
    ...creation,
    dialing(call, hungUp) {
      record = { ...seat, call };
      // A call that was hung up before this point is not shown, but its record is still made:
      // `watch` retains it below, and the view needs it.
      if (!hungUp) calls.setActive(record);
      return showDialing(calls, record);
    },
    setup: {
      follow: calls.outgoingSetup.follow,
      watch(options) {
        const attempt = calls.outgoingSetup.watch(options);
        if (record) calls.retain(record, attempt);
        return attempt;
      },
    },
    refresh: () => Promise.all([road.refresh(), refreshSharedCalls(calls)]),
  });
}

function showDialing(calls: SharedCalls, record: SharedActiveCall): DialedCallView {
  /** Shows this call as it stands with its end; another stays, unless this one may take its place. */
  function showEnd(end: Partial<ActiveCall>, givesWay = isVacant) {
    calls.setActive((shown) => {
      // Prefers `shown` to `record`, because it may have gained a `voiceIdentity` since the
      // dialling. If another call is shown and `givesWay` is false, `own` is false and nothing
      // changes.
      const own = sameSharedCall(shown, record) ? shown : givesWay(shown) && record;
      return own ? { ...own, call: { ...own.call, ...end } } : shown;
    });
  }

  return {
    onLeg: (state) =>
      calls.setActive((shown) => sharedCallOnLeg(record, { call: record.call, state }, shown)),
    ending: () => showEnd({ voiceStatus: 'ended' }),
    // Never gives way, not even to an empty place: a call that the member has hung up must not
    // come back on the screen.
    hungUp: () => showEnd({ voiceStatus: 'ended' }, () => false),
    endInDoubt: () => showEnd({ endUnconfirmed: true }),
    // The call stays until the service's own record says that it is over.
    ended: () => {},
    restored: (state) =>
      showEnd({ voiceStatus: 'ended' }, (shown) => !shown || sharedVoiceMatches(shown, state)),
    released() {
      calls.clearEndNotice(record);
      calls.setActive((shown) => (sameSharedCall(shown, record) ? null : shown));
    },
    showError: (sentence) => calls.showLegError(sentence),
    showUnconfirmedEnd: () => calls.showEndNotice(UNCONFIRMED_CALL_END_MESSAGE, record),
  };
}

const isVacant = (shown: SharedActiveCall | null): boolean => !shown;
