const salesPitch =
  /\b(?:calling|here)\s+(?:to|about)\s+(?:sell|pitch|market)\b|\bunsolicited\s+(?:sales|marketing|promotion)\b|\b(?:sales|marketing)\s+pitch\b/i;

/** A caller who says it is a sales pitch can leave a message, but is not put through. */
export function screenTriageReason(reason: string): 'message_only' | 'eligible' {
  return salesPitch.test(reason) ? 'message_only' : 'eligible';
}
