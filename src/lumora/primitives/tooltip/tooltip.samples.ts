/*
 * Sets of inputs for the tooltip; none gives `posTop`, so they stand in the flow, where `position:
 * 'top'` only moves the arrow to the bottom edge.
 */
import { samplesOf } from '../../samples/sample';
import { Tooltip } from './tooltip';

export const tooltips = samplesOf(Tooltip, {
  Plain: { content: 'You can change this limit at any time.', posLeft: 60 },
  'A promotion with a link': {
    variation: 'promotion',
    content: 'Pay for this purchase with your points.',
    linkText: 'See how',
  },
  'From above, without a cross': { content: 'Includes pending payments.', position: 'top', withCross: false },
});
