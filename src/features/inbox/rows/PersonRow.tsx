/*
 * Draws one person's row in the conversation list. The entry is first turned into a row, from
 * which the title, preview, time, call button and spoken texts are all derived, and both handlers
 * work on that row's data. `PersonTile` gives the outer shape, while the helpers here fill its
 * text column and allow more lines when rows are large.
 */
import { memo } from 'react';
import { View } from 'react-native';
import {
  followUpPreview,
  homeRow,
  homeRowTitleParts,
  joinPresent,
  spokenPreview,
  spokenRowName,
  withoutBreaks,
  writtenLikeANumber,
  type HomeEntry,
  type HomeRow,
  type PreviewLine,
  type RowAttribution,
} from '@/presentation';
import { Avatar, avatarSize, T, useLargeRows, useTokens } from '@/ui';
import { openConversationLabel, PersonTile } from './PersonTile';
import {
  RowCallButton,
  RowLineGlyph,
  RowPreviewLine,
  rowStyles,
  RowWhen,
  type CallFromRow,
} from './rowParts';

type Props = {
  entry: HomeEntry;
  first: boolean;
  last: boolean;
  /** What is to be done stands in the place of what happened last. */
  followUpFirst: boolean;
  online: boolean;
  now: number;
  onOpen: (row: HomeRow) => void;
  onCall: CallFromRow;
};

/**
 * `memo` compares props by identity, so `entry` and the two handlers must stay the same objects
 * for a row to be skipped. A new `now` redraws the row, as its date depends on it.
 */
export const PersonRow = memo(function PersonRow(props: Props) {
  const { entry, first, last, followUpFirst, online, now, onOpen, onCall } = props;
  const row = homeRow(entry);
  // Stays falsy when follow-ups don't lead or the row has none, and then the usual preview line is
  // shown.
  const followUp = followUpFirst && row.followUp;
  const preview = followUp ? followUpPreview(`Follow-up · ${followUp}`) : row.previewLine;
  return (
    <PersonTile
      name={row.name}
      label={openConversationLabel(spokenRowName(row), row.unread)}
      hint={joinPresent([row.attribution?.label, spokenPreview(preview), row.lineFull], '. ')}
      testID={`conversation-${row.conversationKey}`}
      first={first}
      last={last}
      when={<RowWhen row={row} now={now} />}
      trailing={<RowCallButton row={row} online={online} onCall={onCall} />}
      onPress={() => onOpen(row)}
    >
      <RowText row={row} preview={preview} attribution={followUp ? undefined : row.attribution} />
    </PersonTile>
  );
});

/**
 * With an attribution, only the preview's text is used, after the label. Without one,
 * `RowPreviewLine` also draws its glyph, tone and note. A leading follow-up comes without
 * attribution, so it takes the second way.
 */
function RowText({
  row,
  preview,
  attribution,
}: {
  row: HomeRow;
  preview: PreviewLine;
  attribution?: RowAttribution;
}) {
  const large = useLargeRows();
  return (
    <>
      <RowTitle row={row} lines={large ? 2 : 1} />
      {attribution ? (
        <AttributionLine attribution={attribution} text={preview.text} lines={large ? 2 : 1} />
      ) : (
        <RowPreviewLine line={preview} lines={large ? 3 : 1} />
      )}
    </>
  );
}

/**
 * On a single line, a name in words shrinks while the rest stands beside it as a text of its own.
 * With two lines, or for a number, the rest is nested in the name's text, so a cut at the end
 * takes the rest first and the number's last digits survive longest.
 */
function RowTitle({ row, lines }: { row: HomeRow; lines: number }) {
  const { name, rest } = homeRowTitleParts(row);
  // A long name is cut off before the rest. A number is known by its last digits, and so isn't.
  const restWithin = lines > 1 || writtenLikeANumber(name);
  return (
    <View style={rowStyles.line}>
      <T
        variant="titleMedium"
        color={row.missed ? 'destructive' : 'label'}
        numberOfLines={lines}
        style={rowStyles.shrinking}
      >
        {name}
        {restWithin && rest && <T variant="titleMedium" color="labelSecondary">{` ${rest}`}</T>}
      </T>
      {!restWithin && rest ? (
        <T
          variant="titleMedium"
          color="labelSecondary"
          numberOfLines={1}
          style={rowStyles.besideName}
        >
          {rest}
        </T>
      ) : null}
      <RowLineGlyph row={row} />
    </View>
  );
}

/**
 * The separator and the preview share one nested text with the label, so the line limit counts
 * them together and a cut falls on the preview before the label.
 */
function AttributionLine({
  attribution: { name, label, tone },
  text,
  lines,
}: {
  attribution: RowAttribution;
  text: string;
  lines: number;
}) {
  return (
    <View style={rowStyles.line}>
      {name ? <MemberMark name={name} /> : null}
      {/* One text: side by side, large type would leave the preview no room at all. */}
      <T variant="bodyMedium" color="labelSecondary" numberOfLines={lines} style={rowStyles.rest}>
        <T variant="bodyMedium" weight="500" color={tone === 'warning' ? 'warning' : 'label'}>
          {label}
        </T>
        {withoutBreaks(` · ${text}`)}
      </T>
    </View>
  );
}

/**
 * The name is a string and so compares by value: a fresh row object with the same name doesn't
 * redraw the avatar.
 */
const MemberMark = memo(function MemberMark({ name }: { name: string }) {
  return <Avatar name={name} size={avatarSize.mark} surface={useTokens().colors.cell} />;
});
