/*
 * Renders the panel inside a state provider holding just the fields each case needs, and checks
 * which card appears and what its buttons allow. The cases share one call with an invitation on
 * it, and each changes the part it is about: who is heard, the state of the phone, or the result
 * of a join.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { LiveCallRecord } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { VizezNativeError } from '@/native';
import { ThemeProvider } from '@/ui';
import { VizezStateProvider } from '@/workspace';
import { CallRequestPanel } from './CallRequestPanel';

const invitation = { id: 'r', actor: 'owner', name: '', reason: 'A leak', createdAt: 0, until: 0 };
/**
 * The request is already connecting with joinOnConnect set, so whether Join is still offered
 * depends on the phone's own voice status.
 */
const call = exampleCall({
  status: 'in-progress',
  assistantJoined: true,
  assistantStatus: 'active',
  assistance: {
    callId: 'call-0001',
    revision: 3,
    phase: 'inviting',
    requests: [{ ...invitation, status: 'connecting', joinOnConnect: true }],
  },
} satisfies Partial<LiveCallRecord>);

test.each([
  [{}, 'Your assistant is on this call', true],
  [{ kind: 'device', label: 'Tablet' }, 'Your assistant is on this call', false],
  [{ kind: 'member', label: 'Jonas' }, 'Jonas is on the call', false],
  // A service may go on naming where somebody was heard who has left the caller to the assistant.
  [
    { kind: 'device', label: 'Tablet', participation: 'assistant_active' },
    'Your assistant is on this call',
    true,
  ],
  [
    { kind: 'member', label: 'Jonas', participation: 'assistant_active' },
    'Your assistant is on this call',
    true,
  ],
] as const)('with %j on it, a call says "%s", and takes replies: %s', (heard, text, replies) => {
  // Without assistance there is no request to answer, so the panel goes on to the cards for who is
  // on the call.
  const { assistance: _over, ...joined } = call;
  // Participation belongs to the call itself, while kind and label describe the owner's audio, so
  // the case is split in two. The undefined default covers cases that name no participation.
  const { participation, ...ownerAudio } = { participation: undefined, ...heard };
  const shown = { ...joined, participation, ...('kind' in ownerAudio && { ownerAudio }) };
  render(
    <VizezStateProvider vizez={{ account: { id: 'maya' }, activeCall: null } as never}>
      <CallRequestPanel call={shown} actor="me" />
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
  expect(screen.getByText(text)).toBeVisible();
  // The name matches a quick reply, as the send button is labelled "Send to assistant". Its
  // presence shows that the composer was drawn.
  expect(screen.queryByRole('button', { name: /message/i }) !== null).toBe(replies);
});

test('the owner can join again while the phone rings on, and no longer once it connects', () => {
  const phone = (voiceStatus: string) =>
    ({ account: { id: 'maya' }, activeCall: { ...call, voiceStatus } }) as never;
  // Both renders pass the same call. Only the voiceStatus in the state differs, so the change of
  // button comes from there.
  const panel = (voiceStatus: string) => (
    <VizezStateProvider vizez={phone(voiceStatus)}>
      <CallRequestPanel call={call} actor="owner" />
    </VizezStateProvider>
  );
  render(panel('incoming'), { wrapper: ThemeProvider });
  expect(screen.getByRole('button', { name: 'Join' })).toBeEnabled();
  screen.rerender(panel('connecting'));
  expect(screen.getByRole('button', { name: 'Joining…' })).toBeDisabled();
});

test('a join without a microphone leads to the settings', async () => {
  const sentence = 'Allow microphone access in Settings.';
  const respondCallJoin = () => Promise.reject(new VizezNativeError('MICROPHONE_DENIED', sentence));
  const vizez = { account: { id: 'maya' }, activeCall: null, respondCallJoin } as never;
  // Replaces the connecting request with one that is merely offered, so that Join can be pressed.
  const request = { ...invitation, status: 'offered' as const };
  const asked = { ...call, assistance: { ...call.assistance!, requests: [request] } };
  render(
    <VizezStateProvider vizez={vizez}>
      <CallRequestPanel call={asked} actor="owner" />
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
  fireEvent.press(screen.getByRole('button', { name: 'Join' }));
  // The rejection is handled after the press has returned, so the button has to be awaited.
  expect(await screen.findByRole('button', { name: `${sentence} Settings` })).toBeEnabled();
});
