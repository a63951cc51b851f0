/*
 * Runs the turn-off plans against the carrier catalog itself, so a changed row there can fail
 * these cases. The first test pins the reset code and the order of the per-condition codes, the
 * others the way back to voicemail.
 */
import type { ForwardingRestore } from './forwardingRestore';
import { forwardingTurnOff, forwardingVoicemail } from './forwardingTurnOff';

/**
 * The last test expects the catalog to give this number for us-t-mobile, so the two must change
 * together.
 */
const voicemail = '+18056377243';

// The codes follow the scope: the one for all calls comes last for missed calls and first for
// every call. Codes shared by several conditions stay repeated, as 1420 does for jp-au.
test.each([
  ['us-verizon', 'missed', '*73', []],
  ['us-google-voice', 'every', undefined, []],
  ['in-jio', 'missed', undefined, []],
  ['us-t-mobile', 'missed', '##004#', ['##61#', '##67#', '##62#', '##21#']],
  ['us-t-mobile', 'every', '##002#', ['##21#', '##61#', '##67#', '##62#']],
  ['ca-telus', 'missed', '##004#', ['#61#', '#67#', '#62#', '#21#']],
  ['it-vodafone', 'every', '##002#', ['##21#', '##61#', '##67#', '##62#']],
  ['se-telia', 'every', '#002#', ['#21#', '#61#', '#67#', '#62#']],
  ['jp-docomo', 'missed', '##004#', ['#120*1#', '##67#', '##62#', '##21#']],
  ['jp-au', 'every', '##002#', ['1420', '1420', '1420', '##62#']],
  ['us-cricket', 'missed', '##004#', ['##61#', '##67#', '##62#', '##21#']],
] as const)('%s, %s calls', (carrierId, scope, reset, perCondition) => {
  const plan = forwardingTurnOff({ carrierId, scope });
  expect(plan.reset?.code).toBe(reset);
  expect(plan.perCondition.map(({ code }) => code)).toEqual(perCondition);
  expect(plan.restore).toBeUndefined();
});

test('sends missed calls back to voicemail where the carrier can forward there', () => {
  const restore = (carrierId: string) =>
    forwardingTurnOff({ carrierId, scope: 'missed', voicemail }).restore;
  expect(restore('us-t-mobile')).toEqual({ code: '**61*18056377243#', number: voicemail });
  expect(restore('us-att')).toEqual({ code: '**61*+18056377243#', number: voicemail });
  expect(restore('uk-vodafone')).toBeUndefined();
  // The Verizon branch returns its plan before any restore code is built.
  expect(restore('us-verizon')).toBeUndefined();
});

test('the reviewed voicemail number counts for the carrier it was reviewed for', () => {
  const restore = { carrierId: 'us-att', destination: '+14155550199' } as ForwardingRestore;
  expect(forwardingVoicemail({ carrierId: 'us-att', restore })).toBe('+14155550199');
  // A restore reviewed for another carrier is passed over for the catalog's number.
  expect(forwardingVoicemail({ carrierId: 'us-t-mobile', restore })).toBe(voicemail);
  expect(forwardingVoicemail({ carrierId: 'us-verizon', restore })).toBeUndefined();
});
