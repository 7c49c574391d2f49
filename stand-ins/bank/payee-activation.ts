import type { FormCall } from './answer';
import { askForCode } from './code-by-message';

/** For flows in which customers activate a payee, or all of their new ones, under the event "activate". */
export function activatePayees(call: FormCall, reply: () => object = () => ({})): object {
  const { fields, customer } = call;
  const payee = customer.books.payee(fields['payeeInstanceID']);
  const chosen = fields['activateAllPayees'] === 'Y' ? customer.books.payees : [payee];
  return askForCode(call, () => {
    for (const one of chosen) one.status = 'active';
    return { ...reply(), transID: 'payeeActivated' };
  });
}
