/** What the loan is insured against, if the customer wants that. */
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { elementWithId } from '#legacy/toolkit/elements';
import { fieldOf, optionsOf, page, percent, road } from './flow';
import renderInsurance from './insurance.hbs';
import { takeInsurance } from './set-up';
import { texts } from './texts';

const consent = 'UvroInsOptTnCCheck';

export function callToSelectInsuranceOption(): void {
  SiteCatalystAPI.uvroInsOptpageheader = texts.insurance;
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.uvroSelectInsuranceScreen);
  // A card whose set-up has no such field gives no terms and no options, and the step then asks
  // for no consent.
  const terms = fieldOf('INSURANCE')?.terms ?? [];
  const { insurance } = road.state;
  const options = optionsOf('INSURANCE').map((one) => ({
    ...one,
    price: percent(one.price),
    isChosen: insurance.includes(one.value),
  }));
  showSteps(page, renderInsurance({ options, terms, consent: terms.length > 0 && consent }));
  // Whoever has chosen one has accepted the terms.
  const accepted = elementWithId(consent, HTMLInputElement);
  // The box exists only where there are terms. It is ticked from the covers taken earlier, so
  // coming back doesn't ask for consent again.
  if (accepted) accepted.checked = insurance.length > 0;
  // Ticks set by code raise no event. This one bubbles up to the listeners, so that the button is
  // judged for the covers already chosen as well.
  document.querySelector('.insOptTrans')?.dispatchEvent(new Event('input', { bubbles: true }));
}

const chosen = () =>
  Array.from(document.querySelectorAll<HTMLInputElement>('.insOptTrans :checked'), ({ value }) => value);

/** Runs after the step's own rule, which knows of the terms only. */
export function enableInsSelectionNext(): void {
  const next = elementWithId('uvroInsuranceOptNext', HTMLButtonElement);
  // It only ever locks the button; unlocking is left to the step's own rule. With the terms
  // accepted and no cover ticked, the button stays locked.
  if (next && chosen().length === 0) next.disabled = true;
}

export const uvroInsuranceOptNextClick = (): void => takeInsurance(chosen());
