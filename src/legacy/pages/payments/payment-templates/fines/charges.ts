/** What the state wants: the customer pays one charge after another. */
import { onlyOne } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { bankStep, type Step } from '#legacy/runtime/flow/form-flow';
import { describedIn } from '#legacy/runtime/forms/described-fields';
import { showOptions } from '#legacy/runtime/pickers/options';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import type { Direction } from '#legacy/toolkit/transitions';
import { chargeFields, showEntry } from '../entry-form';
import { type Charge, page, road, screen, steps } from '../road';
import { texts } from '../texts';
import { governmentTexts } from './kinds';
import renderList from './list.hbs';
import { type Remembered, rememberedNumbers, rememberNumber } from './remembered';
import { enteredNumbers, watchNumbers } from './set-up';

/** Goes with the visit. */
const found = road.keep((): Found => ({ search: {}, charges: [] }));

interface Found {
  /** By which numbers, and how the bank was asked. */
  search: Readonly<Record<string, string>>;
  step?: Step<unknown>;
  charges: readonly Charge[];
}

export const findCharges = (): Promise<void> => search(enteredNumbers());

/** Anew: one of them may have been paid. */
export const returnToCharges = (): Promise<void> => search(found().search, 'reverse');

function search(numbers: Readonly<Record<string, string>>, direction?: Direction): Promise<void> {
  const { flow, flowData } = road.state;
  const { govPaymentType = 'govPaymentTypeGIBDD' } = flowData;
  const isOfTaxes = govPaymentType === 'govPaymentTypeTaxes';
  const gosusCheckMode = numbers['UIN'] ? 'Pay By Ordinance' : isOfTaxes ? 'Check Taxes' : 'Check Fine';
  SiteCatalystAPI.gosusCheckMode = gosusCheckMode;
  const step = bankStep(screen, 'searchCharges', { ...numbers, govPaymentType, gosusCheckMode });
  return follow(flow.ask({ ...step, viewmode: 'popup' }), ({ finesTaxesList }) => {
    found().step = step;
    rememberNumber('licence', numbers['drivingLicence'] ?? '');
    rememberNumber('vehicle', numbers['carCertificateNumber'] ?? '');
    // Not every bank lists them. Whoever holds the notice can pay by its number.
    if (!finesTaxesList) return payByNumber(numbers['UIN'] ?? '');
    // What was looked for by its number has that number, unless the customer has named his licence as well. What has none
    // is owed all the same.
    const { UIN: known = '' } = onlyOne(finesTaxesList) ? numbers : {};
    const charges = finesTaxesList
      .map((charge) => ({ ...charge, ordinanceNumber: charge.ordinanceNumber ?? known }))
      // The state may hear of a payment later than the customer is back.
      .filter(({ ordinanceNumber }) => !KT.paidFinesTaxesList.includes(ordinanceNumber));
    Object.assign(found(), { search: numbers, charges });
    showCharges(direction);
  });
}

const otherTexts = { licence: texts.otherLicence, vehicle: texts.otherVehicle };

function showCharges(direction?: Direction): void {
  const { govPaymentType = 'govPaymentTypeGIBDD' } = road.state.flowData;
  const kinds = govPaymentType === 'govPaymentTypeGIBDD' ? (['licence', 'vehicle'] as const) : [];
  const view = {
    title: governmentTexts[govPaymentType],
    charges: found().charges.map((charge) => ({
      ...charge,
      day: dayLabel(charge.date),
      sum: showMoney(charge.amount, charge.currency),
    })),
    remembered: kinds
      .filter((kind) => rememberedNumbers(kind).length > 1)
      .map((kind) => ({ kind, label: otherTexts[kind] })),
  };
  showSteps(page, renderList(view), direction);
}

const names = { licence: 'drivingLicence', vehicle: 'carCertificateNumber' } as const;

/** Takes one of the earlier numbers: into its field or, from the list, into a search of its own. */
export function chooseRemembered({ dataset }: HTMLElement): void {
  const kind = dataset['stored'] as Remembered;
  const field = fieldWithId(dataset['into'] ?? '');
  const options = rememberedNumbers(kind).map((value) => ({ value, label: value }));
  if (options.length === 0) return;
  showOptions({
    title: texts.usedBefore,
    options,
    chosen: field?.value ?? found().search[names[kind]],
    take({ value }) {
      if (!field) return void search({ [names[kind]]: value });
      field.value = value;
      watchNumbers();
    },
  });
}

export function payCharge({ dataset }: HTMLElement): void {
  const charge = found().charges.find(({ ordinanceNumber }) => ordinanceNumber === dataset['ordinance']);
  if (charge?.ordinanceNumber) showForm(charge, steps.charges);
  else showRefusal({ errorMsg: texts.findByNumber });
}

function payByNumber(ordinanceNumber: string): void {
  const isPaid = KT.paidFinesTaxesList.includes(ordinanceNumber);
  if (ordinanceNumber && !isPaid) return showForm({ ordinanceNumber }, steps.finesSetUp);
  showRefusal({ errorMsg: isPaid ? texts.isPaid : texts.onlyByNumber });
}

/** The form by which it is paid. It leads back to where the charge was chosen, or its number entered. */
function showForm(charge: Charge, back: typeof steps.charges | typeof steps.finesSetUp): void {
  const { flow, flowData } = road.state;
  flowData.template = undefined;
  const isListed = back === steps.charges;
  const step = {
    ...bankStep(screen, 'chargeForm', {
      ordinanceNumber: charge.ordinanceNumber,
      gosuslugiFlag: true,
      gosuslugiOthersFlag: isListed,
      gosuslugiUinFlag: !isListed,
      adhocFlow: true,
    }),
    follows: found().step,
  };
  flowData.formStep = step;
  void follow(flow.ask({ ...step, viewmode: 'popup' }), ({ fieldType }) =>
    showEntry({
      title: texts.payCharge,
      charge,
      fieldType: chargeFields(charge, describedIn(fieldType)),
      back,
    }),
  );
}
