/*
 * Describes the settings list as plain data: sections of rows, with actions that name what to open
 * but don't open it. The source facts and the shared accounts go into settingsSections, which puts
 * fixed rows and computed rows in display order. Afterwards rowTarget tells which account a row
 * needs, and withWaitingRows uses a caller's test to disable rows that can't be opened. Nothing
 * here keeps state or changes its input, so the list can be rebuilt on each render.
 */
import type { Href } from 'expo-router';
import type { AccountSummary } from '@/data';
import { formatVizezNumber, type HistoricalLine, type WorkspaceLine } from '@/domain';
import {
  counted,
  joinPresent,
  lineDisplayName,
  lineGlyph,
  lineSummary,
  releasedLineSummary,
} from '@/presentation';
import type { ColorRole } from '@/ui';
import { type AssistantFacts, assistantPages } from '../summaries/assistantPages';
import { settingGlyphs } from '../summaries/settingGlyphs';

/**
 * The kind decides both where a press leads and which account must be shown first. 'route' and
 * 'personal' both carry an href, but only 'personal' ties the page to the personal account.
 */
export type RowAction =
  | { kind: 'my-card' | 'add-line' }
  | { kind: 'route' | 'personal'; href: Href }
  | { kind: 'account'; id: string };

export type SharedAccount = Pick<AccountSummary, 'id' | 'name' | 'kind' | 'memberCount'>;

export type SettingsRow = {
  /**
   * Has to be unique across the whole list. Lines and accounts therefore carry a prefix, as in
   * 'line:Main' and 'account:home'.
   */
  id: string;
  title: string;
  supporting?: string;
  /** Only the search reads it. */
  value?: string;
  /** What people look for by name, and find on the row's page. Only the search reads it. */
  onPage?: string;
  glyph: { glyph: string; tone: ColorRole };
  action?: RowAction;
  /**
   * Marks a released line, which has no page to open. This differs from disabled, which
   * withWaitingRows sets on a row for the length of a call.
   */
  inactive?: boolean;
  disabled?: boolean;
  account?: SharedAccount;
};

export type RowSection = { id: string; title?: string; footer?: string; rows: SettingsRow[] };

/** Always the personal account's, whichever is shown. */
export type SettingsSource = AssistantFacts & {
  name: string;
  vizezNumber?: string | null;
  /** Its lines are not known yet. */
  neverRead?: boolean;
  lines: readonly WorkspaceLine[];
  historicalLines: readonly HistoricalLine[];
  selectedLineId?: string | null;
  pendingOrders: number;
};

/**
 * This and the glyph below are used by row constants that are evaluated as the module loads, so
 * they must stay above those constants.
 */
const personal = (href: Href): RowAction => ({ kind: 'personal', href });
const adding = { glyph: 'add', tone: 'tint' } as const;

/**
 * The row constants further down are ready by the time a caller gets here. Calling this while the
 * module itself is still loading would fail on them.
 */
export function settingsSections(
  source: SettingsSource,
  accounts: readonly SharedAccount[],
  now: number,
): RowSection[] {
  return [
    { id: 'you', rows: [cardRow(source), cellRow, ...accounts.map(accountRow), addAccountRow] },
    { id: 'connections', title: 'Connections', rows: [googleRow] },
    { id: 'lines', title: 'Lines', rows: [...lineRows(source), ...numberRows(source)] },
    { id: 'assistant', title: 'Assistant', rows: [meetingsRow, ...assistantRows(source, now)] },
  ];
}

/**
 * An empty name falls through to the formatted number, and without a number to 'My Card'. The line
 * count is left out while the lines are unread, because an empty list would then wrongly read as
 * 'No lines yet'.
 */
const cardRow = ({ name, vizezNumber, lines, neverRead }: SettingsSource): SettingsRow => ({
  id: 'my-card',
  title: name || (vizezNumber ? formatVizezNumber(vizezNumber) : 'My Card'),
  supporting: joinPresent([
    'My Card',
    !neverRead && (lines.length > 0 ? counted(lines.length, 'line') : 'No lines yet'),
  ]),
  onPage:
    'Sign out, Ways to sign in, Devices, Plan, API keys, Version, Privacy policy, Terms, Support, Delete account',
  glyph: { glyph: 'account_circle', tone: 'tint' },
  action: { kind: 'my-card' },
});

const cellRow: SettingsRow = {
  id: 'cell-number',
  title: 'Cell number',
  supporting: 'Reach you when the app cannot connect',
  onPage: 'Set up forwarding, Hotline PIN',
  glyph: { glyph: 'call', tone: 'tint' },
  action: personal('/cell-number'),
};

const accountRow = (account: SharedAccount): SettingsRow => ({
  id: `account:${account.id}`,
  title: account.name,
  supporting: counted(account.memberCount, 'member'),
  glyph: { glyph: account.kind === 'family' ? 'family_restroom' : 'storefront', tone: 'tint' },
  action: { kind: 'account', id: account.id },
  account,
});

const addAccountRow: SettingsRow = {
  id: 'add-account',
  title: 'Add a family or business',
  supporting: 'A shared number with its own members',
  glyph: adding,
  action: { kind: 'route', href: '/accounts/new' },
};

const googleRow: SettingsRow = {
  id: 'google-accounts',
  title: 'Google accounts',
  supporting: 'Gmail, Calendar, Contacts and Drive',
  glyph: { glyph: 'account_circle', tone: 'tint' },
  action: personal('/google-accounts'),
};

/**
 * Current lines come first and can be opened; released ones follow without an action. The id is
 * encoded for the path only, so the row id keeps its raw form.
 */
function lineRows({ lines, historicalLines, selectedLineId }: SettingsSource): SettingsRow[] {
  const named = (line: WorkspaceLine | HistoricalLine) => ({
    id: `line:${line.id}`,
    title: lineDisplayName(line),
    glyph: lineGlyph(line),
  });
  // A number can be in both lists. With lines Main and Shop and history Shop and Old, only Old is
  // left here, which keeps the row ids unique.
  const released = historicalLines.filter((line) => !lines.some(({ id }) => id === line.id));
  return [
    ...lines.map((line) => ({
      ...named(line),
      supporting: lineSummary(line, line.id === selectedLineId),
      action: personal(`/lines/${encodeURIComponent(line.id)}`),
    })),
    ...released.map((line) => ({
      ...named(line),
      supporting: releasedLineSummary,
      inactive: true,
    })),
  ];
}

/**
 * The orders row appears only when something is pending, so '0 numbers being set up' is never
 * shown. It opens the same page as 'Your numbers'.
 */
function numberRows({ lines, pendingOrders, neverRead }: SettingsSource): SettingsRow[] {
  const orders: SettingsRow = {
    id: 'number-orders',
    title: 'Number orders',
    supporting: `${counted(pendingOrders, 'number')} being set up`,
    glyph: { glyph: 'schedule', tone: 'labelSecondary' },
    action: personal('/numbers'),
  };
  // 'Add your first number' needs an empty list that has really been read. While neverRead is set,
  // the neutral 'Add a line' stands in.
  return [
    ...(pendingOrders > 0 ? [orders] : []),
    {
      id: 'numbers',
      title: 'Your numbers',
      supporting: 'Bring a number or track a transfer',
      glyph: { glyph: 'swap_horiz', tone: 'tint' },
      action: personal('/numbers'),
    },
    {
      id: 'add-line',
      title: lines.length > 0 || neverRead ? 'Add a line' : 'Add your first number',
      glyph: adding,
      action: { kind: 'add-line' },
    },
  ];
}

const meetingsRow: SettingsRow = {
  id: 'meeting-notes',
  title: 'Meeting notes',
  supporting: 'Add Zandle notes to Google Meet',
  glyph: settingGlyphs.meetings,
  action: personal('/meetings'),
};

/**
 * The href is taken out and turned into an action, and the summary becomes the supporting text.
 * Whatever else a page gives passes through to the row, the searchable fields included.
 */
function assistantRows(facts: AssistantFacts, now: number): SettingsRow[] {
  return assistantPages(facts, now).map(({ summary, href, ...row }) => ({
    ...row,
    supporting: summary,
    action: personal(href),
  }));
}

/** The account that has to be shown for a row's page. */
export function rowTarget({ action }: SettingsRow, personalId: string): string | undefined {
  if (action?.kind === 'account') return action.id;
  // Adding a line needs the personal account although its action has no href. For my-card, plain
  // routes and rows without an action the result is undefined, meaning that any shown account will
  // do.
  return action?.kind === 'personal' || action?.kind === 'add-line' ? personalId : undefined;
}

/** Disables the rows whose account can't be shown during a call, and says why at the top. */
export function withWaitingRows(
  sections: RowSection[],
  waits: (row: SettingsRow) => boolean,
): RowSection[] {
  // With nothing waiting the same array goes back, without a footer or copies.
  if (!sections.some(({ rows }) => rows.some(waits))) return sections;
  // The note goes on the first section even when the waiting rows are further down, and replaces a
  // footer that section had. Rows that don't wait keep their identity.
  return sections.map((section, index) => ({
    ...section,
    ...(index === 0 && { footer: 'Some settings open once your call ends.' }),
    rows: section.rows.map((row) => (waits(row) ? { ...row, disabled: true } : row)),
  }));
}
