import { useMemo } from 'react';
import { useSelectedAccount } from '@/data';
import { lineIdentity, lineMark, type KnownLine, type LineMark } from '@/presentation';

export type LineAccount = { id: string; name: string };

export type PickerLine = KnownLine & { sms?: boolean };

/** An entry of a picker of lines to text from. */
export type LineChoice = {
  id: string;
  title: string;
  mark: LineMark;
  selected: boolean;
  disabled: boolean;
};

/** The shared account whose lines are shown. Personal has none. */
export function useLineAccount(): LineAccount | undefined {
  const { kind, id, name } = useSelectedAccount() ?? {};
  return useMemo(
    () => (kind !== 'personal' && id && name ? { id, name } : undefined),
    [kind, id, name],
  );
}

/** The current line is never disabled: a thread on a line that can't text still shows it as chosen. */
export function lineChoices(
  lines: readonly PickerLine[],
  selectedId: string | undefined,
  account?: LineAccount,
): LineChoice[] {
  return lines.map((line) => ({
    id: line.id,
    title: lineIdentity(line),
    mark: lineMark(line, account),
    selected: line.id === selectedId,
    disabled: line.sms === false && line.id !== selectedId,
  }));
}

export function useLineChoices(lines: readonly PickerLine[], currentId: string | undefined) {
  const account = useLineAccount();
  return useMemo(() => {
    const choices = lineChoices(lines, currentId, account);
    return { choices, current: choices.find(({ selected }) => selected) };
  }, [lines, currentId, account]);
}
