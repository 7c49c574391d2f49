/*
 * Gives the selector field and the plain image link named sets of inputs, with one card shared
 * between them.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { ImageLinkV2, MiniSelector } from './mini-selector';

const card = { title: 'Travel card', value: '•••• 4821', imgLink: photo };

/**
 * Chosen starts with its bubble open through showAlertBox. Its list names ldr1, the code the
 * action icon is checked against.
 */
export const selectors = samplesOf(MiniSelector, {
  'Nothing chosen': {
    showDefaultDesc: true,
    defaultDesc: 'Choose a card',
    showErrorMsg: true,
    errorMsg: 'Please choose the card to pay with.',
  },
  Chosen: {
    ...card,
    whitelistedClickEvents: ['ldr1'],
    isFocused: true,
    actionIconName: 'c-20-information',
    actionIconFill: 'tap',
    a11yUIUXAria: { actionIconName: { ariaLabel: 'About this card' } },
    alertMsg: 'This card has no fee for payments abroad.',
    showAlertBox: true,
  },
});

export const links = samplesOf(ImageLinkV2, { 'Without a field': { ...card, whitelistedClickEvents: [] } });
