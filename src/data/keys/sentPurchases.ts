import { z } from 'zod';
import { parsedJson } from '@/domain';
import { createScopeForgetting } from '../storage/scopeForgetting';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

/** For which account, and how long it may still arrive there. */
const SentPurchase = z.object({ accountId: z.string(), number: z.string(), until: z.number() });
export type SentPurchase = z.infer<typeof SentPurchase>;

const purchasesKey = (identity: string) => `vizez_sent_purchases_${identity}`;

const forgetting = createScopeForgetting();

/**
 * The number purchases that may have left the device and were not answered, or not yet. Those for
 * shared accounts are kept with the account of whoever is signed in, and go with it.
 */
export async function readSentPurchases(identity: string): Promise<SentPurchase[]> {
  await forgetting.settled(identity);
  forgetting.admit(identity);
  return stored(identity);
}

async function stored(identity: string): Promise<SentPurchase[]> {
  const text = await workspaceCacheStore.getItem(purchasesKey(identity));
  const purchases = z.array(SentPurchase).safeParse(parsedJson(text ?? '')).data ?? [];
  return purchases.filter(({ until }) => until > Date.now());
}

export async function keepSentPurchase(identity: string, purchase: SentPurchase): Promise<void> {
  await save(identity, [...(await othersThan(identity, purchase.number)), purchase]);
}

export async function dropSentPurchase(identity: string, number: string): Promise<void> {
  await save(identity, await othersThan(identity, number));
}

async function othersThan(identity: string, number: string): Promise<SentPurchase[]> {
  return (await stored(identity)).filter((purchase) => purchase.number !== number);
}

async function save(identity: string, purchases: SentPurchase[]): Promise<void> {
  if (forgetting.refused(identity)) return;
  await workspaceCacheStore.setItem(purchasesKey(identity), JSON.stringify(purchases));
}

export const forgetSentPurchases = forgetting.forget;

export function isAccountSentPurchasesKey(_accountId: string, identity: string) {
  return (key: string): boolean => key === purchasesKey(identity);
}
