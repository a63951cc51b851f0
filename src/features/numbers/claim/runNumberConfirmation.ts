export type ConfirmationSteps<Receipt> = {
  /** Whether the workspace and the screen that the confirmation began in are still there. */
  canContinue(): boolean;
  persist(): Promise<unknown>;
  purchase(): Promise<Receipt>;
  finish(receipt: Receipt): void;
  saveFailed(): void;
  purchaseFailed(failure: unknown): void;
  /** The same two, once the owner has left the screen. */
  finishElsewhere(receipt: Receipt): void;
  purchaseFailedElsewhere(failure: unknown): void;
  release(): void;
};

export type ConfirmationOutcome<Receipt> =
  | { _tag: 'Acknowledged'; receipt: Receipt }
  | { _tag: 'NotSubmitted' };

/** The choices are saved before any money is spent. */
export async function runNumberConfirmation<Receipt>(
  steps: ConfirmationSteps<Receipt>,
): Promise<ConfirmationOutcome<Receipt>> {
  const telling =
    (tell: (failure: unknown) => void, otherwise?: typeof tell) => (failure: unknown) => {
      if (steps.canContinue()) tell(failure);
      else otherwise?.(failure);
      throw failure;
    };
  try {
    await steps.persist().catch(telling(steps.saveFailed));
    if (!steps.canContinue()) return { _tag: 'NotSubmitted' };
    const receipt = await steps
      .purchase()
      .catch(telling(steps.purchaseFailed, steps.purchaseFailedElsewhere));
    if (steps.canContinue()) steps.finish(receipt);
    else steps.finishElsewhere(receipt);
    return { _tag: 'Acknowledged', receipt };
  } finally {
    steps.release();
  }
}
