// Breaks or removes what the test's engine offers and then loads './engine', which decides while
// loading what to put in place.
test('an aborted signal says why, also on an engine that forgets', () => {
  const { abort } = AbortController.prototype;
  AbortController.prototype.abort = function abortWithoutReason() {
    abort.call(this);
  };
  // Undefined is enough for the module's `??=` to fill both in.
  Object.assign(AbortSignal, { any: undefined, timeout: undefined });
  jest.requireActual('./engine');

  const [first, second] = [new AbortController(), new AbortController()];
  const either = AbortSignal.any([first.signal, second.signal]);
  first.abort('enough');
  first.abort('too late');
  second.abort('another');
  expect([first.signal.reason, either.aborted, either.reason]).toEqual(['enough', true, 'enough']);
});

test('a list is sorted into a copy, also on an engine that cannot', () => {
  Reflect.deleteProperty(Array.prototype, 'toSorted');
  // A registry of its own makes the module run again, though the first test has loaded it.
  jest.isolateModules(() => jest.requireActual('./engine'));
  const list = [2, 10, 1];
  expect([list.toSorted((a, b) => a - b), list]).toEqual([
    [1, 2, 10],
    [2, 10, 1],
  ]);
  // An enumerable toSorted would turn up here.
  expect(Object.keys(Array.prototype)).toEqual([]);
});
