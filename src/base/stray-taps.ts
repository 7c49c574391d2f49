let tapped: EventTarget | null = null;

/** The second half of a double tap isn't meant for what the first half has brought up in the same place. */
function dropStray(event: MouseEvent): void {
  const isStray = event.detail > 1 && tapped instanceof Element && !tapped.checkVisibility();
  if (!isStray) tapped = event.target;
  else {
    event.preventDefault();
    event.stopImmediatePropagation();
  }
}

/** Where several generations share the page, the first to ask does it for all. */
export const dropStrayTaps = (): void => document.addEventListener('click', dropStray, { capture: true });
