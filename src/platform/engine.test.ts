test('an aborted signal says why, also on an engine that forgets', () => {
  const { abort } = AbortController.prototype;
  AbortController.prototype.abort = function abortWithoutReason() {
    abort.call(this);
  };
  Object.assign(AbortSignal, { any: undefined, timeout: undefined });
  jest.requireActual('./engine');

  const [first, second] = [new AbortController(), new AbortController()];
  const either = AbortSignal.any([first.signal, second.signal]);
  first.abort('enough');
  first.abort('too late');
  second.abort('another');
  expect([first.signal.reason, either.aborted, either.reason]).toEqual(['enough', true, 'enough']);
});
