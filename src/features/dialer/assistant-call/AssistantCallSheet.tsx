import { useState } from 'react';
import { MaterialSheet } from '@/ui';
import { useCallInFront } from '../dial/dialState';
import { useSheetRouteShown } from '../sheet-route/useSheetRouteShown';
import { useAssistantCallPages } from './pages/useAssistantCallPages';
import { useDismissThen } from './pages/useDismissThen';

/** The screen of "/assistant-call": a sheet over the screen that opened it. */
export function AssistantCallSheet() {
  useSheetRouteShown('assistant');
  const [open, setOpen] = useState(true);
  // It steps aside for a call, and is back with its draft afterwards.
  const shown = !useCallInFront() && open;
  const { dismiss, takeAfter } = useDismissThen(shown, () => setOpen(false));
  const pages = useAssistantCallPages({ dismiss });
  return (
    <MaterialSheet
      shown={shown}
      role="none"
      label="Assistant call"
      page={pages.page}
      footer={pages.footer}
      onClose={() => dismiss()}
      onBack={pages.back}
      onHidden={open ? undefined : () => (takeAfter() ?? pages.actions.close)()}
    >
      {pages.body}
    </MaterialSheet>
  );
}
