import { memo } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { PanGesture } from 'react-native-gesture-handler';
import { clamp } from '@/domain';
import { joinPresent } from '@/presentation';
import { Glyph, posterCard, spokenAs, T, useTokens } from '@/ui';
import { centred, restOfColumn, restOfRow, restOfScroller, shrinking } from '../boxes';
import { CallAvatar } from '../header/CallHeader';
import { StatusLine } from '../header/StatusLine';
import { statusLineProps } from '../header/statusWording';
import type { CallView } from '../model/callView';
import { useHeight } from '../recent/measuring';
import { CallContextCard } from '../request/CallContextCard';
import { DragArea } from '../surface/DragArea';
import { Scroller } from '../surface/Scroller';

const SMALLEST_AVATAR = 56;
const LARGEST_AVATAR = 168;
const LOW_WINDOW = 700;
/** Longer names need more than two lines of the largest type. */
const LONG_NAME = 24;

type RingingHeroProps = { view: CallView; constrained: boolean; dragHandlers?: PanGesture };

/** Who is calling, and what is known of them. */
export const RingingHero = memo(function RingingHero(props: RingingHeroProps) {
  const { view, constrained, dragHandlers } = props;
  const { space } = useTokens();
  const { height } = useWindowDimensions();
  const { identity, context } = view;
  const detail = joinPresent([identity.subtitle, context.history]);
  const titleIsNumber = identity.number === undefined;
  const hasContext = Boolean(context.note || context.facts.length || context.trust);
  const warnsFirst = constrained && context.trust?.tone === 'caution';
  const known = (
    <View style={{ gap: space.sm }}>
      {warnsFirst && <CallContextCard facts={[]} trust={context.trust} />}
      {context.note !== undefined && <RingNote note={context.note} />}
      <CallContextCard facts={context.facts} trust={warnsFirst ? undefined : context.trust} />
    </View>
  );
  return (
    <View style={[{ gap: space.sm }, constrained ? { flexGrow: 1 } : restOfColumn]}>
      <DragArea
        drag={dragHandlers}
        style={{ alignItems: 'center', gap: space.sm, paddingTop: space.md }}
      >
        <StatusLine {...statusLineProps(view)} />
        <T
          role="heading"
          variant={height < LOW_WINDOW ? 'displaySmall' : 'displayLarge'}
          align="center"
          // A number that breaks in two is hard to recognise.
          numberOfLines={titleIsNumber && !constrained ? 1 : 2}
          // Any larger, a name would break inside a word and push the caller ID's warning away.
          maxFontSizeMultiplier={1}
          adjustsFontSizeToFit
          minimumFontScale={0.7}
          // Android shrinks the letters alone: a line with a height of its own would keep it.
          style={[{ alignSelf: 'stretch' }, identity.title.length > LONG_NAME && naturalLines]}
        >
          {identity.title}
        </T>
        {detail !== '' && (
          <T variant="bodyLarge" color="labelSecondary" align="center" tabular numberOfLines={2}>
            {detail}
          </T>
        )}
      </DragArea>
      <HeroAvatar
        name={identity.title}
        known={identity.caller === 'contact'}
        largest={constrained ? 96 : Math.round(clamp(0.17 * height, 96, LARGEST_AVATAR))}
      />
      {hasContext && (constrained ? known : <Scroller style={shrinking}>{known}</Scroller>)}
    </View>
  );
});

const naturalLines = { lineHeight: undefined };

type HeroAvatarProps = { name: string; known: boolean; largest: number };

/** Decoration: it gets the room that the name and the warnings leave, and goes when that is little. */
function HeroAvatar({ name, known, largest }: HeroAvatarProps) {
  const { space } = useTokens();
  const [room, onLayout] = useHeight();
  const size = room > 0 ? Math.min(largest, Math.floor(room - space.xxl)) : largest;
  return (
    <View onLayout={onLayout} style={[restOfScroller, { overflow: 'hidden' }]}>
      {/* Out of the flow: the avatar must not make the room by which it is chosen. */}
      <View style={[centred, { position: 'absolute', inset: 0 }]}>
        {size >= SMALLEST_AVATAR && <CallAvatar name={name} known={known} size={size} />}
      </View>
    </View>
  );
}

export const RingNote = memo(function RingNote({ note }: { note: string }) {
  const tokens = useTokens();
  const { colors, space } = tokens;
  return (
    <View
      {...spokenAs(note)}
      style={[posterCard(tokens), { flexDirection: 'row', gap: space.md, padding: space.lg }]}
    >
      <Glyph name="graphic_eq" size={22} color={colors.assistant} />
      <T variant="bodyMedium" numberOfLines={3} style={restOfRow}>
        {note}
      </T>
    </View>
  );
});
