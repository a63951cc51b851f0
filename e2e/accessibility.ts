import type { Page } from '@playwright/test';
import axe from 'axe-core';

const wcag22AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];

// Spoken names say a row in a sentence of their own ("Missed call from Ann, 2 minutes ago"), which
// this rule would have repeat the drawn words in their order.
const rules = { 'label-content-name-mismatch': { enabled: false } };

/** What axe-core finds on the page as it stands, one line each. */
export async function accessibilityFindings(page: Page): Promise<string[]> {
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate(
    (options) => (globalThis as unknown as { axe: typeof axe }).axe.run(options),
    { runOnly: wcag22AA, rules },
  );
  return violations.flatMap(({ id, nodes }) =>
    nodes.map(({ html, failureSummary = '' }) => {
      const element = html.replace(/ (class|style)="[^"]*"?/g, '').slice(0, 120);
      return `${id}: ${element} (${failureSummary.split('\n')[1]?.trim().slice(0, 140)})`;
    }),
  );
}
