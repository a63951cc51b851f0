/*
 * Draws one search hit as a pressable tile, with the matched parts in bold. A hit with a snippet
 * becomes a line of what was said. Other hits are looked up through entryOf and, when Home knows
 * the person, gain the time, call button and preview of a Home row. Both branches end in the same
 * highlighter, which cuts the text at the given ranges after moving them past any characters
 * inserted around numbers.
 */
import { Fragment, memo } from 'react';
import { View } from 'react-native';
import {
  homeRow,
  homeRowDate,
  rowDisplayName,
  spokenPreview,
  spokenRowName,
  withoutBreaks,
  type ContactHit,
  type Highlight,
  type HomeEntry,
  type HomeRow,
  type PersonHit,
  type SaidHit,
  type SearchHit,
} from '@/presentation';
import { T, useLargeRows, withIsolatedNumbers, type ThemedTextProps } from '@/ui';
import { openConversationLabel, PersonTile } from '../rows/PersonTile';
import {
  PreviewGlyph,
  RowCallButton,
  RowLineGlyph,
  RowPreviewLine,
  rowStyles,
  RowWhen,
  When,
  type CallFromRow,
} from '../rows/rowParts';

export type ResultActions = {
  /** The person as Home lists them. */
  entryOf: (personKey: string) => HomeEntry | undefined;
  onOpen: (hit: SearchHit) => void;
  onCall: CallFromRow;
};

type Props = ResultActions & {
  hit: SearchHit;
  first: boolean;
  last: boolean;
  now: number;
  online: boolean;
};

export const ResultRow = memo(function ResultRow(props: Props) {
  const { hit, first, last, now, online, entryOf, onOpen, onCall } = props;
  const tile = { first, last, onPress: () => onOpen(hit) };

  // The snippet field alone tells the kinds of hit apart, so below this branch the hit is a
  // contact or a person.
  if ('snippet' in hit) {
    return (
      <PersonTile
        {...tile}
        name={hit.name}
        label={openConversationLabel(hit.name)}
        hint={hit.snippet.text}
        when={<When date={homeRowDate({ latestAt: hit.at, date: '' }, now)} />}
      >
        <SaidText hit={hit} />
      </PersonTile>
    );
  }

  // A hit with no personKey, or one entryOf does not find, leaves row undefined. The tile then has
  // no time, call button or hint and is spoken as a contact.
  const entry = hit.personKey ? entryOf(hit.personKey) : undefined;
  const row = entry && homeRow(entry);
  const name = row?.name ?? hit.name.text;
  return (
    <PersonTile
      {...tile}
      name={name}
      label={
        row
          ? openConversationLabel(spokenRowName(row), row.unread)
          : `${rowDisplayName(name)}, contact`
      }
      hint={row && spokenPreview(row.previewLine)}
      when={row && <RowWhen row={row} now={now} />}
      trailing={row && <RowCallButton row={row} online={online} onCall={onCall} />}
    >
      <WhoText hit={hit} row={row} />
    </PersonTile>
  );
});

const nameLook = { variant: 'titleMedium', color: 'label' } as const;
const detailLook = { variant: 'bodyMedium', color: 'labelSecondary' } as const;

function SaidText({ hit }: { hit: SaidHit }) {
  // In large type, two lines would end before the words that were found.
  const lines = useLargeRows() ? 5 : 2;
  return (
    <>
      <T {...nameLook} numberOfLines={1}>
        {rowDisplayName(hit.name)}
      </T>
      <View style={rowStyles.line}>
        {hit.callId !== undefined && <PreviewGlyph name="call" color="labelSecondary" />}
        <Highlighted {...detailLook} value={hit.snippet} lines={lines} />
      </View>
    </>
  );
}

/** What a contact was found by says more than what was said to them last. */
function WhoText({ hit, row }: { hit: ContactHit | PersonHit; row?: HomeRow }) {
  const detail = 'detail' in hit ? hit.detail : undefined;
  // In large type, one line would end before the digits that tell two numbers apart.
  const lines = useLargeRows() ? 2 : 1;
  // The last message is shown only when there is a row and nothing was marked in the detail. A
  // marked detail takes its place, and without a row a detail is shown even unmarked, unless it is
  // empty.
  return (
    <>
      <View style={rowStyles.line}>
        <Highlighted {...nameLook} value={hit.name} lines={lines} />
        {row?.numberLabel && (
          <T {...nameLook} color="labelSecondary" numberOfLines={1} style={rowStyles.besideName}>
            {`· ${row.numberLabel}`}
          </T>
        )}
        {row && <RowLineGlyph row={row} />}
      </View>
      {row && !detail?.ranges.length ? (
        <RowPreviewLine line={row.previewLine} lines={lines} />
      ) : (
        detail && detail.text !== '' && <Highlighted {...detailLook} value={detail} lines={lines} />
      )}
    </>
  );
}

function Highlighted({
  value,
  variant,
  color,
  lines,
}: Pick<ThemedTextProps, 'variant' | 'color'> & { value: Highlight; lines: number }) {
  const { text, ranges } = isolated(value);
  // Gives 0 for place -1, so the first plain piece starts at the beginning and a text without
  // ranges is drawn whole. Ranges must be ascending and apart: for "Ana Bell" with [4, 8] the
  // pieces are "Ana ", bold "Bell" and an empty rest.
  const endOf = (place: number) => ranges[place]?.[1] ?? 0;
  return (
    <T variant={variant} color={color} numberOfLines={lines} style={rowStyles.shrinking}>
      {ranges.map(([start, end], place) => (
        <Fragment key={start}>
          {withoutBreaks(text.slice(endOf(place - 1), start))}
          <T variant={variant} weight="700">
            {text.slice(start, end)}
          </T>
        </Fragment>
      ))}
      {withoutBreaks(text.slice(endOf(ranges.length - 1)))}
    </T>
  );
}

/** What was found moves along with the unseen characters that keep a number's order. */
function isolated(value: Highlight): Highlight {
  const { text, ranges } = value;
  const drawn = withIsolatedNumbers(text);
  if (drawn === text) return value;
  // places[i] becomes the index in drawn of character i of text. This relies on drawn being text
  // with characters only inserted. Once text is used up, text[places.length] is undefined and
  // matches nothing, so a closing mark is passed over.
  const places: number[] = [];
  for (let place = 0; place < drawn.length; place++) {
    if (drawn[place] === text[places.length]) places.push(place);
  }
  // The end is exclusive, so it is one past the place of the last marked character, which keeps a
  // closing mark out of the bold part. With one mark before the digits of "a 12", places is 0, 1,
  // 3, 4 and [2, 4] becomes [3, 5]. A range must hold at least one character.
  return {
    text: drawn,
    ranges: ranges.map(([start, end]) => [places[start]!, places[end - 1]! + 1]),
  };
}
