/** A payment by a template: the customer may change what it proposes. */
import { joined } from '#base/text';
import { writtenAmount } from '#legacy/runtime/fields/amounts';
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { currencyIn } from '#legacy/runtime/profile/profile';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { paymentTexts } from '../shared/texts';
import { accountIn, showAccountCards } from './account-cards';
import { offerCurrencies } from './currencies';
import renderPay from './pay.hbs';
import { verify } from './review';
import { page, road, screen, steps } from './road';
import { texts } from './texts';

const source = 'swipeAccElement';
const [amount, currency, purpose] = ['AMOUNT-id', 'tempreviewcurrdropdown', 'tempreviewpurpose'] as const;

/**
 * Does nothing unless a template has been put into `flowData`. The step has to be drawn first, as
 * the cards, the amount and the currencies are then filled into its elements by id.
 */
export function showPay(): void {
  const { landing, flowData } = road.state;
  const { template } = flowData;
  if (!template) return;
  const fields = [
    { id: amount, label: paymentTexts.amount, isAmount: true, sign: ' ' },
    { id: currency, label: texts.currency, isPicker: true },
    { id: purpose, label: texts.purpose, input: { value: template.purpose } },
  ];
  showSteps(page, renderPay({ template, fields }));
  showAccountCards(source, paymentTexts.from, landing.accounts ?? [], {
    chosen: template.srcuuid,
    moved: changeAccount,
  });
  if (template.amount) fillAmount(amount, template.amount);
  offerBoth(template.currency);
}

/**
 * The template's currency is proposed only when the step is drawn. After a change of account
 * nothing is proposed, and only the currencies of the landing and of the account now in front are
 * handed on.
 */
const offerBoth = (proposed?: string) =>
  offerCurrencies(currency, amount, {
    to: road.state.landing.currency ?? '',
    from: currencyIn(accountIn(source)),
    proposed,
  });

/** From another account the customer may want to pay another amount. */
function changeAccount(): void {
  const field = fieldWithId(amount);
  if (field) clearField(field);
  offerBoth();
  // Comes last, because the amount has just been cleared and the button must be judged by the
  // fields as they now are.
  enableDisableContinueBtn(steps.pay, 'pntt-tempReview-next');
}

export async function payByTemplate(): Promise<void> {
  const { flow, flowData } = road.state;
  const [entered, CURRENCYOPTIONS, PAYMENTDETAILS] = [amountIn(amount), textIn(currency), textIn(purpose)];
  const { templateId, PAYEENAME, bankName, accountNumber } = flowData.template ?? {};
  // Without a readable amount or a template nothing is asked of the bank, and the step stays as it
  // is.
  if (!entered || !templateId) return;
  const srcuuid = accountIn(source).accountId ?? '';
  const fields = { templateId, srcuuid, AMOUNT: writtenAmount(entered), CURRENCYOPTIONS, PAYMENTDETAILS };
  // The bank gets only the template's id, while the payee's name and number are passed along for
  // the customer to read. As `isToOther` is true, the password is asked for unless the reply says
  // otherwise. Going back runs `showPay`, which fills in the template's values again in place of
  // those typed.
  await verify({
    asking: flow.ask({ ...bankStep(screen, 'payTemplate', fields), viewmode: 'popup' }),
    entered: {
      source: accountIn(source),
      beneficiary: joined(', ', PAYEENAME, bankName),
      beneficiaryNumber: accountNumber,
      payment: { amount: entered, currency: CURRENCYOPTIONS },
      purpose: PAYMENTDETAILS,
      isPayment: true,
      isToOther: true,
    },
    from: steps.pay,
    clear: showPay,
  });
}
