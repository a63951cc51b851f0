import type { OwnerContactReplica } from '@/domain';
import type { WorkspaceActivation } from '../../session/usePersonalSource';
import type { Favorites } from '../favorites/useFavorites';
import type { ContactDirectoryDerivations } from '../rows/directoryDerivations';
import type { DirectoryFilter } from '../rows/directoryFilters';
import type { DirectoryPresentation } from '../rows/directoryPresentation';
import type { DirectoryRow } from '../rows/directoryRow';
import type { ContactSummaries } from '../summaries/contactSummary';

export const DIRECTORY_PROTOCOL_VERSION = 2;

/** Says which rows are meant. An action that names other ones than those shown is refused. */
type Stamp = {
  protocolVersion: typeof DIRECTORY_PROTOCOL_VERSION;
  /** Empty when there is no directory. */
  scope: string;
  activationEpoch: string;
  /** Raised with every new list of rows. */
  acceptedSequence: number;
};

export type DirectorySnapshot = Stamp & { rows: readonly DirectoryRow[] };

export type MyCardRow = { name: string; detail: string };

/** All that a contacts list shows around its rows. */
export type DirectoryControls = Stamp &
  DirectoryPresentation & {
    /** Raised when anything here changes but `acceptedSequence`. */
    controlsSequence: number;
    /** The rows are there. */
    displayReady: boolean;
    /** Actions are taken. */
    ready: boolean;
    favoritesError: string | null;
    shared: boolean;
    importing: boolean;
    duplicateCount: number;
    /** The contacts that were favorites in the app's previous version, and await review. */
    legacyNames: readonly string[];
    filters: readonly DirectoryFilter[];
    myCard: MyCardRow | null;
    contactCount: number;
  };

export type RowAction = 'select' | 'call' | 'message' | 'ask' | 'favorite';
export type ControlAction = 'new' | 'duplicates' | 'import' | 'restore' | 'settings';

/** What the native list sends when the owner does something in it. */
export type DirectoryActionEvent = Stamp & { queryGeneration: number } & (
    | { action: RowAction; id: string }
    | { action: ControlAction; controlsSequence: number }
  );

/** An action without its callback is refused. */
export type DirectoryCallbacks = {
  select(contact: OwnerContactReplica): void;
  import(): void;
  restore(ids: readonly string[]): void;
  retryFavorites(): void;
} & Partial<Record<Exclude<RowAction, 'select'>, (contact: OwnerContactReplica) => void>> &
  Partial<Record<'new' | 'duplicates' | 'settings', () => void>>;

/** One stretch of time in which one account's directory is shown. */
export type DirectoryActivation = {
  requestKey: string;
  scope: string;
  source?: WorkspaceActivation;
  epoch: string;
};

/** What the store is offered after every drawing of the workspace. */
export type DirectoryPublication = {
  activation: Omit<DirectoryActivation, 'requestKey'>;
  directoryDerivations?: ContactDirectoryDerivations;
  displayReady: boolean;
  contacts: readonly OwnerContactReplica[];
  summaries?: ContactSummaries;
  myCard?: MyCardRow;
  accountName?: string;
  personal: boolean;
  importing: boolean;
  duplicateCount: number;
  favorites: Pick<Favorites, 'ids' | 'hasValue' | 'ready' | 'error' | 'legacyIds'>;
  actions: DirectoryCallbacks;
};

/** Rows wait for the favorites too, so that they don't appear without their stars first. */
export function isDisplayReady({ activation, displayReady, favorites }: DirectoryPublication) {
  return activation.scope !== '' && displayReady && favorites.hasValue;
}

export function isSourceCurrent({ activation }: DirectoryPublication): boolean {
  return activation.source?.isCurrent() ?? true;
}
