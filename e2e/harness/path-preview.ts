import type { Page } from 'playwright-core';
import { comeBack } from './learner';

/** How the bundler writes EXPO_PUBLIC_PATH_PREVIEW where it isn't set. */
const NOT_SET = 'pathPreview:void 0';

/** Opens the app as a learner whose path was open last time, so that its tabs are there from the first frame. */
export async function comeBackToPath(page: Page) {
  await comeBack(page);
  await page.addInitScript(() => localStorage.setItem('app\\path.enabled', 'true'));
}

/** The same on sample data. */
export async function previewPath(page: Page) {
  await comeBackToPath(page);
  await allowPath(page);
}

/** Turns the build setting on in the script as it is served, which spares a whole build. */
export async function allowPath(page: Page) {
  await page.route('**/entry-*.js', async (route) => {
    const response = await route.fetch();
    const script = await response.text();
    if (!script.includes(NOT_SET)) throw new Error(`The build doesn't hold "${NOT_SET}" any more.`);
    await route.fulfill({ response, body: script.replace(NOT_SET, 'pathPreview:"1"') });
  });
}
