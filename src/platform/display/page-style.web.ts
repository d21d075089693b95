// One ring for everything that a keyboard can reach, in a colour that shows on light and dark screens alike. The
// scheme lets the browser draw its own parts (scroll bars, the page behind the app) to match. `:where` lets a control
// that shows its focus itself do without the ring.
const sheet = document.createElement('style');
sheet.textContent = `
:root { color-scheme: light dark }
:where(:focus-visible) { outline: 3px solid #6C70F0; outline-offset: 2px }
`;
document.head.append(sheet);

/** Hands the app's colours to what the browser draws outside the app's own views: as `--primary` and so on. */
export function setPageColors(colors: Readonly<Record<string, string>>) {
  for (const [name, color] of Object.entries(colors)) document.documentElement.style.setProperty(`--${name}`, color);
}
