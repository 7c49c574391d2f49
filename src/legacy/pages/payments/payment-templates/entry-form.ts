/** The form for a new template, for a changed one, and for a charge of the state's. */
import type { DescribedField } from '#base/described-field';
import { readDecimal } from '#base/money';
import { joined } from '#base/text';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { dayIn } from '#legacy/runtime/fields/dates';
import { fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import {
  describedIn,
  enteredFacts,
  filledIn,
  showDescribedFields,
} from '#legacy/runtime/forms/described-fields';
import { currencyIn } from '#legacy/runtime/profile/profile';
import { pickedText } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { writtenIn } from '#legacy/runtime/steps/amounts';
import { follow } from '#legacy/runtime/steps/send';
import { needing, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { offerBanks } from '../shared/bank-search';
import { paymentTexts } from '../shared/texts';
import { accountIn, showAccountCards } from './account-cards';
import { offerCurrencies } from './currencies';
import renderForm from './entry-form.hbs';
import { type Review, verify } from './review';
import { type Charge, page, road, screen, steps, type Template } from './road';
import { texts } from './texts';

const source = 'swipecrtAccElement';
const [amount, currency, bank] = ['AMOUNT', 'CURRENCYOPTIONS', 'BIC'] as const;
const date = 'TRANSFERDATE';
const [payee, purpose, templateName] = ['PAYEENAME', 'PAYMENTDETAILS', 'TEMPLATENAME'] as const;
const place = 'pntt-create-fields';

interface Entry {
  readonly title: string;
  readonly fieldType: readonly DescribedField[];
  /** The step that it leads back to. */
  readonly back: string;
  /** It is paid by this form. */
  readonly charge?: Charge;
  /** It is kept, and paid only if the customer wants that as well. */
  readonly isTemplate?: boolean;
}

export function showEntry({ fieldType, back, charge, ...view }: Entry): void {
  const { flowData } = road.state;
  const choice: DescribedField = {
    fieldKey: currency,
    fieldLabel: texts.currency,
    fieldDispType: 'DROPDOWN',
  };
  Object.assign(flowData, { createFormPage: back, charge });
  // The state wants its own money, and the bank may ask for the currency by itself.
  const isChosen = !charge && !fieldType.some(({ fieldKey }) => fieldKey === currency);
  flowData.hasOwnCurrencies = isChosen;
  flowData.fieldType = fieldType.flatMap((field) =>
    field.fieldKey === amount && isChosen ? [field, choice] : [field],
  );
  showSteps(page, renderForm({ ...view, text: charge?.description }));
  showFields();
}

function showFields(): void {
  const { flow, flowData, landing } = road.state;
  showAccountCards(source, paymentTexts.from, landing.accounts ?? [], {
    chosen: flowData.template?.srcuuid,
    moved: () => offerBoth(),
  });
  showDescribedFields(place, flowData.fieldType, landing.currency);
  offerBanks(bank, (entered) =>
    flow.ask({ ...bankStep(screen, 'bankSearch', entered), viewmode: 'popup', follows: flowData.formStep }),
  );
  offerBoth(flowData.template?.currency);
}

/** A list of the bank's stays as it is. */
function offerBoth(proposed?: string): void {
  const { flowData, landing } = road.state;
  if (!flowData.hasOwnCurrencies) return followCurrency();
  const [to, from] = [landing.currency ?? '', currencyIn(accountIn(source))];
  offerCurrencies(currency, amount, { to, from, proposed });
}

/** The currency of the amount stands beside it. */
function followCurrency(): void {
  const sign = fieldWithId(amount)?.parentElement?.querySelector('.field-sign');
  if (textIn(currency)) sign?.replaceChildren(textIn(currency));
}

bind(document, { [`input #${place} #${currency}`]: followCurrency });

const cancelTags = {
  govPaymentTypeGIBDD: siteCatalyst.gosuslugiInputFinesCancel,
  govPaymentTypeTaxes: siteCatalyst.gosuslugiInputTaxesCancel,
};

/** Back to what the bank has proposed. */
export function clearEntry(): void {
  const { govPaymentType } = road.state.flowData;
  if (govPaymentType) SiteCatalystAPI.addToSiteCatalystNonPageTracking(cancelTags[govPaymentType]);
  const isPayment = elementWithId('isPayment', HTMLInputElement);
  if (isPayment) isPayment.checked = false;
  showFields();
}

/** As the customer reads it, and of somebody new what he signs. */
function enteredOrder(isPayment: boolean): Review {
  const { flowData, landing } = road.state;
  const { charge, createFormPage } = flowData;
  const number = createFormPage === steps.number ? flowData.number : undefined;
  const payeeName = textIn(payee);
  return {
    source: accountIn(source),
    beneficiary: joined(', ', payeeName, pickedText(bank)),
    beneficiaryNumber: charge?.ordinanceNumber ?? number?.shown,
    ordinanceNumber: charge?.ordinanceNumber,
    payment: {
      amount: readDecimal(textIn(amount)) ?? charge?.amount,
      currency: textIn(currency) || charge?.currency || landing.currency,
    },
    purpose: charge?.description ?? textIn(purpose),
    templateName: textIn(templateName),
    paymentdate: dayIn(textIn(date)),
    others: enteredFacts(place, [amount, currency, bank, payee, purpose, templateName, date]),
    isPayment,
    isToOther: true,
    isAdHocPayeeFlow: isPayment && number !== undefined,
    payeeName,
    payeeAccount: number?.typed,
  };
}

export const sendEntry = (): Promise<void> => {
  const { flow, flowData } = road.state;
  const entries = flowData.fieldType.map(({ fieldKey }) => [fieldKey, writtenIn(fieldKey)] as const);
  const isPaid = elementWithId('isPayment', HTMLInputElement)?.checked;
  const step = bankStep(screen, 'verify', {
    srcuuid: accountIn(source).accountId ?? '',
    ...Object.fromEntries(entries),
    isPayment: String(isPaid === true),
  });
  return verify({
    asking: flow.ask({ ...step, viewmode: 'popup', follows: flowData.formStep }),
    entered: enteredOrder(isPaid ?? true),
    from: steps.entry,
    clear: () => {
      showFields();
      goToStep(steps.entry, 'reverse');
    },
  });
};

/** What the list has said of a template, for a form that comes without it: what is left empty would be lost. */
const knownOf = ({ templateName: name, ...template }: Template) => ({
  [templateName]: name,
  [payee]: template.PAYEENAME,
  [purpose]: template.purpose,
  [amount]: template.amount,
  [currency]: template.currency,
});

/** What every payment to somebody new has to say. The bank may know his own by his number. */
export const usualFields = [{ fieldKey: payee }, { fieldKey: bank, isOptional: true }, { fieldKey: amount }];

/** What the state has said of a charge stands in its form, too. Without an amount nothing can be paid. */
export function chargeFields(
  charge: Charge,
  described: readonly DescribedField[],
): readonly DescribedField[] {
  const isAsked = described.some(({ fieldKey }) => fieldKey === amount);
  const form = isAsked ? described : [...describedIn([{ fieldKey: amount }]), ...described];
  return filledIn(form, { [amount]: readDecimal(charge.amount), [currency]: charge.currency });
}

export function editTemplate(): Promise<void> {
  const { flow, flowData } = road.state;
  const { template = { templateId: '' } } = flowData;
  const { templateId } = template;
  const step = bankStep(screen, 'editTemplate', { templateId });
  flowData.formStep = step;
  return follow(needing(flow.ask({ ...step, viewmode: 'popup' }), 'fieldType'), ({ fieldType }) =>
    showEntry({
      title: texts.changeTemplate,
      fieldType: filledIn(describedIn(fieldType), knownOf(template)),
      back: steps.details,
      isTemplate: true,
    }),
  );
}
