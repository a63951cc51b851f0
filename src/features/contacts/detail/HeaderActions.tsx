/*
 * Draws the star and the overflow menu for a contact's header. The star works on the card's
 * favourite state, while blocking and recording go through the switches passed in, whose values
 * change at once and are saved behind. The language is not changed here: onLanguage hands that
 * step to the caller. The menu's open state lives in the menu itself.
 */
import { useState } from 'react';
import { View } from 'react-native';
import {
  Checkbox,
  DropdownMenu,
  GlyphButton,
  MenuItem,
  T,
  useTokens,
  type MenuItemProps,
} from '@/ui';
import { assistantLanguages } from '../card/cardWording';
import type { ContactCard } from '../card/useContactCard';
import { withTickSaid } from './tiles';
import type { CardSwitches } from './useCardSwitches';

type Props = { card: ContactCard; switches: CardSwitches; onLanguage: () => void };

export function HeaderActions(props: Props) {
  // Until ready is true the star can't be pressed.
  const { favourite, ready, toggle } = props.card.favourite;
  const { material } = useTokens();
  return (
    <View style={{ flexDirection: 'row', justifyContent: 'flex-end' }}>
      <GlyphButton
        label={favourite ? 'Remove from favorites' : 'Add to favorites'}
        glyph="star"
        filled={favourite}
        colors={favourite ? { content: material.primary } : undefined}
        disabled={!ready}
        onPress={toggle}
      />
      <OverflowMenu {...props} />
    </View>
  );
}

function OverflowMenu({ card, switches: { blocked, recording }, onLanguage }: Props) {
  const { connected, hasNumbers, saveToVizez } = card;
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  const blockVerb = blocked.value ? 'Unblock' : 'Block';
  // An id that is not in the list falls back to the first language, so the row still has a label
  // to show.
  const language =
    assistantLanguages.find(({ id }) => id === card.language) ?? assistantLanguages[0];
  // The items depend on different things. Blocking needs a connection, a number and no save under
  // way. Recording needs only the connection, because without numbers its item is left out. The
  // language is also locked when the model says it is shared, and saving to the phone shows only
  // when the card supplies saveToVizez.
  return (
    <DropdownMenu
      open={open}
      onDismiss={close}
      anchor={<GlyphButton label="More options" glyph="more_vert" onPress={() => setOpen(true)} />}
    >
      <OverflowItem
        label={`${blockVerb} calls`}
        accessibilityLabel={`${blockVerb} calls from this contact's numbers`}
        disabled={!connected || !hasNumbers || blocked.saving}
        onClose={close}
        onPress={() => blocked.set(!blocked.value)}
      />
      {card.hasLanguage && (
        <OverflowItem
          label="Assistant language"
          trailing={
            <T variant="bodySmall" color="labelSecondary" align="right" style={{ flexShrink: 1 }}>
              {language.label}
            </T>
          }
          disabled={!connected || !hasNumbers || card.model.languageShared}
          onClose={close}
          onPress={onLanguage}
        />
      )}
      {hasNumbers && (
        <OverflowItem
          label={card.recording.label}
          accessibilityLabel={withTickSaid(card.recording.label, recording.value)}
          trailing={<Checkbox checked={recording.value} disabled={!connected} />}
          disabled={!connected}
          onClose={close}
          onPress={() => recording.set(!recording.value)}
        />
      )}
      {saveToVizez && (
        <OverflowItem label="Save to phone contacts" onClose={close} onPress={saveToVizez} />
      )}
    </DropdownMenu>
  );
}

/**
 * Holds back onClose and onPress and passes the rest on unchanged, so an item takes the same props
 * as a MenuItem.
 */
function OverflowItem({ onClose, onPress, ...item }: MenuItemProps & { onClose: () => void }) {
  return (
    <MenuItem
      {...item}
      onPress={() => {
        // The menu is told to close before the action runs, so it goes away even if the action
        // throws.
        onClose();
        onPress();
      }}
    />
  );
}
