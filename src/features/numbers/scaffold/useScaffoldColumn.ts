import { useReadableWidth, useTokens } from '@/ui';

/** The content and the actions share one column, which a wide window doesn't stretch. */
export function useScaffoldColumn() {
  const { space } = useTokens();
  const maxWidth = useReadableWidth();
  return { width: '100%', maxWidth, alignSelf: 'center', paddingHorizontal: space.lg } as const;
}
