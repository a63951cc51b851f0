import { useTokens } from '../theme';
import { Sheet } from './Sheet';
import { SheetItem } from './SheetItem';
import { useActOnceHidden } from './useActOnceHidden';

export type MenuAction = {
  /** Tells the action apart from the others of its menu. */
  label: string;
  detail?: string;
  destructive?: boolean;
  onPress: () => void;
};

export type ActionMenuProps = {
  /** The menu is shown while it has one. */
  title?: string;
  actions: readonly MenuAction[];
  onClose: () => void;
};

/** A sheet of things to do. It closes first, and then acts. */
export function ActionMenu({ title, actions, onClose }: ActionMenuProps) {
  const { hex } = useTokens();
  const { choose, act } = useActOnceHidden(Boolean(title));
  return (
    <Sheet title={title} onClose={onClose} onHidden={act} role="menu">
      {actions.map(({ label, detail, destructive, onPress }) => (
        <SheetItem
          key={label}
          role="menuitem"
          label={label}
          detail={detail}
          tone={destructive ? hex.destructive : undefined}
          onPress={() => {
            onClose();
            choose(onPress);
          }}
        />
      ))}
    </Sheet>
  );
}
