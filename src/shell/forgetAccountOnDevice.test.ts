import { forgetAccountOnDevice } from './forgetAccountOnDevice';

jest.mock('@/data', () => jest.requireActual('@/data/accountWorkspaceIdentity'));

jest.mock('expo-crypto', () => ({
  CryptoDigestAlgorithm: { SHA256: 'sha256' },
  digestStringAsync: async (algorithm: string, text: string) =>
    jest.requireActual('node:crypto').createHash(algorithm).update(text).digest('hex'),
}));

test('every part is wiped, and the first failure passed on', async () => {
  const wiped: string[][] = [];
  const fail = async () => {
    throw new Error('The disk is full.');
  };
  const erase = async (...account: string[]) => void wiped.push(account);
  await expect(forgetAccountOnDevice('maya', [fail, erase])).rejects.toThrow('The disk is full.');
  expect(wiped).toEqual([['maya', expect.stringMatching(/^[0-9a-f]{32}$/)]]);
});
