import { screenOf } from './screen-names';

/** What stands in lists, in each generation. */
const rows = 'a, button, [role=button], li, [list-row], .lumora-widget';

const rowsIn = (screen: Element, button: Element) =>
  [...screen.querySelectorAll<HTMLElement>(rows)].filter(
    // What stands in a row comes right after it.
    (row, index, all) =>
      !row.contains(all[index + 1] ?? null) && !button.contains(row) && !row.contains(button),
  );

const hasRows = (node: Node) =>
  node instanceof Element ? node.matches(rows) || !!node.querySelector(rows) : !!node.textContent?.trim();

/** For the rows that were asked for last: screen readers press buttons without a touch or a key. */
let wait = new AbortController();

/**
 * Lists that are long come in parts, by a button with the class "shows-more". It goes with the last of them, and the focus
 * with it: so whoever presses it reads on at the first row that is new.
 */
function readOn({ target }: Event): void {
  const button = target instanceof Element && target.closest('.shows-more');
  const screen = button && screenOf(button);
  if (!screen) return;
  const before = rowsIn(screen, button);
  wait.abort();
  wait = new AbortController();
  const { signal } = wait;
  const look = () => {
    const all = rowsIn(screen, button);
    if (all.length <= before.length) return;
    // Some lists are drawn anew: what stood there keeps its text.
    const isNew = (row: Element, old?: Element) =>
      row !== old && row.textContent && row.textContent !== old?.textContent;
    const first = all.find((row, index) => isNew(row, before[index]));
    if (!first) return;
    if (!first.matches('a, button, [tabindex]')) first.tabIndex = -1;
    first.focus({ preventScroll: true });
    // Under a sign of waiting, nothing takes it.
    if (document.activeElement === first) wait.abort();
  };
  const growth = new MutationObserver((changes) => {
    // Signs of waiting come and go first. A long list takes too long to be looked through for them.
    if (changes.some(({ type, addedNodes }) => type === 'characterData' || [...addedNodes].some(hasRows)))
      look();
  });
  growth.observe(screen, { childList: true, subtree: true, characterData: true });
  signal.addEventListener('abort', () => growth.disconnect());
  const options = { capture: true, signal };
  document.addEventListener('close', look, options);
  // He does something else.
  for (const press of ['pointerdown', 'keydown'])
    document.addEventListener(press, () => wait.abort(), options);
}

export const followFurtherRows = (): void => document.addEventListener('click', readOn, { capture: true });
