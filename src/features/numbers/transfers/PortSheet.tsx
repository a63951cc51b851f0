/*
 * Shows the transfer flow in a personal workspace, and in any other a note to switch first. The
 * key joins account, workspace and transfer, so a change in one of them makes React mount the flow
 * anew with fresh state.
 */
import { useSharedWorkspaces } from '@/data';
import { Button, T } from '@/ui';
import { useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import { PersonalPortSheet } from './PersonalPortSheet';
import { Title } from './steps/portTexts';

export function PortSheet() {
  const { selected } = useSharedWorkspaces();
  const { close } = useWorkspaceActions();
  // What was typed for one transfer never shows in another.
  const flowKey = useWorkspaceSelector(({ vizez, portOrderId }) =>
    JSON.stringify([vizez.account.id, vizez.workspaceIdentity, portOrderId]),
  );
  if (selected.kind === 'personal') return <PersonalPortSheet key={flowKey} />;
  return (
    <>
      <Title>Bring your number to Personal</Title>
      <T>Switch to your Personal account to move an existing number to Zandle.</T>
      <Button fill label="Done" onPress={close} />
    </>
  );
}
