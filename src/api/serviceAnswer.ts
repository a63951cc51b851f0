import { parsedJson, SERVICE_TROUBLE } from '@/domain';
import { NetworkFailure, textOf } from '@/platform/networkFailure';

/** Such as "OK": one line, without the signs of a page or of half an answer. */
const plainWords = /^\w[^\n<>[\]{}"]*$/;

/**
 * The whole body of an answer, and its JSON. The service speaks JSON or says nothing. Any other text
 * comes from a gateway, a firewall or a Wi-Fi that wants a sign-in, or has broken off, which a phone
 * gives as if it were whole: nobody knows then what the service would have said. Only "too many
 * requests" and a fault mean the same from whoever says them, and so does a success in plain words
 * (`wordsWillDo`) to a command whose answer is not read.
 */
export async function serviceAnswer(
  response: Response,
  wordsWillDo = false,
): Promise<{ text: string; answer: unknown }> {
  const text = await textOf(response);
  const answer = parsedJson(text);
  const { status } = response;
  const isForeign = answer === undefined && text.trim() !== '';
  if (wordsWillDo && response.ok && plainWords.test(text.trim())) return { text, answer };
  if (isForeign && status < 500 && status !== 429) {
    const failure = new NetworkFailure({ status });
    // Whoever is refused by a gateway is online: only a Wi-Fi's sign-in passes for a success.
    throw response.ok ? failure : Object.assign(failure, { message: SERVICE_TROUBLE });
  }
  return { text, answer };
}
