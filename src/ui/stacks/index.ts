export { navigationTheme } from './navigationTheme';
export { scrolledBarStyle, type PageColor } from './pageColors';
export * from './returnFromSearch';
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
