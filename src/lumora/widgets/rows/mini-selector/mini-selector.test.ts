/*
 * Checks the selector field by tapping its icons and by looking at what it draws with and without
 * a choice.
 */
import { expect, it } from 'vitest';
import { hooked, place } from '../../testing/place';
import { MiniSelector } from './mini-selector';

const chosen = { titleImageMid: 'c-exchange', actionIconName: 'c-info', alertMsg: 'No fee', payload: 7 };
const icon = hooked('mini-selector-img-ldr1');

// The full list of events also shows that opening the bubble reports nothing, and that neither
// icon's tap counts as labelClicked as well.
it('opens and closes its bubble, and passes on the taps of its row', () => {
  const { tap, element, reported } = place(MiniSelector, chosen);
  tap(icon);
  expect(element.textContent).toContain('No fee');
  tap('.lumora-alert-cross-div');
  expect(element.textContent).not.toContain('No fee');
  tap(hooked('icon-img-ldr1'));
  expect(reported).toEqual([
    ['closeAlertBox', 7],
    ['imageClicked', 7],
  ]);
});

// The chosen inputs stay set here, so showDefaultDesc alone hides them.
it('shows neither row nor icon while nothing is chosen, and marks the field with its error', () => {
  const { find } = place(MiniSelector, {
    ...chosen,
    showDefaultDesc: true,
    showErrorMsg: true,
    errorMsg: 'Choose',
  });
  expect(find(`lumora-widget-basic-label-multiple-icon, ${icon}`)).toBeNull();
  expect(find('.failed + [role=alert]')?.textContent).toBe('Choose');
});
