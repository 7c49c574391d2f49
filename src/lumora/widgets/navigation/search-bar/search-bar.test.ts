/*
 * Checks when a tap on the lone search icon is reported, and when the filter button gives way to
 * its loading form.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { SearchBar } from './search-bar';

// `ldr1` is the name the icon's tap goes by. A list with it or with `no-value` lets the tap
// through; an empty list mutes it.
it.each([
  [['no-value'], 1],
  [['ldr1'], 1],
  [[], 0],
])('with the list %j a tap on the icon reports %i times', (whitelistedClickEvents, times) => {
  const { tap, reported } = place(SearchBar, { icon: 'c-search', whitelistedClickEvents });
  tap('.lvq-attr-search-ldr1');
  expect(reported).toHaveLength(times);
});

it('keeps the filter button in its own state unless it really waits', () => {
  // A `shimmerState` without `enabled` does not count as waiting, so the button keeps its
  // `disabled` state.
  const { give, find } = place(SearchBar, {
    btnText: 'Filter',
    state: 'disabled',
    shimmerProps: { btnText: { shimmerState: 'shimmer' } },
  });
  expect(find('[aria-disabled=true]')).not.toBeNull();
  // With `enabled` the button really waits: the shimmer wins over `disabled`, and no button
  // element is left.
  give({ shimmerProps: { btnText: { enabled: true, shimmerState: 'shimmer' } } });
  expect(find('button')).toBeNull();
});
