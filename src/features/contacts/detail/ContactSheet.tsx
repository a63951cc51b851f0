// No screen opens this sheet: a contact has a page.

import { View } from 'react-native';
import type { OwnerContactReplica } from '@/domain';
import { SegmentedSurface, useTokens } from '@/ui';
import { useVizezState, useWorkspaceSelector } from '@/workspace';
import { AndroidContactDetail, type CardFrameProps } from './AndroidContactDetail';

/** The selected contact, as the body of a sheet. */
export function ContactSheet() {
  const contact = useWorkspaceSelector((workspace) => workspace.detailContact);
  return contact ? <ContactDetails detailContact={contact} /> : null;
}

function ContactDetails({ detailContact: { id } }: { detailContact: OwnerContactReplica }) {
  const identity = useVizezState((vizez) => vizez.workspaceIdentity);
  return <AndroidContactDetail key={`${identity}:${id}`} contactId={id} Frame={SheetFrame} />;
}

/** The sheet scrolls by itself, and its header has no room for actions. */
function SheetFrame({ headerActions, children }: CardFrameProps) {
  return (
    <View>
      {/* In line with the header's close button. */}
      <View style={{ marginEnd: -14 }}>{headerActions}</View>
      <SegmentedSurface value={useTokens().colors.groupedBackground}>{children}</SegmentedSurface>
    </View>
  );
}
