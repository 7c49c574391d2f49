/*
 * Sample rows for LabelIconGroup under captions: ordinary rows, a sentence with phone numbers, a
 * list, blocks to choose from and a loading state. samplesOf gets the class and a record whose
 * entries are one set of inputs or an array of them.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { LabelIconGroup } from './label-icon-group';

/**
 * Spread at the start of a sample, so a field written after it would win.
 */
const plain = { whitelistedClickEvents: [] };

/**
 * In "Paper statements" the false matters, as an unset switchValue draws no switch. "Salary" is a
 * check box through isCheckbox, while "Savings" is a button.
 */
export const firstRows = samplesOf(LabelIconGroup, {
  Rows: [
    {
      ...plain,
      variation: 'divider',
      title: 'Everyday account',
      value: 'USD 4,210.55',
      desc: '•••• 0932',
      actionIconVariation: 'next',
    },
    {
      ...plain,
      variation: 'divider',
      title: 'Paper statements',
      desc: 'By post, once a month',
      switchValue: false,
    },
    {
      ...plain,
      variation: 'divider',
      title: 'Address confirmed',
      iconHeader: 'c-calendar',
      descHeader1: '12 December',
      actionIconVariation: 'success',
    },
    { ...plain, showPdfline: true, title: 'Fees and charges (PDF)' },
  ],
  'Numbers to call': {
    title: 'Lost your card?',
    descHeader: 'Call',
    phoneNo: '0800 555 0142',
    descFooter: 'or, from abroad,',
    phoneNo2: '+1 202 555 0142',
    descEnd: 'at any hour.',
    actionButton1: { text: 'Lock card' },
    actionButton2: { text: 'Replace' },
  },
  List: {
    title: 'Before you apply',
    list: [{ label: 'Have your payslip at hand' }, { label: 'Read the', link: 'key facts' }],
    fullButtonActionValue: 'Apply now',
  },
  'To choose': [
    {
      itemDisplayType: 'buttonSelect',
      title: 'Salary',
      isCheckbox: true,
      selected: true,
      titleTag: 'Most chosen',
    },
    { itemDisplayType: 'buttonSelect', title: 'Savings', roundedCorner: true },
    { itemDisplayType: 'iconSelect', title: 'Travel', icon: 'c-travel' },
  ],
  Loading: { shimmerProps: waitingFor('title', 'desc') },
});
