/*
 * Turns the phone model into a publication and offers it to the presentation store. Personal and
 * shared accounts differ in when they count as ready, and only Personal has a card of its own.
 * Contact summaries stay undefined until loading is over and a timer has run, and then follow the
 * data and the day. Everything goes through one layout effect, which wraps the store's accept in
 * telemetry.
 */
import { useEffect, useLayoutEffect, useMemo, useState } from 'react';
import { counted, countriesOf, createLocalDayClock, joinPresent } from '@/presentation';
import { measureQaNativeDirectoryWork, recordQaNativeDirectoryActivation } from '@/telemetry';
import { selectPeople } from '../inbox/peopleSelectors';
import type { VizezModel } from '../phone/vizezModel';
import {
  isDisplayReady,
  type DirectoryPublication,
  type MyCardRow,
} from './store/directoryRecords';
import type { WorkspacePresentation } from './store/workspacePresentation';
import { createContactSummaries } from './summaries/contactSummaries';
import type { ContactSummaries } from './summaries/contactSummary';
import { createRecentLines } from './summaries/recentLines';

/**
 * The omitted fields are filled in from the model below, so a caller can't pass values that
 * disagree with it.
 */
type Inputs = { vizez: VizezModel } & Omit<
  DirectoryPublication,
  'displayReady' | 'contacts' | 'summaries' | 'myCard' | 'duplicateCount'
>;

/** Offers the store the directory of the shown phone. */
export function usePublishWorkspaceDirectory(
  store: WorkspacePresentation,
  { vizez, accountName, ...inputs }: Inputs,
): void {
  const { personal } = inputs;
  usePublishWorkspacePresentation(store, {
    ...inputs,
    // A shared account's contacts are shown only once the service has confirmed the membership.
    displayReady: personal
      ? vizez.workspaceIdentity !== ''
      : vizez.connected && vizez.dataProvenance === 'network',
    contacts: vizez.contacts,
    summaries: useContactSummaries(vizez),
    myCard: personal ? myCardRow(vizez.account.name, vizez.lines.length) : undefined,
    accountName: personal ? undefined : accountName,
    duplicateCount: vizez.duplicateCount,
  });
}

/** After every drawing, before it is painted. An offer that changes nothing tells nobody. */
export function usePublishWorkspacePresentation(
  store: WorkspacePresentation,
  publication: DirectoryPublication,
): void {
  // There is no dependency list, so telemetry also records the offers that change nothing.
  useLayoutEffect(() => {
    const { activation, contacts } = publication;
    const flags = { displayReady: isDisplayReady(publication) };
    recordQaNativeDirectoryActivation('publication-entered', activation.epoch, flags);
    measureQaNativeDirectoryWork('directory-publication', contacts.length, () =>
      store.accept(publication),
    );
    recordQaNativeDirectoryActivation('publication-completed', activation.epoch, flags);
  });
}

/**
 * A name of " Maya " with 2 lines gives the title Maya and "My Card · 2 lines · Settings". A blank
 * name makes My Card the title and leaves it out of the detail, so it isn't shown twice.
 */
function myCardRow(accountName: string, lineCount: number): MyCardRow {
  const name = accountName.trim();
  return {
    name: name || 'My Card',
    detail: joinPresent([
      name && 'My Card',
      lineCount > 0 && counted(lineCount, 'line'),
      'Settings',
    ]),
  };
}

/** None at first, so that the app's first screen doesn't wait for them. */
function useContactSummaries(vizez: VizezModel): ContactSummaries | undefined {
  const [summarize] = useState(createContactSummaries);
  const [recentLinesOf] = useState(createRecentLines);
  const [deferred, setDeferred] = useState(false);
  const [now, setNow] = useState(Date.now);
  // That screen comes with the saved history, long after the first drawing.
  const loading = vizez.hydrationState === 'loading';
  // The timer lets the current work finish first. Nothing sets the flag back, so a later loading
  // phase doesn't take the summaries away.
  useEffect(() => {
    if (loading) return undefined;
    const timer = setTimeout(setDeferred, 0, true);
    return () => clearTimeout(timer);
  }, [loading]);
  // The clock's stop function is the cleanup of this effect. Each new time it passes to setNow
  // rebuilds the summaries.
  useEffect(() => createLocalDayClock(setNow).stop, []);

  const { contacts, calls, callFollowUps: followUps, lines: current, historicalLines } = vizez;
  const { groups } = vizez.contactGroups;
  const lines = useMemo(() => [...current, ...historicalLines], [current, historicalLines]);
  // A string is compared by value in the memo below, so a newly built list of the same countries
  // doesn't cause a new summary.
  const countries = countriesOf(vizez).join();
  const recentLines = deferred ? recentLinesOf(selectPeople(vizez)) : undefined;
  return useMemo(
    () =>
      recentLines &&
      summarize({
        contacts,
        calls,
        recentLines,
        followUps,
        groups,
        lines,
        countries: countries.split(','),
        now,
      }),
    [calls, contacts, countries, followUps, groups, lines, now, recentLines, summarize],
  );
}
