/** Below the sheets, above all else. */
const layer = '2000';

/**
 * Covers the page with a picture of one of its elements: a copy in the same place, scrolled as it is. It can be
 * seen, but neither touched nor read out.
 */
export function showPicture(element: Element, shaded: boolean): HTMLElement {
  const copy = element.cloneNode(true) as HTMLElement;
  const originals = [element, ...element.querySelectorAll('*')];
  const copies = [copy, ...copy.querySelectorAll('*')];
  for (const part of copies) {
    part.removeAttribute('id');
    // A second radio button of the same name would take the first one's choice.
    part.removeAttribute('name');
    if (part.matches('iframe, video, audio, script')) part.remove();
  }

  const { top, left, width, height } = element.getBoundingClientRect();
  Object.assign(copy.style, {
    position: 'absolute',
    top: `${top}px`,
    left: `${left}px`,
    width: `${width}px`,
    height: `${height}px`,
    margin: '0',
  });
  const picture = cover('fixed', copy);
  picture.style.zIndex = layer;
  picture.inert = true;
  if (shaded) {
    const shade = cover('absolute');
    shade.style.background = 'var(--veil)';
    picture.append(shade);
  }

  document.body.append(picture);
  originals.forEach(({ scrollLeft, scrollTop }, index) => {
    if (scrollLeft || scrollTop) copies[index]?.scrollTo(scrollLeft, scrollTop);
  });
  return picture;
}

function cover(position: 'fixed' | 'absolute', ...content: Element[]): HTMLElement {
  const element = document.createElement('div');
  Object.assign(element.style, { position, inset: '0', overflow: 'hidden' });
  element.append(...content);
  return element;
}
