/*
 * Gives each of the three slider widgets one sample, with a starting value that lies inside its
 * range or among its options.
 */
import { samplesOf } from '../../../samples/sample';
import { OptionSliderWidget, RedeemSlider, SelectionSlider } from './sliders';

/**
 * The end texts are written out by hand at 250 points a dollar: 10 gives 2,500 and 240 gives
 * 60,000. They must be changed together with the limits.
 */
export const amounts = samplesOf(RedeemSlider, {
  Redeem: {
    a11yAria: { ariaLabel: 'Cash back' },
    currency: '$',
    minValue: 10,
    maxValue: 240,
    stepValue: 10,
    value: 80,
    formatMinValue: '2,500 points',
    formatMaxValue: '60,000 points',
  },
});

export const shares = samplesOf(SelectionSlider, {
  Share: { a11yAria: { ariaLabel: 'Percent paid with points' }, adjustedValue: 25, availableValue: 70 },
});

/**
 * The labels are made from the values, so sliderValue 12 picks the option labelled "12 months".
 */
export const options = samplesOf(OptionSliderWidget, {
  Term: {
    a11yAria: { ariaLabel: 'Term' },
    optionSliderOptions: [6, 12, 24, 36].map((value) => ({ value, label: `${value} months` })),
    sliderValue: 12,
    showTrackLabel: true,
  },
});
