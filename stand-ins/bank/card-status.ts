import type { ServiceCall } from './answer';
import type { Status } from './books/records';
import { Refusal } from './refusal';

/** Takes the card that a call names from one state to another, unless it has left the first by now. */
export const statusChange =
  (cardIn: (call: ServiceCall) => { status: Status }) =>
  (from: Status, to: Status) =>
  (call: ServiceCall) => {
    const card = cardIn(call);
    if (card.status !== from)
      throw new Refusal('WRONG_STATUS', 'Your card is in another state by now. Please have a look at it.');
    card.status = to;
    return {};
  };
