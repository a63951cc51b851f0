import { router } from 'expo-router';
import { useNavigationState, useRoute } from 'expo-router/react-navigation';
import { GlyphButton } from '../controls';
import { useTokens } from '../theme';

const wayBack = () => <BarBack />;

/** The `headerLeft` of a page that a link may open: with nothing beneath, its stack draws no arrow. */
export function useWayBack() {
  const { key } = useRoute();
  return useNavigationState(({ routes }) => routes[0]?.key === key) ? wayBack : undefined;
}

function BarBack() {
  const { material } = useTokens();
  return (
    <GlyphButton
      label="Back"
      glyph="arrow_back"
      colors={{ content: material.onSurface }}
      onPress={() => (router.canGoBack() ? router.back() : router.replace('/inbox'))}
    />
  );
}
