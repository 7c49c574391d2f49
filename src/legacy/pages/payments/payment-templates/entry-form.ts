/** The form for a new template, for a changed one, and for a charge of the state's. */
import type { DescribedField } from '#base/described-field';
import { readDecimal } from '#base/money';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { describedIn, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { writtenIn } from '#legacy/runtime/steps/amounts';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { elementWithId } from '#legacy/toolkit/elements';
import { offerBanks } from '../shared/bank-search';
import { paymentTexts } from '../shared/texts';
import { accountIn, currencyOf, showAccountCards } from './account-cards';
import { offerCurrencies } from './currencies';
import renderForm from './entry-form.hbs';
import { verify } from './review';
import { page, road, screen, steps } from './road';
import { texts } from './texts';

const source = 'swipecrtAccElement';
const [amount, currency, bank] = ['AMOUNT', 'CURRENCYOPTIONS', 'SORTCODE'] as const;

interface Entry {
  readonly title: string;
  readonly text?: string;
  readonly fieldType: readonly DescribedField[];
  /** The step that it leads back to. */
  readonly back: string;
  /** It is kept, and paid only if the customer wants that as well. */
  readonly isTemplate?: boolean;
}

export function showEntry({ fieldType, back, ...view }: Entry): void {
  const { flowData } = road.state;
  const isCharge = back === steps.charges;
  const choice: DescribedField = {
    fieldKey: currency,
    fieldLabel: texts.currency,
    fieldDispType: 'DROPDOWN',
  };
  flowData.createFormPage = back;
  // The state wants its own money.
  flowData.fieldType = fieldType.flatMap((field) =>
    field.fieldKey === amount && !isCharge ? [field, choice] : [field],
  );
  showSteps(page, renderForm(view));
  showFields();
}

function showFields(): void {
  const { flow, flowData, landing } = road.state;
  showAccountCards(source, paymentTexts.from, landing.accounts ?? [], {
    chosen: flowData.template?.srcuuid,
    moved: () => offerBoth(),
  });
  showDescribedFields('pntt-create-fields', flowData.fieldType, landing.currency);
  offerBanks(bank, (entered) => flow.ask({ ...bankStep(screen, 'bankSearch', entered), viewmode: 'popup' }));
  offerBoth(flowData.template?.currency);
}

const offerBoth = (proposed?: string) =>
  offerCurrencies(currency, amount, {
    to: road.state.landing.currency ?? '',
    from: currencyOf(accountIn(source)),
    proposed,
  });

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

export const sendEntry = (): Promise<void> => {
  const entries = road.state.flowData.fieldType.map(
    ({ fieldKey }) => [fieldKey, writtenIn(fieldKey)] as const,
  );
  const isPayment = elementWithId('isPayment', HTMLInputElement)?.checked === true;
  const step = bankStep(screen, 'verify', {
    srcuuid: accountIn(source).accountId ?? '',
    ...Object.fromEntries(entries),
    isPayment: String(isPayment),
  });
  return verify({
    asking: road.state.flow.ask({ ...step, viewmode: 'popup' }),
    entered: {
      source: accountIn(source),
      beneficiary: textIn('PAYEENAME'),
      payment: {
        amount: readDecimal(textIn(amount)),
        currency: textIn(currency) || road.state.landing.currency,
      },
      isPayment: isPayment || !elementWithId('isPayment', HTMLInputElement),
      isToOther: true,
    },
    from: steps.entry,
    clear: () => {
      showFields();
      goToStep(steps.entry, 'reverse');
    },
  });
};

export function editTemplate(): Promise<void> {
  const { flow, flowData } = road.state;
  const { templateId = '' } = flowData.template ?? {};
  const step = bankStep(screen, 'editTemplate', { templateId });
  return follow(flow.ask({ ...step, viewmode: 'popup' }), ({ fieldType }) =>
    showEntry({
      title: texts.changeTemplate,
      fieldType: describedIn(fieldType),
      back: steps.details,
      isTemplate: true,
    }),
  );
}
