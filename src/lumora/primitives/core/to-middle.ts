/** Moves a row sideways until the element stands in its middle. `scrollIntoView` would move the page, too. */
export function toMiddle(element: Element, row: Element): void {
  row.scrollLeft += middleOf(element) - middleOf(row);
}

function middleOf(element: Element): number {
  const { left, width } = element.getBoundingClientRect();
  return left + width / 2;
}
