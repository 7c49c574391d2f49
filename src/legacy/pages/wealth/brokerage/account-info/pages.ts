/** What a securities account is worth, and which accounts can pay for its orders. */
import { fillInName } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { draw } from '#legacy/toolkit/templates';
import { account, accountField, fill, offerChoice, openLanding, page } from '../frame/frame';
import { payersIn } from '../frame/payers';
import renderFacts from './facts.hbs';
import renderInfo from './info.hbs';
import { texts } from './texts';

/**
 * openLanding runs this once the customer's accounts are there, and goBack runs it again if the
 * choice has changed in the meantime.
 */
export const open = (): void =>
  openLanding(() => {
    showSteps(page, renderInfo({ choice: [accountField('ebrkInfo')] }));
    offerChoice('ebrkInfo', load);
    // offerChoice calls load only when another account is taken, so the first facts have to be
    // asked for here.
    load();
  });

function load(): void {
  // Read at each load and not kept, so a newly chosen account is the one asked about.
  const fields = { accountUuid: account().acctUuid };
  const step = bankStep('ebrkLanding/ktro_common_noForm', 'getAccountInfo', fields);
  fill('ebrkAccountFacts', step, (reply) => {
    const worth = (reply.worthList ?? []).map(({ marketName, worth: value, currency = '' }) => ({
      label: fillInName(texts.sharesOn, { market: marketName }),
      value: showMoney(value, currency),
    }));
    // Where the reply has no list of settlement accounts, payersIn falls back on the customer's
    // own paying accounts.
    const payers = payersIn(reply).map(({ acctNumber, balance, currency }) => ({
      title: acctNumber,
      value: showMoney(balance, currency),
    }));
    draw('ebrkAccountFacts', renderFacts({ worth, payers }));
  });
}
