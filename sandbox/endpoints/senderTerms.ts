/*
 * Keeps a history of accepted sender terms for each account, replaces it when a posted agreement
 * passes, and shows the workspace the current terms with their acceptance. Clearing the history
 * makes the terms count as not accepted.
 */
import {
  acceptSenderTerms,
  type SenderTermsHistory,
  senderTermsAttestation,
  senderTermsVersion,
} from '@/domain/accounts/senderTerms';
import { type Account, perAccount } from '../account';
import { post } from '../endpoint';

const termsOf = perAccount((): { history: SenderTermsHistory } => ({ history: [] }));

export const senderTermsEndpoints = [
  post('/v1/account/terms', ({ account, body }) => {
    const terms = termsOf(account);
    const accepted = acceptSenderTerms(account.id, body, terms.history, Date.now());
    terms.history = accepted.history;
    return accepted.acceptance;
  }),
];

export const senderTermsSwitch = post('/terms/withdraw', ({ account }) => {
  termsOf(account).history = [];
});

/** The terms in force, as the workspace carries them. */
export function senderTermsOf(account: Account) {
  // `acceptance` is undefined until the history holds this very version; an acceptance of another
  // one does not count.
  return {
    version: senderTermsVersion,
    attestation: senderTermsAttestation,
    acceptance: termsOf(account).history.find(({ version }) => version === senderTermsVersion),
  };
}
