/*
 * Checks that two fields with a similar label, a member's own name and the account's name for
 * callers, don't share a text that is still being saved. Both are drawn one after the other in the
 * same account's save scope, where such a mix-up could happen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import * as mockLibraries from '../../../../../jest/phone/libraries';
import type { SettingsSection } from '@/features/settings-kit';
import { ThemeProvider } from '@/ui';
import { SettingSaveScopeProvider } from '@/workspace';
import { nameSection } from '../../assistant/availability/availabilitySections';
import { accountSections } from './accountSections';

jest.mock('expo-sqlite/kv-store', () => ({ Storage: mockLibraries.keyValues }));

const family = ({ children }: PropsWithChildren) => (
  <ThemeProvider>
    <SettingSaveScopeProvider accountId="workspace:family" workspaceIdentity="family">
      {children}
    </SettingSaveScopeProvider>
  </ThemeProvider>
);

/** Draws the field of a section in which callers' name for somebody is typed. */
function showName({ items }: SettingsSection) {
  // Takes the first tile. In the member's section the availability row comes earlier but is a
  // choice, so the name is found.
  const field = items.flatMap((item) => (item.kind === 'tile' ? [item.content] : []))[0];
  return render(<>{field}</>, { wrapper: family });
}

const nameField = () => screen.getByLabelText(/^Name callers hear/);

test("a member's own name that is still being saved is not taken up as the account's", async () => {
  // This promise stays pending, so 'Mum' is still on its way when the second field is drawn.
  const saveMine = jest.fn(() => new Promise<boolean>(() => {}));
  const me = { id: 'maya' };
  // The section about the person comes first in the list. The cast lets the page hold just the
  // parts that the builders read.
  const [you] = accountSections({
    overview: { workspace: { role: 'owner', name: 'Family' }, members: [me] },
    actions: { me, saveCallerName: saveMine },
    numbers: [],
  } as never);
  const mine = showName(you!);
  fireEvent.changeText(nameField(), 'Mum');
  fireEvent(nameField(), 'blur');
  await act(mockLibraries.answersArrived);
  expect(saveMine).toHaveBeenCalled();
  mine.unmount();

  const saveName = jest.fn(async () => true);
  const availability = { nameForCallers: '' };
  showName(nameSection({ availability, editable: true, saveName } as never));
  await act(mockLibraries.answersArrived);
  // Had the second field taken up 'Mum', it would show it or pass it to `saveName`.
  expect([saveName.mock.calls, nameField().props.value]).toEqual([[], '']);
});
