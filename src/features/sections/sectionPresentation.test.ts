/*
 * Puts three phone states through the presentation rule, each once for Home and once with no
 * surface named.
 */
import { nativeWorkspacePresentation } from './sectionPresentation';

const account = { id: 'maya' };

test.each([
  [{ account, hydrationState: 'loading' }, 'loading'],
  [{ account, hydrationState: 'empty' }, 'content'],
  [{ hydrationState: 'loading' }, 'shared'],
] as const)('of %j Home shows "%s", and no other section ever waits', (phone, home) => {
  expect(nativeWorkspacePresentation(phone, 'home')).toBe(home);
  expect(nativeWorkspacePresentation(phone)).toBe('shared');
});
