/*
 * Opens the credit line and draws its first step from the bank's reply. The reply, with its
 * accounts narrowed down to cash accounts, is kept on the road, then turned into fields, and then
 * into the choices behind the pickers. Limits of the amount come from setAmtValidation, and the
 * plans are not asked for until the customer taps their field.
 */
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { offerDays } from '#legacy/runtime/pickers/calendar';
import { offerAccounts, offerOptions } from '#legacy/runtime/pickers/options';
import { onPick } from '#legacy/runtime/pickers/pickers';
import { type Account, withAccounts } from '#legacy/runtime/profile/profile';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { cashAccounts } from '../shared/accounts';
import { renewInstallments, selectInstallment } from './installments';
import { setAmtValidation } from './limits';
import { page, road, type SetUp } from './road';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

/** From the details of an account, if one is given. */
export function open(account?: Account): void {
  road.end();
  const step = bankStep('orlavineSetup/ktro_orlavine_setup', '', {});
  void begin(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) => {
    const setUp = withAccounts(reply, { accounts: cashAccounts });
    // Has to be kept, because orlavineSetupContinue later looks up the chosen account and the
    // email address in it.
    road.state.setUp = setUp;
    browserFunc.setHashValue('orlavineSetup');
    showSteps(page, renderSetUp({ fields: fieldsFor(setUp) }));
    // Follows showSteps, as the pickers belong to fields that are drawn there.
    offerChoices(setUp, account);
  });
}

function fieldsFor(reply: SetUp): readonly object[] {
  const limits = setAmtValidation(reply);
  // The help needs both limits. If the bank tells just a longest entry of 5 characters, max is
  // 99999 and min is undefined: no help is shown, but the field still gets its data-max.
  const { 'data-min': min, 'data-max': max } = limits;
  return [
    {
      id: 'orlavineAmount',
      label: texts.amount,
      isAmount: true,
      sign: KT.getMoneyFormat().currency,
      help: min && max && fillIn(texts.limits, { min: showMoney(min), max: showMoney(max) }),
      input: { ...limits, 'data-error': texts.checkAmount },
    },
    { id: 'orlavine-From', label: texts.account, help: texts.whatAccountDoes, isPicker: true },
    { id: 'orlavine-maturityDate', label: texts.maturityDate, isPicker: true },
    {
      id: 'orlavine-installment',
      label: KT.getSetUpjspContents()?.selectInstallment ?? texts.installments,
      isPicker: true,
    },
    { id: 'orlavine-Email', label: texts.agreement, isPicker: true },
  ];
}

function offerChoices(reply: SetUp, account?: Account): void {
  const { accounts, earliestMaturity: earliest, latestMaturity: latest, emailId } = reply;
  offerAccounts('orlavine-From', accounts, { chosen: account?.accountId });
  offerDays('orlavine-maturityDate', { title: texts.maturityDate, days: () => ({ earliest, latest }) });
  onPick('orlavine-installment', selectInstallment);
  // Where the bank doesn't say whether it has an address, the customer may ask for the agreement.
  const emails = emailId === '' ? [] : [{ value: 'email', label: emailId ?? texts.myEmail }];
  const options = [...emails, { value: 'none', label: texts.noEmail }];
  // While emailId is undefined nothing is chosen beforehand, so the customer has to decide.
  // Otherwise the first option is taken, which is the email where it is offered and 'none' where
  // it isn't.
  const chosen = emailId === undefined ? undefined : options[0]?.value;
  offerOptions('orlavine-Email', { title: texts.agreement, options, chosen });
  // Called once by hand, since no input event has come from the new fields yet. As long as the
  // date is empty, the installments stay disabled.
  renewInstallments();
}
