/*
 * Simulates the native search field with a module that takes a fallback menu, a field that sends
 * its searches to the app, and a wrapper that reports touches. One call of createInputViews ties
 * them together through shared events, menu state and a sequence number. Calling setFallbackState
 * redraws the menu chips in the field, and pressing one emits onFallbackAction to the module's
 * listeners.
 */
import {
  useImperativeHandle,
  useState,
  useSyncExternalStore,
  type PropsWithChildren,
  type Ref,
} from 'react';
import { View } from 'react-native';
import { createEvents } from '../events';
import { Chip, SearchField } from './controls';
import {
  newNativeTag,
  type Colors,
  type Filter,
  type Handler,
  type InputBinding,
  type Search,
  type Styled,
} from './protocol';

type MenuItem = { id: string; title: string; enabled: boolean };

type InputProps = Styled & {
  ref: Ref<{ nativeTag: number }>;
  owner: { inputGeneration: number };
  filters: readonly Filter[];
  colors: Colors;
  onInput: Handler;
};

type FallbackProps = Styled & { input: InputBinding | null; onInput: Handler };

export const noSearch: Search = { query: '', filter: 'all' };

/** The module of the native search field, and its two views. */
export function createInputViews() {
  const events = createEvents();
  let fallbackState: { menu: readonly MenuItem[] } | null = null;
  /** Both views speak for one field, so they count together. */
  let eventSequence = 0;

  const module = {
    inputProtocolVersion: 2,
    inputFallbackProtocolVersion: 1,
    fallbackStateVersion: 1,
    addListener: events.addListener,
    async setFallbackState(state: typeof fallbackState) {
      // Set before the event goes out, because the event makes Input read the state again.
      fallbackState = state;
      events.emit('fallbackState');
    },
  };
  const onFallbackState = (listener: () => void) =>
    events.addListener('fallbackState', listener).remove;

  function Input({ ref, owner, filters, colors, onInput, style }: InputProps) {
    const [nativeTag] = useState(newNativeTag);
    useImperativeHandle(ref, () => ({ nativeTag }), [nativeTag]);
    const { inputGeneration } = owner;
    // The search is kept with the generation it was typed in. When owner moves from generation 3
    // to 4, the comparison in the drawing below fails and the field shows an empty search, with no
    // effect needed to reset it.
    const [typed, setTyped] = useState({ inputGeneration, search: noSearch });
    const menu = useSyncExternalStore(onFallbackState, () => fallbackState)?.menu;

    function change(search: Search, editing: boolean) {
      setTyped({ inputGeneration, search });
      // If typing sends 1, a touch in Fallback after it sends 2, so the app can put the events of
      // both views in one order.
      eventSequence += 1;
      const favoritesOnly = search.filter === 'favorites';
      onInput({
        nativeEvent: { ...owner, nativeTag, eventSequence, ...search, favoritesOnly, editing },
      });
    }

    return (
      <View style={style}>
        <SearchField
          search={typed.inputGeneration === inputGeneration ? typed.search : noSearch}
          filters={filters}
          colors={colors}
          onChange={change}
        >
          {menu?.map(({ id, title, enabled }) => (
            <Chip
              key={id}
              title={title}
              colors={colors}
              disabled={!enabled}
              onPress={() => events.emit('onFallbackAction', { action: id })}
            />
          ))}
        </SearchField>
      </View>
    );
  }

  /** A touch in the list ends the editing of the field above. */
  function Fallback({ input, onInput, style, children }: PropsWithChildren<FallbackProps>) {
    function endEditing() {
      eventSequence += 1;
      // input is spread first, so that the new number and editing replace any that it carries.
      // Without a binding nothing is sent, though the number is used up.
      if (input) onInput({ nativeEvent: { ...input, eventSequence, editing: false } });
    }
    return (
      <View testID="native-input-fallback" style={style} onTouchStart={endEditing}>
        {children}
      </View>
    );
  }

  return { module, Input, Fallback };
}
