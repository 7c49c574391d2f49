/*
 * Sample inputs for the text primitive, grouped by what they show and handed to `samplesOf`.
 */
import { samplesOf } from '../../samples/sample';
import { Label } from './label';

/**
 * Gives a variation its own name as text, so 'tag-info' becomes `{ variation: 'tag-info',
 * contentValue: 'tag-info' }` and the sample says which look it has.
 */
const named = (...variations: string[]) =>
  variations.map((variation) => ({ variation, contentValue: variation }));

/**
 * An entry holds one set of inputs or a list of them. In "Spoken otherwise" the digits are hidden
 * from screen readers, which get "Card ending in 4821" from a visually hidden span instead.
 */
export const labels = samplesOf(Label, {
  Sizes: named(
    'hero-strong',
    'primary-normal-UI-7',
    'secondary-strong',
    'base-strong-UI-7',
    'small-normal-UI-5',
    'tiny-normal-UI-5',
  ),
  Colours: named('base-tap-default', 'base-positive', 'base-warning', 'base-negative', 'base-strike-UI-5'),
  Tags: named(
    'tag-neutral',
    'tag-info',
    'tag-positive',
    'tag-warning',
    'lumorav2-tag-negativeV2',
    'tag-white',
  ),
  Message: {
    variation: 'small-service-message-bg-nagtive',
    contentValue: 'Transfers abroad rest until 6 am.',
  },
  Markup: {
    enableHtml: true,
    contentValue: '<p>Keep these <b>at hand</b>:</p><ul><li>your card</li><li>your passport</li></ul>',
  },
  'With an icon': {
    contentValue: 'Available credit',
    iconVariation: 'c-information',
    iconColorVariation: 'lblue',
    svgAria: { ariaLabel: 'About available credit' },
  },
  'Spoken otherwise': { contentValue: '•••• 4821', labelAria: { ariaLabel: 'Card ending in 4821' } },
  Film: {
    variation: 'video',
    contentValue: 'data:video/mp4,',
    labelAria: { ariaLabel: 'How to lock a card' },
  },
  Loading: [{ state: 'shimmer' }, { state: 'shimmer-light', shimmerSize: 'small', variation: 'primary' }],
});
