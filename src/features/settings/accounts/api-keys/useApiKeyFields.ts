/*
 * Holds the name, scopes and expiry chosen for a new API key, and derives from them at each render
 * whether they can be sent and the request body they make.
 */
import { useState } from 'react';
import { agentCallsApiKeyScopes, type ApiKeyScope } from '@/domain';
import {
  apiKeyRequest,
  defaultApiKeyExpiry,
  isAgentCallsPreset,
  toggleApiKeyScope,
} from './apiKeyChoices';

export const longestKeyName = 60;

/** What a new key is asked for with, on its page and in the account sheet. */
export function useApiKeyFields() {
  const [name, setName] = useState('');
  const [scopes, setScopes] = useState(agentCallsApiKeyScopes);
  const [expiry, setExpiry] = useState(defaultApiKeyExpiry);
  return {
    name,
    setName,
    scopes,
    presetApplied: isAgentCallsPreset(scopes),
    // Replaces the whole selection, so scopes chosen by hand are lost.
    applyPreset: () => setScopes(agentCallsApiKeyScopes),
    // Works from the latest selection, so two toggles before a render both count.
    toggle: (scope: ApiKeyScope, wanted: boolean) =>
      setScopes((chosen) => toggleApiKeyScope(chosen, scope, wanted)),
    expiry,
    setExpiry,
    valid: name.trim() !== '' && scopes.length > 0,
    body: apiKeyRequest(name, scopes, expiry),
  };
}
