/** What runs in the page. Each function is sent there by itself, so it holds all that it needs. */

export interface Target {
  readonly x: number;
  readonly y: number;
  readonly name: string;
  readonly takesText: boolean;
}

/** What can be tapped where it stands, and is not the stand-in phone's. */
export function findTargets(): readonly Target[] {
  const selector = 'button, a[href], input, select, textarea, summary, [role=button]';
  return [...document.querySelectorAll<HTMLElement>(selector)].flatMap((element) => {
    if (
      element.matches(':disabled, [aria-disabled=true]') ||
      element.closest(`.phone-home, [title^="Phone's home"]`)
    )
      return [];
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    const hit = document.elementFromPoint(x, y);
    if (width === 0 || !hit || !(element.contains(hit) || hit.closest('label')?.contains(element))) return [];
    const name = (element.ariaLabel ?? element.textContent ?? '').trim().slice(0, 40) || element.id;
    const takesText = element.matches('input:not([type=checkbox], [type=radio], [readonly]), textarea');
    return [{ x, y, name, takesText }];
  });
}

/** Nothing, if a customer can read the page and go on. */
export function fault(): string | undefined {
  const text = document.body.innerText;
  const odd = /\bundefined\b|\bNaN\b|\[object Object\]|\b(?:Txt|Lbl|Hdr|Btn|Lnk|Err|Msg)_\w+/.exec(text);
  if (odd) return `It shows "${odd[0]}"`;
  const { scrollWidth, clientWidth } = document.documentElement;
  if (scrollWidth > clientWidth + 1) return `It is ${scrollWidth - clientWidth} pixels too wide`;
  const waits = [
    ...document.querySelectorAll<HTMLElement>('dialog.loader[open], [role=status][aria-label="Please wait"]'),
  ];
  if (waits.some((one) => one.checkVisibility())) return 'It is still busy';
  const ways = [...document.querySelectorAll<HTMLElement>('button, a[href], input, select')];
  return ways.some((one) => one.checkVisibility() && !one.matches(':disabled'))
    ? undefined
    : 'Nothing leads on';
}
