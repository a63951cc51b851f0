export { navigationTheme } from './navigationTheme';
export { scrolledBarStyle, type PageColor } from './pageColors';
export { returnFromSearch, returningFromSearch, sectionFocused } from './returnFromSearch';
export {
  assistantStackRoutes,
  contactsStackRoutes,
  inboxStackRoutes,
  searchStackRoutes,
  rootRoutes,
  rootStackRoutes,
  type StackRoute,
  type StackRoutes,
} from './stackRoutes';
export { useStackScreenOptions } from './stackScreenOptions';
export { arrowListeners } from './wayBack';
