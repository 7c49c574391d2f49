/** Bills of the companies that the customer pays, and of new ones. */
import '#legacy/runtime/steps/steps';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { payers, withAccounts } from '#legacy/runtime/profile/profile';
import '#legacy/runtime/navigation/title-menu';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { addedTo } from '../shared/added';
import { isCompany, payeesIn } from '../shared/payee';
import { withPayees } from '../shared/payee-list';
import { confirmAddPayee } from './add-payee';
import './bills.css';
import { showLanding, source } from './landing';
import { verify } from './review';
import { landing, road, screen } from './road';

/**
 * A payee without an account type counts as one that gets bills. Only one that has a type and
 * fails isCompany is left out.
 */
const sendsBills = (payee: { readonly acctType?: string }) => !payee.acctType || isCompany(payee);

/**
 * Ends the road before reading its state, so the flow asked here is the one that the road holds
 * afterwards. The address and the landing step change only in the callback, once there is a reply
 * to show.
 */
export function open(): Promise<void> {
  road.end();
  const starting = road.state.flow.ask({ ...bankStep(screen, '', {}), viewmode: 'page', isOpening: true });
  return begin(withPayees(starting, road.scope, sendsBills), (reply) => {
    browserFunc.setHashValue('OBP-Landing');
    showLanding(withAccounts(reply, { accounts: payers }));
  });
}

bind(document, {
  'tap .obp-leave, #obp-doneBtn': returnToAccounts,
  'tap #obp-continue': () => void verify(),
  'tap .obp-toLanding': () => goToStep(landing, 'reverse'),
  'tap #addObpPayeeConfirm': () =>
    void confirmAddPayee((reply) => {
      // Among the companies that he pays now.
      if (!reply.payees) return void open();
      // His accounts are as they were.
      const { setUp: before } = road.state;
      // Both lists are read before showLanding puts the new set-up in the place of the old one.
      // They are compared by payeeInstanceID, not by name.
      const [known, now] = [payeesIn(before.payees), payeesIn(reply.payees)];
      const added = addedTo(known, now, ({ payeeInstanceID }) => payeeInstanceID);
      // What the reply leaves out stays as it was, and the accounts come from before even if the
      // reply has some. The id of the added payee makes showLanding select him, which asks the
      // bank for his fields. Without an id nobody is chosen.
      showLanding({ ...before, ...reply, accounts: before.accounts }, added?.payeeInstanceID);
    }),
  // Any other company is a payee like all, and is paid as such.
  'tap #obp-notListed': () => withFamily('pym', (pym) => pym.addPayeeFromPnt(textIn(source))),
  'tap #obp-another': () => void open(),
});
