import { T } from '@/ui';

/** How the last action went, said aloud as it appears. */
export function StatusText({ error, notice }: { error?: string | null; notice?: string | null }) {
  if (error) {
    return (
      <T variant="footnote" color="destructive" role="alert">
        {error}
      </T>
    );
  }
  if (!notice) return null;
  return (
    <T variant="footnote" color="labelSecondary" aria-live="polite">
      {notice}
    </T>
  );
}
