/*
 * Draws the actions at the end of the thread's bar: a call button, and a menu for whatever else is
 * offered. Both depend on the same offers from which `titleRoom` works out the title's width, so a
 * button added here has to be counted there too.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ComposeLineMark, useLineChoices } from '@/features/lines';
import {
  DropdownMenu,
  Glyph,
  GlyphButton,
  MenuCheck,
  MenuDivider,
  MenuItem,
  useTokens,
} from '@/ui';
import { offersLines, offersMenu, type BarOffers } from './barParts';

export function BarActions(offers: BarOffers) {
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center' }}>
      {offers.onCall && <GlyphButton onceSeen label="Call" glyph="call" onPress={offers.onCall} />}
      {offersMenu(offers) && <OverflowMenu {...offers} />}
    </View>
  );
}

/**
 * `open` is kept here, so the menu's state is lost if the offers run out and it is unmounted.
 */
function OverflowMenu(offers: BarOffers) {
  const { onAssistant, contact, lineChoice } = offers;
  const { material } = useTokens();
  const [open, setOpen] = useState(false);
  // A hook can't be skipped, so without a line choice it is given an empty list.
  const { choices } = useLineChoices(lineChoice?.lines ?? [], lineChoice?.value);
  // A single line is no choice: `offersLines` wants at least two, and otherwise the menu has
  // neither line items nor divider.
  const lines = offersLines(offers) ? choices : [];
  // Closes the menu before the action runs. Choosing the line already selected does no more than
  // close it.
  const closeAnd = (action: () => void) => () => {
    setOpen(false);
    action();
  };

  return (
    <DropdownMenu
      open={open}
      onDismiss={() => setOpen(false)}
      anchor={<GlyphButton label="More options" glyph="more_vert" onPress={() => setOpen(true)} />}
    >
      {onAssistant && (
        <MenuItem
          label="Ask assistant to call"
          leading={<Glyph name="graphic_eq" size={24} color={material.tertiary} />}
          onPress={closeAnd(onAssistant)}
        />
      )}
      {contact && (
        <MenuItem
          label={contact.saved ? 'View contact' : 'Add contact'}
          leading={
            <Glyph
              name={contact.saved ? 'person' : 'person_add'}
              size={24}
              color={material.onSurfaceVariant}
            />
          }
          onPress={closeAnd(contact.open)}
        />
      )}
      {(onAssistant ?? contact) && lines.length > 0 && <MenuDivider />}
      {lines.map(({ id, mark, selected, disabled }) => (
        <MenuItem
          key={id}
          label={`Send from ${mark.label}`}
          disabled={disabled}
          leading={<ComposeLineMark mark={mark} glyph={24} />}
          trailing={selected && <MenuCheck />}
          onPress={closeAnd(() => !selected && lineChoice?.onChange(id))}
        />
      ))}
    </DropdownMenu>
  );
}
