/*
 * Collects inputs for the row widget, from a line that leads on to sliders, lists and
 * placeholders. Most samples spread one of two shared bases first, so that their own fields win
 * over it. Offer, Choice and List do without: Offer and List turn off taps on the row and name the
 * one inner part that may be tapped, and Choice leaves both settings at their defaults.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { LabelIconGroupV2 } from './label-icon-group-v2';

/** The page of samples listens to everything; a page hears only what it has a use for. */
const plain = { whitelistedClickEvents: [] };
/**
 * Adds to the empty tap list that a tap on the row itself does nothing, for samples that only show
 * something.
 */
const still = { ...plain, allowClick: false };

/**
 * Some samples need a field that looks optional. Outcome has to say `isBlocked: false`, because
 * the full button stays away while that is undefined, and Slider needs `maxValue` to show at all.
 * In 'With a button' the row leads nowhere by itself, yet a tap on it counts as one on Pay. The
 * first ring matches its text: 1,280 of 2,000 is 64 percent. The second Loading entry has no
 * `list`, so its count of 2 gives two placeholder rows.
 */
export const rows = samplesOf(LabelIconGroupV2, {
  'Leads on': [
    {
      ...plain,
      variation: 'divider',
      imageIcon: 'c-profile',
      imageColor: 'tap',
      title: 'Personal details',
      desc: 'Address, phone and e-mail',
      actionIconVariation: 'next',
    },
    {
      ...plain,
      variation: 'divider',
      imageIcon: 'c-statement',
      imageColor: 'tap',
      title: 'Statements',
      titleTag: 'New',
      titleTagVariation: 'tag-info',
      actionIconVariation: 'next',
    },
    { ...plain, isShowPdfLine: true, title: 'Key facts (PDF)', icon: 'c-20-download' },
  ],
  Account: {
    ...plain,
    imgSrc: photo,
    imgVariation: 'card',
    title: 'Travel card',
    cardNumberText: '•••• 4821',
    value: 'USD 12,480.35',
    valueTag: 'Due soon',
    valueTagVariation: 'tag-warning',
  },
  Switch: { ...plain, title: 'Payments abroad', desc: 'In shops and at cash machines', isSwitch: true },
  Offer: {
    variation: 'card',
    layoutVariation: 'stacked',
    whitelistedClickEvents: ['ldr6'],
    allowClick: false,
    titleTagTop: 'Until 31 March',
    title: 'Personal loan',
    titleIcon: 'c-information',
    titleIconColor: 'tap',
    a11yUIUXAria: { titleIconAria: { ariaLabel: 'About the rate' } },
    value: '4.9% a year',
    valueVariation: 'primary-strong',
    strikeValue: '6.4%',
    titleArray: ['usual rate'],
    descList: [{ label: 'No fee for paying early' }, { label: 'In your account today' }],
    actionButton1: { text: 'Apply' },
    actionButton2: { text: 'Later' },
  },
  'With a button': {
    ...plain,
    title: 'Electricity',
    descImage: 'c-calendar',
    descValue: 'Due 4 January',
    actionButton: { text: 'Pay' },
    isCellClickable: true,
    actionIconVariation: 'disabled',
  },
  Progress: [
    {
      ...still,
      circularProgessBarPercent: 64,
      prgMeterVariation: 'small',
      title: 'Holiday fund',
      desc: '$1,280 of $2,000',
    },
    {
      ...still,
      circularProgessBarPercent: 30,
      prgMeterVariation: 'small',
      rewardsImageIcon: 'c-gift',
      title: 'Three more purchases',
    },
    { ...still, mcImageIcon: 'c-card', title: 'Limit used', value: '$3,100', progessBarPercent: 62 },
  ],
  Choice: [
    {
      title: 'Paperless statements',
      desc: 'We tell you when one is ready.',
      isCheckbox: true,
      checkboxInputs: { checked: true },
    },
    {
      isCheckbox: true,
      checkboxInputs: {
        labelText: 'I have read the terms and conditions, and accept them for all of my cards',
      },
    },
  ],
  Slider: {
    ...still,
    title: 'Daily limit',
    currency: '$',
    adjustedValue: 1500,
    maxValue: 5000,
    stepValue: 100,
  },
  Outcome: {
    ...still,
    layoutVariation: 'centre',
    imgSrc: 'c-celebration',
    imgVariation: 'large-round',
    title: 'Your card is ready',
    titleVariation: 'secondary',
    desc: 'You can pay with it <b>right away</b>.',
    fullButtonText: 'Add to wallet',
    cardButtonIconName: 'c-wallet',
    isBlocked: false,
  },
  List: {
    allowClick: false,
    whitelistedClickEvents: ['div4'],
    isHighlight: true,
    title: 'Before you go on',
    list: [{ label: 'Read the', link: 'terms', tag: 'TERMS' }, { label: 'Have your passport at hand' }],
  },
  Loading: [
    { ...still, shimmerProps: waitingFor('imageIcon', 'title', 'desc') },
    { ...still, layoutVariation: 'list', shimmerCount: 2, enableNextIcon: true },
  ],
});
