/** The title of a page, from which customers get to its neighbours in the menu. Steps take it as their `menu`. */
import { bind } from '../../toolkit/elements';
import { showOptions } from '../pickers/options';
import { menuItemsBeside, openMenuItem } from './menu';

function dropDownToggle({ dataset, textContent }: HTMLElement): void {
  const { titleMenu: chosen = '' } = dataset;
  const items = menuItemsBeside(chosen);
  showOptions({
    title: textContent.trim(),
    options: items.map(({ url, label }) => ({ value: url, label })),
    chosen,
    take({ value }) {
      const item = items.find(({ url }) => url === value);
      if (item && value !== chosen) openMenuItem(item);
    },
  });
}

bind(document, { 'tap [data-title-menu]': dropDownToggle });
