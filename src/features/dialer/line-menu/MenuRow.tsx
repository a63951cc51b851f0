/*
 * Lays out one menu row with an optional icon, a title of up to two lines, an optional detail and
 * a check mark. The icon's slot is drawn even when empty, so titles line up between rows with and
 * without one.
 */
import { View } from 'react-native';
import { Glyph, MenuCheck, MenuItem, T, useTokens, type GlyphProps } from '@/ui';

type MenuRowProps = {
  icon?: Pick<GlyphProps, 'name' | 'filled'>;
  tint?: string;
  title: string;
  detail?: string;
  checked?: boolean;
  enabled?: boolean;
  onClick(): void;
};

/**
 * A row is enabled unless told otherwise. Disabling it both stops the press and fades the text;
 * the icon keeps its colour. Without a tint the icon takes the theme's variant colour.
 */
export function MenuRow({
  icon,
  tint,
  title,
  detail,
  checked,
  enabled = true,
  onClick,
}: MenuRowProps) {
  const { material, stateLayer } = useTokens();
  return (
    <MenuItem
      label={title}
      disabled={!enabled}
      onPress={onClick}
      leading={
        <View style={{ width: 24, height: 24 }}>
          {icon && <Glyph {...icon} size={24} color={tint ?? material.onSurfaceVariant} />}
        </View>
      }
      content={
        <View
          style={{ flexGrow: 1, flexShrink: 1, opacity: enabled ? 1 : stateLayer.disabledContent }}
        >
          <T variant="bodyLarge" numberOfLines={2}>
            {title}
          </T>
          {detail && (
            <T variant="bodyMedium" color="labelSecondary">
              {detail}
            </T>
          )}
        </View>
      }
      // Keeps its room, so that the menu stays as wide when a row is switched.
      trailing={<View style={{ width: 24 }}>{checked && <MenuCheck />}</View>}
    />
  );
}
