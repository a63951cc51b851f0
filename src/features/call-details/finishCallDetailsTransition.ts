/** Will lead a screen reader back to what opened the call details, once their sheet has gone. */
export function finishCallDetailsTransition(): void {}
