import { hostPage } from '../toolkit/pages';
import type { LegacyToolkit } from '../toolkit/toolkit';

export { hostPage };

/** Marks the host page as taken by the container, which then fills the window. */
export const addContainerClass = (): void =>
  document
    .getElementById(hostPage)
    ?.classList.add('containerheight100vh', 'zorv-container-wrapper', 'displayPageCustom');

/** Leaves the legacy page that shows, with its row of the menu, for the host page as it was served. */
export function openHostPage({ pages, elements }: Pick<LegacyToolkit, 'pages' | 'elements'>): void {
  elements.setClass('.KT-SelectedRow', 'KT-SelectedRow', false);
  if (pages.activePage?.id === hostPage) return;
  pages.activePage?.classList.remove('displayPage');
  document.getElementById(hostPage)?.removeAttribute('class');
  pages.change(hostPage);
}
