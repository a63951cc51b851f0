import { personalOf, type PersonalVizez, type VizezModel } from '@/workspace';

/** Whose lines are meant: the owner's own, or those of the account that the app shows. */
export type ForwardAccount = 'personal' | 'shown';

export const phoneOf = (shown: VizezModel, account: ForwardAccount): PersonalVizez =>
  account === 'personal' ? personalOf(shown) : shown;
