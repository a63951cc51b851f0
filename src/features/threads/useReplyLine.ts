import { router } from 'expo-router';
import { useEffect, useRef } from 'react';
import { conversationKey } from '@/presentation';
import { useLatestHandler } from '@/state';
import { useInboxActions } from '@/workspace';

export const moveToLine = (lineId: string) => router.setParams({ lineId });

/** Chooses the line that a conversation is answered from. What has been written goes along. */
export function useReplyLine(number: string, lineId: string): (chosen: string) => void {
  const { carryDraft, setDraft } = useInboxActions();
  const key = conversationKey(lineId, number);
  const left = useRef<string>(undefined);
  // Only now, so that the field is at no time empty: the keyboard would lose the word it is composing.
  useEffect(() => {
    if (left.current && left.current !== key) setDraft(left.current, '');
    left.current = undefined;
  }, [key, setDraft]);

  return useLatestHandler((chosen: string) => {
    if (chosen !== lineId && carryDraft(key, conversationKey(chosen, number))) left.current = key;
    moveToLine(chosen);
  });
}
