/*
 * Lists the looks of Button by width, rank, size and state. Some come from words inside
 * `variation`, others from inputs of their own.
 */
import { samplesOf } from '../../samples/sample';
import { Button } from './button';

/**
 * Button looks for "small" before "-icon-" alone: "secondary-small-icon-left" makes the whole
 * button small, while "lumorav2-tertiary-white-icon-left-xsmall" leaves it at full height. The
 * sample with `headerIcon` has no text, so it gets its name from `buttonAria`.
 */
export const buttons = samplesOf(Button, {
  Wide: [
    { text: 'Continue', variation: 'lumora-primary-block' },
    { text: 'Not now', variation: 'lumorav2-secondary-btn-block' },
  ],
  Ranks: [
    { text: 'Pay' },
    { text: 'Details', variation: 'lumorav2-secondary-btn-dynamic-large' },
    { text: 'Share', variation: 'lumorav2-tertiary-grey' },
    {
      text: 'Filter',
      variation: 'lumorav2-tertiary-white-icon-left-xsmall',
      icon: 'c-filter',
      showCount: true,
      count: 2,
    },
    { text: 'Close account', variation: 'negative' },
    { text: 'See all', buttonType: 'link' },
  ],
  Small: [
    { text: 'Add', variation: 'secondary-small-icon-left', icon: 'c-add' },
    { text: 'Next', smallPadding: true, icon: 'c-chevron-right', iconType: 'right-icon-btn' },
    { text: 'Edit', labelBtn: true, icon: 'c-edit', variation: 'tertiary' },
    { headerIcon: 'c-close', buttonAria: { ariaLabel: 'Close' } },
  ],
  'Service link': { text: 'Replace a lost card', servicelinks: true, icon: 'c-card' },
  States: [
    { text: 'Pay', state: 'disabled' },
    { text: 'Pay', state: 'loading' },
    { text: 'Monthly', variation: 'secondary', active: true },
    { text: 'See all', buttonType: 'link', state: 'disabled' },
    { state: 'shimmer' },
    { state: 'shimmer', isCircleShimmer: true },
  ],
});
