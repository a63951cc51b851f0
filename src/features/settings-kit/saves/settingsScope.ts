/*
 * Tells a settings page whose settings it shows and whether this person may change them.
 * `useSettingsScope` derives both from the selected account, and `withReadOnlyNote` appends the
 * reason to a text where they may not.
 */
import { useMemo } from 'react';
import { type AccountSummary, useSharedWorkspaces } from '@/data';
import { canChangeAccountSettings } from '@/domain';
import { joinPresent } from '@/presentation';

/** Whose settings are shown, and whether this person may change them. */
export type SettingsScope = {
  shared: boolean;
  accountName: string;
  /** Absent for Personal. */
  account?: Pick<AccountSummary, 'id' | 'name' | 'kind'>;
  readOnly: boolean;
  readOnlyNote?: string;
};

export function useSettingsScope(): SettingsScope {
  const { id, kind, name, role } = useSharedWorkspaces().selected;
  return useMemo(() => {
    const shared = kind !== 'personal';
    // A personal account is never read-only; in a shared one the role decides.
    const readOnly = shared && !canChangeAccountSettings({ role });
    return {
      shared,
      accountName: name,
      account: shared ? { id, name, kind } : undefined,
      readOnly,
      readOnlyNote: readOnly ? `${name}'s owners and admins set this.` : undefined,
    };
  }, [id, kind, name, role]);
}

export function withReadOnlyNote(
  text: string | undefined,
  { readOnlyNote }: Pick<SettingsScope, 'readOnlyNote'>,
): string | undefined {
  // An empty result becomes undefined, so that callers see no text at all.
  return joinPresent([text, readOnlyNote], '\n\n') || undefined;
}
