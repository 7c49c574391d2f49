/*
 * Gathers the sample inputs for the card row and exports what samplesOf makes of them as cardRows.
 * Each key names a sample, and its value is one set of fields or an array of sets. The row draws
 * the parts whose fields it is given, so a sample picks its look by the fields it fills in. The
 * small constants at the top are shared by several samples.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { LabelIconGroup001V2 } from './label-icon-group-001-v2';

/**
 * Spread first in a sample, so a field of the same name written after it would win. The spread is
 * shallow: all rows that use it share this one empty array.
 */
const plain = { whitelistedClickEvents: [] };
/**
 * The three values add up to 1370, which the Charts sample writes out by hand as the text in the
 * doughnut. Change a value here and that text, like displayValue, has to be changed with it.
 */
const spending = [
  { label: 'Dining', value: 640, displayValue: '640.00' },
  { label: 'Travel', value: 420, displayValue: '420.00' },
  { label: 'Shopping', value: 310, displayValue: '310.00' },
];
/**
 * The first name starts out checked: chips('Month', 'Quarter', 'Year') checks Month and leaves the
 * other two unchecked. In Charts this agrees with preSelectTabIndex 0.
 */
const chips = (...names: string[]) =>
  names.map((name, index) => ({ name, value: name, checked: index === 0 }));

/**
 * Some samples form pairs. Fund has no actionButtonVariation, so its button stands at the foot,
 * while Travel card has one and gets its button in the head. Folding and the sample after it
 * differ in the length of the text, which decides whether the fold link stays. In Fund,
 * valueVariationArray goes with infoList by index: the second figure takes 'positive' and the
 * third, past the end, takes none.
 */
export const cardRows = samplesOf(LabelIconGroup001V2, {
  Fund: {
    ...plain,
    variation: 'card',
    title: 'Northwind Global Income and Growth Fund',
    isTitleEllipsis: true,
    isBookmark: true,
    percent: '+2.4%',
    endContent: 'this month',
    infoList: [
      { value: '12.48', subValue: 'Unit price' },
      { value: '+7.1%', subValue: 'One year' },
      { value: '3 of 5', subValue: 'Risk' },
    ],
    valueVariationArray: ['', 'positive'],
    bottomTagsList: [{ title: 'Equity' }, { title: 'Worldwide' }, { title: 'USD' }],
    actionButton: { text: 'Buy' },
  },
  Rows: [
    {
      ...plain,
      variation: 'divider',
      icon: 'c-notification',
      iconColor: 'tap',
      title: 'Price alerts',
      desc: 'When a holding moves by 5%',
      switchValue: true,
    },
    {
      ...plain,
      variation: 'divider',
      checkboxInputs: { checked: true },
      a11yUIUXAria: { checkbox: { ariaLabel: 'Harbour Grill' } },
      title: 'Harbour Grill',
      desc: '14 December',
      rightText: 'USD 186.40',
    },
    {
      ...plain,
      highlight: true,
      title: '12 months',
      titleTag: 'Lowest rate',
      tagAfterTitle: true,
      titleTagVariation: 'tag-positive',
      rightText: 'USD 104.20',
    },
    {
      ...plain,
      imgSrc: photo,
      imgVariation: 'card',
      title: 'Travel card',
      actionButton: { text: 'Activate' },
      actionButtonVariation: 'secondary-small',
    },
  ],
  Folding: {
    title: 'About the fund',
    enableShowMore: true,
    descSeeMore:
      'The fund invests in companies all over the world that have paid a steady dividend for ten years or more. It aims at a regular income, and at growth over five years and longer. The value of your units can fall as well as rise.',
  },
  'Too short to fold': { title: 'Income', enableShowMore: true, descSeeMore: 'Pays out every month.' },
  'Number to call': {
    whitelistedClickEvents: ['lbl16'],
    layoutVariation: 'centre',
    icon: 'c-location',
    iconSize: 'xlarge',
    iconColor: 'tap',
    title: 'No cash machines nearby',
    descHeader: 'Try another place, or call us on',
    supportNo: '0800 555 0142',
    descFooter: 'at any hour.',
  },
  Goal: {
    whitelistedClickEvents: ['lbl5'],
    circularProgessBarPercent: 62,
    title: 'Holiday fund',
    value: 'USD 2,480.00',
    descSec: 'Change the goal',
    textArray: [
      { descImage: 'c-calendar', descValue: 'Ends on 30 June' },
      {
        descImage: 'c-warning',
        descImageColor: 'negative',
        descValue: 'One payment missed',
        displayDescErrorMessage: true,
      },
    ],
  },
  Bars: [
    { title: 'Credit used', rightText: 'USD 3,200.00', progessBarPercent: 40 },
    { title: 'Your portfolio', ratioPrgBarValues: { shares: spending } },
    { ...plain, title: 'By category', barchartData: spending, valuesIn: 'Values in USD' },
  ],
  Charts: [
    { maintitle: 'December', elementsList: spending, contents: ['Spent', '$1,370.00'] },
    { barGraphInput: spending, preSelectTabIndex: 0, options: chips('Month', 'Quarter', 'Year') },
  ],
  Slider: {
    title: 'How much do you need?',
    minValue: 1000,
    maxValue: 20000,
    stepValue: 500,
    adjustedValue: 8000,
    currency: 'USD ',
    formatMinValue: '1,000',
    formatMaxValue: '20,000',
  },
  Loading: { shimmerProps: waitingFor('icon', 'title', 'desc', 'lineChartData') },
});
