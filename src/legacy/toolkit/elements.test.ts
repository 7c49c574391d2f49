/*
 * Runs the DOM helpers against small documents: typed lookup by id, delegated listening, and
 * reading a form's fields. Each test writes its own markup into the body, so none relies on what
 * another left there. The listening tests send events, call the returned stop function and send
 * them again, so a handler that outlived its end would show up as an extra call.
 */
import { expect, it, vi } from 'vitest';
import { bind, elementWithId, listen, readFields } from './elements';

it('finds an element only when it is of the kind that is asked for', () => {
  document.body.innerHTML = '<input id="amount" />';
  expect(elementWithId('amount', HTMLInputElement)?.value).toBe('');
  expect(elementWithId('amount', HTMLFormElement)).toBeUndefined();
});

it('hears elements that come later, until it is told to stop', () => {
  document.body.innerHTML = '<section class="row"><ul></ul></section>';
  const list = document.querySelector('ul');
  const listener = vi.fn();
  const stop = listen(list!, 'click', '.row', listener);
  list!.innerHTML = '<li class="row"><b>1</b></li><li>2</li>';

  list!.querySelector('b')?.click();
  // The second item has no "row" class, so `closest` climbs past the list to the section, which
  // matches but lies outside the root and is turned down.
  list!.querySelector<HTMLElement>('li:last-child')?.click();
  expect(listener.mock.calls.map(([row]) => row)).toEqual([list!.firstElementChild]);

  stop();
  list!.querySelector('b')?.click();
  expect(listener).toHaveBeenCalledOnce();
});

it('hears events that do not bubble from the element itself, and every event once', () => {
  document.body.innerHTML = '<main><label><input /></label></main>';
  const [main, input] = [document.querySelector('main')!, document.querySelector('input')!];
  const heard: string[] = [];
  const hear = ({ tagName }: HTMLElement, { type }: Event) => void heard.push(`${tagName} ${type}`);
  // Blur does not bubble, so it counts for the input but not for the label around it. The root
  // itself can match, as "pageshow main" shows.
  const stop = bind(main, {
    'blur input': hear,
    'blur label': hear,
    'pageshow main': hear,
    'tap main': hear,
  });
  const send = () => {
    input.dispatchEvent(new Event('blur'));
    main.dispatchEvent(new Event('pageshow'));
    main.dispatchEvent(new Event('tap', { bubbles: true }));
  };
  send();
  stop();
  send();
  expect(heard).toEqual(['INPUT blur', 'MAIN pageshow', 'MAIN tap']);
});

it('reads what a form sends, with the clear values of masked fields', () => {
  document.body.innerHTML = `
    <form>
      <input name="card" value="************1234" data-unmask="4000000000001234" />
      <input name="open" value="1" data-unmask="" />
      <input name="locked" value="1" data-unmask="2" disabled />
      <input name="terms" type="checkbox" />
      <input value="nameless" />
      <input name="to" type="checkbox" value="a" checked />
      <input name="to" type="checkbox" value="b" checked />
      <textarea name="note"></textarea>
      <button name="send" value="1"></button>
    </form>`;
  document.querySelector('textarea')!.value = 'one\ntwo';
  // An empty `data-unmask` keeps the shown value. The disabled field is not in the form data, so
  // its clear value is not added either.
  expect(readFields(document.querySelector('form')!)).toEqual([
    { name: 'card', value: '4000000000001234' },
    { name: 'open', value: '1' },
    { name: 'to', value: 'a' },
    { name: 'to', value: 'b' },
    { name: 'note', value: 'one\r\ntwo' },
  ]);
});
