import { useState } from 'react';

/** What a sheet draws: the live value while shown, and what it opened with while it hides. */
export function useRetained<Value extends { title?: string }>(shown: boolean, value: Value): Value {
  const [kept, keep] = useState(value);
  if (shown && value.title !== kept.title) keep(value);
  return shown ? value : kept;
}
