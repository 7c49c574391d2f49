/** What the app uses and the oldest web view lacks. The linter refuses the best known of what isn't brought here. */
export function fillGaps(): void {
  fill(AbortSignal, { timeout, any });
  fill(Element.prototype, { checkVisibility });
  fill(Array.prototype, copies);
  if (!('inert' in HTMLElement.prototype)) Object.defineProperty(HTMLElement.prototype, 'inert', inert);
  if (!document.createElement('link').relList.supports('modulepreload')) preloadModules();
}

/** As with the browser's own members, no loop comes across them. */
function fill(owner: object, members: Readonly<Record<string, unknown>>): void {
  for (const [name, value] of Object.entries(members)) {
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true });
  }
}

function timeout(milliseconds: number): AbortSignal {
  const controller = new AbortController();
  setTimeout(() => controller.abort(new DOMException('The time is up.', 'TimeoutError')), milliseconds);
  return controller.signal;
}

function any(signals: readonly AbortSignal[]): AbortSignal {
  const controller = new AbortController();
  for (const signal of signals) {
    if (signal.aborted) controller.abort(signal.reason);
    signal.addEventListener('abort', () => controller.abort(signal.reason), { signal: controller.signal });
  }
  return controller.signal;
}

function checkVisibility(this: Element): boolean {
  return this.getClientRects().length > 0;
}

const copies = {
  toReversed(this: unknown[]) {
    return [...this].reverse();
  },
  toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) {
    return [...this].sort(compare);
  },
  toSpliced(this: unknown[], ...change: Parameters<unknown[]['splice']>) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(this: unknown[], index: number, item: unknown) {
    const copy = [...this];
    copy.splice(index, 1, item);
    return copy;
  },
};

/** Keeps fingers and screen readers out; a keyboard still gets in. */
const inert = {
  get(this: HTMLElement) {
    return this.hasAttribute('inert');
  },
  set(this: HTMLElement, isInert: boolean) {
    this.toggleAttribute('inert', Boolean(isInert));
    this.setAttribute('aria-hidden', String(Boolean(isInert)));
    this.style.pointerEvents = isInert ? 'none' : '';
  },
};

/** The scripts that a page announces as modules are asked for in the older way. */
function preloadModules(): void {
  new MutationObserver(() => {
    for (const link of document.head.querySelectorAll("link[rel='modulepreload']"))
      Object.assign(link, { as: 'script', crossOrigin: '', rel: 'preload' });
  }).observe(document.head, { childList: true });
}
