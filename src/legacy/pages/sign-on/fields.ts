import { elementWithId } from '../../toolkit/elements';

/** Writes values into fields by their ids. Not every page has each of them. */
export function fill(values: Readonly<Record<string, string | number | boolean | undefined>>): void {
  for (const [id, value = ''] of Object.entries(values)) {
    const field = elementWithId(id, HTMLInputElement);
    if (field) field.value = String(value);
  }
}
