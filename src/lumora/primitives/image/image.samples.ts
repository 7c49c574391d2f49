/*
 * Sample inputs for the picture, grouped by shape, drawing and loading state.
 */
import { photo, samplesOf } from '../../samples/sample';
import { Image } from './image';

/**
 * Both names under `Drawn` begin with "c-" and have no folder, so they become drawings despite the
 * first one's ".svg".
 */
export const images = samplesOf(Image, {
  Sizes: ['small', 'medium-round', 'card', 'large'].map((variation) => ({ image: photo, variation })),
  Banner: {
    image: photo,
    variation: 'banner',
    imgAria: { alt: 'Mountains in the sun' },
    imgFullScreen: true,
    iconAria: { ariaLabel: 'Show large' },
  },
  Drawn: [{ image: 'c-32-pay-with-card.svg' }, { image: 'c-celebration', variation: 'xlarge-round' }],
  Loading: [
    { state: 'shimmer', variation: 'medium-round' },
    { state: 'shimmer', width: 120, height: 60 },
  ],
});
