/*
 * Draws one person of the app's own list: avatar, name with the mark of their line, detail and
 * follow-up pill. The texts and marks come ready in `row`; the photo alone is looked up here, by
 * the id the phone has for the person. The font scale decides whether texts are held to one line,
 * and `useLargeRows` whether the pill stands beside or beneath them.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineMarkGlyph } from '@/features/lines';
import { personIds } from '@/presentation';
import {
  Avatar,
  personRowContent,
  SegmentedRow,
  T,
  useFontScale,
  useLargeRows,
  useTokens,
} from '@/ui';
import { useVizezState } from '@/workspace';
import { devicePhotoId, useContactPhoto } from '../people/contactPhotos';
import type { FallbackRow } from './fallbackSections';
import { rowHint } from './listWording';

/** From this font scale on, texts get the room they need. */
export const LARGE_TYPE = 1.4;

/**
 * `first` and `last` refer to the row's place within its section, not within the whole list.
 */
type Props = { row: FallbackRow; first: boolean; last: boolean; onOpen: (id: string) => void };

/**
 * `memo` compares props by identity, so an unchanged person must keep the same `row` object and
 * `onOpen` the same function. Changes of photo or font scale still get through, as they come from
 * hooks inside.
 */
export const ContactRow = memo(function ContactRow({ row, first, last, onOpen }: Props) {
  const { id, name, detail, favorite, line, badge } = row;
  const photo = useContactPhoto(useDeviceContactId(id));
  const large = useFontScale() >= LARGE_TYPE;
  // Undefined lifts the limit, so enlarged names and details wrap instead of being cut.
  const numberOfLines = large ? undefined : 1;
  const beneath = useLargeRows();
  // A missing or empty badge is passed on as it is. The ternaries below turn it into null, since a
  // bare string must not stand directly in a `View`.
  const pill = badge && <FollowUpPill text={badge} />;
  return (
    <View style={styles.place}>
      <SegmentedRow
        role="button"
        aria-label={`View contact ${name}`}
        accessibilityHint={rowHint(row)}
        first={first}
        last={last}
        onPress={() => onOpen(id)}
        contentStyle={styles.content}
      >
        <Avatar
          name={name}
          favourite={favorite}
          shape={favorite ? 'cookie' : undefined}
          photo={photo ? { uri: photo } : undefined}
        />
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <T variant="titleMedium" numberOfLines={numberOfLines} style={styles.name}>
              {name}
            </T>
            {line && <LineMarkGlyph mark={line} size={15} />}
          </View>
          {detail ? (
            <T variant="bodyMedium" color="labelSecondary" numberOfLines={numberOfLines}>
              {detail}
            </T>
          ) : null}
          {/* Beside enlarged texts it would leave them a few letters. */}
          {beneath && pill ? <View style={styles.beneath}>{pill}</View> : null}
        </View>
        {!beneath && pill ? pill : null}
      </SegmentedRow>
    </View>
  );
});

/** The id that the phone has a person under, also while another source names them. */
const useDeviceContactId = (id: string) =>
  useVizezState(({ sourceContacts }) => personIds(id, sourceContacts).find(devicePhotoId));

/**
 * Held to one line at any font scale; with the `maxWidth` of its style, a long text is cut instead
 * of running out of the row.
 */
function FollowUpPill({ text }: { text: string }) {
  const { colors, radius } = useTokens();
  return (
    <View
      style={[styles.pill, { borderRadius: radius.capsule, backgroundColor: colors.warningSoft }]}
    >
      <T variant="labelMedium" color="warning" numberOfLines={1}>
        {text}
      </T>
    </View>
  );
}

/**
 * `name` may shrink, so a long one gives way to the line mark beside it. In `content` the padding
 * comes after the spread and so wins over any that `personRowContent` has. The bottom padding of
 * `place` is the gap between rows.
 */
const styles = StyleSheet.create({
  place: { paddingBottom: 2 },
  content: { ...personRowContent, paddingVertical: 10 },
  texts: { flex: 1, minWidth: 0 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
  beneath: { alignItems: 'flex-start', marginTop: 4 },
  pill: { maxWidth: '100%', paddingHorizontal: 10, paddingVertical: 4 },
});
