import type { ReactNode } from 'react';
import { AddContactSheet } from '@/features/contacts/AddContactSheet';
import { ContactSheet } from '@/features/contacts/ContactSheet';
import { MatchesSheet } from '@/features/contacts/MatchesSheet';
import type { WorkspaceSheet } from '@/workspace';
import { AssistantComposerSheet } from '@/features/dialer/AssistantComposerSheet';
import { DialSheet } from '@/features/dialer/DialSheet';
import { NumberSheet } from '@/features/numbers/NumberSheet';
import { PortSheet } from '@/features/numbers/PortSheet';
import type { NumberSelection } from '@/features/numbers/useNumberSheetSelection';
import { AccountSheet } from '@/features/settings/accounts/AccountSheet';
import { MessageSheet } from '@/features/threads/MessageSheet';

type SheetContentProps = { sheet: WorkspaceSheet; numberSelection: NumberSelection };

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
      return <NumberSheet selection={numberSelection} />;
    case 'account':
      return <AccountSheet />;
    case 'add-contact':
      return <AddContactSheet />;
  }
}
