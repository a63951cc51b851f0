/*
 * Builds the view of the active call, and the actions that go with it, from the workspace's model.
 * Selectors pick out the call, its record and what is known of the caller; the pieces are then
 * joined in one memo. Without an active call there is neither view nor actions.
 */
import { useMemo, useState } from 'react';
import { knownName } from '@/domain';
import { callLine, createTurnCache, UNNAMED_CONTACT, type SavedPerson } from '@/presentation';
import type { ActiveCall } from '@/voice';
import { selectLiveCall, useVizezActions, useVizezShallow, type VizezModel } from '@/workspace';
import { callerBackground, type CallerRecords } from './callerBackground';
import { buildCallView, type CallView } from './callView';
import { callViewActions, type CallViewActions } from './callViewActions';

export function useCallView(): { view: CallView; actions: CallViewActions } | undefined {
  const { active, record, actor, owner, speaker } = useVizezShallow(selectLiveCall);
  const records = useVizezShallow(selectCallerRecords);
  const phone = useVizezActions();
  // Kept in state so that one turn cache serves each rebuild of the view. Made inside the memo, it
  // would be empty every time.
  const [turns] = useState(createTurnCache);
  const { account, line: ownerLine, names } = owner ?? {};
  const line = useMemo(() => callLine(ownerLine, account), [ownerLine, account]);

  return useMemo(() => {
    if (!active || !records) return undefined;
    const name = withoutAccount(active, account);
    const saved = names?.of(active.destination, ownerLine);
    const view = buildCallView({
      active: { ...active, name },
      record,
      actor,
      speaker,
      line,
      contactDetail: saved && savedDetail(saved),
      caller: callerBackground(records, active, record),
      turns,
    });
    return { view, actions: callViewActions(view, phone) };
  }, [account, active, actor, line, names, ownerLine, phone, record, records, speaker, turns]);
}

/**
 * The rules are spread in flat, so each field keeps the identity it has in the model. Nested, they
 * would be a new object at each selection.
 */
function selectCallerRecords(vizez: VizezModel): CallerRecords | undefined {
  if (!vizez.activeCall) return undefined;
  const { contactGroups, ownerAvailability, routingSettings } = vizez;
  const { calls, lines, historicalLines, hydrationState } = vizez;
  const rules = { contactGroups, ownerAvailability, routingSettings };
  return { ...rules, calls, lines, historicalLines, hydrationState };
}

/** Whoever is saved without a name is in the contacts all the same. */
function savedDetail({ name, contact }: SavedPerson): string | undefined {
  // An empty organization falls through to the relationship. Someone with a known name and neither
  // of the two gets an empty detail.
  return contact?.organization || contact?.relationship || (knownName(name) ? '' : UNNAMED_CONTACT);
}

/** A shared account's call is named with its account, which the screen shows beside the line. */
export function withoutAccount({ name }: Pick<ActiveCall, 'name'>, account: string | undefined) {
  // With the account "Sales", "Front desk · Sales" becomes "Front desk". Without an account the
  // name stays whole, and so does one that has the account anywhere but at its end.
  const suffix = ` · ${account}`;
  return account && name.endsWith(suffix) ? name.slice(0, -suffix.length) : name;
}
