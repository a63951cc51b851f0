/*
 * Lays out the tiles of a settings list: an icon, a column of texts and something at the end. Tile
 * is the frame that the kinds fill in: the item gives the look, the kind adds its texts, control
 * and action, and all other props go on to SegmentedRow. PlaceholderTile and ContentTile share the
 * row and the text column, but have no press of their own.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type ColorRole,
  IconCircle,
  SegmentedRow,
  type SegmentedRowProps,
  T,
  useTokens,
} from '@/ui';
import type { ContentItem, Place, TileLook } from './settingsItems';
import { settingsListIcons } from './settingsListIcons';

/**
 * The row's trailing and children are left out because Tile fills both itself, the first from the
 * item's trailingButton.
 */
type TileProps = Omit<SegmentedRowProps, 'trailing' | 'children'> & {
  item: TileLook;
  /** At the end of the title's line. */
  aside?: string;
  /** Below the detail. */
  supporting?: ReactNode;
  /** What the kind puts at the tile's end. */
  end?: ReactNode;
};

/** A Material list item. Its kind gives it a role and an action. */
export function Tile({ item, aside, supporting, end, ...row }: TileProps) {
  // The kind's props are spread after the item's disabled and so override it, as ChoiceTile does
  // to stay undimmed. With `??`, a leading or trailing of null falls back to the icon or to the
  // kind's end, while false leaves the place empty.
  const { title, detail, leading, trailing, trailingButton, voice } = item;
  return (
    <SegmentedRow
      disabled={item.disabled}
      {...row}
      trailing={trailingButton ? <View style={styles.button}>{trailingButton}</View> : undefined}
      contentStyle={trailingButton ? styles.beforeButton : undefined}
    >
      {leading ?? <TileIcon {...item} />}
      <View style={styles.texts}>
        <View style={styles.headline}>
          <T color={titleColor(item)} italic={voice === 'assistant'} style={styles.title}>
            {title}
          </T>
          {aside ? <Secondary>{aside}</Secondary> : null}
        </View>
        {detail ? <Secondary>{detail}</Secondary> : null}
        {supporting}
      </View>
      {trailing ?? end}
    </SegmentedRow>
  );
}

/**
 * The first case that holds wins: a title both inactive and destructive is labelSecondary, and a
 * destructive action is destructive, not tintText.
 */
function titleColor({ voice, inactive, destructive, action }: TileLook): ColorRole {
  if (voice === 'assistant') return 'assistant';
  if (inactive) return 'labelSecondary';
  if (destructive) return 'destructive';
  return action ? 'tintText' : 'label';
}

function Secondary({ children }: { children: string }) {
  return (
    <T variant="bodyMedium" color="labelSecondary" style={styles.secondary}>
      {children}
    </T>
  );
}

/**
 * Without a glyph nothing takes up room, so the texts begin where the circle would. A glyph that
 * the table lacks gives an undefined filled, which leaves the choice to IconCircle.
 */
function TileIcon({ glyph, tone, inactive }: Pick<TileLook, 'glyph' | 'tone' | 'inactive'>) {
  if (!glyph) return null;
  return (
    <IconCircle glyph={{ glyph, tone, filled: settingsListIcons[glyph] }} inactive={inactive} />
  );
}

/** Its blocks are as long as the texts that they hide. */
export function PlaceholderTile({ item, place }: { item: TileLook; place: Place }) {
  const { material } = useTokens();
  const backgroundColor = material.surfaceContainerHigh;
  // The text is laid out but not seen, so the block wraps as the text would and grows with the
  // type size.
  const block = (text: string, variant: 'bodyLarge' | 'bodyMedium') => (
    <View style={[styles.block, { backgroundColor }]}>
      <T variant={variant} style={styles.unseen}>
        {text}
      </T>
    </View>
  );
  // The row is one element that is read as "Loading", and its hidden texts are kept from screen
  // readers.
  return (
    <SegmentedRow {...place} accessible role="progressbar" aria-label="Loading">
      <View style={[styles.circle, { backgroundColor }]} />
      <View aria-hidden style={[styles.texts, styles.blocks]}>
        {block(item.title, 'bodyLarge')}
        {item.detail ? block(item.detail, 'bodyMedium') : null}
      </View>
    </SegmentedRow>
  );
}

export function ContentTile({ item, place }: { item: ContentItem; place: Place }) {
  // The default tone holds for content tiles alone; Tile passes on an undefined tone as it is.
  // Without a glyph the row gives up its padding and minimum height, so that the content sets its
  // own.
  const { glyph, tone = 'tonal', content } = item;
  return (
    <SegmentedRow {...place} contentStyle={glyph ? styles.besideIcon : styles.alone}>
      <TileIcon glyph={glyph} tone={tone} />
      <View style={styles.texts}>{content}</View>
    </SegmentedRow>
  );
}

/**
 * A minWidth of 0 lets the text column shrink to what the icon and the end leave over, instead of
 * pushing them out.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, minWidth: 0 },
  // At a large type size the aside goes beneath the title, rather than squeeze it.
  headline: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  title: { flexGrow: 1, flexShrink: 1 },
  secondary: { flexShrink: 1 },
  button: { paddingEnd: 8 },
  beforeButton: { paddingEnd: 8 },
  circle: { width: 40, height: 40, borderRadius: 20 },
  blocks: { alignItems: 'flex-start', gap: 4 },
  block: { borderRadius: 4 },
  unseen: { opacity: 0 },
  // A text field brings the 16 that stand on either side of it.
  besideIcon: { gap: 0, paddingEnd: 0, paddingVertical: 4 },
  alone: { minHeight: 0, paddingHorizontal: 0, paddingVertical: 0 },
});
