import { useSelectedAccount } from '@/data';
import { nativeInboxEmptyState, type HomeFilter } from '@/presentation';
import {
  selectHomeContext,
  useInboxActions,
  useVizezShallow,
  useVizezState,
  useWorkspaceActions,
} from '@/workspace';
import { HomeEmptyState } from '../rows/HomeEmptyState';
import { HomeSkeleton } from './HomeSkeleton';
import type { OwnershipControl } from './useHomeOwnership';

type Props = { filter: HomeFilter; ownership?: OwnershipControl; stripShown: boolean };

export function HomeListEmpty({ filter, ownership, stripShown }: Props) {
  const home = useVizezShallow(selectHomeContext);
  const loading = useVizezState((vizez) => vizez.loading);
  const account = useSelectedAccount();
  const { setFilter } = useInboxActions();
  const { open } = useWorkspaceActions();
  const offline = home.syncStatus === 'offline';
  if (loading && !home.historyUnavailable && !offline && !home.firstNumberReady) {
    return <HomeSkeleton strip={!stripShown} />;
  }

  const context = { ...home, account, filter, offline, ownership: ownership?.value };
  const narrowed = ownership?.value === 'All' ? undefined : ownership?.onChange;
  const widen = filter === 'All' ? narrowed : setFilter;
  return (
    <HomeEmptyState
      state={nativeInboxEmptyState({ ...context, searching: false })}
      onAddNumber={() => open('number')}
      onShowAll={widen && (() => widen('All'))}
    />
  );
}
