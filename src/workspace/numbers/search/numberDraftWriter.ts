import { createTurns, type NumberDiscoveryDraft } from '@/domain';

type Queue = {
  inTurn: ReturnType<typeof createTurns>;
  /** The write that was queued last, and under which right. */
  last: { draft: NumberDiscoveryDraft; activation: object };
};

export type NumberDraftWriter = ReturnType<typeof createNumberDiscoveryDraftWriter>;

/** Saves the choices of each workspace in the order in which they were made. */
export function createNumberDiscoveryDraftWriter() {
  const queues = new Map<string, Queue>();

  return {
    async write<Saved>(
      key: string,
      draft: NumberDiscoveryDraft,
      save: () => Promise<Saved>,
      activation: object,
    ): Promise<Saved> {
      const inTurn = queues.get(key)?.inTurn ?? createTurns();
      const queue = { inTurn, last: { draft, activation } };
      queues.set(key, queue);
      try {
        return await inTurn(save);
      } finally {
        if (queues.get(key) === queue) queues.delete(key);
      }
    },

    /** The choices that are still on their way, if they were made under this very activation. */
    pending(key: string, activation: object): NumberDiscoveryDraft | undefined {
      const last = queues.get(key)?.last;
      return last?.activation === activation ? last.draft : undefined;
    },
  };
}
