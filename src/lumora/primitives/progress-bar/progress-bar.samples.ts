/*
 * Holds sample inputs for three progress components, grouped by component and then by caption. The
 * bar's own set covers both end texts, the animation, two thicknesses, a share given as text,
 * custom colours and the loading state.
 */
import { samplesOf } from '../../samples/sample';
import { ProgressBar } from './progress-bar';
import { ProgressBarDashboard } from './progress-bar-dashboard';
import { RatioProgressBar } from './ratio-progress-bar';

/**
 * An aria record, passed under the `iconSrc` key of the aria inputs. The `iconSrc` that stands
 * beside the shares is a different thing: the name of the icon.
 */
const iconSrc = { ariaLabel: 'How this is worked out' };

export const bars = samplesOf(ProgressBar, {
  'With its ends': {
    progessPercent: 62,
    minValue: '$3,100 used',
    maxValue: '$5,000 limit',
    showAnimation: true,
  },
  'Thin, and complete': { progessPercent: '140', variation: 'thin-positive' },
  'Thick, in its own colours': {
    progessPercent: 85,
    variation: 'thick',
    barFilledVariation: 'warning',
    barBGVariation: 'UI-2',
  },
  Loading: { state: 'shimmer', minValue: '', maxValue: '' },
});

export const ratios = samplesOf(RatioProgressBar, {
  Ratio: {
    ratioPrgBarAria: { iconSrc },
    ratioPrgBarValues: {
      iconSrc: 'c-info',
      shares: [
        { label: 'Deposits', value: 55 },
        { label: 'Funds', value: 30 },
        { label: 'Bonds', value: 15 },
      ],
    },
  },
});

export const dashboards = samplesOf(ProgressBarDashboard, {
  Dashboard: {
    progessPercent: 40,
    iconSrc: 'c-info',
    prgBarDshAria: { iconSrc },
    disClaimerMsg: ['Spend $1,200 more to waive the annual fee', 'Purchases count until 31 March.'],
    disClaimerMsgVariation: ['small-strong'],
  },
});
