/** The element with this id, when it is there and of this kind. */
export function elementWithId<Kind extends Element>(id: string, kind: new () => Kind): Kind | undefined {
  const element = document.getElementById(id);
  return element instanceof kind ? element : undefined;
}

type Listener = (element: HTMLElement, event: Event) => void;

/**
 * Hears an event from every element that matches the selector, present or later, and hands over that element.
 * An event that doesn't bubble, such as "blur" or "pageshow", counts for the very element that it happens to.
 * The returned function ends it.
 */
export function listen(
  root: Document | Element,
  name: string,
  selector: string,
  listener: Listener,
): () => void {
  const end = new AbortController();
  for (const capture of [true, false]) {
    const handle = (event: Event) => {
      // What bubbles is heard on its way up; the rest passes here on its way down only.
      if (event.bubbles === capture || !(event.target instanceof Element)) return;
      const element = event.target.closest<HTMLElement>(selector);
      if (!element || !root.contains(element)) return;
      if (event.bubbles || element === event.target) listener(element, event);
    };
    root.addEventListener(name, handle, { capture, signal: end.signal });
  }
  return () => end.abort();
}

/**
 * Hears all events of a table, whose keys are an event and a selector: `{ 'tap #send': send }`. The returned
 * function ends it.
 */
export function bind(
  root: Document | Element,
  events: Readonly<Record<`${string} ${string}`, Listener>>,
): () => void {
  const ends = Object.entries(events).map(([key, listener]) => {
    const [name = ''] = key.split(' ', 1);
    return listen(root, name, key.slice(name.length + 1), listener);
  });
  return () => ends.forEach((end) => end());
}

/** Gives the class to every element that matches the selector, or takes it away. */
export function setClass(selector: string, name: string, present: boolean): void {
  for (const element of document.querySelectorAll(selector)) element.classList.toggle(name, present);
}

/** What the field with this id holds; nothing if it isn't there. */
export const fieldValue = (id: string): string => elementWithId(id, HTMLInputElement)?.value ?? '';

/** Writes values into fields by their ids. Not every page has each of them. */
export function fillFields(values: Readonly<Record<string, string | number | boolean | undefined>>): void {
  for (const [id, value = ''] of Object.entries(values)) {
    const field = elementWithId(id, HTMLInputElement);
    if (field) field.value = String(value);
  }
}

interface FormField {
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
