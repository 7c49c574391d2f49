/*
 * Adds an account at another bank. The form is drawn from the fields that the bank described, or
 * from the usual ones; its entries go to the bank to be verified and are shown back as facts; the
 * confirmation then leads to the renewed list. The confirming call names no fields itself, so it
 * has to come after the verifying one on the flow that the road holds.
 */
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import {
  describedFacts,
  describedIn,
  enteredFacts,
  showDescribedFields,
} from '#legacy/runtime/forms/described-fields';
import { follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { offerBanks } from '../shared/bank-search';
import renderAdd from './add.hbs';
import { showRenewed } from './details';
import { form, inPlace, page, road, screen } from './road';
import { texts } from './texts';
import renderVerification from './verification.hbs';

/** Without these no account at another bank can be found. */
const usualFields = [{ fieldKey: 'SORTCODE' }, { fieldKey: 'ACCOUNTNUMBER' }];

export function draweeAddBtnClick(): void {
  showSteps(page, renderAdd({}));
  const { fields } = road.state;
  // The fields on the road start empty and are filled by showDrawees, already in described form.
  // The usual ones have yet to go through describedIn.
  showDescribedFields('draweeFields', fields.length > 0 ? fields : describedIn(usualFields));
  offerBanks('SORTCODE', (entered) =>
    road.state.flow.ask({ ...bankStep(screen, 'bankSearch', entered), ...inPlace }),
  );
}

/** What the customer has entered, as the bank understands it. */
export function verifyDrawee(): Promise<void> {
  const step = bankStep(screen, 'verify', Object.fromEntries(fieldsOfForms(form)));
  return follow(road.state.flow.ask({ ...step, ...inPlace }), ({ fieldType }) => {
    // Without fieldType in the reply, the facts are read back from the form on the page, before
    // the verification step is drawn.
    const facts = fieldType ? describedFacts(describedIn(fieldType)) : enteredFacts('draweeFields');
    showSteps(page, renderVerification({ facts }));
  });
}

export function confirmDrawee(): Promise<void> {
  const step = bankStep(screen, 'confirm', {});
  const { whereToLook } = texts;
  const { flow } = road.state;
  return follow(
    flow.submit({ ...step, ...inPlace, whereToLook }),
    showRenewed,
    refuseReviewed(flow, 'draweeAdd'),
  );
}
