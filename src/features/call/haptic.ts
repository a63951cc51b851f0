import { haptics } from '@/platform/haptics';

const select = () => haptics.select();

/** What the finger feels during a call, by what it did. */
export const haptic = {
  toggle: select,
  choose: select,
  join: select,
  end: select,
  failed: () => haptics.reject(),
};
