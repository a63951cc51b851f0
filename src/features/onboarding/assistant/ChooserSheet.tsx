import { Sheet, SheetItem } from '@/ui';

export type Chooser = {
  title: string;
  items: readonly {
    label: string;
    detail?: string;
    checked: boolean;
    disabled?: boolean;
    onChoose: () => void;
  }[];
};

export type OpenChooser = (chooser: Chooser) => void;

/** Shown while it has a chooser. The sheet itself keeps the last one in place as it slides away. */
export function ChooserSheet({ chooser, onClose }: { chooser?: Chooser; onClose: () => void }) {
  return (
    <Sheet role="radiogroup" title={chooser?.title} onClose={onClose}>
      {chooser?.items.map(({ onChoose, ...item }) => (
        <SheetItem
          key={item.label}
          {...item}
          role="radio"
          onPress={() => {
            onClose();
            if (!item.checked) onChoose();
          }}
        />
      ))}
    </Sheet>
  );
}
