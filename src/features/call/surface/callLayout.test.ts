import { callLayout } from './callLayout';

test.each([
  [{ width: 412, height: 915 }, []],
  [{ width: 412, height: 700 }, ['compact']],
  [{ width: 360, height: 640 }, ['compact', 'constrained']],
  [{ width: 360, height: 400 }, ['compact', 'tight', 'constrained', 'cramped', 'low']],
  [{ width: 350, height: 800 }, ['stacked']],
  [{ width: 412, height: 915, fontScale: 1.3 }, ['compact', 'stacked', 'constrained']],
  [{ width: 320, height: 640, fontScale: 1.3 }, ['compact', 'stacked', 'constrained', 'cramped']],
  [{ width: 915, height: 412 }, ['sideways', 'compact', 'tight', 'constrained']],
  [{ width: 1100, height: 800 }, []],
  // A keyboard takes room, but must not turn the call around under the typing hand.
  [{ width: 412, height: 915, keyboardHeight: 300 }, ['compact', 'tight', 'constrained', 'typing']],
  [{ width: 1100, height: 1100, keyboardHeight: 350 }, []],
])('in %j the call is %j', (room, expected) => {
  const layout = callLayout({ keyboardHeight: 0, fontScale: 1, ...room });
  const classes = Object.entries(layout).flatMap(([name, applies]) => (applies ? name : []));
  expect(classes).toEqual(expected);
});
