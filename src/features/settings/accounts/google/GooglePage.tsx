import type { PropsWithChildren } from 'react';
import { PageFrame, PersonalSettingsPage, ScreenTitle } from '@/features/settings-kit';
import { GroupedRow, type GroupedRowProps } from '@/ui';
import { PageColumn } from '../../pagePieces';

export function GooglePage({ title, children }: PropsWithChildren<{ title: string }>) {
  return (
    <PersonalSettingsPage>
      <PageFrame>
        <ScreenTitle title={title} />
        <PageColumn maxWidth={640}>{children}</PageColumn>
      </PageFrame>
    </PersonalSettingsPage>
  );
}

/** The only row of its section. */
export const SingleRow = (row: GroupedRowProps) => <GroupedRow {...row} first last />;
