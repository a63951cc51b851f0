import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useTokens } from '@/ui';

/** Fields that are filled in together. */
export function SignInFieldGroup({ children }: { children: ReactNode }) {
  return <View style={{ gap: useTokens().space.lg }}>{children}</View>;
}
