/** A payment by a template: the customer may change what it proposes. */
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { amountIn, fillAmount } from '#legacy/runtime/steps/amounts';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { paymentTexts } from '../shared/texts';
import { accountIn, currencyOf, showAccountCards } from './account-cards';
import { offerCurrencies } from './currencies';
import renderPay from './pay.hbs';
import { verify } from './review';
import { page, road, steps } from './road';
import { texts } from './texts';

const source = 'swipeAccElement';
const [amount, currency, purpose] = ['AMOUNT-id', 'tempreviewcurrdropdown', 'tempreviewpurpose'] as const;

export function showPay(): void {
  const { landing, flowData } = road.state;
  const { template } = flowData;
  if (!template) return;
  const fields = [
    { id: amount, label: paymentTexts.amount, isAmount: true, sign: ' ' },
    { id: currency, label: texts.currency, isPicker: true },
    { id: purpose, label: texts.purpose, input: { maxlength: 60, value: template.purpose } },
  ];
  showSteps(page, renderPay({ template, fields }));
  showAccountCards(source, paymentTexts.from, landing.accounts ?? [], {
    chosen: template.srcuuid,
    moved: changeAccount,
  });
  fillAmount(amount, template.amount);
  offerBoth(template.currency);
}

const offerBoth = (proposed?: string) =>
  offerCurrencies(currency, amount, {
    to: road.state.landing.currency ?? '',
    from: currencyOf(accountIn(source)),
    proposed,
  });

/** From another account the customer may want to pay another amount. */
function changeAccount(): void {
  const field = fieldWithId(amount);
  if (field) clearField(field);
  offerBoth();
  enableDisableContinueBtn(steps.pay, 'pntt-tempReview-next');
}

export const payByTemplate = (): Promise<void> =>
  verify({
    event: 'payTemplate',
    fields: {
      templateId: road.state.flowData.template?.templateId,
      srcuuid: accountIn(source).accountId,
      AMOUNT: amountIn(amount),
      CURRENCYOPTIONS: textIn(currency),
      PAYMENTDETAILS: textIn(purpose),
    },
    from: steps.pay,
    clear: showPay,
  });
