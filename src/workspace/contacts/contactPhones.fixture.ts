import { demoAddressBook } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones, type OpenPhone } from '../phone.fixture';

export type ContactPhones = Awaited<ReturnType<typeof startContactPhones>>;

/** For what must not come. What is to come is waited for by `eventually`. */
export const pause = (ms = 150) => new Promise((resolve) => setTimeout(resolve, ms));

export function returnToApp(): void {
  simulatedPhone.background();
  simulatedPhone.foreground();
}

export const names = (phone: OpenPhone) => phone.vizez.contacts.map(({ name }) => name);

/** Phones on which every screening list that leaves the device is seen. */
export async function startContactPhones() {
  const phones = await startPhones();
  await phones.turn('/demo', {});
  const data = await import('@/data');
  const sent = jest.spyOn(globalThis, 'fetch');

  return {
    ...phones,
    lists: (): string[][] =>
      sent.mock.calls
        .filter(([address]) => String(address).endsWith('/v1/contacts/screening'))
        .map(([, init]) => JSON.parse(String(init?.body)).numbers),

    /** Also waits until the device's contacts are open, which the Google sync is the sign of. */
    async open<Seen>(useView?: () => Seen) {
      const asked = phones.times('/v1/google/contacts');
      const phone = await phones.open('maya', useView);
      await eventually(() => expect(phones.times('/v1/google/contacts')).toBeGreaterThan(asked));
      return phone;
    },

    /** As after a new installation. */
    async startOver() {
      phones.reset();
      const deviceId = await phones.api.getDeviceId();
      await (await phones.elsewhere()).post('/v1/contacts/screening', { deviceId, numbers: [] });
      const identity = await data.accountWorkspaceIdentity({ accountId: 'account-maya' });
      await data.forgetSavedWorkspace(identity);
      await data.forgetAccountKeys('account-maya', identity, []);
      Object.assign(simulatedPhone, {
        contacts: demoAddressBook(),
        contactsPermission: 'undetermined',
        promptAnswer: 'grant',
      });
      sent.mockClear();
    },
  };
}
