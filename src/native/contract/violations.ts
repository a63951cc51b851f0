/** The module broke its contract. `value` tells the kind of what it sent and never user data. */
export type ContractViolation = {
  kind: 'voice_state' | 'call_status' | 'error_code' | 'surface_action' | 'missing_method';
  value: string;
};

type Observer = (violation: ContractViolation) => void;

let observer: Observer | undefined;

/** Installs the one observer. The function that comes back removes it, unless another came since. */
export function observeContractViolations(next: Observer): () => void {
  observer = next;
  return () => {
    if (observer === next) observer = undefined;
  };
}

export function reportContractViolation(violation: ContractViolation): void {
  try {
    observer?.(violation);
  } catch {
    // A report must never cost the caller its answer.
  }
}

export function reportBadValue(kind: ContractViolation['kind'], value: unknown): void {
  reportContractViolation({ kind, value: kindOf(value) });
}

function kindOf(value: unknown): string {
  if (typeof value === 'string' && /^[A-Za-z_]{1,40}$/.test(value)) return value;
  return value === null ? 'null' : typeof value;
}
