/** What the last tap was for, and where that stood then. It may name the customer's accounts, so nothing keeps it here. */
let tapped: { readonly control: WeakRef<Element>; readonly place: DOMRect } | undefined;

/** The parts of a button are one to the finger. So are a box and its label. */
const controlOf = (target: Element): Element => target.closest('a, button, label, summary') ?? target;

/** Whether the page has brought something else to where the first tap was. */
function isStray({ clientX: x, clientY: y }: MouseEvent, control: Element): boolean {
  if (!tapped) return false;
  const { place } = tapped;
  const first = tapped.control.deref();
  const isSame = first?.checkVisibility() && (first.contains(control) || control.contains(first));
  return !isSame && x >= place.left && x <= place.right && y >= place.top && y <= place.bottom;
}

/** The second half of a double tap isn't meant for what the first half has brought to the same place. */
function dropStray(event: MouseEvent): void {
  const { target, detail } = event;
  // Keys press buttons, too, and a label presses its box.
  if (detail === 0 || !(target instanceof Element)) return;
  const control = controlOf(target);
  if (detail > 1 && isStray(event, control)) {
    event.preventDefault();
    event.stopImmediatePropagation();
  } else tapped = { control: new WeakRef(control), place: control.getBoundingClientRect() };
}

export const dropStrayTaps = (): void => document.addEventListener('click', dropStray, { capture: true });
