/*
 * Checks the split layout in two ways. Tables of inputs cover the functions that pick a route and
 * the pane widths, and rendered tests cover the pane, the plain rows and the favorites strip over
 * a directory fixture. The screen's body is mocked away, so the pane shows nothing but its own
 * search field.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { contact } from '@/workspace/directory/directory.fixture';
import { renderOverDirectory } from '../directoryStage.fixture';
import { FavoritesStrip } from '../favorites/FavoritesStrip';
import {
  useDirectoryFilterBinding,
  useRequestContactsFilter,
} from '../native/input/filterRequests';
import { ContactsRows } from '../people/ContactsRows';
import { ContactsPane } from './ContactsPane';
import { contactNavigation, contactsPaneLayout } from './contactsSplit';

// Jest lifts this call above the imports, so `ContactsPane` already gets the empty body when it
// loads.
jest.mock('./ContactsScreen', () => ({ ContactsBody: () => null }));

/**
 * Finds plain rows by their role, which is button as long as no `selected` is passed to them.
 */
const button = (name: string) => screen.getByRole('button', { name });

// A slash is added before the prefix is compared, so "/contacts" matches "/contacts/" while
// "/contactsheet" does not. An open contact is replaced only if the path already shows a person
// and the layout is split.
test.each([
  ['/contacts/person/a', true, '/contacts/person/[id]', true],
  ['/contacts', true, '/contacts/person/[id]', false],
  ['/contactsheet', true, '/contact/[id]', false],
  ['/contacts/person/a', false, '/contact/[id]', false],
])('a contact opened from %s, split %s', (path, split, pathname, replace) => {
  expect(contactNavigation(path, split)).toEqual({ pathname, replace });
});

// Without a split, the list gets the full width while no detail is visible, and no width once one
// is. The second case passes although the result holds `listWidth: undefined`, as `toEqual`
// ignores undefined properties. With the layout disabled, 1000 gives no split either.
test.each([
  [679, true, false, { split: false, listWidth: 679, detailVisible: false }],
  [679, true, true, { split: false, detailVisible: true }],
  [700, true, false, { split: true, listWidth: 294, detailVisible: true }],
  [1000, true, false, { split: true, listWidth: 360, detailVisible: true }],
  [1000, false, false, { split: false, detailVisible: true }],
])('the panes at %i, enabled %s, detail %s', (width, enabled, detailVisible, layout) => {
  expect(contactsPaneLayout(width, enabled, detailVisible)).toEqual(layout);
});

test('a pane searches by itself, and a filter that is asked for beside it holds for one directory', () => {
  // Stands beside the pane and not inside it, which shows that a request for a filter reaches the
  // directory's shared state from elsewhere on the screen.
  function Toolbar() {
    const ask = useRequestContactsFilter();
    const { request } = useDirectoryFilterBinding();
    return <Text onPress={() => ask('favorites')}>{`Asked for ${request?.filter}`}</Text>;
  }
  const { offer } = renderOverDirectory([<ContactsPane key="pane" />, <Toolbar key="toolbar" />]);
  expect(screen.getByLabelText('Search contacts')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Asked for undefined'));
  expect(screen.getByText('Asked for favorites')).toBeOnTheScreen();
  // Another epoch means another directory, so the favorites request made for the earlier one no
  // longer applies.
  act(() => offer({ activation: { scope: 'scope', epoch: 'directory-2' } }));
  expect(screen.getByText('Asked for undefined')).toBeOnTheScreen();
});

test("plain rows are the directory's where it has them, and open their contact", () => {
  const [listed, unlisted] = [contact(1), contact(3, { organization: 'Acme' })];
  const onOpen = jest.fn();
  // The mark on the first row has to come from the directory's row, because a row built from the
  // contact alone is never a favorite.
  const favorites = { ids: [listed.id], hasValue: true, ready: true, error: null, legacyIds: [] };
  renderOverDirectory(<ContactsRows contacts={[listed, unlisted]} onOpen={onOpen} />, {
    favorites,
  });
  expect(button('View contact Person 1, Favorite')).toHaveAccessibilityValue({
    text: '(202) 200-0001, Favorite',
  });
  fireEvent.press(button('View contact Person 3'));
  expect(onOpen).toHaveBeenCalledWith(unlisted);
});

test.each([true, false])('a favorite of the strip is selected and shown, wide %s', (wide) => {
  const person = contact(1);
  // Both layouts select the contact. The wide one then navigates to "Contacts", and the narrow one
  // shows the contact directly, so exactly one of the two mocks is called.
  const actions = { navigate: jest.fn(), setSelectedContact: jest.fn(), showContact: jest.fn() };
  renderOverDirectory(<FavoritesStrip favoriteContacts={[person]} wide={wide} {...actions} />);
  fireEvent.press(screen.getByText('Person'));
  expect(actions.setSelectedContact).toHaveBeenCalledWith(person);
  expect(actions.navigate.mock.calls).toEqual(wide ? [['Contacts']] : []);
  expect(actions.showContact.mock.calls).toEqual(wide ? [] : [[person]]);
});
