/*
 * Follows ticks and link taps from the page to what the host is told.
 */
import { expect, it } from 'vitest';
import { place } from '../../testing/place';
import { CheckboxBundleV2 } from './checkbox-bundle-v2';

it('offers a box only for a bundle that has one, and tells a link from a tick', () => {
  const link = { textValue: 'Key facts', actionIconVariation: 'next' };
  const bundle = { title: 'Traveller', isCheckbox: true, checkboxInputs: {}, links: [link] };
  const { find, tap, give, reported } = place(CheckboxBundleV2, {
    options: [{ checkboxInputs: {} }, bundle],
  });
  expect(find('.next-icon')).not.toBeNull();
  // The first bundle lacks isCheckbox, so the input found belongs to the second, hence index 1.
  tap('input');
  tap('.bundle-link .lv-body');
  // With no event allowed, the next tap on the link must add nothing to the reports.
  give({ whitelistedClickEvents: [] });
  tap('.bundle-link .lv-body');
  expect(reported).toEqual([
    ['checkboxChanged', { item: { ...bundle, checkboxInputs: { checked: true } }, index: 1, checked: true }],
    ['itemEventsTriggerd', link],
  ]);
});
