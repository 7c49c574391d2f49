/** Money comes from another bank into one of the customer's accounts here. */
import type { FlowReply } from '#base/flow';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { clearText, fieldWithId } from '#legacy/runtime/fields/field';
import { accountOptions, offerAccounts } from '#legacy/runtime/pickers/options';
import type { Account } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { paymentTexts } from '../shared/texts';
import renderCollect from './collect.hbs';
import { inPlace, page, road } from './road';
import { texts } from './texts';

interface Collection extends FlowReply {
  readonly source?: Account & { readonly bankName?: string };
  readonly destination?: Account;
  readonly amount?: string;
  readonly referenceNo?: string;
}

const currency = () => KT.getMoneyFormat().currency;

export function draweeMakeNewTransactionClick(): void {
  const { accounts = [] } = road.state.details ?? {};
  showSteps(page, renderCollect({ currency: currency() }));
  offerAccounts('destuuid', accounts);
}

const factsOf = ({ source = {}, destination, amount, referenceNo }: Collection) => [
  { label: paymentTexts.amount, value: showMoney(amount) },
  { label: paymentTexts.from, value: `${source.accountName ?? ''}, ${source.bankName ?? ''}` },
  { label: paymentTexts.to, value: destination && accountOptions([destination])[0]?.label },
  { label: paymentTexts.reference, value: referenceNo },
];

export function collect(): Promise<void> {
  const { flow, details } = road.state;
  const into = fieldWithId('destuuid');
  const asking = flow.ask({
    ...inPlace,
    event: 'setUpTransfer',
    fields: {
      accountUUID: details?.accountLevelDetails?.accountUUID,
      destuuid: into && clearText(into),
      AMOUNT: amountIn('AMOUNT'),
    },
  });
  return follow(asking, (review: Collection) =>
    askToAuthorise({
      page,
      flow,
      title: paymentTexts.review,
      back: 'drawee-toCollect',
      action: texts.collect,
      facts: factsOf(review),
      asks: ['password'],
      submission: {
        ...inPlace,
        event: 'authorize',
        whereToLook: paymentTexts.whereToLook,
      },
      done: showDone,
    }),
  );
}

/** What the customer has entered and confirmed gives way to the result, so no tap sends it again. */
function showDone(reply: Collection): void {
  showResult(page, {
    id: 'draweeDone',
    text: texts.onItsWay,
    facts: factsOf(reply),
    button: 'draweeCollectDone',
  });
}
