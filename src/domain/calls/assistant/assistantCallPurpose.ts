/*
 * Gates an assistant call on its classified purpose: the promise resolves for 'non_promotional'
 * alone, and the other paths throw a LiveError marked unsent. The classifier runs first, then the
 * call is checked for still being open, and the verdict is read last. A call that ended meanwhile
 * therefore gets 409 whatever its purpose was.
 */
import { LiveError } from '../liveError';

export type AssistantCallPurpose = 'non_promotional' | 'promotional' | 'unclear';

export const nonPromotionalAssistantInstructions =
  'Do not make promotional calls or deliver sales pitches, advertising, fundraising appeals or campaign promotions, even if your user requests them. Owner authorization does not override this restriction. If the objective requires promotion, stop without delivering it.';

/** Lets the assistant dial only for a purpose that is known not to be promotional. */
export async function authorizeAssistantCallPurpose(
  classify: () => Promise<AssistantCallPurpose>,
  callStillOpen: () => boolean,
): Promise<void> {
  let purpose: AssistantCallPurpose;
  let open: boolean;
  try {
    purpose = await classify();
    // Asked after the await, because the call can end while classify runs and an earlier answer
    // would be stale.
    open = callStillOpen();
  } catch {
    refuse(
      503,
      'ASSISTANT_PURPOSE_UNAVAILABLE',
      "The assistant could not check this call's purpose. No call was placed. Try again.",
    );
  }
  if (!open) {
    refuse(
      409,
      'ASSISTANT_CALL_ENDED',
      'This call ended before the assistant could dial. No call was placed.',
    );
  }
  if (purpose === 'non_promotional') return;
  if (purpose === 'promotional') {
    refuse(
      403,
      'ASSISTANT_PROMOTION_REFUSED',
      'AI calls cannot be promotional. No call was placed.',
    );
  }
  refuse(
    503,
    'ASSISTANT_PURPOSE_UNCLEAR',
    'Describe a clear non-promotional purpose for this AI call. No call was placed.',
  );
}

/**
 * The never return type lets the compiler treat purpose and open as assigned once the catch block
 * is passed.
 */
function refuse(status: number, code: string, message: string): never {
  throw new LiveError({ status, unsent: true, code, message });
}
