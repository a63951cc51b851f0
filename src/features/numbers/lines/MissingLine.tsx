import { PageFrame, ReadableWidth } from '@/features/settings-kit';
import { EmptyState, SkeletonRows } from '@/ui';
import { neverRead, useVizezState } from '@/workspace';

/** Stands in for the page of a line that the account doesn't have, or isn't known to have yet. */
export function MissingLine({ title }: { title: string }) {
  const waits = useVizezState(neverRead);
  return (
    <PageFrame>
      {waits ? (
        <ReadableWidth>
          <SkeletonRows count={3} rowHeight={72} avatar={40} label="Loading this line" />
        </ReadableWidth>
      ) : (
        <EmptyState
          glyph="sim_card"
          title={title}
          detail="It may have been removed on another device."
        />
      )}
    </PageFrame>
  );
}
