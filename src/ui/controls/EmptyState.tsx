/*
 * Centres a picture, a title, an optional explanation and an optional button in the space it is
 * given. The picture depends on the window's height, so it comes and goes as the device turns,
 * while the words and the button stay. The button is a BareButton dressed by PillAction in the
 * theme's colours.
 */
import { useWindowDimensions, View, type Role } from 'react-native';
import { Glyph, type GlyphName } from '../glyphs';
import { T } from '../text';
import { useTokens } from '../theme';
import { BareButton } from './BareButton';

export type EmptyStateAction = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Fills the button with the tint, for the main thing to do; otherwise it takes the quieter tonal
   * fill.
   */
  prominent?: boolean;
};

export type EmptyStateProps = {
  glyph: GlyphName;
  title: string;
  /**
   * Without it the title is followed directly by the button, if there is one.
   */
  detail?: string;
  action?: EmptyStateAction;
  /** A role for the whole, such as "alert" where something failed. */
  announcement?: Role;
};

/** A turned phone is lower than this: there the picture would push the words out of view. */
const ROOM_FOR_GLYPH = 480;

/** Stands in the place of a list that is empty or failed. */
export function EmptyState({ glyph, title, detail, action, announcement }: EmptyStateProps) {
  const { colors, space } = useTokens();
  // The hook renders again when the window changes: at a height of 800 the picture shows, at 390
  // it doesn't.
  const { height } = useWindowDimensions();
  return (
    <View
      role={announcement}
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: space.sm,
        padding: space.xxl,
      }}
    >
      {height >= ROOM_FOR_GLYPH && (
        <View
          style={{
            width: 80,
            height: 80,
            borderRadius: 40,
            marginBottom: space.sm,
            alignItems: 'center',
            justifyContent: 'center',
            backgroundColor: colors.fill,
          }}
        >
          <Glyph name={glyph} size={40} color={colors.labelSecondary} />
        </View>
      )}
      <T variant="title2" align="center" role="heading">
        {title}
      </T>
      {detail && (
        <T variant="subheadline" color="labelSecondary" align="center" style={{ maxWidth: 360 }}>
          {detail}
        </T>
      )}
      {action && <PillAction {...action} />}
    </View>
  );
}

/**
 * `prominent` only picks colours and is kept out of the props passed on. `label` is used twice:
 * BareButton reads it out, and the text inside shows it.
 */
function PillAction({ prominent, ...action }: EmptyStateAction) {
  const { colors, radius, space, touchTarget } = useTokens();
  return (
    <BareButton
      {...action}
      style={{
        minHeight: touchTarget,
        justifyContent: 'center',
        marginTop: space.sm,
        paddingHorizontal: space.xxl,
        borderRadius: radius.capsule,
        overflow: 'hidden',
        backgroundColor: prominent ? colors.tint : colors.tonal,
      }}
    >
      <T variant="labelLarge" align="center" color={prominent ? 'onTint' : 'onTonal'}>
        {action.label}
      </T>
    </BareButton>
  );
}
