/*
 * Tests the accessibility check itself, on a page with a single button whose name and description
 * come from a table.
 */
import { barriersOn } from './harness/accessibility';
import { launchBrowser } from './harness/browser';

/**
 * Name, description, expected verdict. Order and punctuation may differ, but "thinking" doesn't
 * stand for "think", and a description can't make up for a name that lacks the word.
 */
const NAMES = [
  ['think, /θɪŋk/, nghĩ', '', 'passes'],
  ['think', '/θɪŋk/. nghĩ', 'passes'],
  ['nghĩ. think /θɪŋk/', '', 'passes'],
  ['think', '', 'fails'],
  ['think, pronounced /θɪŋk/, meaning nghĩ', '', 'fails'],
  ['thinking, /θɪŋk/, nghĩ', '', 'fails'],
  ['Option 1', 'think, /θɪŋk/, nghĩ', 'fails'],
];

it('finds the control of several lines whose name lacks what it shows', async () => {
  const browser = await launchBrowser();
  try {
    const page = await browser.newPage();
    const verdicts = [];
    for (const [name, description] of NAMES) {
      await page.setContent(`<html lang="en"><title>Pair</title><main>
        <button aria-label="${name}" aria-description="${description}"><div>think</div><div>/θɪŋk/ · nghĩ</div></button>
      </main></html>`);
      verdicts.push([name, description, (await barriersOn(page)).length === 0 ? 'passes' : 'fails']);
    }
    expect(verdicts).toEqual(NAMES);
  } finally {
    await browser.close();
  }
});
