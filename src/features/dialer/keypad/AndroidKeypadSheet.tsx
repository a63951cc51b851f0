import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import { useStore } from '@/state';
import { MaterialSheet } from '@/ui';
import { useComposeDrafts, useWorkspaceActions, useWorkspaceStore } from '@/workspace';
import { useAssistantCallPages } from '../assistant-call/pages/useAssistantCallPages';
import { useDismissThen } from '../assistant-call/pages/useDismissThen';
import { DialPadScope } from '../dial/DialPadScope';
import { useCallInFront } from '../dial/dialState';
import { DialPad } from '../pad/DialPad';
import { PadReadout } from '../pad/PadReadout';
import { usePadArrangement } from '../pad/usePadArrangement';
import { keypadRequest } from './keypadRequest';

/** The keypad over Home. It is up while Home asks for it by `visible`, or the keypad's route does. */
export function AndroidKeypadSheet({ visible, onClose }: { visible: boolean; onClose(): void }) {
  const wanted = useStore(keypadRequest) || visible;
  const focused = useIsFocused();
  const callInFront = useCallInFront();
  const { store: workspace } = useWorkspaceStore();
  const opening = useOpeningCount(wanted && focused);

  function close() {
    keypadRequest.set(false);
    onClose();
  }

  // Neither a return to Home nor the end of a call brings the sheet back by itself. Only a call
  // that is still being placed leaves it waiting, since a refusal has to be shown on it.
  const leave = useEffectEvent(() => {
    if (!focused || (callInFront && !workspace.get().busy)) close();
  });
  // Minimizing that call shows Home.
  const leaveCall = useEffectEvent(() => {
    if (workspace.get().callMinimized) close();
  });
  useLayoutEffect(() => (callInFront ? () => leaveCall() : undefined), [callInFront]);
  const shown = wanted && focused && !callInFront;
  const [wasShown, setWasShown] = useState(false);
  if (shown ? !wasShown : wasShown && !wanted) setWasShown(shown);
  useEffect(() => {
    if (wasShown && !shown) leave();
  }, [focused, shown, wasShown]);

  return opening > 0 && <KeypadPages key={opening} open={wanted} shown={shown} close={close} />;
}

/** Each opening starts afresh: on the keypad's page, and with no attempt behind it. */
function useOpeningCount(open: boolean): number {
  const [seen, see] = useState({ open: false, count: 0 });
  if (seen.open !== open) see({ open, count: seen.count + (open ? 1 : 0) });
  return seen.count;
}

type KeypadPagesProps = {
  /** Until the owner closes it, also while it steps aside for a call. */
  open: boolean;
  shown: boolean;
  close(): void;
};

function KeypadPages({ open, shown, close }: KeypadPagesProps) {
  const { openScreenForm } = useWorkspaceActions();
  useEffect(() => (open ? openScreenForm() : undefined), [open, openScreenForm]);
  const { openKeypad, comeBackToKeypad } = useComposeDrafts();
  useLayoutEffect(openKeypad, [openKeypad]);
  useEffect(() => onForeground(comeBackToKeypad), [comeBackToKeypad]);
  const [asking, setAsking] = useState(false);
  const { scrolls, column } = usePadArrangement();
  const { dismiss, takeAfter } = useDismissThen(shown, close);
  const pages = useAssistantCallPages({
    dismiss(after) {
      // Also when it has stepped aside for the call already.
      close();
      dismiss(after);
    },
    onBack() {
      comeBackToKeypad();
      setAsking(false);
    },
  });

  function ask() {
    pages.actions.begin();
    pages.reset();
    setAsking(true);
  }

  return (
    <DialPadScope onPlaced={close}>
      <MaterialSheet
        shown={shown}
        role="none"
        label={asking ? 'Assistant call' : 'Keypad'}
        animateSize
        hostsNotices
        onClose={close}
        onHidden={() => takeAfter()?.()}
        header={!asking && scrolls && <PadReadout width={column} gap={0} />}
        {...(asking && { page: pages.page, footer: pages.footer, onBack: pages.back })}
      >
        {asking ? pages.body : <DialPad readoutAbove={scrolls} onAsk={ask} />}
      </MaterialSheet>
    </DialPadScope>
  );
}
