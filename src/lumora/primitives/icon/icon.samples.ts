/*
 * Lays out icons by name, size, colour and ground, with several settings under one title.
 */
import { samplesOf } from '../../samples/sample';
import { Icon } from './icon';

/**
 * Split at any run of white space, so the line breaks and indents between names do not count. A
 * space at either end would add an empty name.
 */
const names = `c-16-arrow-up c-16-question c-20-warning c-24-bookmark c-24-bookmark-filled c-24-buy-stock
  c-24-document-form c-24-profile c-24-watchlist c-32-Applepay c-32-checklist c-32-credit-card c-accordion-chevron-up
  c-fields-error c-fields-search-default c-navigation-pull-down c-tooltip icon_add tick-success unheard-of`;

/**
 * The lists vary one input and hold `src` fixed, so that only the size or the colour differs.
 */
export const icons = samplesOf(Icon, {
  Names: names.split(/\s+/).map((src) => ({ src })),
  Sizes: ['xsmall', 'small', 'medium', 'large', 'xlarge'].map((variation) => ({
    src: 'c-wallet',
    variation,
  })),
  Colours: ['lblue', 'ui-5', 'success', 'warning', 'state-negative-light'].map((color) => ({
    src: 'c-shield',
    color,
  })),
  'On a ground': [
    { src: 'c-transfer', color: 'lblue', backgroundColor: 'soft' },
    { src: 'c-tick', color: 'white', backgroundColor: 'success' },
    { src: 'c-gift', color: 'warning', backgroundColor: 'soft', borderRadiusValue: 25 },
    { src: 'c-notification', notificationCount: 3, svgAria: { ariaLabel: 'Messages' } },
  ],
  Loading: [{ state: 'shimmer' }, { state: 'shimmer', backgroundColor: 'soft' }],
});
