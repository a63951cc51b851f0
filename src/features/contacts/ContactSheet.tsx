/*
 * Shows a placeholder with the name of the workspace's detail contact, or nothing without one.
 */
import { ScreenPlaceholder } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';

export function ContactSheet() {
  const contact = useWorkspaceSelector((workspace) => workspace.detailContact);
  return contact ? <ScreenPlaceholder name={contact.name} /> : null;
}
