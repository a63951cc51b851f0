import { type ClientPublication, createClientPublication } from '@/state';

/** Which credential is stored, by a number that rises with each, and whether one is being written. */
export type CredentialRevision = { version: number; writing: boolean };

export type CredentialLifetime = Omit<ClientPublication<CredentialRevision>, 'publish'> & {
  /** Called before another session token is written; the returned function ends the write. */
  beginReplacement(): () => void;
};

export function createNativeCredentialLifetime(): CredentialLifetime {
  const { publish, ...revision } = createClientPublication({ version: 0, writing: false });
  let open = 0;
  return {
    ...revision,
    beginReplacement: () => {
      open += 1;
      publish({ version: revision.getSnapshot().version + 1, writing: true });
      let ended = false;
      return () => {
        if (ended) return;
        ended = true;
        open -= 1;
        publish({ version: revision.getSnapshot().version, writing: open > 0 });
      };
    },
  };
}
