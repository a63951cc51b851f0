import {
  knownCell,
  numberText,
  resolveContactNumber,
  type CellularForwardingStatus,
  type CellularVerificationStatus,
  type VerifiedCellularDestination,
} from '@/domain';
import { keepCellSettings, readCellSettings } from '@/data';
import { createStore, patchStore } from '@/state';
import { cellService } from './cellService';

export type CellWork = 'loading' | 'sending' | 'verifying' | 'saving' | 'removing';

export type CellState = {
  status: CellularForwardingStatus | undefined;
  /** As typed. */
  number: string;
  code: string;
  lineIds: readonly string[];
  /** The cell that is offered for saving. */
  candidate: VerifiedCellularDestination | undefined;
  verification: CellularVerificationStatus | undefined;
  busy: CellWork | undefined;
  message: string;
  error: string;
};

/** In international form, where it can be read so. The service checks the form of any other. */
export const canonicalCellNumber = (typed: string, country?: string) =>
  resolveContactNumber(typed, country) ?? numberText(typed).replace(/[\s()-]/g, '');

export type CellForm = ReturnType<typeof createCellForm>;

/**
 * What one screen knows of the owner's cell, and what it has typed. `onLateFailure` hears of a
 * change that failed once the screen had gone. `identity` is the account that the cell belongs to.
 */
export function createCellForm(onLateFailure: () => void, identity: () => string) {
  const store = createStore<CellState>({
    status: undefined,
    number: '',
    code: '',
    lineIds: [],
    candidate: undefined,
    verification: undefined,
    busy: 'loading',
    message: '',
    error: '',
  });
  /** `edited`: since the form was last filled from the service. */
  const flags = { mounted: false, edited: false, inFlight: false };

  function change(fields: Partial<CellState>) {
    if (flags.mounted) patchStore(store, fields);
    else if (fields.error && store.get().busy !== 'loading') onLateFailure();
  }

  function adopt(status: CellularForwardingStatus, { fill }: { fill: boolean }) {
    keepCellSettings(identity(), status).catch(() => {});
    show(status, fill);
  }

  function show(status: CellularForwardingStatus, fill: boolean) {
    const verification = status.verification ?? undefined;
    if (!fill) return change({ status, verification });
    const { destination, lineIds } = status.value;
    flags.edited = false;
    change({
      status,
      verification,
      candidate: knownCell(status),
      number: destination?.number ?? verification?.number ?? '',
      lineIds,
      code: '',
    });
  }

  return {
    store,
    flags,
    change,
    adopt,
    /** Shows what the service told last, until it answers. */
    async showSaved() {
      const saved = await readCellSettings(identity()).catch(() => undefined);
      if (saved && !store.get().status) show(saved, !flags.edited);
    },
    /** Shows what the service holds. When that can't be read, it says `failure` and gives nothing. */
    async reread({ fill, failure }: { fill: boolean | 'unless edited'; failure: string }) {
      try {
        const status = await cellService.status();
        adopt(status, { fill: fill === 'unless edited' ? !flags.edited : fill });
        return status;
      } catch {
        change({ error: failure });
        return undefined;
      }
    },
    /** One action at a time: a second one is dropped, not queued. */
    async run(busy: CellWork, work: () => Promise<unknown>): Promise<void> {
      if (flags.inFlight) return;
      flags.inFlight = true;
      change({ busy, error: '', message: '' });
      try {
        await work();
      } finally {
        flags.inFlight = false;
        change({ busy: undefined });
      }
    },
  };
}
