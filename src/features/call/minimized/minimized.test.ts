/*
 * Checks what is shown of a call while its screen is minimized, and of a call that another device
 * or the assistant carries on. Table rows override a few fields of one in-progress base call, so a
 * row holds just what decides its outcome. Summaries are matched on the listed fields alone, while
 * labels and captions must match whole.
 */
import type { SyncedCall } from '@/domain';
import { assistantOn, london, record, work } from '@/presentation/records.fixture';
import type { ActiveCall } from '@/voice';
import {
  hasObservedOwnerCalls,
  observableOwnerCall,
  observedCaptionText,
  ownerAudioLabel,
} from './observedCalls';
import { ongoingCallSummary, returnLabel } from './ongoingCallSummary';

const live = record({ status: 'in-progress', name: 'Ana' });

describe('the minimized call', () => {
  // A blank name, or one that is merely the destination number, gives way to the formatted number.
  // An unconfirmed end beats both the status and a voice error, and an error beats a warning.
  test.each<[Partial<ActiveCall>, object]>([
    [{}, { name: 'Ana', connected: true, status: 'In progress', line: 'Work' }],
    [{ name: live.destination }, { name: '(202) 555-0123' }],
    [{ name: ' ' }, { name: '(202) 555-0123' }],
    [{ status: 'awaiting-client' }, { connected: false, status: 'Awaiting client' }],
    [{ voiceError: 'Lost', voiceWarning: 'Weak' }, { recovery: { message: 'Lost' } }],
    [
      { endUnconfirmed: true, voiceError: 'Lost' },
      { connected: false, recovery: { message: 'Call end unconfirmed' } },
    ],
  ])('%j is summed up as %j', (fields, summary) => {
    expect(ongoingCallSummary({ ...live, ...fields }, work, undefined)).toMatchObject(summary);
  });

  test('it says whose call it is, and on which line', () => {
    const summary = ongoingCallSummary({ ...live, voiceWarning: 'Weak' }, work, { line: work });
    expect(returnLabel(summary)).toBe(
      'Return to call with Ana on Personal · Work · (415) 555-0100. Weak',
    );
    // Without an owner the line is still known, yet the owner reads as unavailable. The line shows
    // by the ending of its number because its label does not count as distinct.
    expect(ongoingCallSummary(live, london, undefined)).toMatchObject({
      line: '••0100',
      owner: 'Line unavailable',
    });
  });
});

describe('a call that goes on elsewhere', () => {
  const inRoom: SyncedCall = { ...live, transport: 'room' };
  const onTablet = { kind: 'device', label: 'Tablet', movingTo: 'Phone' };

  // A false means that observableOwnerCall turned the call down, so no label was asked for. With
  // participation "assistant_active" the tablet is still named in ownerAudio but no longer heard,
  // so the assistant's label wins.
  test.each<[Partial<SyncedCall>, string | false]>([
    [assistantOn, 'Your assistant is on the call'],
    [{ ownerAudio: onTablet }, 'On Tablet · Moving to Phone…'],
    [{ ownerAudio: { ...onTablet, kind: 'cell' } }, 'On Tablet'],
    [{ ...assistantOn, ownerAudio: { kind: 'member', label: 'Jonas' } }, 'Jonas is on the call'],
    // Who signed up with their number has given no name.
    [{ ownerAudio: { kind: 'member', label: '' } }, 'Member is on the call'],
    [
      { ...assistantOn, ownerAudio: onTablet, participation: 'assistant_active' },
      'Your assistant is on the call',
    ],
    [{ assistantJoined: true, assistantStatus: 'joining' }, false],
    [{ ...assistantOn, transport: undefined }, false],
    [{ ...assistantOn, status: 'completed' }, false],
  ])('%j shows as %j', (fields, label) => {
    const call = { ...inRoom, ...fields };
    expect(observableOwnerCall(call) && ownerAudioLabel(call)).toBe(label);
  });

  test('it is not shown offline, nor beside a call on this device', () => {
    const phone = { connected: true, activeCall: null, calls: [{ ...inRoom, ...assistantOn }] };
    const phones = [phone, { ...phone, connected: false }, { ...phone, activeCall: live }];
    expect(phones.map(hasObservedOwnerCalls)).toEqual([true, false, false]);
  });

  test('its caption is its last three turns, or lines', () => {
    // Segments win over the plain transcript: four turns a to d give b, c, d although the
    // transcript is still set.
    const turns = [...'abcd'].map((text) => ({ id: text, speaker: 'remote' as const, text }));
    const call = { ...inRoom, transcript: '1\n2\n3\n4' };
    expect(observedCaptionText(call)).toBe('2\n3\n4');
    expect(observedCaptionText({ ...call, transcriptSegments: turns })).toBe('b\nc\nd');
  });
});
