/*
 * Renders text and pills under the real theme and inspects the props that reach the drawn element.
 * A simulated display supplies scheme and font scale, so sizes and colours can be compared with
 * fixed values. The cases cover style precedence, scaling, isolated phone numbers and what a
 * screen reader is given.
 */
import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { simulatedDisplay } from '@/platform/simulated/display';
import { ThemeProvider } from '../theme';
import { Pill } from './Pill';
import { emphasizedVariant, T, type ThemedTextProps } from './T';

// The display is shared by all the tests, and one of them raises the font scale, so each starts
// from the same state.
beforeEach(() => simulatedDisplay.set({ scheme: 'light', fontScale: 1 }));

function styleOf(props: ThemedTextProps) {
  render(<T {...props}>words</T>, { wrapper: ThemeProvider });
  return StyleSheet.flatten(screen.getByText('words').props.style);
}

// Only the listed keys are compared. The second row shows an explicit weight beside an emphasized
// variant, and the last one that the caller's `style` beats `align`.
test.each<[ThemedTextProps, object]>([
  [{}, { fontSize: 16, lineHeight: 24, fontWeight: '400', color: '#191c20' }],
  [
    { emphasized: true, weight: '600' },
    { fontSize: 16, fontWeight: '600' },
  ],
  [
    { tabular: true, color: 'destructive' },
    { fontVariant: ['tabular-nums'], color: '#ba1a1a' },
  ],
  [
    { align: 'center', italic: true },
    { textAlign: 'center', fontStyle: 'italic' },
  ],
  [{ align: 'center', style: { textAlign: 'right' } }, { textAlign: 'right' }],
])('text with %j', (props, style) => {
  expect(styleOf(props)).toMatchObject(style);
});

test.each([
  ['body', 'bodyEmphasized'],
  ['title2Regular', 'title2Emphasized'],
  ['labelLargeEmphasized', 'labelLargeEmphasized'],
] as const)('%s is emphasized as %s', (variant, emphasized) => {
  expect(emphasizedVariant(variant)).toBe(emphasized);
});

test('text follows the font size, unless it says how far', () => {
  render(
    <>
      <T variant="footnote">grows</T>
      <T variant="footnote" maxFontSizeMultiplier={1.25}>
        grows a little
      </T>
      <T variant="footnote" allowFontScaling={false}>
        stays
      </T>
    </>,
    { wrapper: ThemeProvider },
  );
  // Changed after rendering, to prove that text already on screen follows. The new scale is also a
  // new key, so the texts are mounted anew and must be looked up again afterwards.
  act(() => simulatedDisplay.set({ fontScale: 1.5 }));
  const sizes = ['grows', 'grows a little', 'stays'].map(
    (text) => StyleSheet.flatten(screen.getByText(text).props.style).fontSize,
  );
  // From a base of 12: 12 × 1.5 is 18, the limit of 1.25 gives 15, and without scaling it stays
  // 12.
  expect(sizes).toEqual([18, 15, 12]);
});

// A match takes at least seven characters, so "10:30" is left alone. Slashes aren't among the
// characters inside a number, but dots are: "12/03/2026" stays as it is, while "12.03.2026" is
// isolated.
test.each<[ThemedTextProps, string]>([
  [{ children: 'رقمي (202) 555-0143 شكرا' }, 'رقمي \u2066(202) 555-0143\u2069 شكرا'],
  [{ children: ['אבא', false, ' · ', '+44 20 7946 0958'] }, 'אבא · \u2066+44 20 7946 0958\u2069'],
  [{ children: 'رقمي (202) 555-0143', selectable: true }, 'رقمي (202) 555-0143'],
  [{ children: 'אבא (+44 20 7946 0958)' }, 'אבא (\u2066+44 20 7946 0958\u2069)'],
  [{ children: 'אבא (+44) 20 7946 0958' }, 'אבא \u2066(+44) 20 7946 0958\u2069'],
  [{ children: 'غدا 10:30' }, 'غدا 10:30'],
  [{ children: 'ניפגש 14:00 - 15:30' }, 'ניפגש 14:00 - 15:30'],
  [{ children: 'ב-12/03/2026 14:30' }, 'ב-12/03/2026 14:30'],
  [{ children: 'ב-12.03.2026 14:30' }, 'ב-\u206612.03.2026\u2069 14:30'],
  [{ children: '9:00-17:00 03-1234567 17:00א' }, '9:00-17:00 \u206603-1234567\u2069 17:00א'],
  [{ children: 'Ana (202) 555-0143' }, 'Ana (202) 555-0143'],
])('a number keeps its order beside what is written from the right: %j', (props, drawn) => {
  render(<T {...props} testID="text" />, { wrapper: ThemeProvider });
  const { children, 'aria-label': label } = screen.getByTestId('text').props;
  // Children arrive as a string or a list, so both are joined before comparing.
  expect([children].flat().join('')).toBe(drawn);
  // The label is the text without the unseen characters, and is absent when nothing was isolated.
  expect(label).toBe(drawn.includes('\u2066') ? drawn.replace(/[\u2066\u2069]/g, '') : undefined);
});

test('a pill is read as one element, by its label or a fuller one', () => {
  render(
    <>
      <Pill label="Recording" tone="recording" dot />
      <Pill label="2 min" accessibilityLabel="Two minutes" />
    </>,
    { wrapper: ThemeProvider },
  );
  expect(screen.getByLabelText('Recording')).toHaveProp('accessible', true);
  expect(screen.getByLabelText('Two minutes')).toHaveTextContent('2 min');
});

test.each<[ThemedTextProps, string | undefined]>([
  [{ 'aria-live': 'polite' }, 'polite'],
  [{ role: 'alert' }, 'assertive'],
  [{ role: 'status' }, 'polite'],
  [{}, undefined],
])("a screen reader is told of changes by %j, which the phone's text ignores", (props, region) => {
  render(<T {...props}>words</T>, { wrapper: ThemeProvider });
  // An alert interrupts, a status waits its turn, and plain text gets no region at all.
  expect(screen.getByText('words').props.accessibilityLiveRegion).toBe(region);
});
