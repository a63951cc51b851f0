import { codesFromMarks } from './codesInPlace';

test('the marks of earlier versions are read as one moment', () => {
  const setup = (marks: object) => JSON.stringify({ stage: 'codes', dialed: [], ...marks });
  const superseded = ['busy', '3F2504E0-4F89-11D3-9A0C-0305E82C3301', '1700', '1600'];
  expect(
    codesFromMarks([
      null,
      setup({}),
      setup({ superseded: [] }),
      setup({ superseded, carrier: 'a' }),
    ]),
  ).toEqual({ changedAt: 1701, carrier: 'a' });
  expect(codesFromMarks([setup({})])).toEqual({ changedAt: 0 });
});
