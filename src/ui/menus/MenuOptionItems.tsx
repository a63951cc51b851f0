import { MenuCheck, MenuItem } from './MenuItem';

export type MenuOption = { key: string; label: string; selected: boolean };

/** One item for each option, for a menu that its caller closes in `choose`. */
export function MenuOptionItems<Option extends MenuOption>({
  options,
  choose,
}: {
  options: readonly Option[];
  choose: (option: Option) => void;
}) {
  return options.map((option) => (
    <MenuItem
      key={option.key}
      label={option.label}
      trailing={option.selected && <MenuCheck />}
      onPress={() => choose(option)}
    />
  ));
}
