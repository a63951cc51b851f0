import type { CredentialRevision } from './credentialLifetime';
import { type ClientPublication, createClientPublication } from '@/state';

/** The right to show and fetch an account's personal data, for as long as its credential stays. */
export type PersonalDisplayPermit = {
  ownerAccountId: string;
  /** Rises with every permit. */
  epoch: number;
  /** Asked whenever something is done with the permit. Once false, it stays false. */
  isCurrent(): boolean;
};

export type PersonalDisplayLifetime = Omit<
  ClientPublication<PersonalDisplayPermit | null>,
  'publish'
> & {
  /** Gives a permit, if the credential is still the one it was confirmed for. */
  grant(ownerAccountId: string, credential: string, version: number): void;
  revoke(): void;
};

type CredentialSource = {
  revision(): CredentialRevision;
  /** The stored cookie token. */
  credential(): string | null;
};

export function createPersonalDisplayLifetime(source: CredentialSource): PersonalDisplayLifetime {
  const { publish, ...permits } = createClientPublication<PersonalDisplayPermit | null>(null);
  let epoch = 0;

  const grant: PersonalDisplayLifetime['grant'] = (ownerAccountId, credential, version) => {
    const confirmed = () => {
      const revision = source.revision();
      return (
        !revision.writing && revision.version === version && source.credential() === credential
      );
    };
    if (!confirmed()) return;
    const known = permits.getSnapshot();
    if (known?.ownerAccountId === ownerAccountId && known.isCurrent()) return;

    let ended = false;
    const permit: PersonalDisplayPermit = {
      ownerAccountId,
      epoch: (epoch += 1),
      isCurrent: () => {
        ended ||= permits.getSnapshot() !== permit || !confirmed();
        return !ended;
      },
    };
    publish(permit);
  };
  return { ...permits, grant, revoke: () => publish(null) };
}
