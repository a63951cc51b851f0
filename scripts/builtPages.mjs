// The browser tests run against the pages as the code has them now, however they are started.
import { build } from './prepare.mjs';

// oxlint-disable-next-line import/no-default-export -- as Playwright wants it
export default function buildPages() {
  build('web');
  build('kit');
}
