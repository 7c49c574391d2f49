/*
 * Sample inputs for both sliders: amounts on a continuous range, and options in a fixed order.
 */
import { samplesOf } from '../../samples/sample';
import { OptionSlider } from './option-slider';
import { Slider } from './slider';

/**
 * Where the two ends are left out the track runs from 0 to 100, so an `availableValue` of 60 stops
 * the handle at 60 percent.
 */
export const sliders = samplesOf(Slider, {
  Amount: {
    sliderAria: { ariaLabel: 'Amount to borrow' },
    adjustedValue: 4000,
    redeemMinValue: 1000,
    redeemMaxValue: 11000,
    stepValue: 500,
    currentPrefix: '$',
  },
  'Not all is available': {
    adjustedValue: 20,
    availableValue: 60,
    stepValue: 5,
    slideOnTouch: false,
    variation: 'bare-positive',
    customCSS: { internalHandleStyles: { width: 12, height: 12 } },
  },
  Disabled: { adjustedValue: 100, state: 'disabled', variation: 'bare' },
  Loading: { state: 'shimmer' },
});

/**
 * Without a `value` no option matches, so the handle stands at the first one. `minLabel` and
 * `maxLabel` change only the texts at the ends; the name above the track still reads "Rating 2".
 */
export const optionSliders = samplesOf(OptionSlider, {
  Options: {
    options: [1, 2, 3, 4, 5].map((value) => ({ value, label: `${value} yr` })),
    value: 3,
    isLabelEveryStep: true,
  },
  'Nothing chosen yet': {
    options: ['Not chosen', 'Careful', 'Balanced', 'Adventurous'].map((value) => ({ value })),
    markFirstValueInvalid: true,
    showTrackLabel: true,
  },
  'Ends with names of their own': {
    options: [1, 2, 3, 4, 5].map((value) => ({ value, label: `Rating ${value}` })),
    value: 2,
    showTrackLabel: true,
    minLabel: 'Careful',
    maxLabel: 'Bold',
    trackGradientColors: { start: '#12a3fd', end: '#056dae', background: '#dee2e6' },
  },
});
