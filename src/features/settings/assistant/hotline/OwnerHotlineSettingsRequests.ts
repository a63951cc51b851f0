import { requestSchema } from '@/api';
import { OwnerHotlineSettingsStatus } from '@/domain';

export type HotlineRequest = 'settings' | 'save' | 'remove-pin';

type Listener = {
  started(kind: HotlineRequest): void;
  received(kind: HotlineRequest, status: OwnerHotlineSettingsStatus): void;
  failed(): void;
  /** A change failed whose form has gone. */
  failedLate(): void;
  finished(): void;
};

/** One request at a time for one form. Of what answers after the form has gone, only a failed change is told. */
export class OwnerHotlineSettingsRequests {
  private active = false;
  private revision = 0;
  private pending = false;

  constructor(
    private readonly ownerId: string,
    private readonly listener: Listener,
  ) {}

  mount(): void {
    this.begin(true);
    void this.request('settings', {}, true);
  }

  dispose(): void {
    this.begin(false);
  }

  current(token: number): boolean {
    return this.active && token === this.revision;
  }

  beforeDispatch(token: number): void {
    if (!this.current(token)) throw new Error('The hotline form changed before dispatch.');
  }

  async request(kind: HotlineRequest, body: object = {}, silent = false): Promise<void> {
    if (!this.active || this.pending) return;
    const token = (this.revision += 1);
    this.pending = true;
    if (!silent) this.listener.started(kind);
    const status = await requestSchema(
      `/v1/owner-hotline/${kind}`,
      OwnerHotlineSettingsStatus,
      { ...body, expectedOwnerAccountId: this.ownerId },
      undefined,
      () => this.beforeDispatch(token),
    ).catch(() => undefined);
    if (!this.current(token)) {
      if (!status && kind !== 'settings') this.listener.failedLate();
      return;
    }
    if (status) this.listener.received(kind, status);
    else this.listener.failed();
    this.pending = false;
    this.listener.finished();
  }

  private begin(active: boolean): void {
    this.active = active;
    this.revision += 1;
    this.pending = false;
  }
}
