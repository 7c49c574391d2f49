/*
 * Starts the payee pages afresh: it ends the earlier run, keeps the new opening in the road's
 * state, asks the bank for the payees and then shows the form for a new one or the list.
 */
import { browserFunc } from '#legacy/runtime/page/address';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { begin } from '#legacy/runtime/steps/show-steps';
import { addPayee } from './form';
import { showPayees } from './list';
import { name, type Opening, road } from './road';

export function open(opening: Opening = {}): Promise<void> {
  road.end();
  road.state.opening = opening;
  const { payment } = opening;
  // Without a payment this is undefined, and spreading it below adds nothing to the call.
  const waiting = payment && { fromPntFlow: 'Y', uuid: payment.accountId };
  const step = bankStep(name, 'viewPayees', { refreshDashboard: 'true', ...waiting });
  return begin(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) => {
    browserFunc.setHashValue('managePayee');
    road.state.list = reply;
    if (opening.isAdding) addPayee();
    else showPayees(reply);
  });
}
