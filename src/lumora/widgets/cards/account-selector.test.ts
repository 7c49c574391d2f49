/*
 * Places two account cards, drives them with taps and new inputs, and compares what they draw and
 * report. The steps of a test share one widget, so their order matters.
 */
import { expect, it } from 'vitest';
import { place } from '../testing/place';
import { AccountSelector001V2 } from './account-selector-001-v2/account-selector-001-v2';
import { DepositAccountSelector } from './deposit-account-selector/deposit-account-selector';

it('fades a locked account but not its chips, whose taps follow the list', () => {
  const chipOptions = [{ name: 'EUR', value: 'EUR' }];
  const { find, tap, give, widget, reported } = place(DepositAccountSelector, {
    title: 'Savings',
    isLocked: true,
    chipOptions,
    payload: 3,
  });
  // The chip's 'EUR' would turn up in this text if the chips stood inside the faded row.
  expect(find('.lumora-opacity')?.textContent.trim()).toBe('Savings');
  tap('button');
  expect(widget.selection?.selected).toBe(true);
  give({ whitelistedClickEvents: [] });
  tap('button');
  // One entry for two taps: the first was reported, and the second came after the empty list.
  expect(reported).toEqual([['shieldButtonClicked', 3]]);
});

it('shows no category without its loading record, and no masked balance at all', () => {
  const { element, give } = place(AccountSelector001V2, {
    catagoryDesc: 'Savings',
    labelDesc: '9,400.00',
    labelDescBlurMask: true,
  });
  expect(element.textContent).not.toMatch(/Savings|9,400/);
  give({ shimmerProps: { catagoryDesc: { enabled: true } } });
  expect(element.textContent).toContain('Savings');
});

it('reports a card’s face that does not load, and tries the next one', () => {
  const { find, give, reported } = place(AccountSelector001V2, { cardImg: 'gone.png' });
  find('img')?.dispatchEvent(new Event('error'));
  // No input changes here, so the picture's absence below is due to the error alone.
  give({});
  expect([find('img'), reported[0]?.[0]]).toEqual([null, 'onImageError']);
  give({ cardImg: 'new.png' });
  expect(find('img')).not.toBeNull();
});
