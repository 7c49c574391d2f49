import { bridge } from '#bridge/bridge';
import { isThick } from './helper';

/** Opens the address in the browser inside the app, under the title. */
export function nativeCallForChildBrowser(title: string, address: string): void {
  if (isThick()) bridge.openSignOnLink?.(title, absolute(address));
  else openTab(address);
}

/** Opens the address in the phone's own browser: store pages, and links to others. */
export function nativeCallForChildNewBrowser(_title: string, address: string): void {
  if (isThick()) bridge.openLinkInBrowser?.(absolute(address));
  else openTab(address);
}

export const openTab = (address: string): void => void open(address, '_blank', 'noopener');

/** The phone does not know what an address of the page is relative to. */
const absolute = (address: string): string => new URL(address, location.href).href;
