import { router } from 'expo-router';
import { noteOwnersDoing } from '@/platform/secondTap';
import { GlyphButton } from '../controls';
import { useTokens } from '../theme';

/** For a page that a link has opened: with nothing beneath, its stack draws no arrow. */
export const wayBack = { headerLeft: () => <BarBack /> };

/** For every stack, which draws its own arrow: that one's action names the page that it leaves. */
export const arrowListeners = {
  beforeRemove({ data: { action } }: { data: { action: { source?: string } } }) {
    if (action.source) noteOwnersDoing();
  },
};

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
