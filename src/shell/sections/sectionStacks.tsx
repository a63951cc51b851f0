import { Stack } from 'expo-router';
import {
  arrowListeners,
  assistantStackRoutes,
  contactsStackRoutes,
  inboxStackRoutes,
  searchStackRoutes,
  type StackRoutes,
  useStackScreenOptions,
} from '@/ui/stacks';

export const InboxStack = stackOf(inboxStackRoutes);
export const ContactsStack = stackOf(contactsStackRoutes);
export const KeypadStack = stackOf();
export const SearchStack = stackOf(searchStackRoutes);
export const AssistantStack = stackOf(assistantStackRoutes);

/** A link to a screen of a section finds the section's first screen beneath it. */
export const sectionStackSettings = { anchor: 'index' };

function stackOf(routes?: StackRoutes) {
  return function SectionStack() {
    return <Stack screenOptions={useStackScreenOptions(routes)} screenListeners={arrowListeners} />;
  };
}
