import { render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ThemeProvider } from '@/ui';
import { previewCallView } from '../preview/previewCallView';
import { spentCallActions } from '../screen/frameActions';
import { CallSurface } from './CallSurface';

const window = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 24, bottom: 16, left: 0, right: 0 },
};

test.each([
  ['request', true],
  ['listening', false],
  ['introducing', false],
  ['connected', false],
  ['ended', false],
])('in the stage "%s", new turns are read out: %s', (state, readOut) => {
  render(
    <SafeAreaProvider initialMetrics={window}>
      <CallSurface
        view={previewCallView(state)}
        actions={spentCallActions}
        initialExpanded
        onMinimize={() => undefined}
      />
    </SafeAreaProvider>,
    { wrapper: ThemeProvider },
  );
  const { accessibilityLiveRegion } = screen.getByLabelText('Live transcript').props;
  expect(accessibilityLiveRegion === 'polite').toBe(readOut);
});
