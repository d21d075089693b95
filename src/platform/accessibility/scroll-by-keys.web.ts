import type { ScrollView } from 'react-native';

const REACHED_BY_KEYS = ':is(a[href], button, input, textarea, [tabindex]):not([tabindex="-1"], :disabled)';

/** Arrow keys scroll what holds the focus. A long page with nothing to press on it has to take the focus itself. */
export function letKeysScroll(view: ScrollView | null) {
  const page: HTMLElement | undefined = view?.getScrollableNode();
  if (!page) return;
  if (page.scrollHeight > page.clientHeight && !page.querySelector(REACHED_BY_KEYS)) page.tabIndex = 0;
  else page.removeAttribute('tabindex');
}
