/*
 * Turns the name of the open sheet into the component that fills it. SheetPanel puts the result
 * inside its ScrollView, between the header and any form error, so these components bring no
 * handle, title or close button. Apart from the number sheet they take no props.
 */
import type { ReactNode } from 'react';
import { AddContactSheet } from '@/features/contacts/new-contact/AddContactSheet';
import { ContactSheet } from '@/features/contacts/detail/ContactSheet';
import { MatchesSheet } from '@/features/contacts/duplicates/MatchesSheet';
import type { WorkspaceSheet } from '@/workspace';
import { AssistantComposerSheet } from '@/features/dialer/composer/AssistantComposerSheet';
import { DialSheet } from '@/features/dialer/keypad/DialSheet';
import { NumberSheet } from '@/features/numbers/sheet/NumberSheet';
import { PortSheet } from '@/features/numbers/transfers/PortSheet';
import type { NumberSelection } from '@/features/numbers/sheet/useNumberSheetSelection';
import { AccountSheet } from '@/features/settings/accounts/account-sheet/AccountSheet';
import { MessageSheet } from '@/features/threads/MessageSheet';

/**
 * `sheet` is never null here: SheetHost draws the panel only when it holds a sheet name.
 */
type SheetContentProps = { sheet: WorkspaceSheet; numberSelection: NumberSelection };

/**
 * Nothing opens "contact" and "account" on a phone. "assistant" and "add-contact" are opened as pages,
 * by `sheetRoutePaths`.
 */
export function SheetContent({ sheet, numberSelection }: SheetContentProps): ReactNode {
  switch (sheet) {
    case 'dial':
      return <DialSheet />;
    case 'assistant':
      return <AssistantComposerSheet />;
    case 'port':
      return <PortSheet />;
    case 'message':
      return <MessageSheet />;
    case 'contact':
      return <ContactSheet />;
    case 'matches':
      return <MatchesSheet />;
    case 'number':
      // The selection is created in SheetHost and handed down, because the title and the shortlist
      // dock outside this component depend on the same state.
      return <NumberSheet selection={numberSelection} />;
    case 'account':
      return <AccountSheet />;
    case 'add-contact':
      return <AddContactSheet />;
  }
}
