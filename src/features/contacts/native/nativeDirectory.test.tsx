/*
 * Runs the native directory list, its fallback and its search field against simulated contact
 * views. The rendered tests put the list over a directory fixture and wait for contact labels or
 * the fallback text. The later ones call the resolvers and converters directly, with a version or
 * a declared member changed. One switch object, shared with the simulated views, lets a test make
 * them fail.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { nativeModule, registerStandIn } from '@/platform/nativeModules';
import { nativeView, nativeViewConfig } from '@/platform/nativeViews';
import { plugInContactViews } from '@/platform/simulated/contact-views/plugInContactViews';
import type { Switches } from '@/platform/simulated/switches';
import { contact, publication } from '@/workspace/directory/directory.fixture';
import { renderOverDirectory } from '../directoryStage.fixture';
import { runNativeDirectoryProbe } from './diagnostics/counterProbe';
import { createQaNativeDirectoryRowTrace } from './diagnostics/directoryTraces';
import { NativeDirectoryProbe } from './diagnostics/NativeDirectoryProbe';
import { resolveNativeDirectory, type DirectoryModule } from './directory/directoryView';
import {
  NativeDirectoryFallbackProvider,
  useNativeDirectoryFallback,
} from './directory/NativeDirectoryFallbackProvider';
import { createNativeRowDirectoryPresentation } from './directory/rowDirectoryPresentation';
import { contactsInputHeight, resolveInput } from './input/inputViews';
import { argb } from './nativeColors';

jest.mock('expo-crypto', () => ({ randomUUID: jest.requireActual('node:crypto').randomUUID }));

const name = { module: 'VizezContactDirectory' } as const;
const switches: Pick<Switches, 'contactsViewFault'> = { contactsViewFault: null };

beforeEach(() => {
  switches.contactsViewFault = null;
  plugInContactViews(switches);
});

const press = (label: string) => fireEvent.press(screen.getByRole('button', { name: label }));

function directory(options = {}) {
  const List = createNativeRowDirectoryPresentation({
    DirectoryView: nativeView(name),
    ...options,
  });
  // The text appears only once the provider has been told of a fallback, so finding it proves both
  // that the list gave way and that the section knows.
  const Fallback = () => <Text>{useNativeDirectoryFallback() && 'Own list'}</Text>;
  return (
    <NativeDirectoryFallbackProvider>
      <List fallback={<Fallback />} />
    </NativeDirectoryFallbackProvider>
  );
}

/**
 * Waits until the opening brace of the JSON follows the head, then cuts the head off and parses
 * the rest. The kind is part of the head, so the baseline read cannot pick up the probe's earlier
 * result.
 */
async function probeResult(kind: string) {
  const text = () => String(screen.getByTestId('native-directory-counter-result').props.children);
  const head = `Vuvov directory ${kind} `;
  await waitFor(() => expect(text()).toContain(`${head}{`), { timeout: 12_000 });
  return JSON.parse(text().slice(head.length));
}

test('with 5,000 rows, a change of the controls costs the native list no work on a contact', async () => {
  const contacts = Array.from({ length: 5000 }, (_, place) => contact(place));
  renderOverDirectory(directory({ Probe: NativeDirectoryProbe }), { contacts });
  await screen.findByLabelText('Open Person 0', {}, { timeout: 15_000 });
  press('Run native directory counter probe');
  const passed = await probeResult('probe');
  // The restored sample still counts one upload of 5000 rows, so turning importing on and off
  // again sent none of them anew.
  expect(passed).toMatchObject({
    pass: true,
    samples: { restored: { rowUploadCalls: 1, decodedRows: 5000, retainedUploadRows: 5000 } },
  });
  press('Read native directory state');
  expect(await probeResult('baseline')).toMatchObject({ nativeContextMatches: true });

  // The same reads, from a list that sorts anew for every change.
  const { baseline } = passed.samples;
  let now = baseline;
  const { protocolVersion, scope, activationEpoch, acceptedSequence, rowCount } = baseline;
  const rows = { protocolVersion, scope, activationEpoch, acceptedSequence, rowCount };
  const wasteful = runNativeDirectoryProbe({
    view: { getDiagnostics: async () => now },
    isCurrentView: () => true,
    // The row fields stay as they were at the baseline while the control fields follow the current
    // reading, so that the work counts are what the probe objects to.
    expected: () => ({ ...rows, importing: now.importing, controlsSequence: now.controlsSequence }),
    setImporting(importing) {
      // Replays the reading of the run that passed, but with one more sort than the reading
      // before, so each change seems to have cost a sort.
      now = { ...passed.samples[importing ? 'importing' : 'restored'], sortJobs: now.sortJobs + 1 };
    },
    observed() {},
    pause: async () => {},
  });
  await expect(wasteful).rejects.toThrow('Controls changed native contact work');
}, 60_000);

test('a failure brings the fallback, tells the section, and is traced by its code', async () => {
  switches.contactsViewFault = 'lose-token';
  const write = jest.fn();
  // The injected clock fixes the timestamp at 5, so the whole trace line can be compared.
  const reportFailure = createQaNativeDirectoryRowTrace({ enabled: true, write, now: () => 5 });
  renderOverDirectory(directory({ reportFailure }));
  expect(screen.getByText('Loading contacts…')).toBeOnTheScreen();
  await screen.findByText('Own list');
  expect(write.mock.calls.flat()).toEqual([
    'VIZEZ_NATIVE_DIRECTORY_ROW_TRACE {"schema":1,"timestamp":5,"stage":"fallback","reason":"token-refused","acceptedSequence":1,"rowCount":2}',
  ]);
});

test('favorites that failed are told beneath the list, with a way to retry', async () => {
  const { favorites, actions } = publication();
  const retryFavorites = jest.fn();
  renderOverDirectory(directory(), {
    favorites: { ...favorites, ready: false, error: 'No storage.' },
    actions: { ...actions, retryFavorites },
  });
  await screen.findByLabelText('Open Person 1');
  expect(screen.getByRole('alert')).toHaveTextContent('No storage.');
  press('Retry loading favorites');
  expect(retryFavorites).toHaveBeenCalled();
});

// The first row changes nothing and must be available. Each of the others alters one version, or
// leaves out functions or events, and that alone must rule the view out.
test.each([
  [{}, {}, true],
  [{ directoryProtocolVersion: 3 }, {}, false],
  [{ directoryRowTransportVersion: 1 }, {}, false],
  [{}, { functions: ['uploadRows'] }, false],
  [{}, { events: ['onAction', 'onRowTransportReady'] }, false],
])('a module with %j and a view with %j is available: %s', (module, config, available) => {
  const resolved = resolveNativeDirectory({
    loadModule: () => ({ ...nativeModule<DirectoryModule>(name.module), ...module }),
    loadViewConfig: () => ({ ...nativeViewConfig(name)!, ...config }),
    createView: () => () => null,
  });
  expect(resolved.available).toBe(available);
});

// The directory's protocol may be 3 but not 1, while the field's own two versions must match
// exactly, so a higher number is refused there.
test.each([
  ['VizezContactDirectory', { directoryInputProtocolVersion: 3 }, true],
  ['VizezContactDirectory', { directoryInputProtocolVersion: 1 }, false],
  ['VizezContactsInput', { inputProtocolVersion: 3 }, false],
  ['VizezContactsInput', { inputFallbackProtocolVersion: 2 }, false],
] as const)('with %s at %j there is a native search field: %s', (module, versions, used) => {
  registerStandIn(module, { ...nativeModule(module), ...versions });
  expect(resolveInput() !== undefined).toBe(used);
});

test('colours and heights are given as Android takes them', () => {
  // Full alpha sets the sign bit, so #0061d5 becomes -16777216 + 25045 = -16752171 and white
  // becomes -1. An alpha of 0.2 gives 51, or 0x33, and the number stays positive.
  expect(['#0061d5', '#ffffff', 'rgba(1,2,3,0.2)'].map(argb)).toEqual([-16752171, -1, 0x33010203]);
  expect([1, 1.3, 2].map(contactsInputHeight)).toEqual([108, 118, 148]);
});
