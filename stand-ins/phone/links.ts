/** How the phone leads into the web view. */
import { oncePerPage } from '#base/once-per-page';
import type { Way } from '../way';

export type Link = Pick<Way, 'key' | 'params' | 'visitor'>;

/** The container's sign-on serves as the phone's. */
export const signOnLink: Link = { key: 'SIGNON', visitor: 'only' };

/** The home sheet is a script of its own, and knows the same. */
const known = oncePerPage('phoneLinks', () => {
  let hear = () => {};
  const containerHasLoaded = new Promise<void>((resolve) => (hear = resolve));
  return { latest: undefined as Link | undefined, containerHasLoaded, hear };
});

/** Who taps at once on a slow line waits so long for the container. */
const longestWait = 10_000;

/** The container can take links from now on. */
export const hearContainer = (): void => known.hear();

/** The customer was about to pay on the phone's own screens, which have sent him for his e-signature. */
export const comesFromPayment = (): boolean => known.latest?.params?.['cfcaEntryPoint'] === 'pntApp';

/** Done when the screen shows; fails when it can't be had. */
export async function follow(link: Link): Promise<void> {
  const { key, params, visitor } = link;
  await Promise.race([known.containerHasLoaded, new Promise((end) => setTimeout(end, longestWait))]);
  if (!window.openDeeplink) throw new Error('The container has not loaded');
  known.latest = link;
  await window.openDeeplink(key, params, visitor !== undefined);
}

/** The link that the app was opened with, "?link=KEY" in its address. A reload doesn't follow it again. */
export function takeLaunchLink(): Link | undefined {
  const address = new URL(location.href);
  const key = address.searchParams.get('link');
  if (!key) return undefined;
  address.searchParams.delete('link');
  history.replaceState(history.state, '', address);
  return { key };
}
