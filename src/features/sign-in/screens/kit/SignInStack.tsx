import type { ReactNode } from 'react';
import { ScreenStack } from '@/platform/screenStack';
import { useTokens, type ColorRole } from '@/ui';

export type SignInStackEntry = {
  key: string;
  page: ColorRole;
  /** The system took the screen away by itself. */
  onDismissed: () => void;
  children: ReactNode;
};

/** The sign-in screens on top of one another, the last one showing. */
export function SignInStack({ screens }: { screens: readonly SignInStackEntry[] }) {
  const { colors } = useTokens();
  return (
    <ScreenStack
      screens={screens.map(({ page, ...screen }) => ({ ...screen, backgroundColor: colors[page] }))}
    />
  );
}
