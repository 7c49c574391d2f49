/** Shows one of a few views of a step. Each has a button in one group, whose `data-view` is the view's id. */
export function turnTo(view: string): void {
  const group = document.querySelector(`[data-view='${view}']`)?.parentElement;
  for (const button of group?.querySelectorAll<HTMLElement>('[data-view]') ?? []) {
    const { view: id = '' } = button.dataset;
    button.ariaPressed = String(id === view);
    document.getElementById(id)?.toggleAttribute('hidden', id !== view);
  }
}
