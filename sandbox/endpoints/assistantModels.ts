/*
 * Works out which assistant models an account is using from its settings and its own catalog. A
 * switch lets a test change that catalog, and the result is computed anew on each read, so a model
 * that is taken away or comes back takes effect without touching the saved choice.
 */
import { z } from 'zod';
import type { AssistantModelRoles } from '@/domain/calls/assistant/assistantModels';
import { accept } from '../accept';
import { type Account, perAccount } from '../account';
import { post } from '../endpoint';
import { settingsOf } from './settings';

const Ids = z.array(z.string());
const Catalog = z.object({ voice: Ids, companion: Ids, triage: Ids, transcription: Ids });

const presets: Record<'standard' | 'economy', AssistantModelRoles> = {
  standard: {
    voice: 'voice-2',
    companion: 'reason-3',
    triage: 'reason-3-mini',
    transcription: 'scribe-2',
  },
  economy: {
    voice: 'voice-2-mini',
    companion: 'reason-3-mini',
    triage: 'reason-3-nano',
    transcription: 'scribe-2-mini',
  },
};

/**
 * The lists are built inside the function, so changing one account's catalog does not reach
 * another's.
 */
const catalogOf = perAccount((): z.infer<typeof Catalog> => ({
  voice: ['voice-2', 'voice-2-mini'],
  companion: ['reason-3', 'reason-3-mini'],
  triage: ['reason-3', 'reason-3-mini', 'reason-3-nano'],
  transcription: ['scribe-2', 'scribe-2-mini'],
}));

/** The models on offer, and those in effect: a chosen one that is gone gives way to the standard. */
export function assistantModelsOf(account: Account) {
  const assistantModelCatalog = catalogOf(account);
  const choice = settingsOf(account).assistantModelPolicy.default;
  // A named preset is returned as it stands, without a look at the catalog.
  if (choice.preset !== 'advanced')
    return { assistantModelCatalog, models: presets[choice.preset] };
  // Copied, since the loop writes to it and the preset is shared by all accounts.
  const models = { ...presets.standard };
  for (const role of Catalog.keyof().options) {
    const chosen = choice.models[role];
    // With "reason-3-nano" chosen for triage and only "reason-3-mini" on offer, the standard
    // "reason-3-mini" stays.
    if (assistantModelCatalog[role].includes(chosen)) models[role] = chosen;
  }
  return { assistantModelCatalog, models };
}

export const assistantModelSwitches = [
  post('/models/catalog', ({ account, body }) => {
    // Roles named in the body get their whole list replaced; the others keep theirs.
    Object.assign(catalogOf(account), accept(Catalog.partial(), body, 'List model ids by role.'));
  }),
];
