/*
 * Gives the Google settings pages their common frame, with the title above a column at most 640
 * wide, and a row that is both first and last.
 */
import type { PropsWithChildren } from 'react';
import { PageColumn, PageFrame, ScreenTitle } from '@/features/settings-kit';
import { GroupedRow, type GroupedRowProps } from '@/ui';

export function GooglePage({ title, children }: PropsWithChildren<{ title: string }>) {
  return (
    <PageFrame>
      <ScreenTitle title={title} />
      <PageColumn maxWidth={640}>{children}</PageColumn>
    </PageFrame>
  );
}

/** The only row of its section. */
export const SingleRow = (row: GroupedRowProps) => <GroupedRow {...row} first last />;
