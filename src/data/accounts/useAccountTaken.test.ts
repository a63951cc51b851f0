/*
 * Renders the hook under a context whose value is swapped between two renders, and checks that it
 * names the former account only when the new directory no longer lists it.
 */
import { createElement, type PropsWithChildren } from 'react';
import { renderHook } from '@/state/renderHook.fixture';
import { SharedWorkspacesContext, type SharedWorkspaces } from './SharedWorkspacesProvider';
import { useAccountTaken } from './useAccountTaken';

const personal = { id: 'maya', name: 'Personal' };
const family = { id: 'family', name: 'Lindqvist' };

test.each([
  ['chosen', [personal, family], undefined],
  ['taken away', [personal], 'Lindqvist'],
])('when Personal comes because the family was %s', (_, workspaces, taken) => {
  // The wrapper reads this variable when it renders, so it has to be reassigned before `rerender`.
  let seen = { directory: { workspaces: [personal, family] }, selected: family };
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(
      SharedWorkspacesContext,
      { value: seen as unknown as SharedWorkspaces },
      children,
    );
  const hook = renderHook(useAccountTaken, { wrapper });
  expect(hook.current).toBeUndefined();
  seen = { directory: { workspaces }, selected: personal };
  hook.rerender(undefined);
  expect(hook.current).toBe(taken);
});
