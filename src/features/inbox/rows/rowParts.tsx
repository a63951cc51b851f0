/*
 * Holds the pieces that list rows are put together from: preview lines, the date with its unread
 * dot, the line's mark and the call button, along with the styles they share. Each piece takes an
 * already derived row or preview line and maps it to glyphs, colours and texts. None keeps state;
 * sizes follow the font scale, the large-row setting and the window's width.
 */
import { StyleSheet, View } from 'react-native';
import { LineMarkGlyph } from '@/features/lines';
import {
  homeRowDate,
  showsUnreadMessage,
  spokenRowName,
  withoutBreaks,
  type HomeRow,
  type PreviewLine,
} from '@/presentation';
import {
  Glyph,
  RoundButton,
  T,
  useFontScale,
  useLargeRows,
  useTokens,
  useWindowAtLeast,
  type ColorRole,
  type GlyphName,
} from '@/ui';

/**
 * The `Record` type makes a new glyph kind a type error until it is listed here. A message maps to
 * undefined, which leaves the glyph out.
 */
const previewGlyphs: Record<PreviewLine['glyph'], GlyphName | undefined> = {
  outgoing: 'call_made',
  incoming: 'call_received',
  missed: 'call_missed',
  assistant: 'graphic_eq',
  followUp: 'flag',
  lostConnection: 'wifi_off',
  message: undefined,
};

const toneColors = {
  attention: 'warning',
  assistant: 'assistant',
  secondary: 'labelSecondary',
} as const;

export const previewColor = ({ tone }: PreviewLine): ColorRole => toneColors[tone];

/**
 * The kind of glyph goes before the tone: a missed call with a secondary tone gets a destructive
 * glyph beside text in the secondary colour.
 */
export function glyphColor(line: PreviewLine): ColorRole {
  if (line.glyph === 'assistant') return 'assistant';
  return line.glyph === 'missed' ? 'destructive' : previewColor(line);
}

/**
 * Returns one or two lines without a wrapper, so the parent must stack them in a column. The note
 * has the same line limit as the preview, but its own glyph and colour.
 */
export function RowPreviewLine({ line, lines }: { line: PreviewLine; lines: number }) {
  const glyph = previewGlyphs[line.glyph];
  const text = { variant: 'bodyMedium', numberOfLines: lines, style: rowStyles.rest } as const;
  return (
    <>
      <View style={rowStyles.line}>
        {glyph && <PreviewGlyph name={glyph} color={glyphColor(line)} />}
        <T {...text} color={previewColor(line)} italic={line.italic}>
          {withoutBreaks(line.text)}
        </T>
      </View>
      {line.note && (
        <View style={rowStyles.line}>
          <PreviewGlyph name="notifications_off" color="labelSecondary" />
          <T {...text} color="labelSecondary">
            {line.note.text}
          </T>
        </View>
      )}
    </>
  );
}

/** Stands beside the first line of a preview, however many that takes. */
export function PreviewGlyph({ name, color }: { name: GlyphName; color: ColorRole }) {
  const { colors, type } = useTokens();
  // The box is as high as one line of scaled text: a line height of 20 at a font scale of 1.5
  // gives 30, and the glyph is centred in that. Aligned to the start, it stays at the first line
  // when the text wraps.
  const height = (type.bodyMedium.lineHeight ?? 20) * useFontScale();
  return (
    <View style={{ height, alignSelf: 'flex-start', justifyContent: 'center' }}>
      <Glyph name={name} size={16} color={colors[color]} />
    </View>
  );
}

export function RowWhen({ row, now }: { row: HomeRow; now: number }) {
  return <When date={homeRowDate(row, now)} unread={showsUnreadMessage(row)} />;
}

/** The dot keeps its place when it is not lit. */
export function When({ date, unread }: { date: string; unread?: boolean }) {
  const { colors } = useTokens();
  // In large rows `line` comes second and overrides the alignment and gap of `when`, putting date
  // and dot side by side. The hook stands left of `&&`, so it runs on every render, as hooks must.
  return (
    <View style={[rowStyles.when, useLargeRows() && rowStyles.line]}>
      <T variant="bodySmall" color="labelSecondary" tabular numberOfLines={1}>
        {date}
      </T>
      <View
        testID={unread ? 'unread-dot' : undefined}
        style={[rowStyles.dot, unread && { backgroundColor: colors.tint }]}
      />
    </View>
  );
}

export function RowLineGlyph({ row }: { row: HomeRow }) {
  // Falls back to the row's first line when no id matches. With no lines at all there is no mark,
  // and nothing is drawn.
  const mark = row.lines.find(({ id }) => id === row.lineId) ?? row.lines[0];
  return mark && <LineMarkGlyph mark={mark} size={15} />;
}

/**
 * Gets the number to call and the id of the line to call from, in this order; both are strings, so
 * the compiler won't notice a swap.
 */
export type CallFromRow = (number: string, lineId: string) => void;

/** A row that can't call keeps the button's room, so that all rows align. */
export function RowCallButton({
  row,
  online,
  onCall,
}: {
  row: HomeRow;
  online: boolean;
  onCall: CallFromRow;
}) {
  const { colors, space, touchTarget } = useTokens();
  // On a small phone the number before it needs the free space around the button.
  const margins = useWindowAtLeast(380) ? { marginEnd: space.sm } : { marginStart: -space.xs };
  // The outer view has its width even when empty. Being offline only disables the button, while a
  // row without voice has none. The spoken label drops a leading "To " or "From ", so "To Work" is
  // read as "from Work" and not "from To Work".
  return (
    <View style={{ width: touchTarget, ...margins }}>
      {row.voiceAvailable && (
        <RoundButton
          label={`Call ${spokenRowName(row)} from ${row.lineFull.replace(/^(To|From) /, '')}`}
          disabled={!online}
          onceSeen
          onPress={() => onCall(row.number, row.lineId)}
        >
          <Glyph name="call" size={22} color={colors.labelSecondary} />
        </RoundButton>
      )}
    </View>
  );
}

/**
 * `rest` takes all the width that is left, whereas `shrinking` is as wide as its text until room
 * runs out, so that what follows stands right beside it.
 */
export const rowStyles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  rest: { flex: 1, minWidth: 0 },
  shrinking: { flexShrink: 1 },
  /** Tells two rows of one name apart, and so isn't cut before the name. */
  besideName: { flexShrink: 0, maxWidth: '50%' },
  when: { alignSelf: 'flex-start', alignItems: 'flex-end', gap: 4, paddingTop: 2 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
