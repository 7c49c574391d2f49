/** Money comes from another bank into one of the customer's accounts here. */
import type { StepReply } from '#bank/calls';
import { joined } from '#base/text';
import type { BankAmount } from '#base/money';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { textIn } from '#legacy/runtime/fields/field';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { offerAccounts } from '#legacy/runtime/pickers/options';
import { type Account, labelOf } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { showResult } from '#legacy/runtime/steps/result';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { paymentTexts } from '../shared/texts';
import renderCollect from './collect.hbs';
import { inPlace, openId, page, road, screen } from './road';
import { texts } from './texts';

type Told = StepReply<typeof screen, 'authorize'>;
/**
 * Source and destination differ here: the source stays as the bank tells it, while the destination
 * becomes one of the customer's own accounts, so that labelOf can name it.
 */
type Collection = Omit<Told, 'amount' | 'destination'> & {
  readonly amount?: BankAmount;
  readonly destination?: Account;
};

const currency = () => KT.getMoneyFormat().currency;

/**
 * Offers the accounts that draweeListClick has put on the road, so the details of a drawee have to
 * be opened first.
 */
export function draweeMakeNewTransactionClick(): void {
  const { accounts } = road.state;
  showSteps(page, renderCollect({ currency: currency() }));
  offerAccounts('destuuid', accounts);
}

/**
 * The source may be missing altogether, hence the empty default. The amount is shown without a
 * currency of its own.
 */
const factsOf = ({ source = {}, destination, amount, referenceNo }: Collection) => [
  { label: paymentTexts.amount, value: showMoney(amount) },
  { label: paymentTexts.from, value: joined(', ', source.accountName, source.bankName) },
  { label: paymentTexts.to, value: labelOf(destination) },
  { label: paymentTexts.reference, value: referenceNo },
];

/**
 * Asks the bank to set up the transfer, then has the customer authorise it. Flow, opened drawee
 * and accounts are taken from the road once, at the start, so the callbacks work with the same
 * ones.
 */
export function collect(): Promise<void> {
  const { flow, opened, accounts } = road.state;
  const [destuuid, AMOUNT] = [textIn('destuuid'), amountIn('AMOUNT')];
  // Without an amount nothing is sent and the form stays as it is. The promise still resolves, so
  // a caller can't tell this from a transfer that was set up.
  if (!AMOUNT) return Promise.resolve();
  // What the bank doesn't repeat is as he has entered it.
  const entered = {
    source: { accountName: opened?.name, bankName: opened?.note },
    destination: accounts.find(({ accountId }) => accountId === destuuid),
    amount: AMOUNT,
  };
  const step = bankStep(screen, 'setUpTransfer', { accountUUID: openId(), destuuid, AMOUNT });
  return follow(flow.ask({ ...step, ...inPlace }), (reply) => {
    // The source is merged by itself, because a plain spread would replace it whole. If he opened
    // { accountName: 'Savings', bankName: 'Fernhill Bank' } and the reply's source has only a
    // bankName, the account name stays. A reply without a source changes nothing in it.
    const review = { ...entered, ...reply, source: { ...entered.source, ...reply.source } };
    askToAuthorise({
      page,
      flow,
      back: 'drawee-toCollect',
      action: texts.collect,
      facts: factsOf(review),
      asks: ['password'],
      submission: { ...bankStep(screen, 'authorize', {}), whereToLook: paymentTexts.whereToLook },
      // Merged in the same two levels, over the review and not over the entries, so what the first
      // reply said is kept too.
      done: (done) => showDone({ ...review, ...done, source: { ...review.source, ...done.source } }),
    });
  });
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
