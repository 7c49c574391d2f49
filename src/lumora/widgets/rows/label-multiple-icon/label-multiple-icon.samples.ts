/*
 * Pairs both generations of the picture row with named sets of inputs. The first generation shows
 * a title of two texts and a card title. The second shows a tappable icon, markup, a full button,
 * two rows under one name and a loading state.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { LabelMultipleIcon, LabelMultipleIconV2 } from './label-multiple-icon';

/**
 * Spread first in a sample, so a key written after it can still replace the list.
 */
const plain = { whitelistedClickEvents: [] };

export const first = samplesOf(LabelMultipleIcon, {
  Pair: {
    ...plain,
    titleTextLeft: 'USD',
    titleImageMid: 'c-exchange',
    titleTextRight: 'EUR',
    value: '0.9214',
    valueImageMid: 'c-trend-up',
    valueImageMidIconColor: 'positive',
    desc: 'As of 16:40',
  },
  Card: {
    ...plain,
    title: 'Travel card',
    showDownIcon: true,
    showCardMini: true,
    titleTag: 'Main',
    value: '•••• 4821',
  },
});

/**
 * Points sets no valueImageSize, so the icon beside its value has the code ldr5, the one its list
 * names. Its full button needs isBlocked, and false will do.
 */
export const second = samplesOf(LabelMultipleIconV2, {
  Points: {
    whitelistedClickEvents: ['ldr5'],
    variation: 'card',
    imgSrc: photo,
    gwHeaderText: 'Skyline Miles',
    title: 'Transfer your points',
    value: '24,500 points',
    valueImageMid: 'c-information',
    valueImageMidIconColor: 'tap',
    a11yUIUXAria: { valueImageMid: { ariaLabel: 'About points' } },
    desc: '<b>2.5 points</b> make one mile.',
    enableHtml: true,
    fullButtonText: 'Transfer',
    fullButtonVariation: 'secondary',
    isBlocked: false,
  },
  Rows: [
    {
      ...plain,
      variation: 'divider',
      headerIcon: 'c-bill',
      title: 'Water',
      textValueLeft: 'Due 9 January',
      textValueRight: 'USD 38.20',
      rightBtnLabel: 'Pay',
    },
    {
      ...plain,
      checkboxInputs: {},
      a11yUIUXAria: { checkBox: { ariaLabel: 'Rainy day' } },
      title: 'Rainy day',
      value: 'USD 8,020.00',
      icon: 'c-20-lock',
    },
  ],
  Loading: { shimmerProps: waitingFor('imgSrc', 'title', 'value', 'buttonLabel') },
});
