/** In which voice a screen reader reads the page. */
export function setPageLanguage(language: string) {
  document.documentElement.lang = language;
}
