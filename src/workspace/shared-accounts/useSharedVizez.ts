/*
 * Puts together one phone object for whichever account is selected. A shared account's workspace
 * comes from the source and goes, with the pending commands and the calls, into one context from
 * which the phone's members are built; for the personal account the given `personal` object is the
 * base. Call members, thread claims and the number draft are laid over either.
 */
import { randomUUID } from 'expo-crypto';
import { useEffect, useState } from 'react';
import { createPendingCommands, useSharedWorkspaces } from '@/data';
import { clearContactNumberCache } from '@/domain';
import { useStillShown } from '@/state';
import { type NumberPurchaseChecks, useOrdersInDoubt } from '../numbers';
import { useAccountCommands } from '../phone/accountCommands';
import type { PersonalVizez, SharedAccountFields } from '../phone/vizezModel';
import { useScopeOf } from '../settings/settingSaveScope';
import { emptyList } from '../sync/workspaceState';
import { callFields, routedCallActions } from './calls/callMembers';
import { useSharedCalls } from './calls/useSharedCalls';
import { useSharedNumberDraftPersistence } from './number-draft/useSharedNumberDraftPersistence';
import { sharedPhone } from './phone/sharedPhone';
import { sharedOrders } from './phone/sharedPurchases';
import { useSharedData } from './phone/useSharedData';
import { useSharedError } from './phone/useSharedError';
import type { SharedPhoneContext } from './sharedPhoneContext';
import { readSharedWorkspace, useSharedWorkspaceSource } from './source/sharedReads';

/** The phone of the selected account, personal or shared, with the calls of all of them laid over it. */
export function useSharedVizez(
  personal: PersonalVizez,
  purchases: NumberPurchaseChecks,
): PersonalVizez & SharedAccountFields {
  const groups = useSharedWorkspaces();
  const { selected, membershipId, serverAuthorized } = groups;
  const accountId = personal.account.id;
  // Undefined means personal: the source then has no group to read, and the return below takes
  // `personal` as its base.
  const groupId = selected.kind === 'personal' ? undefined : selected.id;
  // Encoded as an array, so that two different pairs cannot run together into one key. A changed
  // key makes a new source, and with it a new lease.
  const contextKey = JSON.stringify([accountId, groups.contextKey]);
  const source = useSharedWorkspaceSource(
    groupId,
    membershipId,
    contextKey,
    serverAuthorized,
    groups.refresh,
  );
  const shown = useSharedData(source, groups, personal.droppedCalls);
  const failure = useSharedError(source, groups.error, groupId);
  const callView = useSharedCalls(groups, accountId, personal.activeCall);
  const [pending] = useState(() => createPendingCommands(() => randomUUID()));
  // The effect hands back `reset` as its cleanup. It runs at unmount and not at a change of
  // account, since `pending` stays the same object.
  useEffect(() => pending.reset, [pending]);
  const commands = useAccountCommands(pending, groups.contextKey, () =>
    readSharedWorkspace(selected.id),
  );
  const numberDraftPersistence = useSharedNumberDraftPersistence({
    ...groups,
    accountId,
    authorized: serverAuthorized,
    workspaceId: groupId,
    confirmed: source.workspace,
    source: source.lease,
    denied: source.accessDenied,
    refresh: source.loadAfterCommand,
  });
  // The numbers of one account's contacts are not kept in memory for the next.
  useEffect(() => clearContactNumberCache, [groupId]);

  const saveScope = useScopeOf(accountId, groups.contextKey);
  const { calls } = callView;
  const { data } = shown;
  const isOpen = useStillShown();
  function assertSignedIn() {
    if (!isOpen()) throw new Error('Your account changed.');
  }
  const context: SharedPhoneContext = {
    personal,
    groups,
    groupId,
    source,
    data,
    pending,
    carryOut: commands.carryOut,
    purchases,
    calls,
    saveScope,
    assertSignedIn,
  };
  // Hooks must run in the same order on every render, so this one also runs for the personal
  // account, where its result is left out.
  const numberPurchaseChecks = useOrdersInDoubt(sharedOrders(context));
  // Later spreads win: what `callFields` and `routedCallActions` bring replaces members of the
  // same name from either base.
  return {
    ...(groupId
      ? { ...sharedPhone(context, shown, failure), ...commands, numberPurchaseChecks }
      : personal),
    ...callFields(context, callView),
    ...routedCallActions(context),
    threadClaims: data.threadClaims ?? emptyList,
    numberDraftPersistence,
  };
}
