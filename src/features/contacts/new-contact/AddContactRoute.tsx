/*
 * Shows the new contact form in a native sheet titled "New contact".
 */
import { SheetRoute } from '@/features/dialer';
import { AddContactSheet } from './AddContactSheet';

export function AddContactRoute() {
  return (
    <SheetRoute sheet="add-contact" title="New contact" native>
      <AddContactSheet />
    </SheetRoute>
  );
}
