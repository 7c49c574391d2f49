/** The title of a page, from which customers get to its neighbours in the menu. Steps take it as their `menu`. */
import { bind } from '../../toolkit/elements';
import { showOptions } from '../pickers/options';
import { menuItemsBeside, openMenuItem } from './menu';

type Guard = (goOn: () => void) => void;

const guards = new Map<string, Guard>();

/** For a step whose customer would lose something: he is asked before he gets to a neighbour. */
export const askBeforeLeaving = (stepId: string, ask: Guard): void => void guards.set(stepId, ask);

function dropDownToggle(title: HTMLElement): void {
  const { titleMenu: chosen = '', menuTitle } = title.dataset;
  const guard = guards.get(title.closest('.step')?.id ?? '');
  showOptions({
    title: menuTitle || title.textContent.trim(),
    options: menuItemsBeside(chosen).map((item) => ({ value: item.url, label: item.label, item })),
    chosen,
    take({ value, item }) {
      if (value === chosen) return;
      if (guard) guard(() => openMenuItem(item));
      else openMenuItem(item);
    },
  });
}

bind(document, { 'tap [data-title-menu]': dropDownToggle });
