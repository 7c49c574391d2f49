/** Views of a step, of which one shows: buttons with the role "tab" in one group, whose `data-view` is the view's id. */
import { pressByKey, stopAtCurrent } from '#base/tabs';
import { bind } from '../../toolkit/elements';

const tabsBeside = (tab: Element | null) => [
  ...(tab?.parentElement?.querySelectorAll<HTMLElement>('[role=tab]') ?? []),
];

/** Of tabs whose views are drawn by hand: this one's shows now. */
export function markTab(tab: Element | null): void {
  const tabs = tabsBeside(tab);
  for (const one of tabs) one.ariaSelected = String(one === tab);
  stopAtCurrent(tabs);
}

export function turnTo(view: string): void {
  const current = document.querySelector(`[data-view='${view}']`);
  markTab(current);
  for (const { dataset } of tabsBeside(current)) {
    const { view: id = '' } = dataset;
    document.getElementById(id)?.toggleAttribute('hidden', id !== view);
  }
}

bind(document, {
  'keydown [role=tablist] > [role=tab]': (tab, event) => pressByKey(event as KeyboardEvent, tabsBeside(tab)),
});
