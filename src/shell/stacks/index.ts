export { navigationTheme } from './navigationTheme';
export { scrolledBarStyle, type PageColor } from './pageColors';
export {
  AssistantStack,
  ContactsStack,
  InboxStack,
  KeypadStack,
  SearchStack,
  sectionStackSettings,
} from './sectionStacks';
export {
  contactsStackRoutes,
  rootRoutes,
  rootStackRoutes,
  type StackRoute,
  type StackRoutes,
} from './stackRoutes';
export { useStackScreenOptions } from './stackScreenOptions';
