import { createContext, useContext, useMemo, useState, type ReactNode } from 'react';
import type { Role } from 'react-native';
import { haptics } from '@/platform/haptics';

type Scope = { title?: string; chosen: string | null; open: boolean };

const Choice = createContext<{ chosen: string | null; choose: (label: string) => void }>({
  chosen: null,
  choose: () => {},
});

/**
 * Remembers what the owner picked in a sheet, so that the pick shows at once and until the sheet is
 * gone, whatever becomes of the value behind it.
 */
export function SheetChoiceScope({ title, children }: { title?: string; children?: ReactNode }) {
  const [held, hold] = useState<Scope>({ title, chosen: null, open: Boolean(title) });
  const scope = scopeFor(held, title);
  if (scope !== held) hold(scope);
  const { chosen } = scope;
  const choice = useMemo(
    () => ({ chosen, choose: (label: string) => hold((now) => ({ ...now, chosen: label })) }),
    [chosen],
  );
  return <Choice value={choice}>{children}</Choice>;
}

/** A sheet that opens, opens again or changes its title starts without a pick. */
function scopeFor(scope: Scope, title: string | undefined): Scope {
  if (!title) return scope.open ? { ...scope, open: false } : scope;
  return scope.open && scope.title === title ? scope : { title, chosen: null, open: true };
}

export type SheetItemChoice = {
  label: string;
  role: Role;
  checked?: boolean;
  onPress: () => void;
};

/** Whether an item of a sheet is checked, and what a press on it does. */
export function useSheetItem({ label, role, checked = false, onPress }: SheetItemChoice) {
  const { chosen, choose } = useContext(Choice);
  const shownChecked = chosen === null ? checked : chosen === label;
  const press = () => {
    if (role === 'radio' && !shownChecked) {
      haptics.select();
      choose(label);
    }
    onPress();
  };
  return { checked: shownChecked, press };
}
