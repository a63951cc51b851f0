/*
 * Holds the state of the search screen: the query, the expanded section and the account they
 * belong to. The field writes the query, the body reads it and reports back what to expand,
 * remember or close. Going back has two steps, first out of an expanded section and then out of
 * the search, and the field's button, the system back and the predictive gesture share that one
 * handler.
 */
import { router, Stack } from 'expo-router';
import { useIsFocused } from 'expo-router/react-navigation';
import { useRef, useState } from 'react';
import { View, type TextInput } from 'react-native';
import Animated from 'react-native-reanimated';
import { NativeContentInset } from '@/features/sections';
import type { SearchSectionId } from '@/presentation';
import { useLatestHandler } from '@/state';
import { useTokens } from '@/ui';
import { returnFromSearch } from '@/ui/stacks';
import { HomeSearchField } from '../search-bar/HomeSearchField';
import { useCollapsingContent, useSearchCollapse } from '../search-bar/searchCollapse';
import { useSearchBarPlace } from '../search-bar/SearchPill';
import { usePredictiveBack } from '../search-bar/usePredictiveBack';
import { SearchBody } from './SearchBody';
import { useRecentSearches } from './useRecentSearches';
import { useSearchVisits } from './useSearchVisits';

const options = { title: 'Search', headerShown: false };

export function SearchScreen() {
  return (
    <>
      <Stack.Screen options={options} />
      <HomeSearchScreen />
    </>
  );
}

function HomeSearchScreen() {
  const { colors } = useTokens();
  const bar = useSearchBarPlace();
  const focused = useIsFocused();
  const field = useRef<TextInput>(null);
  const folding = useSearchCollapse();
  const content = useCollapsingContent(folding);
  const { scope, recent, remember, forget } = useRecentSearches();
  const [query, setQuery] = useState('');
  const [expanded, setExpanded] = useState<SearchSectionId>();

  // Clearing the text also leaves the expanded section, while editing it to other text keeps that
  // section open.
  function change(text: string) {
    setQuery(text);
    if (text === '') setExpanded(undefined);
  }

  // What was searched in one account never shows in another.
  const [searchedScope, setSearchedScope] = useState(scope);
  // Setting state while rendering makes React render again before the children, so the old query
  // is not drawn for the new account. Storing the new scope first makes the condition false next
  // time and ends the loop.
  if (searchedScope !== scope) {
    setSearchedScope(scope);
    change('');
  }

  function close() {
    field.current?.blur();
    // The query is cleared inside the callback, not before it; clearing it at once would swap the
    // results for suggestions before the folding is done.
    folding.finish(() => {
      change('');
      returnFromSearch(() => router.navigate('/inbox'));
    });
  }
  const back = () => (expanded ? setExpanded(undefined) : close());
  const rememberQuery = useLatestHandler(() => remember(query));

  useSearchVisits({ folding, field, onReturn: () => change(''), onBack: back });
  // While a section is expanded, back stays within this screen, so the gesture that previews
  // leaving is not held.
  usePredictiveBack({ held: focused && !expanded, preview: folding.preview, onBack: back });

  // The body stays mounted beneath another screen as long as there is a query, and is dropped
  // there when the field is empty.
  return (
    <View style={{ flex: 1, paddingTop: bar.top, backgroundColor: colors.groupedBackground }}>
      <HomeSearchField
        value={query}
        onChange={change}
        onBack={back}
        backLabel={expanded ? 'Back to all results' : 'Close search'}
        onSubmit={rememberQuery}
        inputRef={field}
        collapse={folding.collapse}
      />
      <NativeContentInset>
        <Animated.View style={content}>
          {(focused || query !== '') && (
            <SearchBody
              query={query}
              expanded={expanded}
              onExpand={setExpanded}
              recent={recent}
              onSearch={change}
              onForget={forget}
              onRemember={rememberQuery}
              onClose={close}
            />
          )}
        </Animated.View>
      </NativeContentInset>
    </View>
  );
}
