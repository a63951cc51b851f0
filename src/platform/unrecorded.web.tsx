import { View, type ViewProps } from 'react-native';

// Nothing records a browser's page.
export const unrecorded = {};

export function UnrecordedInMotion({ front: _, ...view }: ViewProps & { front?: string }) {
  return <View {...view} />;
}
