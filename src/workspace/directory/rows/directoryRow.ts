import { formatVizezNumber, type OwnerContactReplica } from '@/domain';
import { contactDisplayDetail, contactDisplayName, type LineMark } from '@/presentation';
import { deepEqual } from '@/state';
import { avatarIdentity, glyphs } from '@/ui';
import type { ContactSummary } from '../summaries/contactSummary';

/** What a row tells of the owner's dealings with the contact. */
export type RowMarks = {
  lineSymbol?: string;
  lineIcon?: LineMark['glyph'];
  lineTone?: LineMark['tone'];
  lineLabel?: string;
  badge?: string;
  badgeTone?: 'warning';
  groupIds?: readonly string[];
  hasFollowUp?: true;
};

export type DirectoryRow = Readonly<
  RowMarks & {
    id: string;
    name: string;
    detail: string;
    searchText: string;
    favorite: boolean;
    number?: string;
    /** The hue of the avatar, where the name has initials. */
    tone?: string;
  }
>;

/** A row's inputs besides the contact, small enough to be compared by value. */
export type RowInputs = { favorite: boolean; subtitle: string; marks: RowMarks };

export function rowInputs(favorite: boolean, summary: ContactSummary | undefined): RowInputs {
  if (!summary) return { favorite, subtitle: '', marks: {} };
  const { subtitle, line, badge, groups, pendingFollowUps } = summary;
  const marks: RowMarks = {
    ...(line && {
      lineSymbol: glyphs[line.glyph].sfFilled,
      lineIcon: line.glyph,
      lineTone: line.tone,
      lineLabel: line.label,
    }),
    ...(badge && { badge, badgeTone: 'warning' }),
    ...(groups.length > 0 && { groupIds: groups.map(({ id }) => id) }),
    ...(pendingFollowUps.length > 0 && { hasFollowUp: true }),
  };
  return { favorite, subtitle, marks };
}

const inputsOf = new WeakMap<DirectoryRow, RowInputs>();

/** The inputs tell most changes, without the texts having to be worked out. */
export function isSameRow(one: DirectoryRow, other: DirectoryRow): boolean {
  return deepEqual(inputsOf.get(one), inputsOf.get(other)) && deepEqual(one, other);
}

/**
 * The texts that hold numbers are worked out when they are read: there is a row for every contact
 * from the launch on, and writing thousands of numbers takes the phone seconds.
 */
export function directoryRow(
  contact: OwnerContactReplica,
  inputs: RowInputs,
  searchTextOf: (contact: OwnerContactReplica) => string,
): DirectoryRow {
  const { id, vizezNumber } = contact;
  const { favorite, subtitle, marks } = inputs;
  const name = contactDisplayName(contact);
  const { initials, hue } = avatarIdentity(name);
  const row = {
    id,
    name,
    get detail() {
      return contactDisplayDetail(contact, subtitle);
    },
    get searchText() {
      return searchTextOf(contact);
    },
    favorite,
  };
  if (vizezNumber) {
    const get = () => formatVizezNumber(vizezNumber);
    Object.defineProperty(row, 'number', { enumerable: true, get });
  }
  inputsOf.set(row, inputs);
  return Object.assign(row, initials ? { tone: hue.name } : {}, marks);
}
