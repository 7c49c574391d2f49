import { randomUUID } from 'node:crypto';
import type { FormCall, ServiceCall, Visitor } from './answer';
import { Refusal } from './refusal';
import { remember } from './sessions';

type AnyCall = ServiceCall<Visitor> | FormCall<Visitor>;

/**
 * Orders of one kind between their review and their confirmation. What is booked is what was reviewed, and it is
 * booked once. A form flow has one order at a time; a service names its order by the `controlFlowId`.
 */
export function orders<Order>() {
  const open = remember(() => new Map<unknown, Order>());
  const openFor = (call: AnyCall) => open('flow' in call ? call.flow : call.session.visit);
  const keyIn = (call: AnyCall) =>
    'flow' in call ? call.flow : (call.body['controlFlowId'] ?? call.query.get('controlFlowId'));

  function find(call: AnyCall): Order {
    const order = openFor(call).get(keyIn(call));
    if (order === undefined)
      throw new Refusal('NO_OPEN_ORDER', 'This has been confirmed already, or never reviewed.', {
        status: 410,
      });
    return order;
  }

  return {
    /** Gives the `controlFlowId`. */
    review(call: AnyCall, order: Order): string {
      const controlFlowId = randomUUID();
      openFor(call).set('flow' in call ? call.flow : controlFlowId, order);
      return controlFlowId;
    },

    /** The one that waits, or a refusal: for whoever has to know what to ask before it is booked. */
    find,

    /** An order that `book` refuses stays open. */
    confirm<Reply>(call: AnyCall, book: (order: Order) => Reply): Reply {
      const reply = book(find(call));
      openFor(call).delete(keyIn(call));
      return reply;
    },
  };
}
