import type { FlatList, ScrollView } from 'react-native';
import { failureMessage, type OwnerContactReplica } from '@/domain';
import { isVizezNativeError } from '@/native';
import { createStore, fieldSetter, patchStore, type Patch } from '@/state';
import { createCallerContactReviewSessions } from '../calls/callerContactReviewSessions';
import type { ComposeDrafts } from '../compose/composeDrafts';
import type { NumberDiscoveryController } from '../numbers';
import type { VizezModel } from '../phone/vizezModel';
import { createSheetRoutes, type RoutedSheet, type WorkspaceSheet } from './sheets';

/** How the workspace moves between screens. */
export type WorkspaceNavigationBridge = {
  navigate(section: string): void;
  contact(id: string, lineId?: string): void;
  conversation(number: string, lineId: string, callId?: string): void;
};

/** What spans the screens of the signed-in app. */
export type ViewState = {
  tab: string;
  /** The sheet that lies over the screen, if one does. */
  sheet: WorkspaceSheet | null;
  sheetRoute: RoutedSheet | null;
  /** A form that a screen shows in a sheet of its own. */
  screenForm: object | null;
  /** The contact shown last, as it was then. */
  selectedContact: OwnerContactReplica | null;
  importing: boolean;
  /** A call shows in full unless it is the very one that was minimized. */
  minimizedCallKey: string | null;
  /** The transfer that the "port" sheet shows. */
  portOrderId: string | null;
  notice: string | null;
  /** The notice or form error that a denied microphone brought last. Another may show by now. */
  microphoneRefusal: string | null;
  /** Of the open sheet or form. */
  formError: string | null;
  busy: boolean;
  startingContactCall: boolean;
};

/** What lasts as long as the workspace. Actions read the state from here, never from a drawing. */
export type WorkspaceCore = ReturnType<typeof createWorkspaceCore>;

export function createWorkspaceCore() {
  const state = createStore<ViewState>({
    tab: 'Inbox',
    sheet: null,
    sheetRoute: null,
    screenForm: null,
    selectedContact: null,
    importing: false,
    minimizedCallKey: null,
    portOrderId: null,
    notice: null,
    microphoneRefusal: null,
    formError: null,
    busy: false,
    startingContactCall: false,
  });
  const scroll: { current: Pick<FlatList, 'scrollToOffset'> | null } = { current: null };
  const sheetScroll: { current: ScrollView | null } = { current: null };
  const change = (patch: Patch<ViewState>) => patchStore(state, patch);
  const shownPath = { current: '' };
  const lineBeforeMessage = { current: '' };
  /** A sheet may have several pages; a page without one is a form by itself. */
  function shownForm() {
    const { sheet, sheetRoute, screenForm } = state.get();
    return sheet ?? sheetRoute ?? screenForm ?? shownPath.current;
  }
  return {
    state,
    change,
    /** Kept as last drawn, by the view model. */
    shownPath,
    /** The line to go back to when a new message is closed: one chosen to text may be unable to call. */
    lineBeforeMessage,
    /** A test for work that goes on after a wait: it holds while the form that is open now is in front. */
    formTest() {
      const form = shownForm();
      return () => shownForm() === form;
    },
    /** Tells why something failed, as the notice or in the open form. `word` fits the reason in. */
    tellFailure(
      failure: unknown,
      fallback: string,
      { inForm = false, word = (reason: string) => reason } = {},
    ) {
      const text = word(failureMessage(failure, fallback));
      const ofMicrophone = isVizezNativeError(failure, 'MICROPHONE_DENIED');
      change({
        ...(inForm ? { formError: text } : { notice: text }),
        microphoneRefusal: ofMicrophone ? text : null,
      });
    },
    /** Opens a `screenForm`. The function that comes back closes it. */
    openScreenForm() {
      const form = {};
      change({ screenForm: form });
      return () => change(({ screenForm }) => (screenForm === form ? { screenForm: null } : {}));
    },
    sheetRoutes: createSheetRoutes(fieldSetter(state, 'sheetRoute')),
    reviewSessions: createCallerContactReviewSessions(),
    scroll,
    sheetScroll,
    setters: {
      setTab: fieldSetter(state, 'tab'),
      setSelectedContact: fieldSetter(state, 'selectedContact'),
      setImporting: fieldSetter(state, 'importing'),
      setPortOrderId: fieldSetter(state, 'portOrderId'),
      setNotice: fieldSetter(state, 'notice'),
      setFormError: fieldSetter(state, 'formError'),
      setBusy: fieldSetter(state, 'busy'),
      setScroll(list: (typeof scroll)['current']) {
        scroll.current = list;
      },
      setSheetScroll(view: ScrollView | null) {
        sheetScroll.current = view;
      },
    },
  };
}

/** What the actions of one drawing work with. */
export type ViewContext = WorkspaceCore & {
  /** Of the account shown. An action that ends late ends the drafts that it was begun with. */
  drafts: ComposeDrafts;
  vizez: VizezModel;
  bridge: WorkspaceNavigationBridge;
  path: string;
  /** A number's purchase is being confirmed. */
  confirmingNumber: boolean;
  numberSearch: Pick<NumberDiscoveryController, 'openNumberSearch' | 'cancelNumberSearch'>;
};
