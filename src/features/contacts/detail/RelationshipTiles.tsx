/*
 * Shows how the owner and a contact are connected: groups, the line to call from, the last call
 * and the notes. A table decides which tiles apply, and only then does each get its place, so the
 * rounded corners fall on the tiles really drawn. Each tile reads what it needs from the card.
 */
import { haptics } from '@/platform/haptics';
import { lineMark } from '@/presentation';
import { neverRead, useVizezState } from '@/workspace';
import { lineChoiceLabel, sharedNumberNote } from '../card/cardWording';
import type { ContactCard } from '../card/useContactCard';
import { useGroupMembership } from '../card/useGroupMembership';
import {
  Footnote,
  MenuTile,
  placeOf,
  SectionHeader,
  Tile,
  TrailingValue,
  type Place,
} from './tiles';

type TileProps = Place & { card: ContactCard };

export function RelationshipTiles({ card }: { card: ContactCard }) {
  const { numbers, groups, sharedNumber } = card.model;
  const hasNumber = numbers.length > 0;
  // Filtering must come before placeOf. With a number but no groups, selected line or note, only
  // the last call remains; it is index 0 of 1, so it is both first and last.
  const tiles = [
    { key: 'group', Shown: GroupTile, when: card.hasNumbers && groups.length > 0 },
    { key: 'line', Shown: LineTile, when: hasNumber && card.selectedLine },
    { key: 'last-call', Shown: LastCallTile, when: hasNumber },
    { key: 'notes', Shown: NotesTile, when: card.contact.note },
  ].filter(({ when }) => when);
  if (tiles.length === 0) return null;
  return (
    <>
      <SectionHeader title={sharedNumber ? 'Number activity' : 'Relationship'} />
      {tiles.map(({ key, Shown }, index) => (
        <Shown key={key} card={card} {...placeOf(index, tiles.length)} />
      ))}
      {sharedNumber && <Footnote>{sharedNumberNote}</Footnote>}
    </>
  );
}

function GroupTile({ card, ...place }: TileProps) {
  const { ticked, names, toggle } = useGroupMembership(card);
  // With no groups this is an empty string, which shows as "None" but is read out as "Add to a
  // group".
  const value = names.join(', ');
  return (
    <MenuTile
      {...place}
      title="Group"
      value={value || 'None'}
      description={`Group, ${value || 'Add to a group'}`}
      enabled={card.connected}
      checkboxes
      choices={card.model.groups.map(({ id, name }) => ({
        key: id,
        label: name,
        ticked: ticked.includes(id),
        // The menu stays open after a tick, as the tile uses checkboxes, so several groups can be
        // changed in one visit.
        action: () => toggle(id),
      }))}
    />
  );
}

function LineTile({ card, ...place }: TileProps) {
  const { selectedLineId, selectLineId } = card.lineChoice;
  // The mark gives the value, the glyph and the spoken description, so the three agree. With a
  // single line there is nothing to choose, and the tile is disabled.
  const mark = lineMark(card.selectedLine);
  return (
    <MenuTile
      {...place}
      title="Calling from"
      value={mark?.label}
      mark={mark}
      description={`Calling from ${mark?.label}`}
      enabled={card.lines.length > 1}
      choices={card.lines.map((line) => ({
        key: line.id,
        label: lineChoiceLabel(line),
        ticked: line.id === selectedLineId,
        action() {
          // Picking the line already in use closes the menu without a haptic or a change.
          if (line.id === selectedLineId) return;
          haptics.select();
          selectLineId(line.id);
        },
      }))}
    />
  );
}

function LastCallTile({ card, ...place }: TileProps) {
  const { lastCall } = card.model;
  // Tells "not read yet" from "no calls": without a last call the tile says "Loading…" in the
  // first case and "Not yet" in the second.
  const waits = useVizezState(neverRead);
  // Without a last call onPress is undefined, so the tile is not a button either.
  return (
    <Tile
      {...place}
      title={lastCall?.title ?? 'Last talked'}
      trailing={<TrailingValue text={lastCall?.value ?? (waits ? 'Loading…' : 'Not yet')} />}
      onPress={lastCall && (() => card.actions.openCall(lastCall.call))}
    />
  );
}

function NotesTile({ card, ...place }: TileProps) {
  return <Tile {...place} title="Notes" supporting={card.contact.note} />;
}
