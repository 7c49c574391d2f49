import type { FlowReply } from '#base/flow';
import type { DescribedField } from '#base/described-field';
import { fieldsOfForms } from '#legacy/runtime/flow/sent-forms';
import { describedFacts, showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { offerBanks, searchBy } from '../shared/bank-search';
import renderAdd from './add.hbs';
import { showDrawees } from './details';
import { form, inPlace, page, road } from './road';
import { texts } from './texts';
import renderVerification from './verification.hbs';

export function draweeAddBtnClick(): void {
  showSteps(page, renderAdd({}));
  showDescribedFields('draweeFields', road.state.list?.fieldType ?? []);
  offerBanks('SORTCODE', searchBy(road.state.flow));
}

/** What the customer has entered, as the bank understands it. */
export const verifyDrawee = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      ...inPlace,
      event: 'verify',
      fields: fieldsOfForms(form),
    }),
    ({ fieldType = [] }: FlowReply & { readonly fieldType?: readonly DescribedField[] }) =>
      showSteps(page, renderVerification({ facts: describedFacts(fieldType) })),
  );

export const confirmDrawee = (): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...inPlace,
      event: 'confirm',
      whereToLook: texts.whereToLook,
    }),
    (reply) => showDrawees(reply, 'reverse'),
  );
