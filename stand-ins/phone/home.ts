/** The phone's home sheet, as far as every page has to carry it: its button, and the way to its script. */
import type * as Sheet from './home/sheet';
import { follow, type Link } from './links';
import { element } from './sheet';

let loading: Promise<typeof Sheet> | undefined;
let failures = 0;

/** A browser remembers an address that has failed, so each try has its own. */
function load(): Promise<typeof Sheet> {
  const address = `/QVRWEB/widgets/home.js?try=${failures}`;
  return (loading ??= (import(/* @vite-ignore */ address) as Promise<typeof Sheet>).catch(
    (error: unknown) => {
      failures++;
      loading = undefined;
      throw error;
    },
  ));
}

/** The page has left the screen to the phone: nothing lies behind the sheet. */
export const goHome = async (wish: Sheet.Wish = {}): Promise<void> => (await load()).show(wish);

/** A page has taken the screen by itself. */
export const leaveHome = async (): Promise<void> => (await loading?.catch(() => undefined))?.hide();

/** Where the link leads, or else to the sheet, which says that it doesn't. */
export async function followOrGoHome(link: Link): Promise<void> {
  await leaveHome();
  await follow(link).catch(() => goHome({ hasFailed: true }));
}

export function addHomeButton(): void {
  const button = element('button', { type: 'button', ariaLabel: "Phone's home", textContent: '⠿' });
  button.title = "Phone's home: a way into every feature";
  button.style.cssText = `position: fixed; z-index: 9000; top: 38%; right: 0; width: 15px; height: 64px; padding: 0;
    border: 1px solid #fff6; border-right: 0; border-radius: 10px 0 0 10px; font-size: 12px; background: #10243ad9; color: #fff; cursor: pointer`;
  button.addEventListener('click', () => void load().then(({ show }) => show({ mayClose: true })));
  document.body.append(button);
  // A dashboard of the phone's own is there without a network, too.
  if (window.nativeValues?.isCoreDashboardEnabled) load().catch(console.warn);
}
