import { useState } from 'react';

/** What a sheet draws: the live value while shown, and what it opened with while it hides. */
export function useRetained<Value extends { title?: string }>(shown: boolean, value: Value): Value {
  const [kept, keep] = useState({ shown, value });
  const opens = shown && (!kept.shown || value.title !== kept.value.title);
  if (opens || shown !== kept.shown) keep({ shown, value: opens ? value : kept.value });
  return shown ? value : kept.value;
}
