import { router } from 'expo-router';
import { GlyphButton } from '../controls';
import { useTokens } from '../theme';

/** For a page that a link has opened: with nothing beneath, its stack draws no arrow. */
export const wayBack = { headerLeft: () => <BarBack /> };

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
