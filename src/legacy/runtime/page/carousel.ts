declare module '../../record/added-later' {
  interface AddedLater {
    horizontalCarousel: typeof carousel;
    horizontalTabCarousel: typeof carousel;
  }
}

interface Contents {
  /** Id or class of the strip that holds the items, and of the frame in which it slides. */
  readonly swippedElement: string;
  readonly parentDiv: string;
  /** Pixels. */
  readonly elementWidth: number;
  readonly activeIndex?: number;
  /** Where a dot for each item says which one shows. */
  readonly indicationDiv?: string;
}

const find = (name: string) => document.querySelector<HTMLElement>(`#${name}, .${name}`);

export const carousel = {
  /** Lays the items out side by side and brings one to the front. To be repeated when the width changes. */
  setContents({
    swippedElement,
    parentDiv,
    elementWidth,
    activeIndex = 0,
    indicationDiv = '',
  }: Contents): void {
    const frame = find(parentDiv);
    const strip = find(swippedElement);
    if (!frame || !strip) return;
    frame.classList.add('carousel');
    strip.classList.add('carousel-strip');
    strip.style.setProperty('--item-width', `${elementWidth}px`);
    frame.scrollTo(activeIndex * elementWidth, 0);

    const dots = Array.from(strip.children, () => document.createElement('i'));
    const mark = () => {
      const current = Math.round(frame.scrollLeft / elementWidth);
      dots.forEach((dot, index) => dot.classList.toggle('current', index === current));
    };
    if (indicationDiv) {
      const indication = find(indicationDiv);
      indication?.classList.add('carousel-dots');
      indication?.replaceChildren(...dots);
    }
    frame.onscroll = mark;
    mark();
  },
};
