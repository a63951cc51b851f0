/*
 * Checks sample colours of the palette in both schemes. Roles that are mixed come out as opaque
 * hex over the chrome, which equals the background in light and the panel in dark.
 */
import { colorRoles } from './colorRoles';
import { legacyPalette } from './palette';

test('the palette lies over the chrome of its scheme', () => {
  expect(legacyPalette(colorRoles.android.light, 'light')).toMatchObject({
    background: '#ededf4',
    panel: '#ffffff',
    raised: '#e7e8ee',
    chrome: '#ededf4',
    accent: '#3d5f90',
    accentDark: '#d5e3ff',
    aiSoft: '#f8d8fe',
    avatar: '#d9e3f8',
  });
  expect(legacyPalette(colorRoles.android.dark, 'dark')).toMatchObject({
    background: '#111318',
    panel: '#1d2024',
    raised: '#282a2f',
    chrome: '#1d2024',
  });
});
