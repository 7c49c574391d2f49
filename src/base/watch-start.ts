/**
 * Stands in both entry pages, before their first file. A browser remembers a script that has not come, and fails at
 * once from then on, until the page is loaded anew. So a start that has lost a file begins anew: once by itself, and
 * from then on when the customer wants it.
 */
import { setGlobals } from './page-globals';

/** Milliseconds in which the bank has to answer. */
const patience = 10_000;

/** Without a network nothing would take the place of this page: it stays until there is one. */
const loadAnew = (): Promise<void> =>
  fetch(location.href, { signal: AbortSignal.timeout(patience) }).then(
    ({ ok }) => (ok ? location.reload() : tellCustomer()),
    tellCustomer,
  );

function startAnew(giveUp = tellCustomer): void {
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  if (visit?.type === 'reload') giveUp();
  else void loadAnew();
}

function element<Name extends keyof HTMLElementTagNameMap>(name: Name, ...content: (Node | string)[]) {
  const made = document.createElement(name);
  made.append(...content);
  return made;
}

/** Every other file may be missing, the style sheets too. */
function tellCustomer(): void {
  const notice = element(
    'div',
    element('h1', "We can't reach Quenlo"),
    element('p', 'Please check your connection, then try again.'),
  );
  notice.setAttribute('role', 'alert');
  const button = element('button', 'Try again');
  button.className = 'button';
  button.addEventListener('click', () => {
    button.disabled = true;
    void loadAnew();
  });
  const page = element('main', notice, button);
  page.style.cssText =
    'display: grid; place-content: center; gap: 1rem; min-height: 90vh; text-align: center';
  document.body.replaceChildren(page);
}

setGlobals({ startAnew });

/** The page can do without finer lines. */
const needed = "script, link[rel='stylesheet']:not([href*='retina'])";

const note = ({ target }: Event) => (window.hasLostFile ||= (target as Element).matches(needed));
document.addEventListener('error', note, true);
// Whoever loads more from then on hears himself what becomes of it.
document.addEventListener('DOMContentLoaded', () => {
  document.removeEventListener('error', note, true);
  if (window.hasLostFile) startAnew();
});
