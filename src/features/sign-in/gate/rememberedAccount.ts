import type { Account } from '@/api/auth/sessionRules';

/** A stored account, or null for anything that isn't one whole. */
export function parseRememberedAccount(value: unknown): Account | null {
  const { id, name, vizezNumber } = (value ?? {}) as Record<string, unknown>;
  if (typeof id !== 'string' || !id || typeof name !== 'string') return null;
  if (vizezNumber === undefined) return { id, name };
  return typeof vizezNumber === 'string' ? { id, name, vizezNumber } : null;
}
