const DRAWN_MS = 300;

let line: HTMLElement | undefined;

/** Reads out the title of the screen that has just opened: a browser does so only for pages that it loads. */
export function announceScreen(): () => void {
  if (!line) {
    line = document.createElement('div');
    line.setAttribute('aria-live', 'polite');
    line.style.cssText = 'position: absolute; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
    document.body.append(line);
  }
  const region = line;
  const timer = setTimeout(() => {
    const titles = [...document.querySelectorAll('h1')].filter((title) => !title.closest('[aria-hidden=true]'));
    region.textContent = titles[0]?.textContent ?? '';
  }, DRAWN_MS);
  return () => clearTimeout(timer);
}
