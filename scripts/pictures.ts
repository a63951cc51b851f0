import { chromium, type Browser } from '@playwright/test';
import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { type RunningSandbox, startSandbox } from '../e2e/sandboxProcess';
import { signedInPage } from '../e2e/signedInPage';

const folder = process.env.ZANDLE_PICTURES ?? 'pictures';

/** What a link would carry for each parameter of a route. */
const examples: Record<string, string> = {
  number: '%2B12025550187',
  id: 'line-maya',
};

const looks = [
  { name: 'light', query: 'scheme=light' },
  { name: 'dark', query: 'scheme=dark' },
  { name: 'light, large type', query: 'scheme=light&fontScale=1.5' },
  { name: 'dark, large type', query: 'scheme=dark&fontScale=1.5' },
];

/** `npm run pictures`, or `npm run pictures PART` for the routes whose path holds it. */
async function takePictures(wanted = '') {
  const routes = routePaths().filter((path) => path.includes(wanted));
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  const sandbox = await startSandbox();
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  try {
    await Promise.all(
      looks.map((look, index) => pictureRoutes(browser, sandbox, routes, look.query, index)),
    );
  } finally {
    await browser.close();
    sandbox.stop();
  }
  writeFileSync(`${folder}/index.html`, contactSheet(routes));
  console.log(`${routes.length} routes in ${looks.length} looks: ${folder}/index.html`);
}

async function pictureRoutes(
  browser: Browser,
  sandbox: RunningSandbox,
  routes: string[],
  query: string,
  look: number,
) {
  const page = await signedInPage(browser, sandbox);
  for (const path of routes) {
    await page.goto(`${sandbox.url}${path}?${query}`);
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(400);
    await page.screenshot({ path: `${folder}/${pictureName(path, look)}` });
  }
}

function routePaths(): string[] {
  return readdirSync('src/routes', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
    .map((file) =>
      `/${file.replace(/\.tsx$/, '')}`
        .replace(/\/\([^)]*\)/g, '')
        .replace(/\/index$/, '')
        .replace(/\[(\w+)\]/g, (_, name: string) => examples[name] ?? name),
    )
    .map((path) => path || '/')
    .sort();
}

function pictureName(path: string, look: number): string {
  return `${path.slice(1).replace(/[^\w-]+/g, '_') || 'root'}-${look}.png`;
}

function contactSheet(routes: string[]): string {
  const rows = routes.map(
    (path) =>
      `<h2>${path}</h2><div>${looks
        .map(
          ({ name }, look) =>
            `<figure><img src="${pictureName(path, look)}"><figcaption>${name}</figcaption></figure>`,
        )
        .join('')}</div>`,
  );
  return `<!doctype html><meta charset="utf-8"><title>Zandle, every page</title>
<style>body{font:14px system-ui}div{display:flex;gap:16px}figure{margin:0}img{width:300px;border:1px solid #ccc}</style>
${rows.join('\n')}`;
}

void takePictures(process.argv[2]);
