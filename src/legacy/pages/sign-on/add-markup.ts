import { showMarkup } from '../../toolkit/templates';

/** Puts what a template rendered at the end of the document, where it outlives the pages that come and go. */
export function addMarkup(markup: string): void {
  const holder = document.createElement('div');
  showMarkup(holder, markup);
  document.body.append(...holder.children);
}
