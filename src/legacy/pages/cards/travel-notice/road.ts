import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Place, TravelCard, Trip } from './notice';

export const page = 'kettro-travelNT';

/** One road leads over four pages of the bank's flows. */
type FlowPage = 'travelNotify' | 'addCardTravelNotify' | 'nameTravelNotify' | 'travelSelectCountry';

interface State {
  readonly flow: FormFlow<FlowPage>;
  /** Masked: the customer has come from the details of this card. */
  cardMaskedNo?: string;
  cards: readonly TravelCard[];
  /** Where the trip goes, in the customer's order. */
  places: readonly Place[];
  /** As it was reviewed. */
  notice?: Trip;
}

export const road = new Road([page], (scope): State => ({
  flow: new FormFlow<FlowPage>('travelNotify', scope),
  cards: [],
  places: [],
}));

/** How each step comes. */
export const sliding = { viewmode: 'page', pagetransition: 'slide' } as const;
