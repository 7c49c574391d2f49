/*
 * Samples of the bundle list, one filled and one still loading.
 */
import { samplesOf } from '../../../samples/sample';
import { CheckboxBundleV2 } from './checkbox-bundle-v2';

/**
 * The empty checkboxInputs of "Everyday" are enough for its box, since an object is truthy. In
 * "Loading" the title, tag, tick and two icons shimmer; subtitle and links are left out.
 */
export const bundles = samplesOf(CheckboxBundleV2, {
  Bundles: {
    iconColor: 'tap',
    options: [
      {
        title: 'Traveller',
        tag: 'First year free',
        isCheckbox: true,
        checkboxInputs: { checked: true },
        icons: [{ icon: 'c-card' }, { icon: 'c-travel' }, { icon: 'c-insurance' }],
        subtitleInfo: 'Card, lounge pass and travel cover',
        links: [{ textValue: 'Key facts', imageIcon: 'c-document', actionIconVariation: 'next' }],
      },
      { title: 'Everyday', isCheckbox: true, checkboxInputs: {}, subtitleInfo: 'Account and debit card' },
    ],
  },
  Loading: { options: [{ icons: [{}, {}] }] },
});
