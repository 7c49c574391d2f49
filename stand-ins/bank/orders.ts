import { randomUUID } from 'node:crypto';
import type { FormCall, ServiceCall, Visitor } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

type AnyCall = ServiceCall<Visitor> | FormCall<Visitor>;

/** Get what both requests have said of an order, as soon as it is booked: the one that reviewed it, and the last. */
export const confirmations = new Set<(sent: readonly string[]) => void>();

/** For what is confirmed in another way. */
export function tellConfirmed(...sent: readonly unknown[]): void {
  for (const hear of confirmations) hear(sent.flatMap(textsIn));
}

function textsIn(data: unknown): readonly string[] {
  if (typeof data === 'object' && data !== null) return Object.values(data).flatMap(textsIn);
  return typeof data === 'string' || typeof data === 'number' ? [String(data)] : [];
}

const sentIn = (call: AnyCall) => ('flow' in call ? call.fields : call.body);

/**
 * Orders of one kind between their review and their confirmation. What is booked is what was reviewed, and it is
 * booked once. A form flow has one order at a time; a service names its order by the `controlFlowId`.
 */
export function orders<Order>() {
  const open = remember(() => new Map<unknown, { readonly order: Order; readonly sent: object }>());
  const openFor = (call: AnyCall) => open('flow' in call ? call.flow : call.session.visit);
  const keyIn = (call: AnyCall) =>
    'flow' in call ? call.flow : (call.body['controlFlowId'] ?? call.query.get('controlFlowId'));

  function waiting(call: AnyCall) {
    const found = openFor(call).get(keyIn(call));
    if (!found)
      throw new Refusal('NO_OPEN_ORDER', 'This may be done already. Please look before you go on.', {
        status: 410,
      });
    return found;
  }

  return {
    /** Gives the `controlFlowId`. */
    review(call: AnyCall, order: Order): string {
      const controlFlowId = randomUUID();
      openFor(call).set('flow' in call ? call.flow : controlFlowId, { order, sent: sentIn(call) });
      return controlFlowId;
    },

    /** The one that waits, or a refusal: for whoever has to know what to ask before it is booked. */
    find: (call: AnyCall): Order => waiting(call).order,

    /** An order that `book` refuses stays open. */
    confirm<Reply>(call: AnyCall, book: (order: Order) => Reply): Reply {
      const { order, sent } = waiting(call);
      const reply = book(order);
      openFor(call).delete(keyIn(call));
      tellConfirmed(sent, sentIn(call));
      return reply;
    },
  };
}
