import { useRef, useState } from 'react';
import { haptics } from '@/platform/haptics';
import { offerRetry, withdrawRetry } from '@/ui';
import type { ContactCardModel } from './contactCard';

type GroupCard = {
  contact: { id: string };
  model: Pick<ContactCardModel, 'groups'>;
  actions: { setGroup(groupId: string, on: boolean): Promise<void> };
};

/** A tick shows at once. The saves of one group wait for each other, and the last tap decides. */
export function useGroupMembership({ contact, model, actions }: GroupCard) {
  const [wanted, setWanted] = useState<Readonly<Record<string, boolean | undefined>>>({});
  const lastSaves = useRef(new Map<string, Promise<boolean>>());

  async function save(groupId: string, on: boolean): Promise<void> {
    const choice = `group:${groupId}:${contact.id}`;
    withdrawRetry(choice);
    setWanted((now) => ({ ...now, [groupId]: on }));
    const saving = Promise.resolve(lastSaves.current.get(groupId))
      .then(() => actions.setGroup(groupId, on))
      .then(
        () => true,
        () => false,
      );
    lastSaves.current.set(groupId, saving);
    const saved = await saving;
    if (lastSaves.current.get(groupId) !== saving) return;
    setWanted((now) => ({ ...now, [groupId]: undefined }));
    if (!saved) offerRetry("Couldn't save that.", () => void save(groupId, on), choice);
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
