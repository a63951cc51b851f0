import { SheetHeader } from '@/ui';

/** The head of a new contact that is written in a sheet. */
export function ContactCreateHeader({ title, onCancel }: { title: string; onCancel: () => void }) {
  return <SheetHeader title={title} onClose={onCancel} />;
}
