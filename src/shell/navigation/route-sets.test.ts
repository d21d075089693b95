/*
 * Compares the screen files on disk with the three route sets, in both directions: a file without
 * an entry fails, and so does an entry without a file.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { APP_ROUTES, ENTRY_ROUTES, SIGN_IN_ROUTES } from './route-sets';

/** What anybody may open. */
const OPEN = /^(_layout$|\+not-found$|index$|dev\/)/;

it('guards every screen: one that is in no set would stay open when a session ends', () => {
  const files = readdirSync(join(__dirname, '..', '..', 'app'), { recursive: true, encoding: 'utf8' });
  // All tab screens shrink to the one entry '(tabs)', and backslashes from Windows paths become
  // slashes first.
  const routes = files
    .filter((file) => file.endsWith('.tsx'))
    .map((file) => file.replaceAll('\\', '/').replace(/\.tsx$/, ''))
    .map((route) => (route.startsWith('(tabs)/') ? '(tabs)' : route))
    .filter((route) => !OPEN.test(route));
  expect(new Set([...SIGN_IN_ROUTES, ...ENTRY_ROUTES, ...APP_ROUTES])).toEqual(new Set(routes));
});
