/*
 * Keeps the state of the setup page in a store made once per page and turns it into rows. Reads on
 * opening and on each return to the foreground, as well as answers to prompts, go through `apply`,
 * which merges them and notes what has just been allowed. `busy` lets one round of prompts run at
 * a time.
 */
import { useEffect, useState } from 'react';
import { nowAndOnForeground } from '@/platform/foreground';
import { haptics } from '@/platform/haptics';
import { createStore, patchStore, useStore } from '@/state';
import type { GlyphName } from '@/ui';
import {
  openPermissionSettings,
  permissionIds,
  readPermissions,
  requestPermission,
  type Permission,
  type PermissionFacts,
  type PermissionId,
} from './callingPermissions';

type PermissionLook = { title: string; detail: string; glyph: GlyphName };

export type PermissionRow = PermissionLook & {
  id: PermissionId;
  state: Permission | 'checking';
  /** It was allowed while the page was shown. */
  arrived: boolean;
};

const looks: Record<PermissionId, PermissionLook> = {
  notifications: { title: 'Notifications', detail: 'So calls can ring', glyph: 'notifications' },
  fullScreen: {
    title: 'Full-screen calls',
    detail: 'Ring over the lock screen',
    glyph: 'vizez_in_talk',
  },
  microphone: { title: 'Microphone', detail: 'For calls', glyph: 'mic' },
  contacts: { title: 'Contacts', detail: "To know who's calling", glyph: 'group' },
};

type CallingState = {
  /**
   * Empty until the first read is done. A permission without an entry shows as 'checking'.
   */
  facts: PermissionFacts;
  arrived: readonly PermissionId[];
  busy: PermissionId | undefined;
};

/** The permissions that calls need, read anew whenever the owner comes back from the system's settings. */
export function useCallingSetup() {
  // The initializer runs once, so the store and its functions stay the same for the life of the
  // page. The effect below and the memoized rows depend on that.
  const [{ store, read, act, askAll }] = useState(createCallingSetup);
  useEffect(() => nowAndOnForeground(read), [read]);
  const { facts, arrived, busy } = useStore(store);
  // Full screen has no 'checking' row: it appears once its state is known, because some phones
  // don't offer it.
  const rows = permissionIds
    .filter((id) => id !== 'fullScreen' || facts.fullScreen)
    .map((id): PermissionRow => ({
      ...looks[id],
      id,
      state: facts[id] ?? 'checking',
      arrived: arrived.includes(id),
    }));
  return { rows, act, askAll, busy, askable: rows.some(({ state }) => state === 'ask') };
}

function createCallingSetup() {
  const store = createStore<CallingState>({ facts: {}, arrived: [], busy: undefined });

  function apply(found: PermissionFacts) {
    const { facts, arrived } = store.get();
    // A permission arrives only if it was known and not allowed before. From 'ask' to 'allowed' it
    // does; from no entry to 'allowed', as in the first read, it doesn't, so opening the page
    // gives no haptic.
    const allowedNow = permissionIds.filter(
      (id) => found[id] === 'allowed' && facts[id] !== undefined && facts[id] !== 'allowed',
    );
    if (allowedNow.length > 0) haptics.confirm();
    // Found facts go over the old ones, so what couldn't be read this time keeps its last known
    // state.
    patchStore(store, { facts: { ...facts, ...found }, arrived: [...arrived, ...allowedNow] });
  }

  /** The system shows one prompt at a time. */
  async function ask(ids: readonly PermissionId[]) {
    // No await comes between this check and setting `busy` for the first prompt, so a second press
    // can't slip in.
    if (store.get().busy) return;
    haptics.select();
    for (const id of ids) {
      // Looks at the store again for each id, because a read may have changed the facts while an
      // earlier prompt was open.
      if (store.get().facts[id] !== 'ask') continue;
      patchStore(store, { busy: id });
      // A failed request comes back as 'settings' and doesn't throw, so the loop goes on and
      // `busy` is cleared at the end.
      apply({ [id]: await requestPermission(id) });
    }
    patchStore(store, { busy: undefined });
  }

  return {
    store,
    read: () => void readPermissions().then(apply),
    askAll: () => ask(permissionIds),
    act(id: PermissionId) {
      const { facts, busy } = store.get();
      // Nothing happens for a permission that is allowed or still being checked, and the settings
      // don't open during a prompt.
      if (facts[id] === 'ask') void ask([id]);
      else if (facts[id] === 'settings' && !busy) openPermissionSettings(id).catch(() => {});
    },
  };
}
