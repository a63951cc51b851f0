/** How a step went, as a value: also a step that throws before its first wait. */
export async function settle<Value>(
  step: () => Promise<Value>,
): Promise<PromiseSettledResult<Value>> {
  try {
    return { status: 'fulfilled', value: await step() };
  } catch (reason) {
    return { status: 'rejected', reason };
  }
}

/** The value if it comes in time, else nothing. The work itself goes on either way. */
export async function within<Value>(ms: number, work: Promise<Value>): Promise<Value | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const deadline = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), ms);
  });
  try {
    return await Promise.race([work, deadline]);
  } finally {
    clearTimeout(timer);
  }
}

export function ignoreFailure(): undefined {
  return undefined;
}
