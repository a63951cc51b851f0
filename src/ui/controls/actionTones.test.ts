/*
 * Checks which theme colours each tone resolves to, and which input wins when tone, `secondary`
 * and `destructive` meet.
 */
import { materialBaseline } from '../theme/materialRoles';
import { actionTone, buttonColors, toneColors, type ActionTone } from './actionTones';

const material = materialBaseline.light;

// `toMatchObject` looks only at the container and content, so the outline of the outlined tone is
// not compared here.
test.each<[ActionTone, string | undefined, string]>([
  ['primary', material.primary, material.onPrimary],
  ['tonal', material.secondaryContainer, material.onSecondaryContainer],
  ['tertiary', material.tertiaryContainer, material.onTertiaryContainer],
  ['outlined', undefined, material.onSurfaceVariant],
  ['text', undefined, material.primary],
])('a %s button', (tone, container, content) => {
  expect(buttonColors(tone, false, material)).toMatchObject({ container, content });
});

// The outlined tone is the telling case: its own outline must be gone once the filled button takes
// its place.
test('a destructive button is filled in the colours of an error, whatever its tone', () => {
  expect(buttonColors('outlined', true, material)).toEqual({
    container: material.error,
    content: material.onError,
    outline: undefined,
  });
});

// `buttonColors` spreads this result over the button's own colours, and spreading undefined
// changes nothing.
test('a tone without colours of its own leaves those of its button', () => {
  expect(toneColors('primary', false, material)).toBeUndefined();
});

test('a tone that is given wins over a secondary button', () => {
  expect(actionTone({})).toBe('primary');
  expect(actionTone({ secondary: true })).toBe('tonal');
  expect(actionTone({ secondary: true, tone: 'text' })).toBe('text');
});
