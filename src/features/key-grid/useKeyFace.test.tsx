/*
 * Checks that both lines of text fit the key's height at the largest font scale that the face
 * allows.
 */
import { renderHook } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { useKeyFace } from './useKeyFace';

test.each([44, 48, 64])('large type stays inside a key that is %i high', (height) => {
  const size = { width: 96, height, radius: 32, pressedRadius: 16, columnGap: 14, rowGap: 10 };
  const { result } = renderHook(() => useKeyFace({ ...size, digitStyle: 'headlineMedium' }), {
    wrapper: ThemeProvider,
  });
  // The line heights add up to 42. For a height of 64 the multiplier stops at 1.2, which makes
  // 50.4.
  const { digit, letters, maxFontSizeMultiplier } = result.current;
  const lines = [digit, letters].map((style) => (style as { lineHeight: number }).lineHeight);
  expect((lines[0]! + lines[1]!) * maxFontSizeMultiplier).toBeLessThanOrEqual(height);
});
