import { View } from 'react-native';
import { Glyph } from '../glyphs';
import { LoadingShape } from '../motion';
import { T } from '../text';
import { useFontScale } from '../theme';
import { actionMetrics, type ActionSize } from './actionMetrics';
import { kitIcons, type KitIcon } from './kitIcons';
import { useContentColor } from './MaterialButton';

export type ActionLabelProps = {
  label: string;
  icon?: KitIcon;
  size: ActionSize;
  /** The colour of a loading indicator, which then stands in the icon's place. */
  progress?: string;
};

/** What stands in a button. */
export function ActionLabel({ label, icon, size, progress }: ActionLabelProps) {
  const { gap, icon: iconSize, type } = actionMetrics[size];
  const color = useContentColor();
  const fontScale = useFontScale();
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap, flexShrink: 1 }}>
      {progress != null ? (
        <LoadingShape size={iconSize} color={progress} />
      ) : (
        icon && <Glyph {...kitIcons[icon]} size={iconSize} color={color} />
      )}
      <T
        variant={type}
        numberOfLines={1}
        // Where enlarged letters don't fit, smaller ones say more than fewer.
        adjustsFontSizeToFit={fontScale > 1}
        minimumFontScale={1 / fontScale}
        style={{ color, flexShrink: 1 }}
      >
        {label}
      </T>
    </View>
  );
}
