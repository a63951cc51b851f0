/*
 * Checks which pair of colours a role gets in the dark scheme: from the Material roles, from the
 * line colours, or with the fallback ink.
 */
import { materialBaseline } from '../theme/materialRoles';
import type { ColorRole } from '../theme/colorRoles';
import { materialTonal } from './materialTonal';

const material = materialBaseline.dark;

test.each<[ColorRole, boolean, string, string]>([
  ['tint', false, material.primaryContainer, material.onPrimaryContainer],
  ['fill', false, material.surfaceContainerHighest, material.onSurfaceVariant],
  ['lineOther', false, '#5c4a00', '#f5e1a4'],
  ['warning', false, material.surfaceContainerHighest, '#ffb68f'],
  ['lineOther', true, material.surfaceContainerHighest, material.onSurfaceVariant],
])('%s, inactive: %s', (role, inactive, container, ink) => {
  // The fallback ink is passed in every case, but only 'warning', which has no pair, may show it.
  expect(materialTonal(role, material, 'dark', '#ffb68f', inactive)).toEqual({ container, ink });
});
