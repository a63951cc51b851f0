/*
 * Connects the settings list to the workspace and to navigation. The facts come from the personal
 * account even while another is shown, and become sections in which rows that can't be visited are
 * disabled. A press goes through run, which first brings the needed account and only then opens
 * the page or sheet. Both steps use rowTarget, so what is disabled and what is visited follow the
 * same rule.
 */
import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { useSharedWorkspaces } from '@/data';
import { isUnconfirmedNumberOrder } from '@/domain';
import { useAccountVisit } from '@/features/settings-kit';
import {
  neverRead,
  personalOf,
  useVizezShallow,
  useWorkspaceActions,
  type VizezModel,
} from '@/workspace';
import { selectAssistantFacts } from '../summaries/assistantPages';
import { useStatusTime } from '../summaries/useStatusTime';
import {
  rowTarget,
  type SettingsRow,
  settingsSections,
  type SettingsSource,
  withWaitingRows,
} from './settingsSections';

/**
 * Unconfirmed orders are reduced to a count, and a missing name becomes an empty string, which
 * lets the card row fall back to the number.
 */
function selectSource(shown: VizezModel): SettingsSource {
  const vizez = personalOf(shown);
  return {
    ...selectAssistantFacts(vizez),
    name: vizez.account.name ?? '',
    vizezNumber: vizez.account.vizezNumber,
    neverRead: neverRead(vizez),
    lines: vizez.lines,
    historicalLines: vizez.historicalLines,
    selectedLineId: vizez.selectedLineId,
    pendingOrders: vizez.numberAcquisitions.filter(isUnconfirmedNumberOrder).length,
  };
}

/** The list of all settings. A row shows the account that its page needs, until the owner is back. */
export function useSettings() {
  const source = useVizezShallow(selectSource);
  const { directory, selected } = useSharedWorkspaces();
  const { personalId, canVisit, visit } = useAccountVisit();
  const addLine = useNumberSheet(selected.id === personalId);
  const accounts = directory.workspaces.filter(({ kind }) => kind !== 'personal');
  const now = useStatusTime(source.availability.until);
  const sections = withWaitingRows(settingsSections(source, accounts, now), (row) => {
    const target = rowTarget(row, personalId);
    return target !== undefined && !canVisit(target);
  });

  function run(row: SettingsRow): void {
    const target = rowTarget(row, personalId);
    // The visit has to come before the push, since the page is for the account shown. A refused
    // visit ends the press without navigating.
    if (target !== undefined && !visit(target)) return;
    switch (row.action?.kind) {
      case 'my-card':
        return router.push('/me');
      case 'account':
        return router.push('/accounts/settings');
      case 'add-line':
        return addLine();
      case 'route':
      case 'personal':
        return router.push(row.action.href);
    }
  }

  return { sections, run, personName: source.name };
}

/** A change of account closes sheets, so this one opens only after Personal has come. */
function useNumberSheet(personalShown: boolean): () => void {
  const { open } = useWorkspaceActions();
  const [wanted, setWanted] = useState(false);
  useEffect(() => {
    // The request stays in wanted until Personal is shown, however long that takes.
    if (!wanted || !personalShown) return;
    // The zero delay lets the current round of effects finish before the sheet opens. If the
    // account changes again first, the cleanup cancels the timer, and wanted, still true, starts a
    // new one later.
    const timer = setTimeout(() => {
      setWanted(false);
      open('number');
    }, 0);
    return () => clearTimeout(timer);
  }, [wanted, personalShown, open]);
  return () => (personalShown ? open('number') : setWanted(true));
}
