/*
 * Chooses the title of the rules page: the line's name with its number and audience where one line
 * can be singled out, otherwise a general title with the account's name. The account goes along in
 * both cases.
 */
import { formatVizezNumber, type WorkspaceLine, type WorkspaceOverview } from '@/domain';
import type { MarkedAccount } from '@/features/settings-kit';
import { accountNumbers, joinPresent, lineDisplayName, numberAudience } from '@/presentation';
import type { Heading } from '../header/LineHeaderTitle';

export const rulesTitle = 'Who it answers for';

type SharedLines = {
  lines: readonly WorkspaceLine[];
  overview: WorkspaceOverview | null;
  /** The line that the page was opened for. */
  lineId?: string;
};

/** The rules are the whole account's, but its members think of them as those of a number. */
export function rulesHeading(account: MarkedAccount, shared: SharedLines): Heading {
  const { overview } = shared;
  const line = headingLine(shared);
  if (!line) return { title: rulesTitle, subtitle: account.name, account };
  // Without an overview the audience is unknown, and the subtitle has just the number to show.
  const audience = overview ? numberAudience(overview, line.id) : undefined;
  const subtitle = joinPresent([formatVizezNumber(line.number), audience]);
  return { title: lineDisplayName(line), subtitle, account };
}

function headingLine({ lines, overview, lineId }: SharedLines) {
  // A missing or unmatched lineId falls back to the sole line, if there is exactly one.
  const named = lines.find(({ id }) => id === lineId) ?? onlyOne(lines);
  if (named || !overview) return named;
  // As a last resort the overview is searched, and it too must hold exactly one number with shared
  // reach.
  return onlyOne(accountNumbers(overview).filter(({ reach }) => reach === 'shared'))?.line;
}

/**
 * Gives undefined for none and for several, so a heading never picks one of several lines
 * arbitrarily.
 */
const onlyOne = <Item>(items: readonly Item[]) => (items.length === 1 ? items[0] : undefined);
