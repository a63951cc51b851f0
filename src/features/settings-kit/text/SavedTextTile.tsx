/*
 * Joins an edited text setting to a tile's field: the hook gives the text, captions and news to
 * show, and typing, leaving and submitting go back to it.
 */
import { TileTextField, type TileTextFieldProps } from './TileTextField';
import { useNativeSavedText } from './useNativeSavedText';
import type { SavedText } from './useSavedTextDraft';

export type SavedTextTileProps = Pick<
  TileTextFieldProps,
  | 'label'
  | 'accessibilityLabel'
  | 'capitalization'
  | 'placeholder'
  | 'multiline'
  | 'maxLength'
  | 'enabled'
> &
  Required<Pick<SavedText, 'value' | 'save' | 'keptAs'>> &
  Pick<SavedText, 'tidy'>;

/** A text setting, edited in place. Its `save` reports failures. */
export function SavedTextTile({
  value,
  save,
  keptAs,
  tidy,
  label,
  accessibilityLabel = label,
  enabled = true,
  ...field
}: SavedTextTileProps) {
  // Both labels pass through `caption`, so "Name" is shown and read out as "Name · Saving…" while
  // the field is disabled.
  const saved = useNativeSavedText({ value, save, keptAs, tidy });
  return (
    <TileTextField
      {...field}
      value={saved.text}
      label={saved.caption(label)}
      accessibilityLabel={saved.caption(accessibilityLabel)}
      supportingText={saved.news}
      enabled={enabled && !saved.saving}
      onChange={saved.onChange}
      onCommit={saved.commit}
      onImeAction={saved.submit}
    />
  );
}
