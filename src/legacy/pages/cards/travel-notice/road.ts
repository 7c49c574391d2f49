import type { FlowReply } from '#base/flow';
import { FormFlow, type Step } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { follow } from '#legacy/runtime/steps/send';
import { type Rendered, showMarkup } from '#legacy/toolkit/templates';
import type { Notice, Place, TravelCard } from './notice';

export const page = 'kettro-travelNT';

interface State {
  readonly flow: FormFlow<'travelNotify'>;
  /** Masked: the customer has come from the details of this card. */
  cardMaskedNo?: string;
  cards: readonly TravelCard[];
  /** Where the trip goes, in the customer's order. */
  places: readonly Place[];
  /** As it was reviewed. */
  notice?: Notice<TravelCard>;
}

export const road = new Road([page], (scope): State => ({
  flow: new FormFlow('travelNotify', scope),
  cards: [],
  places: [],
}));

/** Screens without a form of their own. */
export const plain = { viewmode: 'page', pagetransition: 'slide', screenName: 'ktro_common_noForm' } as const;

/** Asks the bank for what a step shows. */
export const ask = <Reply extends FlowReply>(
  step: Pick<Step, 'pagename' | 'event' | 'fields'>,
  goOn: (reply: Reply) => void,
): Promise<void> => follow(road.state.flow.ask({ ...plain, ...step }), goOn as (reply: FlowReply) => void);

export function draw(id: string, markup: Rendered): void {
  const place = document.getElementById(id);
  if (place) showMarkup(place, markup);
}
