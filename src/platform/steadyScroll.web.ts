import type { ViewStyle } from 'react-native';

// A browser would hold on to the footer, and so run through a long list as fast as it is drawn.
export const steadyScroll = { overflowAnchor: 'none' } as ViewStyle;
