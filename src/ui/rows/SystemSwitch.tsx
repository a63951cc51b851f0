import { Switch } from 'react-native';
import { flip } from './flip';
import type { RowToggle } from './rowRules';

/**
 * The platform's own switch, for the rows of platforms that have no Material one. No screen of the
 * phone places it.
 */
export function SystemSwitch({ label, ...toggle }: RowToggle & { label: string }) {
  return (
    <Switch
      aria-label={label}
      value={toggle.value}
      disabled={toggle.disabled}
      onValueChange={(next) => flip(toggle, next)}
    />
  );
}
