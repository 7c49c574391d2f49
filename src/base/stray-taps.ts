let tapped: EventTarget | null = null;

/** Whether the page has brought up, or moved, something else to where the first tap was. */
const isElsewhere = (first: Element, second: Element) =>
  !first.checkVisibility() || !(first.contains(second) || second.contains(first));

/** The second half of a double tap isn't meant for what the first half has brought to the same place. */
function dropStray(event: MouseEvent): void {
  const { target } = event;
  const isDouble = event.detail > 1 && tapped instanceof Element && target instanceof Element;
  if (!isDouble || !isElsewhere(tapped as Element, target)) tapped = target;
  else {
    event.preventDefault();
    event.stopImmediatePropagation();
  }
}

/** Where several generations share the page, the first to ask does it for all. */
export const dropStrayTaps = (): void => document.addEventListener('click', dropStray, { capture: true });
