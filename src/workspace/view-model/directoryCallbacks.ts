/*
 * Binds the contacts list to the sheet, navigation and calling actions. Calling, texting and
 * asking share one step that finds the contact's number; the first two also look up the line last
 * used with it.
 */
import { router } from 'expo-router';
import { canonicalVizezNumber, firstNumberText, type NumberBearingContact } from '@/domain';
import { countriesOf } from '@/presentation';
import { newestLineWith, voiceLine, type CallingActions } from './callingActions';
import type { NavigationActions } from './navigationActions';
import type { SheetActions } from './sheetActions';
import type { ViewContext } from './viewState';

type Actions = SheetActions &
  NavigationActions &
  CallingActions & { importContacts(): Promise<void> };

/** What the rows and buttons of the contacts list do. */
export function directoryCallbacks({ vizez, state, drafts }: ViewContext, actions: Actions) {
  // A contact without a number does nothing, and a number that has no canonical form is passed on
  // as saved. The result is dropped, so an action has to tell its own failures.
  const withNumber = (act: (number: string) => unknown) => (contact: NumberBearingContact) => {
    const saved = firstNumberText(contact);
    // Read here, for the line that it is called from may be in another country.
    if (saved) void act(canonicalVizezNumber(saved, countriesOf(vizez)) ?? saved);
  };
  return {
    select: actions.showContact,
    new() {
      drafts.startContact();
      actions.open('add-contact');
    },
    duplicates: () => actions.open('matches'),
    import() {
      // Does nothing on a personal phone, or while an import is still running.
      if (!vizez.personal && !state.get().importing) void actions.importContacts();
    },
    settings: () => router.push('/settings'),
    call: withNumber((number) =>
      actions.callContact(number, voiceLine(vizez, newestLineWith(vizez, number))?.id),
    ),
    message: withNumber((number) =>
      actions.openConversation(number, newestLineWith(vizez, number)),
    ),
    ask: withNumber(actions.askAssistant),
  };
}
