/*
 * Shows sheets, menus and snackbars, opened by buttons on one page. A single `open` value names
 * the sheet that is up, so two can't be asked for at once; each sheet works out from it whether to
 * show, and closing sets it back to undefined. Picks from the anchored menu and from the action
 * sheet both run through `choose`, which records them for the text on the page. The sheets and the
 * snackbar host sit beside the page in the outer view, not inside it.
 */
import { useRef, useState } from 'react';
import {
  ActionMenu,
  Button,
  copyText,
  DynamicTextInput,
  GroupedRow,
  MaterialSheet,
  MenuView,
  Pill,
  Sheet,
  SheetItem,
  showSnackbar,
  SnackbarHost,
  T,
  type MenuViewAction,
  type MenuViewHandle,
} from '@/ui';
import { View } from 'react-native';
import { Example, KitPage } from '../KitPage';

function ignore() {}

/**
 * Covers the kinds of entry a menu can hold: checked and unchecked, disabled, a nested submenu, an
 * inline group and a destructive one. 'Rename' has no id, yet `choose` tests for that word, so it
 * depends on the menu reporting the title of such an entry.
 */
const lineMenu: MenuViewAction[] = [
  { id: 'work', title: 'Work', state: 'on' },
  { id: 'home', title: 'Home', state: 'off' },
  { id: 'old', title: 'Old number', attributes: { disabled: true } },
  {
    title: 'Ring for',
    subactions: [{ title: '15 seconds' }, { title: '20 seconds', state: 'on' }],
  },
  { title: 'Line', displayInline: true, subactions: [{ title: 'Rename' }, { title: 'Share' }] },
  { id: 'release', title: 'Release', attributes: { destructive: true } },
];

export default function Overlays() {
  // Lets code open the menu. The trigger's 'activate' accessibility action calls `show()` through
  // it, so the menu can be opened without a touch on the pill.
  const menu = useRef<MenuViewHandle>(null);
  // Undefined means that no sheet is open. `ActionMenu` and `Sheet` are told so by a missing
  // title, while each `MaterialSheet` gets a `shown` flag; a new sheet needs its own name in this
  // union.
  const [open, setOpen] = useState<'actions' | 'choice' | 'long' | 'docked' | 'pages'>();
  // Counts from 1. `onBack` is passed only above page 1, so the first page has no step back. The
  // reset hangs on `onHidden` and not on `onClose`, which keeps it apart from the request to
  // close. Each page has three lines per page number, so going from page 1 to page 2 grows the
  // text from three lines to six and gives `animateSize` a change to animate.
  const [page, setPage] = useState(1);
  // The radio items compare their name with this, so exactly one is checked. 'Warm' is disabled,
  // to show an item that can't be picked.
  const [voice, setVoice] = useState('Calm');
  const [chosen, setChosen] = useState('nothing');
  const [naming, setNaming] = useState(false);
  const close = () => setOpen(undefined);
  // 'Rename' mounts the name input, which takes the focus as it appears, and a different choice
  // removes it. The snackbar's Undo sets `chosen` directly, so it leaves the input as it was.
  const choose = (choice: string) => {
    setChosen(choice);
    setNaming(choice === 'Rename');
  };
  return (
    <View style={{ flex: 1 }}>
      <KitPage title="Sheets, menus and notices">
        <Example title="Sheets">
          <Button label="Actions" secondary onPress={() => setOpen('actions')} />
          <Button label="Choice" secondary onPress={() => setOpen('choice')} />
          <Button label="Long" secondary onPress={() => setOpen('long')} />
          <Button label="With a footer" secondary onPress={() => setOpen('docked')} />
          <Button label="Pages" secondary onPress={() => setOpen('pages')} />
        </Example>
        <Example title="Menu">
          <MenuView
            ref={menu}
            actions={lineMenu}
            onPressAction={({ nativeEvent }) => choose(nativeEvent.event)}
          >
            <View
              accessible
              role="button"
              aria-label="Choose a line"
              accessibilityActions={[{ name: 'activate' }]}
              onAccessibilityAction={() => menu.current?.show()}
            >
              <Pill label="Work" icon="briefcase" />
            </View>
          </MenuView>
          <T color="labelSecondary">Chosen: {chosen}</T>
          {naming && <DynamicTextInput autoFocus aria-label="Name" placeholder="Name" />}
        </Example>
        <Example title="Notices">
          <Button
            label="Notice"
            secondary
            onPress={() => showSnackbar({ message: 'Number copied' })}
          />
          <Button
            label="With an action"
            secondary
            onPress={() =>
              showSnackbar({
                message: 'Follow-up done.',
                action: { label: 'Undo', onPress: () => setChosen('undo') },
              })
            }
          />
          <Button
            label="Long"
            secondary
            onPress={() =>
              showSnackbar({
                message: 'You now see the calls of the account that you were invited to.',
                action: { label: 'Back to Family and friends', onPress: ignore },
              })
            }
          />
          <Button
            label="Copy"
            secondary
            onPress={() => void copyText('+14155550121', { confirmation: 'Number copied' })}
          />
        </Example>
      </KitPage>
      <ActionMenu
        title={open === 'actions' ? 'Ann Lee' : undefined}
        onClose={close}
        actions={[
          { label: 'Call', detail: '+1 415 555 0121', onPress: () => choose('Call') },
          { label: 'Rename', onPress: () => choose('Rename') },
          { label: 'Block', destructive: true, onPress: () => choose('Block') },
        ]}
      />
      <Sheet title={open === 'choice' ? 'Voice' : undefined} onClose={close} role="radiogroup">
        {['Calm', 'Bright', 'Warm'].map((name) => (
          <SheetItem
            key={name}
            role="radio"
            label={name}
            detail={name === 'Calm' ? 'Unhurried and low' : undefined}
            disabled={name === 'Warm'}
            checked={voice === name}
            onPress={() => {
              // The pick is stored and the sheet closed in the same press, so there is no separate
              // step to confirm it.
              setVoice(name);
              close();
            }}
          />
        ))}
      </Sheet>
      <MaterialSheet shown={open === 'long'} onClose={close} role="none" label="Countries">
        <ManyRows />
      </MaterialSheet>
      <MaterialSheet
        shown={open === 'docked'}
        onClose={close}
        role="none"
        label="Assistant call"
        footer={<Button label="Start the call" fill size="m" onPress={close} />}
      >
        <ManyRows />
      </MaterialSheet>
      <MaterialSheet
        shown={open === 'pages'}
        onClose={close}
        onBack={page > 1 ? () => setPage(page - 1) : undefined}
        onHidden={() => setPage(1)}
        role="none"
        label="Pages"
        animateSize
      >
        <View style={{ gap: 16 }}>
          <T variant="titleLarge">Page {page}</T>
          {Array.from({ length: page * 3 }, (_, line) => (
            <T key={line}>Each page is longer than the one before.</T>
          ))}
          <Button label="Next page" fill onPress={() => setPage(page + 1)} />
        </View>
      </MaterialSheet>
      <SnackbarHost />
    </View>
  );
}

/**
 * Fills both the long sheet and the one with a footer, so the two can be compared with equal
 * content. The 29 in `last` is the row count less one and has to change with it, or the wrong row
 * is drawn as the end of the group.
 */
function ManyRows() {
  return (
    <View style={{ gap: 2 }}>
      {Array.from({ length: 30 }, (_, index) => (
        <GroupedRow
          key={index}
          first={index === 0}
          last={index === 29}
          title={`Country ${index + 1}`}
          value={`+${index + 1}`}
          onPress={ignore}
        />
      ))}
    </View>
  );
}
