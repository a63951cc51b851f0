import { track } from '@/telemetry';
import { selectActiveLine } from '../phone/phoneSelectors';
import type { VizezModel } from '../phone/vizezModel';
import { isRoutedSheet, type SheetRouteEntry, type WorkspaceSheet } from './sheets';
import type { ViewContext } from './viewState';

export type SheetActions = ReturnType<typeof sheetActions>;

export function sheetActions({
  vizez,
  state,
  change,
  drafts,
  sheetRoutes,
  numberSearch,
  lineBeforeMessage,
}: ViewContext) {
  function selectLine(lineId: string) {
    // Choosing the same line anew only takes back a country chosen by hand.
    if (lineId !== vizez.selectedLineId) drafts.leaveLine(selectActiveLine(vizez)?.country ?? '');
    vizez.setSelectedLineId(lineId);
  }

  function selectLineWith(ability: 'sms' | 'voice') {
    if (selectActiveLine(vizez)?.[ability]) return;
    const able = vizez.lines.find((line) => line[ability]);
    if (able) selectLine(able.id);
  }

  function open(sheet: WorkspaceSheet) {
    lineBeforeMessage.current = '';
    change({ notice: null, formError: null });
    // A country chosen on the keypad is for calls; here the line's own holds.
    if (sheet === 'message') drafts.setDialCountry(null);
    if (sheet === 'assistant') drafts.startTask();
    if (sheet === 'dial') drafts.startCall();
    if (sheet === 'number') {
      track('vizez_onboarding_step', { step: 'number_discovery_opened' });
      numberSearch.openNumberSearch();
    }
    change({ sheet: isRoutedSheet(sheet) ? null : sheet });
    if (isRoutedSheet(sheet)) sheetRoutes.open(sheet);
  }

  function close() {
    const inPlace = state.get().sheet !== null;
    numberSearch.cancelNumberSearch();
    change({ sheet: null, formError: null });
    if (lineBeforeMessage.current) selectLine(lineBeforeMessage.current);
    lineBeforeMessage.current = '';
    if (!inPlace) sheetRoutes.close();
  }

  return {
    open,
    close,
    dismissAssistantComposer: close,
    /** Opens a sheet without a number, on a line that can do what the sheet is for. */
    openFresh(sheet: WorkspaceSheet) {
      drafts.leaveLine(selectActiveLine(vizez)?.country ?? '');
      if (sheet === 'assistant') drafts.startFreshTask();
      else drafts.setDestination('');
      const before = vizez.selectedLineId;
      selectLineWith(sheet === 'message' ? 'sms' : 'voice');
      open(sheet);
      if (sheet === 'message') lineBeforeMessage.current = before;
    },
    /** The keypad, with all that was typed and chosen in it before. */
    openDialer() {
      selectLineWith('voice');
      change({ sheet: 'dial', notice: null, formError: null });
    },
    sheetRouteShown: sheetRoutes.shown,
    sheetRouteGone(entry: SheetRouteEntry) {
      sheetRoutes.gone(entry);
      change({ formError: null });
    },
    /** The dialling country goes back to the line's own. */
    chooseLine(lineId: string) {
      selectLine(lineId);
      drafts.setDialCountry(null);
    },
  };
}

/** What the line picker of a sheet offers. */
export function lineSelectorOf(sheet: WorkspaceSheet | null, lines: VizezModel['lines']) {
  if (sheet === 'message')
    return { purpose: 'text', lines: lines.filter(({ sms }) => sms) } as const;
  const calling = sheet === 'dial' || sheet === 'assistant';
  return { purpose: 'call', lines: calling ? lines.filter(({ voice }) => voice) : lines } as const;
}
