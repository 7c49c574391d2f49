/** By which numbers the customer looks for what the state wants from him, or from somebody for whom he pays. */
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { clearField, fieldWithId, textIn } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { elementWithId } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import { numberField } from '../numbers';
import { type GovernmentPayment, page, road, steps } from '../road';
import { texts } from '../texts';
import { governmentTexts } from './kinds';
import { rememberedNumbers } from './remembered';
import renderSetUp from './set-up.hbs';

const next = 'pntt-tempCreateGosusSetup-next';

/**
 * No longest is given, so numberField takes 10 as both the lower and the upper bound.
 */
const paper = { shortest: 10, hasLetters: true, help: texts.helpPaper };
const uin = { label: texts.chargeNumber, shortest: 20, longest: 25, help: texts.helpChargeNumber };

/** The fields, by how the bank knows them. */
const searches = {
  govPaymentTypeGIBDD: {
    text: texts.findFines,
    clearId: 'pntt-taxesSetUp-clear',
    fields: {
      drivingLicence: {
        ...numberField({ id: 'pntt-DrivLicence', label: texts.licence, ...paper }),
        kind: 'licence',
        arrow: 'drivLicenceArrow',
      },
      carCertificateNumber: {
        ...numberField({ id: 'pntt-carRegNumber', label: texts.vehicle, ...paper }),
        kind: 'vehicle',
        arrow: 'carRegArrow',
      },
      UIN: numberField({ id: 'pntt-uinNumber', ...uin }),
    },
  },
  govPaymentTypeTaxes: {
    text: texts.findTaxes,
    clearId: 'pntt-finesList-clear',
    fields: {
      INN: numberField({ id: 'pntt-tax-inn', label: texts.taxpayer, shortest: 12 }),
      UIN: numberField({ id: 'pntt-taxes-uinNumber', ...uin }),
    },
  },
} as const;

/**
 * Until a kind is chosen, the fines count as chosen. charges.ts falls back to the same kind, so
 * the fields read here fit the search made there.
 */
const currentSearch = () => searches[road.state.flowData.govPaymentType ?? 'govPaymentTypeGIBDD'];

/**
 * A field that is not on the page is left out, so this may be empty.
 */
const fieldsNow = () => Object.values(currentSearch().fields).flatMap(({ id }) => fieldWithId(id) ?? []);

export function showFinesSetUp(govPaymentType: GovernmentPayment, direction?: Direction): void {
  // Has to be set before the customer types: watchNumbers and enteredNumbers pick their fields by
  // it.
  road.state.flowData.govPaymentType = govPaymentType;
  SiteCatalystAPI.govPaymentType = governmentTexts[govPaymentType];
  // Clears the tags also when the visit ends without leaveFines.
  road.scope.onEnd(forgetTags);
  const { text, clearId, fields } = searches[govPaymentType];
  const view = {
    title: governmentTexts[govPaymentType],
    text,
    clearId,
    isTaxes: govPaymentType === 'govPaymentTypeTaxes',
    fields: Object.values(fields).map((field) => ({
      ...field,
      isRemembered: 'kind' in field && rememberedNumbers(field.kind).length > 0,
    })),
  };
  showSteps(page, renderSetUp(view), direction);
}

/** What the customer does next has nothing to do with the state. */
export function leaveFines(): void {
  // Without a kind, toFinesSetUp in pages.ts no longer draws this step anew.
  road.state.flowData.govPaymentType = undefined;
  forgetTags();
}

const forgetTags = () => Object.assign(SiteCatalystAPI, { govPaymentType: '', gosusCheckMode: '' });

/** Any one of the numbers will do. */
export function watchNumbers(): void {
  const fields = fieldsNow();
  // Also true when none of the fields is on the page; the clear button is hidden then.
  const isEmpty = fields.every(({ value }) => !value);
  // While all are empty, each is required. Once one is filled, only the filled ones are: with a
  // licence typed and the other two empty, the licence alone stays required.
  for (const field of fields) field.required = isEmpty || field.value !== '';
  document.getElementById(currentSearch().clearId)?.toggleAttribute('hidden', isEmpty);
  enableDisableContinueBtn(steps.finesSetUp, next);
}

export function clearNumbers(): void {
  for (const field of fieldsNow()) {
    clearField(field);
    commonValidatorRemove(field.id);
  }
  const forOthers = elementWithId('payForOthers', HTMLInputElement);
  if (forOthers) forOthers.checked = false;
  // Changing a value or a tick from code fires no input event, so the required flags and the clear
  // button have to be brought up to date here.
  watchNumbers();
}

/** What the bank looks for. */
export function enteredNumbers(): Readonly<Record<string, string>> {
  // Keyed by the names the bank uses, not by the field ids. For taxes the keys are INN, UIN and
  // payForOthers.
  const numbers = Object.entries(currentSearch().fields).map(([name, { id }]) => [name, textIn(id)] as const);
  const isForOthers = elementWithId('payForOthers', HTMLInputElement)?.checked;
  // A box that is unticked or not on the page gives an empty string, so the key is there in either
  // case.
  return { ...Object.fromEntries(numbers), payForOthers: isForOthers ? 'payForOthers' : '' };
}
