/** The statuses of refusals that give a reason instead. */
const statusOfReason: Readonly<Record<string, number>> = {
  forbidden: 403,
  'not-found': 404,
  conflict: 409,
  last_owner: 409,
  unavailable: 410,
};

/** How a refusal leaves the service: its status, and a body with the sentence, code and `unsent`. */
export function refusalAnswer(error: unknown): Response {
  const refusal = error as { _tag?: string; status?: number; message: string } & Partial<{
    code: string;
    unsent: boolean;
    reason: string;
  }>;
  if (refusal?._tag === undefined) {
    console.error(error);
    return Response.json({ error: 'The service failed.' }, { status: 500 });
  }
  const { message, code, unsent, reason = '' } = refusal;
  const status = refusal.status || statusOfReason[reason];
  // Rules that carry only a sentence refuse what was asked for: a bad request.
  return Response.json({ error: message, code, unsent }, { status: status || 400 });
}
