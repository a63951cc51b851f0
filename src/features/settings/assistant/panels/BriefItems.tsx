// No screen places this panel: a phone has the pages of the same settings.

import type { OwnerAvailability } from '@/domain';
import { Button, Footnote, OutlinedTextField } from '@/ui';
import { removeBriefItem } from '../availability/availabilityChanges';
import { type SaveAvailability, saveBriefItem } from '../availability/availabilitySaves';
import { awayBriefFootnote } from '../availability/availabilityWording';
import { useNewBriefItem } from '../availability/useNewBriefItem';
import { PanelFrame, Region, RemovableLine } from './panelPieces';

/**
 * The items come in through availability and changes go out through update, so the panel keeps no
 * copy of the list that could drift from what is saved.
 */
type BriefItemsProps = {
  availability: OwnerAvailability;
  disabled: boolean;
  update: SaveAvailability;
};

/**
 * Items are keyed and removed by key, never by label, so a removal hits the right one even if two
 * labels look alike. The promise of a removal is dropped, so nothing here waits for it or reacts
 * to its result.
 */
export function BriefItems({ availability, disabled, update }: BriefItemsProps) {
  // The hook holds the two drafts and decides when they are ready to add.
  const form = useNewBriefItem({
    editable: !disabled,
    // The options are passed on unchanged, so callbacks given by the form, such as onSaved, still
    // reach the save.
    addItem: (label, text, options) => saveBriefItem(update, label, text, options),
  });
  return (
    <Region label="Away brief">
      <PanelFrame title="Away brief">
        <Footnote>{awayBriefFootnote}</Footnote>
        {availability.briefItems.map(({ key, label, text }) => (
          <RemovableLine
            key={key}
            title={label}
            detail={text}
            removeLabel={`Remove ${label} from your away brief`}
            disabled={disabled}
            onRemove={() => void update(removeBriefItem(key))}
          />
        ))}
        <OutlinedTextField
          aria-label="New brief item label"
          placeholder="Label, such as Back on"
          maxLength={60}
          editable={!disabled}
          value={form.label}
          onChangeText={form.setLabel}
        />
        <OutlinedTextField
          aria-label="New brief item text"
          placeholder="What your assistant may say"
          maxLength={500}
          editable={!disabled}
          value={form.text}
          onChangeText={form.setText}
        />
        <Button secondary label="Add brief item" disabled={!form.ready} onPress={form.add} />
      </PanelFrame>
    </Region>
  );
}
