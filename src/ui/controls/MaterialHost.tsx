import type { ComponentProps } from 'react';
import { View } from 'react-native';

export type MaterialHostProps = ComponentProps<typeof View> & {
  /** Whether the controls keep their own width, or only their own height. */
  matchContents?: boolean | 'vertical';
};

/** The place of Material controls among other views. */
export function MaterialHost({ matchContents, style, ...view }: MaterialHostProps) {
  return (
    <View
      {...view}
      style={[{ alignItems: matchContents === true ? 'flex-start' : 'stretch' }, style]}
    />
  );
}
