/*
 * Builds a dropdown menu, with menus nested in it, from a tree of plain action objects. `MenuView`
 * keeps the open state of the outer menu and passes a `choose` callback down the tree. A chosen
 * item calls it with its id or title; each submenu on the way closes itself and passes the event
 * on, until the top reports it and closes the outer menu. A press on the children or a call of
 * `show` opens it.
 */
import { Fragment, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { Image, type ImageSourcePropType, type StyleProp, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { T } from '../text';
import { useTokens } from '../theme';
import { DropdownMenu } from './DropdownMenu';
import { MenuDivider, MenuItem } from './MenuItem';

export type MenuViewAction = {
  /** Reported when the item is chosen; the title stands in for it. */
  id?: string;
  title: string;
  /** Drawn before the title. A name is for platforms with icons of their own. */
  image?: ImageSourcePropType | string;
  /**
   * Tints the image; without it a destructive action uses the error colour, and others the theme's
   * colour for icons.
   */
  imageColor?: string;
  titleColor?: string;
  /**
   * Only "on" draws a check mark, and only for an action without subactions; "off" and "mixed"
   * look the same as no state.
   */
  state?: 'on' | 'off' | 'mixed';
  attributes?: { destructive?: boolean; disabled?: boolean; hidden?: boolean };
  subactions?: readonly MenuViewAction[];
  /** Shows the subactions in place instead of in a menu of their own. */
  displayInline?: boolean;
};

export type MenuViewHandle = { show: () => void };

export type MenuViewProps = {
  ref?: Ref<MenuViewHandle>;
  actions: readonly MenuViewAction[];
  onPressAction?: (event: { nativeEvent: { event: string } }) => void;
  onOpenMenu?: () => void;
  onCloseMenu?: () => void;
  shouldOpenOnLongPress?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** What opens the menu. It says itself what it is; `show` opens the menu for it. */
  children?: ReactNode;
};

/** A dropdown menu from plain data, around the view that opens it. */
export function MenuView({
  ref,
  actions,
  onPressAction,
  onOpenMenu,
  onCloseMenu,
  shouldOpenOnLongPress = false,
  style,
  testID,
  children,
}: MenuViewProps) {
  const [isOpen, setOpen] = useState(false);
  // The state last asked for, known at once, while `isOpen` changes only with the next render. Two
  // calls of `show` in a row would both still see `isOpen` as false; here the second finds true
  // and stops, so `onOpenMenu` runs once.
  const wanted = useRef(false);
  const turn = (open: boolean) => {
    if (wanted.current === open) return;
    wanted.current = open;
    setOpen(open);
    (open ? onOpenMenu : onCloseMenu)?.();
  };
  const open = () => turn(true);
  const close = () => turn(false);
  // Without a dependency list the handle is renewed after each render, so `show` calls the current
  // `onOpenMenu`.
  useImperativeHandle(ref, () => ({ show: open }));
  return (
    <DropdownMenu
      open={isOpen}
      onDismiss={close}
      style={style}
      testID={testID}
      anchor={
        <Pressable
          accessible={false}
          tabIndex={-1}
          android_disableSound
          onPress={shouldOpenOnLongPress ? undefined : open}
          onLongPress={shouldOpenOnLongPress ? open : undefined}
        >
          {children}
        </Pressable>
      }
    >
      <MenuActions
        actions={actions}
        choose={(event) => {
          // The choice is reported before the closing, so a caller gets "Home" first and
          // `onCloseMenu` after it.
          onPressAction?.({ nativeEvent: { event } });
          close();
        }}
      />
    </DropdownMenu>
  );
}

type Choose = (event: string) => void;

/**
 * Calls itself for inline groups, which share the `choose` of the menu around them because they
 * have no menu of their own to close.
 */
function MenuActions({ actions, choose }: { actions: readonly MenuViewAction[]; choose: Choose }) {
  return actions
    .filter(({ attributes }) => !attributes?.hidden)
    .map((action) => {
      // Both the React key and the reported event: `{ id: 'work', title: 'Work' }` gives "work",
      // `{ title: 'Home' }` gives "Home". Siblings with the same title therefore need different
      // ids.
      const key = action.id ?? action.title;
      // An empty list counts as no subactions, so such an action can still be chosen. One with
      // subactions only leads to them and is never reported itself.
      if (!action.subactions?.length) {
        return <ActionItem key={key} action={action} onPress={() => choose(key)} checkable />;
      }
      if (!action.displayInline) return <Submenu key={key} action={action} choose={choose} />;
      return (
        <Fragment key={key}>
          <MenuDivider />
          <MenuActions actions={action.subactions} choose={choose} />
          <MenuDivider />
        </Fragment>
      );
    });
}

/**
 * Keeps its own open state, apart from `MenuView`, so opening or dismissing it doesn't call
 * `onOpenMenu` or `onCloseMenu`.
 */
function Submenu({ action, choose }: { action: MenuViewAction; choose: Choose }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <DropdownMenu
      open={isOpen}
      onDismiss={() => setOpen(false)}
      anchor={<ActionItem action={action} onPress={() => setOpen(true)} />}
    >
      <MenuActions
        actions={action.subactions ?? []}
        choose={(event) => {
          // Closes this menu before passing the event outwards, so nested menus close from the
          // inside out.
          setOpen(false);
          choose(event);
        }}
      />
    </DropdownMenu>
  );
}

function ActionItem({
  action: { title, titleColor, image, imageColor, state, attributes },
  onPress,
  checkable = false,
}: {
  action: MenuViewAction;
  onPress: () => void;
  checkable?: boolean;
}) {
  const { material } = useTokens();
  // Colours both title and image of a destructive action, unless the action names its own colours.
  const warning = attributes?.destructive ? material.error : undefined;
  return (
    <MenuItem
      label={title}
      color={titleColor ?? warning}
      disabled={attributes?.disabled}
      onPress={onPress}
      leading={
        image != null &&
        typeof image !== 'string' && (
          <Image
            source={image}
            style={{ width: 24, height: 24 }}
            tintColor={imageColor ?? warning ?? material.onSurfaceVariant}
          />
        )
      }
      trailing={checkable && state === 'on' && <T variant="labelLarge">✓</T>}
    />
  );
}
