import type { Page } from '@playwright/test';

/** A number of the demo, by its last three digits. */
export const demoNumber = (ending: number) => `+12025550${ending}`;

export function conversationPath(number: string, lineId = 'line-maya', callId?: string): string {
  const query = new URLSearchParams({ lineId, ...(callId && { callId }) });
  return `/conversation/${encodeURIComponent(number)}?${query}`;
}

export const replyField = (page: Page) => page.getByRole('textbox', { name: /^Reply to/ });

/** Waits until the timeline shows, up to date. */
export async function timelineShown(page: Page): Promise<void> {
  await page.locator('[data-testid="timeline"][style*="opacity: 1"]').waitFor();
  await page.getByText('Updating…').waitFor({ state: 'hidden' });
}
