import { memo } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { PanGesture } from 'react-native-gesture-handler';
import { clamp } from '@/domain';
import { joinPresent } from '@/presentation';
import { Glyph, posterCard, spokenAs, T, useTokens } from '@/ui';
import { centred, restOfColumn, restOfRow, shrinking } from '../boxes';
import { CallAvatar } from '../header/CallHeader';
import { StatusLine } from '../header/StatusLine';
import { statusLineProps } from '../header/statusWording';
import type { CallView } from '../model/callView';
import { CallContextCard } from '../request/CallContextCard';
import { DragArea } from '../surface/DragArea';
import { Scroller } from '../surface/Scroller';

const SMALLEST_AVATAR = 96;
const LARGEST_AVATAR = 168;

type RingingHeroProps = { view: CallView; constrained: boolean; dragHandlers?: PanGesture };

/** Who is calling, and what is known of them. */
export const RingingHero = memo(function RingingHero(props: RingingHeroProps) {
  const { view, constrained, dragHandlers } = props;
  const { space } = useTokens();
  const { height } = useWindowDimensions();
  const { identity, context } = view;
  const detail = joinPresent([identity.subtitle, context.history]);
  const size = constrained
    ? SMALLEST_AVATAR
    : Math.round(clamp(0.17 * height, SMALLEST_AVATAR, LARGEST_AVATAR));
  const titleIsNumber = identity.number === undefined;
  const hasContext = Boolean(context.note || context.facts.length || context.trust);
  const known = (
    <View style={{ gap: space.sm }}>
      {context.note !== undefined && <RingNote note={context.note} />}
      <CallContextCard facts={context.facts} trust={context.trust} />
    </View>
  );
  return (
    <View style={[{ gap: space.sm }, !constrained && restOfColumn]}>
      <DragArea
        drag={dragHandlers}
        style={{ alignItems: 'center', gap: space.sm, paddingTop: space.md }}
      >
        <StatusLine {...statusLineProps(view)} />
        <T
          role="heading"
          variant="displayLarge"
          align="center"
          // A number that breaks in two is hard to recognise.
          numberOfLines={titleIsNumber && !constrained ? 1 : 2}
          // Any larger, a name would break inside a word and push the caller ID's warning away.
          maxFontSizeMultiplier={1}
          adjustsFontSizeToFit
          minimumFontScale={0.7}
          style={{ alignSelf: 'stretch' }}
        >
          {identity.title}
        </T>
        {detail !== '' && (
          <T variant="bodyLarge" color="labelSecondary" align="center" tabular numberOfLines={2}>
            {detail}
          </T>
        )}
      </DragArea>
      <View style={[centred, { minHeight: size + space.xxl }, !constrained && { flex: 1 }]}>
        <CallAvatar name={identity.title} known={identity.caller === 'contact'} size={size} />
      </View>
      {hasContext && (constrained ? known : <Scroller style={shrinking}>{known}</Scroller>)}
    </View>
  );
});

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
