import type { ComponentProps } from 'react';
import { liveRegion } from '@/platform/liveRegion';
import { Text } from '@/platform/text';
import { useFontScale } from '../theme';
import { usePlatformTextStyle } from './platformStyle';

/** Plain text that is made anew when the owner changes the font size. */
export function DynamicText(props: ComponentProps<typeof Text>) {
  return (
    <Text
      key={useFontScale()}
      {...props}
      {...liveRegion(props)}
      style={usePlatformTextStyle(props.style, props)}
    />
  );
}
