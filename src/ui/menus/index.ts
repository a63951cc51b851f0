export { DropdownMenu, type DropdownMenuProps } from './DropdownMenu';
export { MenuCheck, MenuDivider, MenuItem, type MenuItemProps } from './MenuItem';
export { MenuOptionItems, type MenuOption } from './MenuOptionItems';
export { MenuView, type MenuViewAction, type MenuViewHandle, type MenuViewProps } from './MenuView';
