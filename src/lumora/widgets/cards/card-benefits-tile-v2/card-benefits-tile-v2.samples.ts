/*
 * Holds two sets of inputs for the tile: a filled card that takes the taps as a whole, and one
 * with three fields still waiting for data.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { CardBenefitsTileV2 } from './card-benefits-tile-v2';

export const tiles = samplesOf(CardBenefitsTileV2, {
  Card: {
    cardNumber: '•••• 4821',
    cardBenfts: '2 miles for each dollar spent abroad',
    icon: 'c-chevron-right',
    cardText: 'Miles',
    iconLeft: 'c-travel',
    currencyText: '12,040',
    cardTextRgt: 'Worth about',
    currencyTextRgt: 'USD 144',
    isFullCardClicked: true,
  },
  Loading: { shimmerProps: waitingFor('cardNumber', 'cardBenfts', 'currencyText') },
});
