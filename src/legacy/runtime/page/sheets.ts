import { bind } from '../../toolkit/elements';
import { pages } from '../../toolkit/pages';
import type { Rendered } from '../../toolkit/templates';
import { closeDialog, openDialog } from './dialogs';
import renderHeader from './sheet-header.hbs';

/**
 * Opens a sheet over the page, with its title and a button that closes it above the content. Who hears it, or goes
 * through it by the keyboard, begins at what is chosen already. It goes with its page, also when a link leads elsewhere.
 */
export function openSheet(title: string, content: Rendered): HTMLDialogElement {
  const sheet = document.createElement('dialog');
  sheet.className = 'bottom-sheet veiled';
  sheet.ariaLabel = title;
  const { signal } = openDialog(sheet, (renderHeader({ title }) + content) as Rendered);
  pages.activePage?.addEventListener('pagehide', () => closeDialog(sheet), { signal });
  bind(sheet, { 'tap [data-close]': () => closeDialog(sheet) });
  sheet.querySelector<HTMLElement>('[aria-current]')?.focus();
  return sheet;
}
