/*
 * Sets up Maya's own account in two ways. Lines, contacts, settings and stories are put straight
 * in place; the language of a contact and the forwarding then go through the endpoints in her
 * name. The requests come last because they name things that have to be there, such as Marta's
 * contact. One `now` is handed through, so that all times are counted from the same moment.
 */
import { setGroupMembership } from '@/domain/contacts/contactGroups';
import type { Account } from '../account';
import type { Service } from '../endpoint';
import { releasedLinesOf } from '../endpoints/numbers/lineService';
import { replaceForwardedNumbers } from '../endpoints/numbers/forwardingTests';
import { settingsOf } from '../endpoints/settings';
import { newLine, phoneOf } from '../phone';
import { actAs } from './actAs';
import { contacts, strangers } from './cast';
import { daysAgo } from './story';
import { introduce, tell } from './tell';
import { assistantCalls } from './week/assistantCalls';
import { ownCalls } from './week/ownCalls';
import { texts } from './week/texts';

/** Maya's own account: her lines, contacts and settings, and her week. */
export async function fillMaya(sandbox: Service, maya: Account, now: number): Promise<void> {
  addLines(maya, now);
  introduce(maya, contacts, now);
  chooseSettings(maya);
  tell(maya, [...assistantCalls, ...ownCalls, ...texts], now);

  const send = actAs(sandbox, maya);
  await send('/v1/contacts/language', {
    contactId: 'contact-marta',
    vizezNumber: contacts.marta.number,
    language: 'pl',
  });
  // The two requests belong together: the first proves the number under this id, and saving names
  // the same id as its `verificationId`.
  const proof = { requestId: 'maya-cell', number: maya.vizezNumber };
  await send('/v1/cellular-forwarding/use-sign-in-number', proof);
  await send('/v1/cellular-forwarding/save', {
    expectedRevision: 0,
    verificationId: proof.requestId,
    lineIds: ['line-maya'],
  });
}

/**
 * Each of the two new lines lacks one ability: London can't text and the shop can't call.
 */
function addLines(maya: Account, now: number): void {
  const { lines } = phoneOf(maya);
  const london = { ...newLine('line-london', '+442079460321', 'London'), sms: false };
  const shop = { ...newLine('line-shop', '+12025550149', 'Print shop'), voice: false };
  for (const line of [london, shop]) lines.set(line.id, line);
  releasedLinesOf(maya).set('line-old', {
    id: 'line-old',
    number: '+12025550107',
    label: 'Old studio',
    releasedAt: daysAgo(38, 12, 0)(now),
  });
  // Used twice below, so the number counts as verified at the moment it was added.
  const addedAt = daysAgo(60, 12, 0)(now);
  replaceForwardedNumbers(maya, [
    {
      lineId: 'line-maya',
      number: '+12025550109',
      label: 'Studio landline',
      addedAt,
      learned: false,
      lastVerifiedAt: addedAt,
      forwardTypes: ['no-answer'],
      scope: 'missed',
    },
  ]);
}

function chooseSettings(maya: Account): void {
  const settings = settingsOf(maya);
  const { elena, jonas, papa, nils, zoe } = contacts;
  const family = [elena.number, jonas.number, papa.number, papa.home];
  // The second change builds on the result of the first; starting from the old groups again would
  // lose the family.
  const withFamily = setGroupMembership(settings.contactGroups, 'family', family, true);
  settings.contactGroups = setGroupMembership(withFamily, 'vip', [nils.number, zoe.number], true);
  settings.callerBlockList = { numbers: [strangers.spammer.number] };
  settings.callRecording = {
    ...settings.callRecording,
    mode: 'all',
    exceptWhenAll: [elena.number, jonas.number],
  };
  // The spread keeps `nameForCallers`, which was set before this runs.
  settings.ownerAvailability = {
    ...settings.ownerAvailability,
    briefItems: [
      { key: 'where', label: 'Where I am', text: 'In the studio until four, then at the school.' },
      { key: 'bookings', label: 'New work', text: 'I take new commissions again from March.' },
    ],
  };
  // Names the four settings changed above; the others keep the revision they have.
  settings.settingRevisions = {
    ...settings.settingRevisions,
    contactGroups: 1,
    callerBlockList: 1,
    callRecording: 1,
    ownerAvailability: 1,
  };
}
