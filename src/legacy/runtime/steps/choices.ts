/** Lists of which one item can be chosen. */
import { bind } from '../../toolkit/elements';
import { showMarkup } from '../../toolkit/templates';
import render from './choices.hbs';

export interface Choice {
  readonly value?: string;
  readonly label?: string;
}

type Take = (item: HTMLElement) => void;

const takers = new Map<string, Take>();

// A tap on the text is one on its button, too.
bind(document, {
  'tap .iar-listItemOuter > input': ({ parentElement: item }) => {
    const list = item?.parentElement?.id ?? '';
    const take = takers.get(list);
    if (item && take) _checkRadio(list, item, take);
  },
});

/** Fills the list. The position, from 1, is that of the item which is chosen at once. */
export function _renderRadio(listId: string, options: readonly Choice[], take: Take, position = 0): void {
  const list = document.getElementById(listId);
  if (!list) return;
  showMarkup(list, render({ name: listId, options }));
  takers.set(listId, take);
  const item = list.children[position - 1];
  if (item instanceof HTMLElement) _checkRadio(listId, item, take);
}

/** Chooses an item. The one that is chosen already is chosen anew. */
export function _checkRadio(_listId: string, item: HTMLElement, take: Take): void {
  const button = item.querySelector('input');
  if (button) button.checked = true;
  take(item);
}
