/** The element with this id, when it is there and of this kind. */
export function elementWithId<Kind extends Element>(id: string, kind: new () => Kind): Kind | undefined {
  const element = document.getElementById(id);
  return element instanceof kind ? element : undefined;
}

/**
 * Hears an event from every element that matches the selector, present or later, and hands over that element.
 * The returned function ends it.
 */
export function listen(
  root: Document | Element,
  name: string,
  selector: string,
  listener: (element: HTMLElement, event: Event) => void,
): () => void {
  const handle = (event: Event) => {
    const element = event.target instanceof Element && event.target.closest<HTMLElement>(selector);
    if (element && root.contains(element)) listener(element, event);
  };
  root.addEventListener(name, handle);
  return () => root.removeEventListener(name, handle);
}

/** Gives the class to every element that matches the selector, or takes it away. */
export function setClass(selector: string, name: string, present: boolean): void {
  for (const element of document.querySelectorAll(selector)) element.classList.toggle(name, present);
}

export interface FormField {
  readonly name: string;
  readonly value: string;
}

/** What the form sends, in the order of its controls. A masked field sends its clear value. */
export function readFields(form: HTMLFormElement): FormField[] {
  const fields = new FormData(form);
  for (const control of form.querySelectorAll<HTMLInputElement>('[data-unmask]')) {
    if (control.dataset['unmask'] && fields.has(control.name)) {
      fields.set(control.name, control.dataset['unmask']);
    }
  }
  return [...fields].flatMap(([name, value]) =>
    typeof value === 'string' ? { name, value: value.replace(/\r?\n/g, '\r\n') } : [],
  );
}
