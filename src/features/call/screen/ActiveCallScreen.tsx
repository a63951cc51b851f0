/*
 * Chooses what is shown of the call: the closing beat of one that has just ended, the live
 * surface, or nothing when there is no call or it is minimized. `useShownCall` follows the call
 * from drawing to drawing. `frameActions` records in `ownEnd` how the press on End went, and this
 * component reads that record to draw the ending and to decide whether to go back to the
 * conversation.
 */
import { useState } from 'react';
import { useLatestHandler } from '@/state';
import { useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import type { CallView } from '../model/callView';
import { useCallView } from '../model/useCallView';
import { useReportCallCover } from './callCover';
import { CallSurface } from '../surface/CallSurface';
import { frameActions, spentCallActions, type OwnEnd } from './frameActions';
import { endedWell } from './shownCall';
import { useShownCall } from './useShownCall';

/** The call on this device, over everything else, unless the owner has minimized it. */
export function ActiveCallScreen() {
  const current = useCallView();
  const minimized = useWorkspaceSelector((workspace) => workspace.callMinimized);
  const { returnToCallConversation, setCallMinimized, tellFailure } = useWorkspaceActions();
  const [ownEnd, setOwnEnd] = useState<OwnEnd>();
  // The outcome counts only for the call it was recorded on, so one left from an earlier call is
  // ignored.
  const endOf = ({ key }: CallView) => (ownEnd?.key === key ? ownEnd.outcome : undefined);
  const endedAs = (view: CallView) => ({
    confirm: endOf(view) === 'done',
    awaited: endOf(view) === 'asked',
  });

  const shown = useShownCall(current?.view, minimized, (view) => {
    const { conversation } = view;
    // After a failed End the owner is not taken to the conversation, and a call without one has
    // nowhere to return to.
    if (!conversation || endOf(view) === 'failed') return;
    returnToCallConversation(conversation.number, conversation.lineId, conversation.callId);
  });

  useReportCallCover(Boolean(shown.beat ?? (current && !minimized)));

  // A function and not a value, so that an action compares keys when it is pressed and not when
  // its surface was drawn.
  const currentKey = useLatestHandler(() => current?.view.key);
  const notify = (failure: unknown) => tellFailure(failure, 'The call control did not respond.');
  // A surface that is still there shows the failure itself.
  const report = useLatestHandler((frameKey: string, failure: unknown) => {
    if (minimized && frameKey === current?.view.key) notify(failure);
  });
  const reportEnd = useLatestHandler((frameKey: string, failure: unknown) => {
    // Wider than `report`: a call that is no longer current has no live surface to show its
    // failure, so that is told here too.
    if (minimized || frameKey !== current?.view.key) notify(failure);
  });

  if (shown.beat) {
    const { view, leaving } = shown.beat;
    // A failed End must not be followed by a surface that shows the call as ended.
    if (endOf(view) === 'failed') return null;
    // The beat has the same key as the live surface below, so React keeps that surface mounted,
    // with its state, when the call turns into its beat.
    return (
      <CallSurface
        key={view.key}
        view={view}
        actions={spentCallActions}
        ended={endedAs(view)}
        leaving={leaving}
        onMinimize={stay}
      />
    );
  }
  if (!current || minimized) return null;
  const { view, actions } = current;
  return (
    <CallSurface
      key={view.key}
      view={view}
      actions={frameActions(actions, {
        frameKey: view.key,
        currentKey,
        report,
        reportEnd,
        setOwnEnd,
      })}
      ended={endedWell(shown) ? endedAs(view) : undefined}
      onMinimize={() => setCallMinimized(true)}
    />
  );
}

/**
 * During the beat there is no call to minimize, and the timer in `useShownCall` takes the surface
 * away.
 */
function stay() {}
