/*
 * Shows the tile filled in and while loading. The loading one still has one entry in `textArray`,
 * because the tile draws a label per entry and an empty list would leave no placeholder in that
 * line.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { ActionButton001V2 } from './action-button-001-v2';

export const tiles = samplesOf(ActionButton001V2, {
  Tile: {
    layoutVariation: 'stacked',
    title: 'Holiday fund',
    value: 'USD 2,480.00',
    textArray: ['12 months', '3.1%', 'Monthly'],
    enableSeparator: true,
    separatorType: '·',
    text: 'Change the goal',
    enableLinkClick: true,
    imgSrc: photo,
    imgSize: [80, 50],
    whitelistedClickEvents: ['link'],
    payload: 'goal-7',
  },
  Loading: {
    layoutVariation: 'stacked',
    textArray: [''],
    shimmerProps: waitingFor('title', 'value', 'text', 'imgSrc'),
    whitelistedClickEvents: [],
  },
});
