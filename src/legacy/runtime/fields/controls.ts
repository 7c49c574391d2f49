import { listen } from '../../toolkit/elements';

interface InputSet {
  /** Selector of the fields. */
  readonly inputType: string;
  /** Selector of the area in which they scroll. */
  readonly scrollEle: string;
}

/** Keeps the field that has the focus in view, above the keyboard too. */
export function inputEventBinding({ inputType, scrollEle }: InputSet): void {
  const area = document.querySelector(scrollEle);
  if (!area) return;
  listen(area, 'focusin', inputType, (field) => {
    const show = () => {
      if (field === document.activeElement) field.scrollIntoView({ block: 'center' });
    };
    show();
    // The keyboard comes later.
    visualViewport?.addEventListener('resize', show, { once: true });
  });
}
