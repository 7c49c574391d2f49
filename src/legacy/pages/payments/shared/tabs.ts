/** The bar at the top that leads from payments to payees, and back. */
import { KT } from '#legacy/record/record';
import { menuItem } from '#legacy/runtime/navigation/menu';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { menuRows } from './menu-rows';
import './tabs.css';
import render from './tabs.hbs';

const isWanted = () =>
  KT.isSingleMenuPnT() !== 'true' && !(KT.subHeadListLength() === '1' && KT.displaySubheader() === 'false');

/** Draws the bar into its place. Where there is nothing else to go to, there is none. */
export function callHederTab(placeId: string, current: string): void {
  const rows = Object.values(menuRows).flatMap((url) => menuItem(url) ?? []);
  const tabs = rows.map(({ url, label }) => ({ url, label, isCurrent: url === current }));
  draw(placeId, render({ tabs: isWanted() && tabs.length > 1 ? tabs : [] }));
}

bind(document, {
  'tap .payment-tabs > button:not([aria-current])': ({ dataset: { tab = '' } }) =>
    tab === menuRows.payees ? KT.pym.payeeDashboard() : menuItem(tab)?.open(),
});
