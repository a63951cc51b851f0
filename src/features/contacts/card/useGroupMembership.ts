/*
 * Lays the owner's taps over the groups in the card's model, so a tick changes before its save is
 * done. `wanted` holds a tap until the last save of its group has ended, `lastSaves` makes the
 * saves of a group follow one another, and `failed` remembers what a retry is still offered for.
 */
import { useEffect, useRef, useState } from 'react';
import { haptics } from '@/platform/haptics';
import { offerRetry, withdrawRetry } from '@/ui';
import { useSettingSaveScope } from '@/workspace';
import type { ContactCardModel } from './contactCard';

type GroupCard = {
  contact: { id: string };
  model: Pick<ContactCardModel, 'groups'>;
  actions: { setGroup(groupId: string, on: boolean): Promise<void> };
};

/** A tick shows at once. The saves of one group wait for each other, and the last tap decides. */
export function useGroupMembership({ contact, model, actions }: GroupCard) {
  const account = useSettingSaveScope();
  const [wanted, setWanted] = useState<Readonly<Record<string, boolean | undefined>>>({});
  const lastSaves = useRef(new Map<string, Promise<boolean>>());
  const failed = useRef(new Map<string, boolean>());
  const choiceOf = (groupId: string) => `group:${groupId}:${contact.id}`;

  // Of a save that failed, only the answer may be lost: then the contact is where it was wanted.
  useEffect(() => {
    for (const { id, member } of model.groups) {
      if (failed.current.get(id) !== member) continue;
      failed.current.delete(id);
      withdrawRetry(choiceOf(id));
    }
  });

  async function save(groupId: string, on: boolean): Promise<void> {
    failed.current.delete(groupId);
    withdrawRetry(choiceOf(groupId));
    setWanted((now) => ({ ...now, [groupId]: on }));
    // Both outcomes become a boolean, so this promise never rejects and a failed save doesn't stop
    // the one queued behind it.
    const saving = Promise.resolve(lastSaves.current.get(groupId))
      .then(() => actions.setGroup(groupId, on))
      .then(
        () => true,
        () => false,
      );
    lastSaves.current.set(groupId, saving);
    const saved = await saving;
    // After tapping on and then off, the first save finds the second's promise here and leaves
    // tick and retry to it.
    if (lastSaves.current.get(groupId) !== saving) return;
    if (!saved) {
      failed.current.set(groupId, on);
      const tryAgain = () => void save(groupId, on);
      offerRetry("Couldn't save that.", tryAgain, choiceOf(groupId), { account });
    }
    // With `undefined`, `wanted[id] ?? member` falls back to the model; `false` would keep the
    // group unticked.
    setWanted((now) => ({ ...now, [groupId]: undefined }));
  }

  const groups = model.groups.filter(({ id, member }) => wanted[id] ?? member);
  const ticked = groups.map(({ id }) => id);
  return {
    ticked,
    names: groups.map(({ name }) => name),
    toggle(groupId: string): void {
      haptics.select();
      void save(groupId, !ticked.includes(groupId));
    },
  };
}
