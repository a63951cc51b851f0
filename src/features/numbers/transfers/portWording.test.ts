/*
 * Checks the texts and small decisions around a transfer without opening a flow: titles, list
 * labels, the carrier's reasons, the step to resume at, carrier names and upload file names. Each
 * table row changes one ready-made order or line, so a row shows just the fields that matter to
 * its result.
 */
import type { PortOrder, WorkspaceLine } from '@/domain';
import { portOrder } from '@/domain/numbers/ports/portOrder.fixture';
import { portDocumentName } from './documents/portDocuments';
import { resumeStep } from './flow/portSteps';
import { detectPortCarrier } from './portCarriers';
import { portDate, portListLabel, portReason, portTitle } from './portWording';

/**
 * The line shares its id and number with the fixture order, which is what makes it that order's
 * line; the row with the id "another" breaks just this.
 */
const { id, number, label } = portOrder();
const able = { voice: true, sms: true, inbound: true };
const line: WorkspaceLine = { id, number, label, country: 'US', status: 'active', ...able };

// The release time of 0 makes sure that the title asks whether a time is present and not whether
// it is truthy.
test.each<[Partial<PortOrder>, Partial<WorkspaceLine>, string]>([
  [{ status: 'ported' }, {}, 'Your number is on Zandle'],
  [{ status: 'ported' }, { inbound: false }, 'Setting up your number'],
  [{ status: 'ported' }, { id: 'another' }, 'Setting up your number'],
  [{ status: 'ported', releasedAt: 0 }, {}, 'Line removed'],
  [{ pendingCommandId: 'command' }, {}, 'Checking your transfer'],
])('%j with a line %j is titled "%s"', (order, changes, title) => {
  expect(portTitle(portOrder(order), [{ ...line, ...changes }])).toBe(title);
});

// The update has sequence 1, so setting seenUpdate to 1 marks it as seen.
test('an update is new until it is seen, and an unreadable date is none', () => {
  const updates = [{ sequence: 1, kind: 'needs-attention', at: 0 }] as const;
  const order = portOrder({ status: 'exception', updates: [...updates] });
  expect(portListLabel(order)).toBe('(415) 555-0123 · Your transfer needs attention · New update');
  expect(portListLabel({ ...order, seenUpdate: 1 })).not.toContain('New');
  expect(portDate({ ...order, focAt: 'soon' })).toBeUndefined();
});

// "B2000" is shown because its digits follow a letter without a word boundary, while the
// free-standing 99001 is held back. "locked" passes the pattern and is turned down by plainError.
// The code "constructor" must not find an inherited property in the table of reasons.
test.each([
  ['Invalid PIN', true],
  ['Plan B2000 is locked', true],
  ['Account 99001 is locked', false],
  ['See HTTPS page', false],
  ['Field ACCOUNT_NO is wrong', false],
  ['locked', false],
])('the carrier\'s own "%s" is shown: %s', (description, shown) => {
  expect(portReason({ code: 'constructor', description }) === description).toBe(shown);
});

// The unchanged fixture is a draft with everything ready, so each row removes one condition and
// lands at the step that supplies it.
test.each<[Partial<PortOrder>, string]>([
  [{}, 'confirm'],
  [{ requirementsMet: false }, 'authorization'],
  [{ documents: {} }, 'authorization'],
  [{ detailsSaved: false }, 'details'],
  [{ pendingCommandId: 'command' }, 'tracking'],
  [{ status: 'exception' }, 'tracking'],
])('a transfer with %j resumes at "%s"', (order, step) => {
  expect(resumeStep(portOrder(order))).toBe(step);
});

test.each([
  ['Cingular Wireless', 'att'],
  ['ATT Mobility', 'att'],
  ['Matt Telecom', 'other'],
  ['Cellco Partnership', 'verizon'],
  ['Google  Voice', 'google-voice'],
  ['TMobile', 't-mobile'],
])('%s is %s', (name, service) => {
  expect(detectPortCarrier(name)).toBe(service);
});

// 524,288 bytes is 512 × 1024, the largest size accepted. A general or missing type leaves the
// ending to the file name, while a known type decides it: "scan.jpeg" becomes "jpg".
test.each([
  ['scan.PNG', 524_288, 'application/octet-stream', 'png'],
  ['scan.jpeg', 1, undefined, 'jpeg'],
  ['scan.jpeg', 1, 'IMAGE/JPEG', 'jpg'],
])('%s of %d bytes and type %s is sent as %s', (name, size, type, extension) => {
  expect(portDocumentName(name, size, type)).toBe(`Zandle-transfer-document.${extension}`);
});

// One byte over the limit is refused, and so are an empty file and one of unknown size. The type
// outweighs the name: HEIC is refused although the file is called "scan.jpg".
test.each([
  [1, 'image/heic', /PDF, PNG or JPEG/],
  [524_289, 'image/png', /512 KB/],
  [0, 'image/png', /512 KB/],
  [undefined, 'image/png', /512 KB/],
])('a file of %s bytes and type %s is refused', (size, type, refusal) => {
  expect(() => portDocumentName('scan.jpg', size, type)).toThrow(refusal);
});
