import type { ComponentProps } from 'react';
import type { Text as PlainText } from 'react-native';
import { liveRegion } from '@/platform/liveRegion';
import { Text } from '@/platform/text';
import { useFontScale } from '../theme';
import { isolatedNumbers } from './isolatedNumbers';
import { usePlatformTextStyle } from './platformStyle';
import { useBroughtIntoView } from './useBroughtIntoView';

/** Plain text that is made anew when the owner changes the font size. An alert comes into view. */
export function DynamicText(props: ComponentProps<typeof Text>) {
  const Drawn = props.role === 'alert' ? AlertText : Text;
  return (
    <Drawn
      key={useFontScale()}
      {...props}
      {...liveRegion(props)}
      {...isolatedNumbers(props)}
      style={usePlatformTextStyle(props.style, props)}
    />
  );
}

function AlertText(text: ComponentProps<typeof Text>) {
  return <Text {...text} ref={useBroughtIntoView<PlainText>(String(text.children))} />;
}
