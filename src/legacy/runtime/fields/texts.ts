/** Fills the places of a text, such as "{0}", with the values in their order. */
export function replaceParam(text: string, ...values: readonly (string | number)[]): string {
  const rest = values.values();
  return text.replace(/\{[^{}]*\}/g, (place) => String(rest.next().value ?? place));
}
