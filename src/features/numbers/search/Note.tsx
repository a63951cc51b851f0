import { T } from '@/ui';

/** A small line beside the search or the claim. A warning is said aloud as it appears. */
export function Note({ text, warning = false }: { text?: string | null; warning?: boolean }) {
  if (!text) return null;
  return (
    <T
      variant="bodySmall"
      color={warning ? 'warning' : 'labelSecondary'}
      role={warning ? 'alert' : undefined}
      style={{ paddingHorizontal: 8 }}
    >
      {text}
    </T>
  );
}
