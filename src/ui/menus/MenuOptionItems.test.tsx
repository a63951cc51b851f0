/*
 * Checks that the mark labelled "Selected" appears inside the item of the selected option and not
 * inside the other one.
 */
import { render, screen, within } from '@testing-library/react-native';
import { ThemeProvider } from '../theme';
import { MenuOptionItems } from './MenuOptionItems';

test('the chosen option says so', () => {
  const options = [
    { key: 'main', label: 'Main', selected: false },
    { key: 'shop', label: 'Shop', selected: true },
  ];
  render(<MenuOptionItems options={options} choose={jest.fn()} />, { wrapper: ThemeProvider });
  // `queryByLabelText` gives null instead of throwing where no mark exists, so the list shows
  // every item's result in order.
  const chosen = screen
    .getAllByRole('menuitem')
    .map((item) => within(item).queryByLabelText('Selected'));
  expect(chosen).toEqual([null, expect.anything()]);
});
