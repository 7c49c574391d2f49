import { screenOf } from './screen-names';

/** What stands in lists, in each generation. */
const rows = 'a, button, [role=button], li, [list-row], .lumora-widget';

const rowsIn = (screen: Element, button: Element) =>
  [...screen.querySelectorAll<HTMLElement>(rows)].filter(
    (row) => !row.querySelector(rows) && !button.contains(row) && !row.contains(button),
  );

/**
 * Lists that are long come in parts, by a button with the class "shows-more". It goes with the last of them, and the focus
 * with it: so whoever presses it reads on at the first row that is new.
 */
function readOn({ target }: Event): void {
  const button = target instanceof Element && target.closest('.shows-more');
  const screen = button && screenOf(button);
  if (!screen) return;
  const before = rowsIn(screen, button).map((row) => row.textContent);
  const wait = new AbortController();
  const look = () => {
    const all = rowsIn(screen, button);
    const first = all.find(({ textContent }, index) => textContent && textContent !== before[index]);
    if (all.length <= before.length || !first) return;
    if (!first.matches('a, button, [tabindex]')) first.tabIndex = -1;
    first.focus({ preventScroll: true });
    // Under a sign of waiting, nothing takes it.
    if (document.activeElement === first) wait.abort();
  };
  const growth = new MutationObserver(look);
  growth.observe(screen, { childList: true, subtree: true, characterData: true });
  wait.signal.addEventListener('abort', () => growth.disconnect());
  const options = { capture: true, signal: wait.signal };
  document.addEventListener('close', look, options);
  // He does something else.
  for (const press of ['pointerdown', 'keydown'])
    document.addEventListener(press, () => wait.abort(), options);
}

export const followFurtherRows = (): void => document.addEventListener('click', readOn, { capture: true });
