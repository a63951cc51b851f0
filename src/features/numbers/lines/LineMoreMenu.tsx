// No screen places this; the kit shows it.

import { useRef } from 'react';
import { Pressable } from '@/platform/pressable';
import { Icon, MenuView, type MenuViewHandle } from '@/ui';

type LineMoreMenuProps = {
  /** As it is shown. */
  number: string;
  /**
   * Both callbacks only report the choice; the menu neither renames nor removes anything, nor does
   * it ask for confirmation.
   */
  onRename: () => void;
  onRemove: () => void;
};

export function LineMoreMenu({ number, onRename, onRemove }: LineMoreMenuProps) {
  // Lets the button inside the menu open it through show().
  const menu = useRef<MenuViewHandle>(null);
  // The event is the id of the chosen action. Whatever isn't 'rename' runs onRemove, so a further
  // action needs its own branch before it is added to the list.
  return (
    <MenuView
      ref={menu}
      actions={[
        { id: 'rename', title: 'Rename line', image: 'pencil' },
        {
          id: 'remove',
          title: `Remove ${number}`,
          image: 'trash',
          attributes: { destructive: true },
        },
      ]}
      onPressAction={({ nativeEvent: { event } }) => (event === 'rename' ? onRename : onRemove)()}
    >
      <Pressable
        role="button"
        aria-label={`More options for ${number}`}
        onPress={() => menu.current?.show()}
        style={{ minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' }}
      >
        <Icon name="ellipsis-horizontal" />
      </Pressable>
    </MenuView>
  );
}
