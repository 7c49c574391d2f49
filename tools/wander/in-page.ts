/** What runs in the page. Each function is sent there by itself, so it holds all that it needs. */

declare global {
  interface Window {
    /** How often something has changed, moved, or been asked for. */
    stir: number;
  }
}

export interface Target {
  readonly x: number;
  readonly y: number;
  readonly name: string;
  readonly takesText: boolean;
  /** A tap on it has to lead to something. */
  readonly isPromise: boolean;
}

export function countStir(): void {
  window.stir = 0;
  const count = () => void window.stir++;
  new MutationObserver(count).observe(document, {
    attributes: true,
    characterData: true,
    childList: true,
    subtree: true,
  });
  for (const event of ['scroll', 'change', 'invalid', 'hashchange']) addEventListener(event, count, true);
  // A magnifying glass leads into its box.
  addEventListener('focusin', ({ target }) => target instanceof HTMLInputElement && count());
  window.print = count;
}

/** The legacy entry page silences all but warnings. */
export function keepErrorsAudible(): void {
  const { error } = console;
  Object.defineProperty(console, 'error', { get: () => error, set: () => {} });
}

/** What can be tapped where it stands, and is not the stand-in phone's. */
export function findTargets(): readonly Target[] {
  const selector = 'button, a[href], input, select, textarea, summary, [role=button]';
  return [...document.querySelectorAll<HTMLElement>(selector)].flatMap((element) => {
    if (
      element.matches(':disabled, [aria-disabled=true]') ||
      element.closest(`.phone-home, [title^="Phone's home"]`)
    )
      return [];
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    const hit = document.elementFromPoint(x, y);
    if (width === 0 || !hit || !(element.contains(hit) || hit.closest('label')?.contains(element))) return [];
    const label = element instanceof HTMLInputElement ? element.labels?.[0]?.textContent : undefined;
    const name = (element.ariaLabel ?? label ?? element.textContent).trim().replace(/\s+/g, ' ').slice(0, 40);
    const takesText = element.matches('input:not([type=checkbox], [type=radio], [readonly]), textarea');
    const isChosen = element.matches(
      '[aria-selected=true], [aria-pressed=true], [aria-checked=true], [aria-current]:not([aria-current=false])',
    );
    // There may be nothing to delete, and whoever types what he looks for is in the box already.
    const isInBox = name === 'Search' && element.parentElement?.contains(document.activeElement) === true;
    const isPromise =
      element.matches('button, summary, [role=button], a[href^="#"]') &&
      !isChosen &&
      !isInBox &&
      !/^delete/i.test(name);
    return [{ x, y, name: name || element.id, takesText, isPromise }];
  });
}

/** Nothing, if a customer can read the page and go on. */
export function fault(): string | undefined {
  const isSeen = (element: Element) => element.checkVisibility({ visibilityProperty: true });
  const seen = (selector: string) => [...document.querySelectorAll(selector)].filter(isSeen);
  const sheet = seen('dialog[open], [role=dialog]').at(-1);
  // What waits behind a sheet waits for the customer.
  const waits = seen('dialog.loader[open], [role=status][aria-label="Please wait"], [role=status] .spinner');
  if (waits.some((one) => !sheet || sheet.contains(one))) return 'It is still busy';
  const text = document.body.innerText;
  const odd = /\bundefined\b|\bNaN\b|\[object Object\]|\b(?:Txt|Lbl|Hdr|Btn|Lnk|Err|Msg)_\w+/.exec(text);
  if (odd) return `It shows "${odd[0]}"`;
  const { scrollWidth, clientWidth } = document.documentElement;
  if (scrollWidth > clientWidth + 1) return `It is ${scrollWidth - clientWidth} pixels too wide`;
  const waysOn = seen(`:is(button, a[href], input, select):not(:disabled, [title^="Phone's home"])`);
  if (waysOn.length === 0) return 'Nothing leads on';
  if (seen('h1, h2, [role=heading], dialog[open]').length === 0) return 'It has no heading';
  const titles = seen('h1').filter((one) => !one.closest('dialog, [role=dialog]'));
  if (titles.length > 1)
    return `It shows two pages: ${titles.map((one) => one.textContent.trim()).join(', ')}`;
  return undefined;
}
