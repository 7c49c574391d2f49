/*
 * Checks how `DrpdwnSelV2` chooses by keys, by taps and beforehand, when it lets a choice go, and
 * what it shows and reports in a failure.
 */
import { expect, it, vi } from 'vitest';
import { hooked, place } from '../../testing/place';
import { DrpdwnSelV2 } from './drpdwn-sel-v2';

const options = ['a', 'b', 'c'].map((selection) => ({ selection, helperText: `about ${selection}` }));

// Each case starts from "b". The second ArrowUp and the ArrowDown after End find no further option
// and change nothing; Tab and Escape close the list and keep the choice.
it.each([
  [['ArrowUp', 'ArrowUp'], 'a', 'true'],
  [['End', 'ArrowDown'], 'c', 'true'],
  [['Home', 'Tab'], 'a', 'false'],
  [['Escape'], 'b', 'false'],
])('after %j has chosen %s, and is open: %s', (keys, selection, open) => {
  const { widget, give, find, tap } = place(DrpdwnSelV2, { preSelectedIndex: 1 });
  // The options come after `preSelectedIndex`, so the preselection has to wait for them.
  give({ options });
  tap('button');
  for (const key of keys) find('button')?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  give({});
  expect([widget.selection, find('button')?.getAttribute('aria-expanded')]).toEqual([selection, open]);
});

it('empties the field and its hints when the choice is taken back', () => {
  const { element, tap } = place(DrpdwnSelV2, { options, enableAddHlpTxt: true, hlpTxt: 'hint' });
  tap('input');
  expect(element.textContent).toContain('about a');
  // A second tap on the chosen option unticks it. That removes `hlpTxt` and the option's own hint,
  // and leaves the three titles in the list, "abc".
  tap('input');
  expect(element.textContent).toBe('abc');
});

it('chooses for no customer again who has taken the choice back, unless the options are others', () => {
  const { widget, give, tap } = place(DrpdwnSelV2, { options, preSelectedIndex: 0 });
  tap('input');
  // A new array with the same options counts as the same list, so index 0 is not chosen again.
  give({ options: [...options] });
  expect(widget.selection).toBeUndefined();
  // The list now starts with "b" where "a" was, so it counts as another one, and index 0 chooses
  // "b".
  give({ options: options.slice(1) });
  expect(widget.selection).toBe('b');
});

it('logs a preselection that is not in the list', () => {
  const logged = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Three options have the indices 0 to 2, so 3 is the first that fails.
  expect(place(DrpdwnSelV2, { options, preSelectedIndex: 3 }).widget.selection).toBeUndefined();
  expect(logged).toHaveBeenCalledWith('dropdown preselection error');
});

it('reports a tap in a failure with that failure', () => {
  const item = { title: 'No accounts', actionButton: { text: 'Retry' } };
  // `shimmerCount` asks for two placeholders, but with `errOptions` and no options the list counts
  // as empty, and the failures show instead.
  const { tap, reported } = place(DrpdwnSelV2, { shimmerCount: 2, errOptions: [{ title: 'Offline' }, item] });
  tap(`${hooked('err-1')} button`);
  expect(reported).toEqual([['errItmClicked', { item, index: 1 }]]);
});
