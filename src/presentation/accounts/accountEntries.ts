/*
 * Turns accounts and invitations into the words and choices of the account switcher and the home
 * screen. `accountEntries` builds the rows and `spokenAccount` reads a finished row aloud, so both
 * give the same detail. `hasAccountChoice` also decides whether the home heading names the
 * account. Nothing is kept between calls.
 */
import type { DirectoryInvitation, WorkspaceSummary } from '@/domain';
import { nameOverNumber } from '../lines/lineLabels';
import { counted, joinPresent } from '../words/phrases';

type AccountKind = WorkspaceSummary['kind'];
type ListedAccount = Pick<WorkspaceSummary, 'id' | 'name' | 'kind' | 'lineCount' | 'memberCount'>;
type Directory = { workspaces: readonly ListedAccount[]; invitations: readonly unknown[] };
type PersonalLine = { label?: string; number: string };

/** One row of the account switcher. */
export type AccountEntry = Pick<ListedAccount, 'id' | 'name' | 'kind'> & {
  detail: string;
  selected: boolean;
};

const NO_NUMBERS = 'No numbers yet';

export function accountEntries(
  { workspaces }: Pick<Directory, 'workspaces'>,
  shownId: string | undefined,
  /** Absent while they are not known. */
  personalLines: readonly PersonalLine[] | undefined,
): AccountEntry[] {
  // `filter` keeps the given order inside each group, so shared accounts stay in theirs behind the
  // personal ones.
  const personal = workspaces.filter(({ kind }) => kind === 'personal');
  const shared = workspaces.filter(({ kind }) => kind !== 'personal');
  return [...personal, ...shared].map((account) => ({
    id: account.id,
    name: account.name,
    kind: account.kind,
    detail: account.kind === 'personal' ? personalDetail(personalLines) : sharedDetail(account),
    selected: account.id === shownId,
  }));
}

function personalDetail(lines: readonly PersonalLine[] | undefined): string {
  // Unknown lines must not read as having none, so the detail stays empty here, while an empty
  // list gives 'No numbers yet'.
  if (!lines) return '';
  const [first] = lines;
  if (!first) return NO_NUMBERS;
  // Two lines or more are only counted, as '2 lines'. A single one is named: by its label, or
  // without one by its number, as '(415) 555-0100'.
  if (lines.length > 1) return counted(lines.length, 'line');
  return nameOverNumber({ label: first.label ?? '', number: first.number }).title;
}

function sharedDetail({ lineCount, memberCount }: ListedAccount): string {
  const lines = lineCount === 0 ? NO_NUMBERS : counted(lineCount, 'line');
  return `${lines} · ${counted(memberCount, 'member')}`;
}

export function spokenAccount({ name, detail, selected }: AccountEntry): string {
  // For a row that isn't selected the last part is `false`, which `joinPresent` leaves out along
  // with its comma.
  return joinPresent([name, detail, selected && 'current account'], ', ');
}

export function invitationEntry(invitation: Pick<DirectoryInvitation, 'workspaceName' | 'role'>) {
  return {
    title: `Join ${invitation.workspaceName}`,
    detail: `Invited as ${invitation.role === 'admin' ? 'an admin' : 'a member'}`,
  };
}

export function accountSettingsEntry({ kind, name }: Pick<ListedAccount, 'kind' | 'name'>) {
  if (kind === 'personal') return undefined;
  return { title: `${name} settings`, detail: 'Members, numbers, calls' };
}

export function hasAccountChoice({ workspaces, invitations }: Directory): boolean {
  // One invitation is enough beside a single account, since there is then another to join.
  return workspaces.length > 1 || invitations.length > 0;
}

export function homeHeading(directory: Directory, selected: { name: string }): string {
  return hasAccountChoice(directory) ? selected.name : 'Home';
}

const ownershipFilters = ['All', 'Mine', 'Unassigned'] as const;

export function accountHomeFilters(kind: AccountKind) {
  return kind === 'business' ? ownershipFilters : undefined;
}
