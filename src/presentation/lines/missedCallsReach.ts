/** Who has the calls that an owner misses, once they are forwarded. */
export const missedCallsReach = (assistantAnswers: boolean) =>
  `Calls you miss reach ${assistantAnswers ? 'your assistant' : 'Zandle'}`;
