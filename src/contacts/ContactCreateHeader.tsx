import { SheetHeader } from '@/shell/SheetHeader';

/** The head of a new contact that is written in a sheet. */
export function ContactCreateHeader({ title, onCancel }: { title: string; onCancel: () => void }) {
  return <SheetHeader title={title} onClose={onCancel} />;
}
