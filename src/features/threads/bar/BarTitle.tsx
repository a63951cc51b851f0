/*
 * Draws the person's avatar, name and caption as the title of the bar, and makes it a button if
 * there is a contact entry to open. The width comes in as `room`; `BarTitle` caps itself at that
 * and passes on what the avatar and spacing leave. `BarCaption` uses the remainder to choose its
 * type size.
 */
import { StyleSheet, View } from 'react-native';
import { isNumberName } from '@/domain';
import { LineMarkGlyph } from '@/features/lines';
import { Pressable } from '@/platform/pressable';
import { ShapedAvatar, T, useFontScale, useTokens } from '@/ui';
import type { ContactEntry } from './barParts';
import {
  captionFontSize,
  captionText,
  captionTone,
  spokenCaption,
  type Caption,
} from './threadCaption';

/**
 * These sizes also enter the width sums below, as do the gaps of 12 and 4 and the end padding of 8
 * in the styles; they must change together.
 */
const AVATAR = 40;
const MARK = 14;
/** The system's bar doesn't grow with the type, and holds two lines only up to this. */
const LARGEST_FONT_SCALE = 1.3;

export type BarTitleProps = {
  name: string;
  favourite: boolean;
  caption: Caption;
  contact?: ContactEntry;
  room: number;
};

export function BarTitle({ name, favourite, caption, contact, room }: BarTitleProps) {
  const { ripple } = useTokens();
  // Without a contact this hint is worked out but not used.
  const hint = contact?.saved ? 'Opens their card.' : 'Adds this number as a contact.';
  return (
    <Pressable
      role={contact ? 'button' : 'heading'}
      aria-label={[name, ...spokenCaption(caption)].join(', ')}
      accessibilityHint={contact && hint}
      disabled={!contact}
      onPress={contact?.open}
      android_ripple={{ color: ripple, foreground: true }}
      style={[styles.title, { maxWidth: room }]}
    >
      <ShapedAvatar name={name} diameter={AVATAR} favourite={favourite} />
      <View style={styles.shrinking}>
        <T
          variant="titleMedium"
          numberOfLines={1}
          // Cut short, all numbers of an area would look alike.
          adjustsFontSizeToFit={isNumberName(name)}
          maxFontSizeMultiplier={LARGEST_FONT_SCALE}
        >
          {name}
        </T>
        <BarCaption caption={caption} room={room - (AVATAR + 12 + 8)} />
      </View>
    </Pressable>
  );
}

/**
 * With a `room` of 176 for the title, the caption gets 176 - 60 = 116, and beside a mark 116 - 18
 * = 98.
 */
function BarCaption({ caption, room }: { caption: Caption; room: number }) {
  const { mark } = caption;
  const text = captionText(caption);
  // Capped like the text itself, or at a system scale of 2 the estimate would be wider than what
  // is drawn. `fontSize` stays unscaled, as the text applies the scale.
  const fontScale = Math.min(useFontScale(), LARGEST_FONT_SCALE);
  const fontSize = captionFontSize(text, fontScale, mark ? room - (MARK + 4) : room);
  return (
    <View style={styles.caption}>
      {mark && <LineMarkGlyph mark={mark} size={MARK} />}
      <T
        variant="bodySmall"
        color={captionTone(caption)}
        numberOfLines={1}
        maxFontSizeMultiplier={LARGEST_FONT_SCALE}
        style={[styles.shrinking, { fontSize }]}
      >
        {text}
      </T>
    </View>
  );
}

const styles = StyleSheet.create({
  title: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingEnd: 8,
    borderRadius: 12,
    overflow: 'hidden',
  },
  caption: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrinking: { flexShrink: 1 },
});
