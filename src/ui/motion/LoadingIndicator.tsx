/*
 * Puts the moving shape into a view that assistive technology meets as one labelled progress bar.
 */
import { View } from 'react-native';
import { useTokens } from '../theme';
import { LoadingShape } from './LoadingShape';

export type LoadingIndicatorProps = { label?: string; size?: 'small' | 'large' };

/** Shows that something is under way, and says so. */
export function LoadingIndicator({ label = 'Loading', size = 'large' }: LoadingIndicatorProps) {
  const { material } = useTokens();
  // The large one stands on a filled circle, as a radius of 24 is half of its 48; the small one is
  // a bare shape of 32.
  const contained = size === 'large';
  return (
    <View
      accessible
      role="progressbar"
      aria-label={label}
      style={contained && { borderRadius: 24, backgroundColor: material.primaryContainer }}
    >
      <LoadingShape
        size={contained ? 48 : 32}
        color={contained ? material.onPrimaryContainer : material.primary}
      />
    </View>
  );
}
