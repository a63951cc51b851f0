import type { Account } from '../account';
import type { Phone } from '../phone';

/** What an account begins with: at most one line, on which nothing has happened yet. */
export function demoPhone(account: Account): Phone {
  const phone: Phone = {
    lines: new Map(),
    calls: new Map(),
    messages: new Map(),
    contacts: new Map(),
  };
  if (!account.lineNumber) return phone;
  const id = `line-${account.id.replace('account-', '')}`;
  phone.lines.set(id, {
    id,
    number: account.lineNumber,
    label: 'Main',
    country: account.lineNumber.startsWith('+44') ? 'GB' : 'US',
    voice: true,
    sms: true,
    inbound: true,
  });
  return phone;
}
