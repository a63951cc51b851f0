import crypto from 'node:crypto';

/**
 * A third of a run went by in waiting for other threads: for the sandbox's slow password hash, and
 * for the check of the session cookie's signature on every request.
 */
export function hurryCrypto(): void {
  jest.spyOn(crypto, 'scrypt').mockImplementation((password, salt, length, _cost, done) => {
    done(null, crypto.scryptSync(password, salt, length, { N: 2 }));
  });
  const { subtle } = crypto.webcrypto;
  const verify = async (_: unknown, key: CryptoKey, signature: Uint8Array, text: Uint8Array) =>
    crypto.createHmac('sha256', crypto.KeyObject.from(key)).update(text).digest().equals(signature);
  Object.assign(subtle, { verify });
}

/** Node's own modules are shared with the tests that run after this one. */
export function restoreCrypto(): void {
  jest.restoreAllMocks();
  Reflect.deleteProperty(crypto.webcrypto.subtle, 'verify');
}
