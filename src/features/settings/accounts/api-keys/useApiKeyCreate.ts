/*
 * Runs the creation of one API key for a page. The field state supplies the request body and its
 * validity; create sends that body, keeps the answer, and tells the outcome by haptics and either
 * an announcement or a page error.
 */
import { useState } from 'react';
import { plainError } from '@/domain';
import type { CreatedApiKey } from '@/domain';
import { announce } from '@/platform/announce';
import { haptics } from '@/platform/haptics';
import { serviceNow } from '@/platform/serviceClock';
import { useLatestHandler } from '@/state';
import { usePageError } from '@/workspace';
import { createApiKey } from './apiKeyRequests';
import { createdAnnouncement } from './apiKeyWording';
import { useApiKeyFields } from './useApiKeyFields';

export type ApiKeyCreation = ReturnType<typeof useApiKeyCreate>;

/** The whole key is kept here and nowhere else: it goes with the page. */
export function useApiKeyCreate() {
  const fields = useApiKeyFields();
  const [busy, setBusy] = useState(false);
  const [error, setError] = usePageError();
  const [created, setCreated] = useState<{ record: CreatedApiKey; at: number }>();
  const ready = fields.valid && !busy;

  const create = useLatestHandler(async () => {
    // Checked here as well as in the returned `ready`, so a call with invalid fields or during a
    // running request sends nothing.
    if (!ready) return;
    haptics.select();
    setBusy(true);
    setError(undefined);
    try {
      // The clock is read after the request has resolved, so `at` is when the answer came, not
      // when the button was pressed.
      setCreated({ record: await createApiKey(fields.body), at: serviceNow() });
      haptics.confirm();
      announce(createdAnnouncement);
    } catch (failure) {
      haptics.reject();
      const error = plainError(failure, "Couldn't create the key. Try again in a moment.");
      setError(error, "The API key couldn't be created.");
    } finally {
      setBusy(false);
    }
  });

  return { ...fields, busy, error, ready, created, create };
}
