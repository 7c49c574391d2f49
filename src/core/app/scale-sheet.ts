import { assetBase } from './addresses';

const id = 'custom-scale-sheet';
const timeLimit = 50_000;

/** Pixels of a letter that is larger than any phone has it by itself: 16 or 17 are usual. */
const large = 20;

/** The customer has had the phone enlarge what he reads. */
const isEnlarged = (): boolean =>
  Number.parseFloat(getComputedStyle(document.documentElement).fontSize) >= large;

/** Calls for that sheet once letters are large. They can change while the app runs, and the sheet rests when they do. */
export function followLetters(append: () => void): void {
  const letter = document.createElement('span');
  letter.style.cssText = 'position: absolute; width: 1rem; visibility: hidden';
  document.body.append(letter);
  new ResizeObserver(() => {
    const sheet = document.getElementById(id);
    if (sheet instanceof HTMLStyleElement) sheet.disabled = !isEnlarged();
    else if (isEnlarged()) append();
  }).observe(letter);
}

/** Adds the style sheet for enlarged screens, once. After a failure the next call tries again. */
export async function appendScaleSheet(): Promise<void> {
  const isThere = () => document.getElementById(id) !== null;
  if (isThere()) return;
  const response = await fetch(`${assetBase}scale-factor`, {
    headers: { isLocal: 'true', Accept: 'text/plain', 'Content-Type': 'text/plain' },
    signal: AbortSignal.timeout(timeLimit),
  });
  if (!response.ok) throw new Error(`The style sheet can't be had: ${response.status}`);
  const sheet = document.createElement('style');
  sheet.id = id;
  sheet.textContent = await response.text();
  if (!isThere()) document.head.append(sheet);
}
