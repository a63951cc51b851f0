/*
 * Heads the sheet with the call's title and duration, any notes on how it ended or was placed, and
 * its line and time. The same facts are put together twice, once as visible rows and once as a
 * single spoken label.
 */
import { StyleSheet, View } from 'react-native';
import { LineMarkGlyph, useLineAccount } from '@/features/lines';
import {
  callCardModel,
  callNumberRedirectLabel,
  joinPresent,
  lineMark,
  stampDay,
  stampTime,
} from '@/presentation';
import { Glyph, spokenAs, T, useTokens } from '@/ui';
import type { CallReview } from '@/workspace';
import { Note } from '../kit/sheetTexts';
import { sheetType } from '../kit/sheetType';

/** What kind of call it was, on which line and when. */
export function DetailsHeader({ call, line }: Pick<CallReview, 'call' | 'line'>) {
  const { colors, space } = useTokens();
  const mark = lineMark(line, useLineAccount());
  const { glyph, tone, title, duration, attention, spoken, ended, why } = callCardModel(call, true);
  // Yields a falsy value for other calls, which both drops the note below and leaves a gap in the
  // label.
  const fromCell = call.placedFromCell && 'Placed from cell';
  const forwarded = callNumberRedirectLabel(call);
  const when = [stampDay(call.createdAt), stampTime(call.createdAt)];
  // Built apart from the visible rows, so a note added below must be added here as well to be part
  // of the label. Here the line is called "… line", while the visible row shows its bare label.
  const label = [
    spoken,
    ended,
    why,
    mark && `${mark.label} line`,
    forwarded,
    fromCell,
    when.join(' '),
  ];

  return (
    <View {...spokenAs(joinPresent(label, ', '))} style={{ gap: space.xs }}>
      <View style={styles.row}>
        <Glyph name={glyph} size={18} color={colors[tone]} />
        <T
          variant={sheetType.heading}
          color={attention ? 'destructive' : 'label'}
          numberOfLines={2}
          style={styles.text}
        >
          {joinPresent([title, duration])}
        </T>
      </View>
      {ended && <Note>{ended}</Note>}
      {why && <Note>{why}</Note>}
      {fromCell && <Note>{fromCell}</Note>}
      {forwarded && <Note selectable>{forwarded}</Note>}
      <View style={styles.row}>
        {mark && (
          <View style={styles.mark}>
            <LineMarkGlyph mark={mark} size={13} />
          </View>
        )}
        <Note tabular style={styles.text}>
          {joinPresent([mark?.label, ...when])}
        </Note>
      </View>
    </View>
  );
}

/**
 * The mark's least width of 18 matches the size of the glyph in the row above, so a mark of 13 is
 * centred beneath it and the texts line up.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: { minWidth: 18, alignItems: 'center' },
  text: { flexShrink: 1 },
});
