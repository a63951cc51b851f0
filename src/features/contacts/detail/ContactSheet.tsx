import { View } from 'react-native';
import type { WorkspaceContact } from '@/domain';
import { SegmentedSurface, useTokens } from '@/ui';
import { useVizezState, useWorkspaceSelector } from '@/workspace';
import { AndroidContactDetail, type CardFrameProps } from './AndroidContactDetail';

/** The selected contact, as the body of a sheet. */
export function ContactSheet() {
  const contact = useWorkspaceSelector((workspace) => workspace.detailContact);
  return contact ? <ContactDetails detailContact={contact} /> : null;
}

function ContactDetails({ detailContact: { id } }: { detailContact: WorkspaceContact }) {
  const identity = useVizezState((vizez) => vizez.workspaceIdentity);
  return <AndroidContactDetail key={`${identity}:${id}`} contactId={id} Frame={SheetFrame} />;
}

/** The sheet scrolls by itself, and its header has no room for actions. */
function SheetFrame({ headerActions, children }: CardFrameProps) {
  return (
    <View>
      {headerActions}
      <SegmentedSurface value={useTokens().colors.groupedBackground}>{children}</SegmentedSurface>
    </View>
  );
}
