/*
 * Checks that a call which closes during classification is refused with 409, even though its
 * purpose comes back as non-promotional.
 */
import { authorizeAssistantCallPurpose } from './assistantCallPurpose';

test('a call that ends while its purpose is classified is not placed', async () => {
  let open = true;
  const classify = async () => {
    open = false;
    return 'non_promotional' as const;
  };
  await expect(authorizeAssistantCallPurpose(classify, () => open)).rejects.toMatchObject({
    status: 409,
    code: 'ASSISTANT_CALL_ENDED',
    unsent: true,
  });
});
