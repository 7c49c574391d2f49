/** Of several that open and close beside one another, one stays open. By hand, as the web views of older phones can't group them. */
export function closeOthers(shown: HTMLDetailsElement): void {
  if (!shown.open) return;
  for (const other of shown.parentElement?.querySelectorAll('details') ?? [])
    if (other !== shown) other.open = false;
}
