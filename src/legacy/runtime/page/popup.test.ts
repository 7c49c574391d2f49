/*
 * Drives the popup through the document as a customer would, by pressing its buttons or leaving
 * it, and checks what is then open. The popup module keeps a single dialog and remembers what it
 * shows, so the tests share that state and each begins by closing what the last one left. The
 * later tests are about scopes: how long a popup lasts, what has to wait behind it, and what is
 * dropped when the session ends.
 */
import { lifeOfPage, type Scope } from '#base/scope';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { beforeEach, expect, it, vi } from 'vitest';
import { safeMarkup } from '#base/markup';
import { cancelPopup, onceRead, showPopup } from './popup';

const dialog = () => document.querySelector<HTMLDialogElement>('#commonPopup');
const press = (id: string) => dialog()?.querySelector<HTMLElement>(`#${id}`)?.click();
/**
 * Stands in for the back button. It has to be cancelable, as the popup prevents the browser's own
 * closing and decides for itself.
 */
const leave = () => dialog()?.dispatchEvent(new Event('cancel', { cancelable: true }));

const question = { popupid: 'Question', content: 'Cancel?', leftLabel: 'No', rightLabel: 'Yes' };

beforeEach(() => cancelPopup());

it('shows its parts where callers look for them, and a string as text', () => {
  showPopup({ ...question, heading: '<b>Sure?', content: safeMarkup('It is<br>gone') });
  expect(dialog()?.open).toBe(true);
  expect(dialog()?.querySelector('.Question .pop-la-Header')?.textContent).toBe('<b>Sure?');
  expect(dialog()?.querySelector('.Question .pop-co-content')?.innerHTML).toBe('It is<br>gone');

  // Replaces the popup above without closing it first, since that one has no scope and so makes
  // nothing wait.
  showPopup({ popupid: 'News', content: 'Done', leftLabel: 'OK', rightLabel: '' });
  expect(Array.from(dialog()?.querySelectorAll('button') ?? [], ({ id }) => id)).toEqual(['popLeftBtn']);
  expect(dialog()?.querySelector('.pop-la-Header')).toBeNull();

  showPopup({ popupid: 'News', content: 'Done', leftLabel: '', rightLabel: 'OK' });
  expect(Array.from(dialog()?.querySelectorAll('button') ?? [], ({ id }) => id)).toEqual(['popRightBtn']);
});

it('stays until it is closed by whoever takes the press', () => {
  const rightBtnFunc = vi.fn();
  // Only the right button has a taker, so the left one falls back to closing.
  showPopup({ ...question, rightBtnFunc });
  press('popRightBtn');
  expect(rightBtnFunc).toHaveBeenCalledOnce();
  expect(dialog()?.open).toBe(true);
  press('popLeftBtn');
  expect(dialog()).toBeNull();
});

// With two labels there is no single answer for leaving to stand for, so only `closeFunc` can
// close the question. An empty `rightLabel` leaves one button, whose action then counts.
it.each([
  { popup: 'a question', options: {}, isOpen: true },
  { popup: 'a question that says how', options: { closeFunc: () => cancelPopup() }, isOpen: false },
  { popup: 'news', options: { rightLabel: '' }, isOpen: false },
])('can be left without an answer: $popup', ({ options, isOpen }) => {
  showPopup({ ...question, ...options });
  leave();
  expect(dialog() !== null).toBe(isOpen);
});

it.each<{ popup: string; scope: () => Scope | undefined; outlasts: string[] }>([
  { popup: 'an ordinary one', scope: () => undefined, outlasts: [] },
  { popup: "the session's", scope: () => session.scope, outlasts: ['hand-over'] },
  { popup: "the app's", scope: () => lifeOfPage, outlasts: ['hand-over', 'session'] },
])('lasts as long as it says: $popup', ({ scope, outlasts }) => {
  screenOwner.giveTo('legacy');
  showPopup({ ...question, scope: scope() });
  screenOwner.giveTo('container');
  expect(dialog() !== null).toBe(outlasts.includes('hand-over'));
  // The order matters: the hand-over comes first, so the session's popup is seen to survive that
  // and then to go with its session.
  session.end({ reason: 'endedByBank', by: 'container' });
  expect(dialog() !== null).toBe(outlasts.includes('session'));
});

it('lets an ordinary popup wait behind one that has to be read', async () => {
  showPopup({ popupid: 'Unknown', content: 'Look at your account', leftLabel: 'OK', scope: session.scope });
  showPopup(question);
  expect(dialog()?.textContent).toContain('Look at your account');
  press('popLeftBtn');
  // The waiting popup opens in a microtask after the first has closed, not within the press.
  await vi.waitFor(() => expect(dialog()?.textContent).toContain('Cancel?'));
});

it('lets nothing cover what has to be read, and forgets that with the session', async () => {
  const goOn = vi.fn();
  const unknown = { popupid: 'Unknown', content: 'Look at your account', leftLabel: 'OK' };
  showPopup({ ...unknown, scope: session.scope });
  onceRead(goOn);
  session.end({ reason: 'endedByBank', by: 'legacy' });
  // `session.scope` is read afresh, because the scope of the first popup has ended.
  showPopup({ ...unknown, scope: session.scope });
  onceRead(goOn);
  // Gives a callback wrongly kept from the ended session the chance to run before the check.
  await Promise.resolve();
  expect(goOn).not.toHaveBeenCalled();
  press('popLeftBtn');
  await vi.waitFor(() => expect(goOn).toHaveBeenCalledOnce());
  // Nothing is left to be read, so this call goes on at once, without a microtask.
  onceRead(goOn);
  expect(goOn).toHaveBeenCalledTimes(2);
});
