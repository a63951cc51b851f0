import { router } from 'expo-router';
import { createContext, useContext, useMemo, useRef, useState, type ReactNode } from 'react';
import type { ScrollView } from 'react-native';

/** How the workspace moves between screens. */
export type WorkspaceNavigationBridge = {
  navigate(section: string): void;
  contact(id: string, lineId?: string): void;
  conversation(number: string, lineId: string, callId?: string): void;
};

export type WorkspaceSheet =
  | 'dial'
  | 'assistant'
  | 'port'
  | 'message'
  | 'contact'
  | 'matches'
  | 'number'
  | 'account'
  | 'add-contact';

export const sheetRoutePaths = {
  assistant: '/assistant-call',
  'add-contact': '/contact/new',
} as const;

const sheetTitles: Record<WorkspaceSheet, string> = {
  dial: 'Dial a number',
  assistant: 'Assistant call',
  port: 'Bring your number',
  message: 'New message',
  contact: 'Contact',
  matches: 'Possible matches',
  number: 'Add a number',
  account: 'My Card',
  'add-contact': 'New contact',
};

/** What the shell reads of the workspace so far; the phone, drafts and contacts join it later. */
export type WorkspaceViewModel = {
  bridge: WorkspaceNavigationBridge;
  /** The sheet that lies over the screen, if one does. */
  sheet: WorkspaceSheet | null;
  sheetTitle: string;
  sheetScroll: { readonly current: ScrollView | null };
  setSheetScroll(view: ScrollView | null): void;
  formError: string | null;
  contactDetails: ReactNode;
  numberDraft: { shortlist: readonly unknown[] };
  open(sheet: WorkspaceSheet): void;
  close(): void;
};

type VizezState = { activeCall: object | null };

const noPhone: VizezState = { activeCall: null };

const WorkspaceContext = createContext<WorkspaceViewModel | undefined>(undefined);

export function WorkspaceProvider({
  bridge,
  children,
}: {
  bridge: WorkspaceNavigationBridge;
  children: ReactNode;
}) {
  const [sheet, setSheet] = useState<WorkspaceSheet | null>(null);
  const sheetScroll = useRef<ScrollView>(null);
  const workspace = useMemo<WorkspaceViewModel>(
    () => ({
      bridge,
      sheet,
      sheetTitle: sheet ? sheetTitles[sheet] : 'Call details',
      sheetScroll,
      setSheetScroll: (view) => {
        sheetScroll.current = view;
      },
      formError: null,
      contactDetails: null,
      numberDraft: { shortlist: [] },
      open: (kind) => {
        const hasRoute = kind === 'assistant' || kind === 'add-contact';
        setSheet(hasRoute ? null : kind);
        if (hasRoute) router.push(sheetRoutePaths[kind]);
      },
      close: () => setSheet(null),
    }),
    [bridge, sheet],
  );
  return <WorkspaceContext value={workspace}>{children}</WorkspaceContext>;
}

export function useWorkspace(): WorkspaceViewModel {
  const workspace = useContext(WorkspaceContext);
  if (!workspace) throw new Error('WorkspaceProvider is required');
  return workspace;
}

export function useWorkspaceSelector<Slice>(
  select: (workspace: WorkspaceViewModel) => Slice,
): Slice {
  return select(useWorkspace());
}

export const useWorkspaceActions = (): Pick<WorkspaceViewModel, 'open' | 'close'> => useWorkspace();

/** A slice of the phone. There is none yet, and so no call. */
export function useVizezState<Slice>(select: (phone: VizezState) => Slice): Slice {
  return select(noPhone);
}
