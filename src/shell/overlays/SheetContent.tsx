import type { ReactNode } from 'react';
import { AddContactSheet } from '@/contacts/AddContactSheet';
import { MatchesSheet } from '@/contacts/MatchesSheet';
import { useWorkspace, type WorkspaceSheet } from '@/data/WorkspaceProvider';
import { AssistantComposerSheet } from '@/dialer/AssistantComposerSheet';
import { DialSheet } from '@/dialer/DialSheet';
import { NumberSheet } from '@/numbers/NumberSheet';
import { PortSheet } from '@/numbers/PortSheet';
import type { NumberSelection } from '@/numbers/useNumberSheetSelection';
import { AccountSheet } from '@/settings/accounts/AccountSheet';
import { MessageSheet } from '@/threads/MessageSheet';

type SheetContentProps = { sheet: WorkspaceSheet; numberSelection: NumberSelection };

export function SheetContent({ sheet, numberSelection }: SheetContentProps): ReactNode {
  const { contactDetails } = useWorkspace();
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
      return contactDetails;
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
