/*
 * Stands in for the native contacts directory with a React component. Rows don't come as
 * properties: the app uploads them through the ref into a store and names them by rowToken, and
 * the view finds those that match the search. They must be in the store before their token
 * arrives, or the view answers with an error. Readiness and chip presses go back as events stamped
 * from the controls. The store also gathers counters, from which getDiagnostics builds its report.
 */
import {
  useCallback,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type Ref,
} from 'react';
import { View } from 'react-native';
import type { Switches } from '../switches';
import { SearchField } from './controls';
import { DirectoryList, Management, type Act } from './DirectoryList';
import { noSearch } from './inputViews';
import {
  newNativeTag,
  type Colors,
  type Controls,
  type Handler,
  type Stamp,
  type Styled,
} from './protocol';
import { createRowStore, type RowStore } from './rowStore';

type Props = Styled & {
  ref: Ref<object>;
  rowToken: (Stamp & { token: string; rowCount: number }) | null;
  rowTransport: { version: number };
  admitted: boolean;
  controls: Controls;
  colors: Colors;
  onAction: Handler;
  onRowTransportReady: Handler;
  onRowTransportError: Handler;
};

/** The native contacts list, plainly drawn. It knows the app by the protocol alone. */
export function createDirectoryView(switches: Pick<Switches, 'contactsViewFault'>) {
  return function DirectoryView(props: Props) {
    const { ref, rowToken, admitted, controls, colors, style } = props;
    const { protocolVersion, scope, activationEpoch, acceptedSequence } = controls;
    const [nativeTag] = useState(newNativeTag);
    const [store] = useState(() => createRowStore(switches));
    // Lets the timer, the ref's methods and act, which outlive a draw, reach the newest handlers
    // and controls without being made anew. The layout effect sets it before the passive effects
    // below run.
    const latest = useRef(props);
    useLayoutEffect(() => {
      latest.current = props;
    });
    useImperativeHandle(
      ref,
      () => ({
        nativeTag,
        uploadRows: store.uploadRows,
        releaseRows: store.releaseRows,
        getDiagnostics: async () => ({ nativeTag, ...diagnostics(latest.current, store) }),
      }),
      [nativeTag, store],
    );

    // A real view's events come in a later turn too.
    useEffect(() => {
      // The fault withholds only the ready event; diagnostics still report admitted as it was
      // given.
      if (!admitted || switches.contactsViewFault === 'withhold-admission') return undefined;
      const stamp = { protocolVersion, scope, activationEpoch, acceptedSequence };
      const nativeEvent = { ...stamp, transportVersion: 2, nativeTag };
      // The cleanup drops an event that is still waiting when the stamp changes, so an outdated
      // stamp isn't announced. The stamp's single fields are the dependencies, so new controls
      // with an equal stamp don't announce it again.
      const timer = setTimeout(() => latest.current.onRowTransportReady({ nativeEvent }));
      return () => clearTimeout(timer);
    }, [acceptedSequence, activationEpoch, admitted, nativeTag, protocolVersion, scope]);

    useEffect(() => {
      if (!rowToken) return;
      store.count('snapshotSetters');
      // A token with no rows behind it is reported with what rowToken itself carries, not with the
      // stamp of the controls.
      if (store.holds(rowToken.token)) return;
      store.count('staleDrops');
      const nativeEvent = { ...rowToken, code: 'row-token-unavailable' };
      latest.current.onRowTransportError({ nativeEvent });
    }, [rowToken, store]);

    const [ownSearch, setOwnSearch] = useState(noSearch);
    // A search that comes with the controls wins over the view's own, even when its query is
    // empty.
    const { query, filter } = controls.input ?? ownSearch;
    const token = rowToken?.token;
    const rows = useMemo(() => store.find(token, { query, filter }), [filter, query, store, token]);

    useEffect(() => store.count('controlsSetters', 'controlsDecodes'), [controls, store]);
    useEffect(() => store.count('activationOrdinal'), [activationEpoch, scope, store]);
    useEffect(() => store.count('queryGeneration'), [filter, query, store]);

    const act = useCallback<Act>(
      (action, id) => {
        const { controls: now, onAction } = latest.current;
        // A row's action names its row; an action without one names, by their sequence, the
        // controls that were current when it was pressed.
        const target = id === undefined ? { controlsSequence: now.controlsSequence } : { id };
        const { queryGeneration } = store.counters();
        onAction({ nativeEvent: { ...stampOf(now), queryGeneration, action, ...target } });
      },
      [store],
    );

    return (
      <View testID="native-contact-directory" style={style}>
        {!controls.externalInputVisible && (
          <SearchField
            search={ownSearch}
            filters={controls.filters}
            colors={colors}
            onChange={setOwnSearch}
          />
        )}
        <Management controls={controls} colors={colors} store={store} act={act} />
        <DirectoryList rows={rows} colors={colors} store={store} act={act} />
      </View>
    );
  };
}

function stampOf({ protocolVersion, scope, activationEpoch, acceptedSequence }: Stamp): Stamp {
  return { protocolVersion, scope, activationEpoch, acceptedSequence };
}

/**
 * Content is ready only while the store holds the token. If a token with a rowCount of 12 is no
 * longer held, rowCount is 0 and both transportRetired and contentHidden are true. With no token
 * at all, contentHidden is true but transportRetired is false.
 */
function diagnostics({ controls, rowToken, rowTransport, admitted }: Props, store: RowStore) {
  const counters = store.counters();
  const contentReady = rowToken !== null && store.holds(rowToken.token);
  return {
    ...stampOf(controls),
    ...counters,
    rowCount: contentReady ? rowToken.rowCount : 0,
    controlsSequence: controls.controlsSequence,
    importing: controls.importing,
    admitted,
    strictProtocol: controls.protocolVersion === 2,
    transportSupported: rowTransport.version === 2,
    transportSelected: rowToken !== null,
    transportRetired: rowToken !== null && !contentReady,
    contentReady,
    contentHidden: !contentReady,
    actionReady: contentReady && controls.ready,
    committed: counters.contactCommits > 0,
    laidOut: counters.contactBinds > 0,
    inputReady: controls.input !== undefined,
    searchEnabled: !controls.externalInputVisible,
    favoritesEnabled: controls.ready,
    // It answers only while it is mounted, and takes its properties in the drawing that brings them.
    attached: true,
    snapshotDirty: false,
    controlsDirty: false,
  };
}
