/** What came with iOS 15.4 and Chrome 108, and what no script can stand in for. */
export const isTooOld = (): boolean =>
  typeof HTMLDialogElement === 'undefined' ||
  typeof structuredClone === 'undefined' ||
  !CSS.supports('selector(:has(a))') ||
  !CSS.supports('height', '1dvh');

/** Takes the place of the whole page. Nothing more is loaded, so the words and their look stand here. */
export function askForUpdate(): void {
  window.stop();
  const body = element('body', 'margin: 20vh 24px; font: 17px/1.4 sans-serif; text-align: center');
  const main = body.appendChild(element('main', ''));
  main.appendChild(element('h1', 'font-size: 24px', 'Your phone needs an update'));
  main.appendChild(element('p', '', advice));
  document.body = body;
  document.documentElement.style.display = 'block';
}

const advice =
  "Quenlo can't run on this version. Please update your phone's software, on Android also its System WebView, and open the app again.";

function element(name: string, style: string, text = ''): HTMLElement {
  const made = document.createElement(name);
  made.style.cssText = style;
  made.textContent = text;
  return made;
}
