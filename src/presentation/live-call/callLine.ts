/*
 * Builds the short and full wording for the line of a call, each after the account name if there
 * is one, with the line's mark. Without a known line the wording is "Current call" and there is no
 * mark.
 */
import { type KnownLine, lineDisplayName, lineIdentity } from '../lines/lineLabels';
import { lineMark, type LineMark } from '../lines/lineMark';
import { joinPresent } from '../words/phrases';

export type CallLine = { label: string; fullLabel: string; mark?: LineMark };

/** The line that a call is on, after the name of its shared account. */
export function callLine(line: KnownLine | undefined, accountName?: string): CallLine {
  const inAccount = (name: string) => joinPresent([accountName, name]);
  if (!line) return { label: inAccount('Current call'), fullLabel: inAccount('Current call') };
  return {
    label: inAccount(lineDisplayName(line)),
    fullLabel: inAccount(lineIdentity(line)),
    mark: lineMark(line, accountName ? { name: accountName } : undefined),
  };
}
