/*
 * Draws a sheet's title row, with a close button at the end and, where the caller asks for one, a
 * confirming button before it. The header keeps no state: both buttons just call back to the
 * sheet's owner, which decides what closing or confirming means.
 */
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Glyph, T, useTheme, useTokens } from '@/ui';

export type SheetHeaderProps = {
  title: string;
  onClose: () => void;
  /**
   * Left out, no confirming button is drawn; a disabled one is still drawn, but faded.
   */
  confirm?: { label: string; disabled?: boolean; onPress: () => void };
};

/** The head of a sheet: what it is, the way out, and for some the way on. */
export function SheetHeader({ title, onClose, confirm }: SheetHeaderProps) {
  const { s } = useTheme();
  // The close button takes its size from touchTarget, not from its 24-wide glyph.
  const { colors, ripple, space, touchTarget } = useTokens();
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.xs,
        paddingLeft: s.sheetBody.paddingHorizontal,
        paddingRight: 8,
        paddingTop: 8,
        paddingBottom: 4,
      }}
    >
      <T variant="titleLarge" role="heading" style={{ flex: 1 }}>
        {title}
      </T>
      {confirm && <ConfirmButton {...confirm} />}
      <Pressable
        role="button"
        aria-label="Close dialog"
        onPress={onClose}
        android_ripple={{ color: ripple, borderless: true, radius: 20 }}
        style={{
          width: touchTarget,
          height: touchTarget,
          alignItems: 'center',
          justifyContent: 'center',
        }}
      >
        <Glyph name="close" size={24} color={colors.labelSecondary} />
      </Pressable>
    </View>
  );
}

/**
 * Takes the confirm object's fields as props, with undefined stripped from the type, since the
 * header draws it only when there is one.
 */
function ConfirmButton({
  label,
  disabled = false,
  onPress,
}: NonNullable<SheetHeaderProps['confirm']>) {
  // Disabling does three things below: it stops presses, tells screen readers, and fades the
  // label. The hidden overflow keeps the ripple inside the rounded corners.
  const { radius, ripple, space, stateLayer, touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      android_ripple={{ color: ripple }}
      style={{
        minHeight: touchTarget,
        justifyContent: 'center',
        paddingHorizontal: space.md,
        borderRadius: radius.control,
        overflow: 'hidden',
        opacity: disabled ? stateLayer.disabledContent : 1,
      }}
    >
      <T variant="labelLarge" color="tintText">
        {label}
      </T>
    </Pressable>
  );
}
