/*
 * Lays out the top row of a sheet: the title takes the free width and pushes an optional confirm
 * button and the close button to the end. It keeps no state, and each press goes straight to the
 * caller. Confirming doesn't call `onClose`, so a sheet that should close then has to do it in its
 * own `onPress`.
 */
import { View } from 'react-native';
import { BareButton, IconButton } from '../controls';
import { T } from '../text';
import { useTheme, useTokens } from '../theme';

export type SheetHeaderProps = {
  title: string;
  onClose: () => void;
  confirm?: { label: string; disabled?: boolean; onPress: () => void };
};

/** The head of a sheet: what it is, the way out, and for some the way on. */
export function SheetHeader({ title, onClose, confirm }: SheetHeaderProps) {
  const { s } = useTheme();
  const { space } = useTokens();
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
      <IconButton label="Close dialog" icon="close" navigation={false} onPress={onClose} />
    </View>
  );
}

/**
 * The whole object is spread onto the button, so a field added to `confirm` reaches `BareButton`
 * too.
 */
function ConfirmButton(confirm: NonNullable<SheetHeaderProps['confirm']>) {
  const { radius, space, touchTarget } = useTokens();
  return (
    <BareButton
      {...confirm}
      style={{
        minHeight: touchTarget,
        justifyContent: 'center',
        paddingHorizontal: space.md,
        borderRadius: radius.control,
        overflow: 'hidden',
      }}
    >
      <T variant="labelLarge" color="tintText">
        {confirm.label}
      </T>
    </BareButton>
  );
}
