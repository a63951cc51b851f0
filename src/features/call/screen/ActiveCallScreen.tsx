import { usePathname } from 'expo-router';
import { useState } from 'react';
import { failureMessage } from '@/domain';
import { useLatestHandler } from '@/state';
import { callReturnPreservesForm, useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import { useCallView } from '../model/useCallView';
import { CallSurface } from '../surface/CallSurface';
import { frameActions, spentCallActions } from './frameActions';
import { endedWell } from './shownCall';
import { useShownCall } from './useShownCall';

/** The call on this device, over everything else, unless the owner has minimized it. */
export function ActiveCallScreen() {
  const current = useCallView();
  const minimized = useWorkspaceSelector((workspace) => workspace.callMinimized);
  const inSheet = useWorkspaceSelector(({ sheet, sheetRoute }) => Boolean(sheet ?? sheetRoute));
  const path = usePathname();
  const { openConversation, setCallMinimized, setNotice } = useWorkspaceActions();
  const [endedHere, setEndedHere] = useState<string>();

  const shown = useShownCall(current?.view, minimized, ({ conversation }) => {
    if (!conversation || inSheet || callReturnPreservesForm(path)) return;
    openConversation(conversation.number, conversation.lineId, conversation.callId);
  });

  const currentKey = useLatestHandler(() => current?.view.key);
  // A surface that is still there shows the failure itself.
  const report = useLatestHandler((frameKey: string, failure: unknown) => {
    if (!minimized || frameKey !== current?.view.key) return;
    setNotice(failureMessage(failure, 'The call control did not respond.'));
  });

  if (shown.beat) {
    const { view, leaving } = shown.beat;
    return (
      <CallSurface
        key={view.key}
        view={view}
        actions={spentCallActions}
        ended={{ confirm: endedHere === view.key }}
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
      actions={frameActions(actions, { frameKey: view.key, currentKey, report, setEndedHere })}
      ended={endedWell(shown) ? { confirm: endedHere === view.key } : undefined}
      onMinimize={() => setCallMinimized(true)}
    />
  );
}

function stay() {}
