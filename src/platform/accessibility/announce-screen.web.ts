const DRAWN_MS = 300;
const HEARD_MS = 1000;

let line: HTMLElement | undefined;

function hiddenLine() {
  const element = document.createElement('div');
  element.setAttribute('aria-live', 'polite');
  element.style.cssText = 'position: absolute; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
  document.body.append(element);
  return element;
}

/** Has a screen reader say the title of the screen that has just opened: a browser does so only for whole pages. */
export function announceScreen(): () => void {
  line ??= hiddenLine();
  const region = line;
  const say = setTimeout(() => {
    // A sheet says its name as it takes the focus.
    if (document.activeElement?.matches('[role=dialog]')) return;
    const titles = [...document.querySelectorAll('h1')];
    region.textContent = titles.find((title) => !title.closest('[aria-hidden=true]'))?.textContent ?? '';
  }, DRAWN_MS);
  // Left there, it would be met a second time by whoever reads on through the page.
  const clear = setTimeout(() => region.replaceChildren(), DRAWN_MS + HEARD_MS);
  return () => {
    clearTimeout(say);
    clearTimeout(clear);
  };
}
