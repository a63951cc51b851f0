import { senderTermsVersion } from '@/domain/accounts/senderTerms';
import type { Account } from '../account';
import type { Service } from '../endpoint';
import { settingsOf } from '../endpoints/settings';
import { setLimits } from '../limits';
import { people } from '../people';
import { actAs } from './actAs';
import { fillMaya } from './maya';
import { foundSharedAccount } from './sharedAccounts';
import { business } from './week/business';
import { family } from './week/family';
import { fillYears } from './years/fillYears';

export type DemoOptions = {
  /** How many years of history lie before Maya's week. */
  years?: number;
};

/** Gives Maya her week, her family and her business. The others stay with an empty line each. */
export async function fillDemo(sandbox: Service, { years = 0 }: DemoOptions = {}): Promise<void> {
  const now = Date.now();
  for (const { id, name } of people) {
    const account = sandbox.account(id);
    const settings = settingsOf(account);
    const [nameForCallers = ''] = name.split(' ');
    settings.ownerAvailability = { ...settings.ownerAvailability, nameForCallers };
    await agreeToEverything(sandbox, account);
    setLimits(account, noLimits);
  }
  const maya = sandbox.account(people[0].id);
  await fillMaya(sandbox, maya, now);
  fillYears(maya, years, now);
  for (const story of [family, business]) {
    await agreeToEverything(sandbox, await foundSharedAccount(sandbox, maya, story, now));
  }
}

/** Or two dialogs would cover the app. */
async function agreeToEverything(sandbox: Service, account: Account): Promise<void> {
  const send = actAs(sandbox, account);
  await send('/v1/account/terms', { version: senderTermsVersion, agreed: true });
  await send('/v1/settings/recording-disclosure', { noticeVersion: 1 });
}

/** Nobody who tries the demo should run into one. */
const noLimits = {
  numbers: null,
  callsPerHour: null,
  messagesPerHour: null,
  assistantMinutesPerDay: null,
};
