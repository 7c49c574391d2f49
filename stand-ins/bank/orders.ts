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
  return {
    /** Gives the `controlFlowId`. */
    review(call: AnyCall, order: Order): string {
      const controlFlowId = randomUUID();
      openFor(call).set('flow' in call ? call.flow : controlFlowId, order);
      return controlFlowId;
    },

    /** An order that `book` refuses stays open. */
    confirm<Reply>(call: AnyCall, book: (order: Order) => Reply): Reply {
      const key =
        'flow' in call ? call.flow : (call.body['controlFlowId'] ?? call.query.get('controlFlowId'));
      const order = openFor(call).get(key);
      if (order === undefined)
        throw new Refusal('NO_OPEN_ORDER', 'This has been confirmed already, or never reviewed.', {
          status: 410,
        });
      const reply = book(order);
      openFor(call).delete(key);
      return reply;
    },
  };
}
