/** How the keyboard goes through tabs: it stops at the current one only, where the arrows, Home and End press the others. */

/** To be called whenever another tab may have become the current one. Without any, the first stands in for it. */
export function stopAtCurrent(tabs: readonly HTMLElement[]): void {
  const current = tabs.find((tab) => tab.getAttribute('aria-selected') === 'true') ?? tabs[0];
  for (const tab of tabs) tab.tabIndex = tab === current ? 0 : -1;
}

/** A key has been pressed on one of the tabs, which stand side by side, or upright one above the other. */
export function pressByKey(event: KeyboardEvent, tabs: readonly HTMLElement[], isUpright = false): void {
  const place = tabs.indexOf(event.target as HTMLElement);
  const [back, on] = isUpright ? ['ArrowUp', 'ArrowDown'] : ['ArrowLeft', 'ArrowRight'];
  const targets: Readonly<Record<string, HTMLElement | undefined>> = {
    [back]: tabs.at(place - 1),
    [on]: tabs[place + 1] ?? tabs[0],
    Home: tabs[0],
    End: tabs.at(-1),
  };
  const next = targets[event.key];
  if (!next || place < 0) return;
  event.preventDefault();
  next.focus();
  next.click();
}
