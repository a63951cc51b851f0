import type { Page } from '@playwright/test';

/** The bodies that the page posts to a path, as they come. */
export function posted(page: Page, path: string) {
  const bodies: Record<string, unknown>[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith(path))
      bodies.push(request.postDataJSON());
  });
  return bodies;
}
