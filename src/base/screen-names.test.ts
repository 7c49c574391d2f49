/*
 * Focuses and clicks in small pages, then reads where the focus and the document's title have
 * ended up. The first test puts the listeners on the document and the later ones rely on them, so
 * the order of the tests matters.
 */
import { expect, it, vi } from 'vitest';
import { nameScreens, returnToRow } from './screen-names';

it('begins each screen at its heading, and is called by it', () => {
  nameScreens();
  document.body.innerHTML = `
    <div data-role="page" tabindex="-1"><h1>Pay or transfer</h1><a href="#">Who</a></div>
    <div id="popup" tabindex="-1"><h1>Wait</h1></div>`;
  document.querySelector<HTMLElement>('[data-role=page]')?.focus();
  expect([document.activeElement?.textContent, document.title]).toEqual([
    'Pay or transfer',
    'Pay or transfer',
  ]);
  // The popup matches none of the `screens` selectors and stands beside the page, so `follow`
  // leaves focus and title alone.
  document.getElementById('popup')?.focus();
  expect(document.activeElement?.id).toBe('popup');
  // Plays a sheet that has renamed the document. The focus coming back to the link restores the
  // screen's name, but stays on the link, since only a focused screen passes it on.
  document.title = 'Repeat this payment';
  document.querySelector('a')?.focus();
  expect([document.activeElement?.textContent, document.title]).toEqual(['Who', 'Pay or transfer']);
});

it('waits for the heading of a screen that is drawn only once it shows', async () => {
  document.body.innerHTML = '<div data-role="page" tabindex="-1"></div>';
  const page = document.querySelector<HTMLElement>('[data-role=page]');
  page?.focus();
  // The focus came while there was no heading, so a `MutationObserver` is waiting; it is told
  // later, hence the `waitFor`.
  page?.insertAdjacentHTML('beforeend', '<div class="step"><h1>Time deposits</h1></div>');
  await vi.waitFor(() => expect(document.title).toBe('Time deposits'));
  expect(document.activeElement?.textContent).toBe('Time deposits');
});

it('leads who comes back to what he left the screen by, and never to the way back', () => {
  document.body.innerHTML = ['Payees', 'Review']
    .map(
      (name) =>
        `<div data-role="page" tabindex="-1"><button>Back</button><h1>${name}</h1><a href="#">On</a></div>`,
    )
    .join('');
  const [first, second] = document.querySelectorAll<HTMLElement>('[data-role=page]');
  const ends = [
    [first, 'On'],
    [second, 'Back'],
  ] as const;
  for (const [screen, name] of ends) {
    // The focus must come before the click: it sets the title under which `noteRow` keeps the
    // control's words.
    screen?.focus();
    [...(screen?.querySelectorAll<HTMLElement>('a, button') ?? [])]
      .find((one) => one.textContent === name)
      ?.click();
  }
  for (const [screen, focused] of [
    [first, 'On'],
    [second, 'Review'],
  ] as const) {
    screen?.focus();
    // True in both cases: "On" is found again, while for "Review" nothing was kept, as its "Back"
    // stands before the heading, and the focus stays there.
    expect(screen && returnToRow(screen)).toBe(true);
    expect(document.activeElement?.textContent).toBe(focused);
  }
});
