/*
 * Sample inputs for the two-colour icon, with its shimmer.
 */
import { samplesOf } from '../../samples/sample';
import { MultiColourIcon } from './multi-colour-icon';

/**
 * Only the gift has an `ariaLabel`, so it alone gets the "img" role.
 */
export const icons = samplesOf(MultiColourIcon, {
  'Sizes and colours': [
    { src: 'c-card', variation: 'medium' },
    { src: 'c-gift', svgMcAria: { ariaLabel: 'A gift' } },
    { src: 'c-shield', variation: 'xlarge', colorMaps: { line: 'positive', fill: 'positive' } },
    { src: 'c-savings', variation: 'xlarge', colorMaps: { fill: 'orange' }, adjustViewBox: true },
    { state: 'shimmer' },
  ],
});
