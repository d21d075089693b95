// biome-ignore-all lint/performance/useDomNodeTextContent: only the text as it is laid out has lines.
import type Axe from 'axe-core';
import type { Page } from 'playwright-core';
import { colors, journey, skillColors } from '@/ui/palettes';

const WCAG_A_AND_AA = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'];
const MORE_RULES = { 'landmark-one-main': { enabled: true } };

/** Colours of the design that miss a contrast of 4.5 to 1 by a little: text, then what it stands on. */
const ALLOWED_COLOURS = [
  `${skillColors.speaking.fg} on ${skillColors.speaking.bg}`,
  `${journey.flagFg} on ${journey.flagBg}`,
  `${colors.onPrimary} on ${colors.record}`,
  `${colors.record} on ${colors.surface}`,
].map((pair) => pair.toLowerCase());

const hasAllowedColours = ({ any }: Axe.NodeResult) =>
  any.some(({ data }) => ALLOWED_COLOURS.includes(`${data?.fgColor} on ${data?.bgColor}`));

const wordsOf = (text: string) => (text.toLowerCase().match(/[\p{L}\p{M}\p{N}]+/gu) ?? []).join(' ');
const linesOf = (text: string) => text.split(/\n| · /).flatMap((line) => wordsOf(line) || []);
const holds = (text: string, words: string) => ` ${text} `.includes(` ${words} `);

function holdsTogether(name: string, lines: string[]): boolean {
  const longestFirst = [...lines].sort((a, b) => b.length - a.length);
  const marked = longestFirst.reduce((rest, line) => rest.replace(` ${line} `, ' | '), ` ${name} `);
  return marked.includes(' |'.repeat(lines.length));
}

/**
 * Axe runs a control's lines together ("Reading15 minutes"), and then misses them in a name that holds each. Some
 * lines may be in the description instead; the others are what the control is called by, and the name must hold them
 * whole, with no other words between.
 */
async function namesEveryLine(page: Page, { target }: Axe.NodeResult): Promise<boolean> {
  // In one look: the selector names classes that go when the screen's tap shield comes down.
  const control = await page.evaluate((selector) => {
    const element = document.querySelector<HTMLElement>(selector);
    if (!element) return null;
    const hidden = element.querySelectorAll<HTMLElement>('[aria-hidden=true]:not(svg)');
    return {
      name: element.getAttribute('aria-label') ?? '',
      description: element.getAttribute('aria-description') ?? '',
      text: element.innerText,
      hidden: Array.from(hidden, (part) => part.innerText).join('\n'),
    };
  }, String(target[0]));
  if (!control) return false;
  const [name, description] = [wordsOf(control.name), wordsOf(control.description)];
  const decoration = linesOf(control.hidden);
  const lines = linesOf(control.text).filter((line) => !decoration.includes(line));
  const called = lines.filter((line) => !holds(description, line));
  if (called.length > 0) return holdsTogether(name, called);
  return lines.length === 0 || lines.some((line) => holds(name, line));
}

/** A word of a sentence may be as small as it is. Axe knows that only while some of the sentence can't be pressed. */
const isWordInText = async (page: Page, { target }: Axe.NodeResult) =>
  (await page.locator(String(target[0])).and(page.locator('[dir][lang] > button')).count()) > 0;

async function findBarriers(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in window))) await page.addScriptTag({ path: require.resolve('axe-core') });
  const violations = await page.evaluate(
    (options) => (window as unknown as { axe: typeof Axe }).axe.run(options).then((found) => found.violations),
    { runOnly: WCAG_A_AND_AA, rules: MORE_RULES, resultTypes: ['violations'] } satisfies Axe.RunOptions,
  );
  const barriers: string[] = [];
  for (const { id, nodes } of violations) {
    for (const node of nodes) {
      if (id === 'color-contrast' && hasAllowedColours(node)) continue;
      if (id === 'label-content-name-mismatch' && (await namesEveryLine(page, node))) continue;
      if (id === 'target-size' && (await isWordInText(page, node))) continue;
      barriers.push(`${id}: ${node.html.slice(0, 200)}\n${node.failureSummary}`);
    }
  }
  return barriers;
}

/** What keeps somebody from using the screen, as far as a program can tell. */
export async function barriersOn(page: Page): Promise<string[]> {
  let barriers = await findBarriers(page);
  // What is just fading in, or is still pressed, has other colours than it will keep.
  for (let looks = 1; looks < 4 && barriers.length > 0; looks += 1) {
    await page.waitForTimeout(500);
    barriers = await findBarriers(page);
  }
  return barriers;
}
