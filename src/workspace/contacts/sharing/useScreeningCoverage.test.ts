/*
 * Checks that the hook puts off going through the contacts until a field of its result is read,
 * with a getter that records its calls.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { useScreeningCoverage } from './useScreeningCoverage';

test('no contact is gone through before somebody asks which numbers would be shared', () => {
  const numbersOf = jest.fn(() => ['+12025550123', 'unknown']);
  const ana = {
    id: 'ana',
    name: 'Ana',
    detail: '',
    source: 'vizez',
    get vizezNumbers() {
      return numbersOf();
    },
  };
  const contacts = [ana];
  const coverage = renderHook(() => useScreeningCoverage('maya', contacts, [])).current;
  expect(numbersOf).not.toHaveBeenCalled();

  // Destructuring reads the getters, and the first of them runs the selection.
  const { numbers, unresolved, withoutNumber } = coverage;
  expect({ numbers, unresolved, withoutNumber }).toEqual({
    numbers: ['+12025550123'],
    unresolved: 1,
    withoutNumber: 0,
  });
});
