/** Money from one of the customer's accounts for his investments. */
import '#legacy/runtime/steps/steps';
import './investment-set-up.css';
import type { StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';
import { accountLabel } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney, zeroAmount } from '#legacy/runtime/fields/amounts';
import { clearField, textIn } from '#legacy/runtime/fields/field';
import { FormFlow, type FlowOutcome, bankStep } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { offerAccounts, offerPayers } from '#legacy/runtime/pickers/options';
import { type Account, accountBy } from '#legacy/runtime/profile/profile';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { showResult } from '#legacy/runtime/steps/result';
import { follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { begin, needing, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { cashAccounts, investmentAccounts } from '../shared/accounts';
import renderReview from './review.hbs';
import renderSetUp from './set-up.hbs';
import { texts } from './texts';

const page = 'kettro-investments-setup';
const screen = 'investmentsSetup/ktro_investments_setup';

interface Order {
  readonly from: string;
  readonly into: string;
  readonly amount: BankAmount;
}

/**
 * What the steps of one visit share: review() leaves the order here, and confirm() picks it up.
 */
interface Visit {
  readonly flow: FormFlow<'investmentsSetup'>;
  /** As the customer has reviewed it. */
  order?: Order;
}

const road = new Road<Visit>([page], (scope) => ({ flow: new FormFlow('investmentsSetup', scope) }));

/** From the details of an account, if one is given. */
export function open(account?: Account): void {
  // Ends the visit before this one ahead of any use of road.state, so that its order isn't carried
  // into the new form.
  road.end();
  const start = bankStep(screen, '', {});
  const asking = road.state.flow.ask({ ...start, viewmode: 'page', isOpening: true });
  // The form is drawn only once the accounts and investments are there. The lines below need that
  // order: showSteps has to draw the fields before the amount can be found and the pickers filled.
  void begin(needing(withOwn(asking), 'accounts', 'investments'), ({ accounts, investments }) => {
    browserFunc.setHashValue('investmentsSetup');
    showSteps(page, renderSetUp({ fields: fields() }));
    const amount = elementWithId('invAmount', HTMLInputElement);
    if (amount) amount.placeholder = zeroAmount();
    // The same id goes to both pickers, since the customer may have come from the account that
    // pays or from the investment.
    offerPayers('invFrom', accounts, { chosen: account?.accountId });
    offerAccounts('invInto', investments, { chosen: account?.accountId });
  });
}

/**
 * Ids that the profile doesn't know drop out, and the others keep their order: of "a", "x" and
 * "b", with "x" unknown, a and b remain.
 */
const known = (ids: readonly string[]) => ids.flatMap((id) => accountBy(id) ?? []);

/** A list that the reply doesn't have is the profile's. */
async function withOwn(
  asking: Promise<FlowOutcome<StepReply<typeof screen, ''>>>,
): Promise<FlowOutcome<Record<'accounts' | 'investments', readonly Account[]>>> {
  const outcome = await asking;
  // A call that didn't succeed passes through as it is, for begin() to deal with.
  if (outcome.kind !== 'done') return outcome;
  const { accounts, investments } = outcome.reply;
  // Only a missing list falls back on the profile. An empty one is still a list, so it stays empty
  // and offers nothing.
  const reply = {
    accounts: accounts ? known(accounts) : cashAccounts(),
    investments: investments ? known(investments) : investmentAccounts(),
  };
  return { ...outcome, reply };
}

const fields = (): readonly object[] => [
  { id: 'invFrom', label: texts.from, isPicker: true },
  { id: 'invInto', label: texts.into, isPicker: true },
  {
    id: 'invAmount',
    label: texts.amount,
    isAmount: true,
    sign: KT.getMoneyFormat().currency,
    input: { 'data-error': texts.checkAmount },
  },
];

/** Who leaves a zero behind has entered nothing. */
function amountBlur(field: HTMLElement): void {
  // "0.00" counts as 0 and is cleared, which lets the placeholder with the zero amount show again.
  if (field instanceof HTMLInputElement && Number(amountIn(field.id)) === 0) clearField(field);
}

/**
 * Serves both the review and the result, so the customer sees the same three facts before and
 * after he confirms.
 */
const factsOf = ({ from, into, amount }: Order) => [
  { label: texts.amount, value: showMoney(amount) },
  { label: texts.from, value: accountLabel(accountBy(from)) },
  { label: texts.into, value: accountLabel(accountBy(into)) },
];

function review(): void {
  const invAmount = amountIn('invAmount');
  // Without an amount the bank isn't asked and the form stays as it is.
  if (!invAmount) return;
  // Read before the call, as these values also fill the gaps in the reply. If it names only the
  // amount, both accounts are the ones chosen here.
  const [invFrom, invInto] = [textIn('invFrom'), textIn('invInto')];
  const entered = { invFrom, invInto, invAmount };
  const step = bankStep('investmentsSetup/ktro_investments_review', 'continue', entered);
  // What the bank doesn't repeat is as he has entered it.
  void follow(road.state.flow.ask(step), ({ from = invFrom, into = invInto, amount = invAmount }) => {
    const order = { from, into, amount };
    // Kept before the review is drawn, because confirm() does nothing without an order.
    road.state.order = order;
    showSteps(page, renderReview({ facts: factsOf(order) }));
  });
}

function confirm(): void {
  const { flow, order } = road.state;
  // There is nothing to confirm until a review has been answered in this visit.
  if (!order) return;
  // Carries no fields: the accounts and the amount went to the bank with the review step.
  const step = bankStep('investmentsSetup/ktro_investments_confirm', 'confirm', {});
  const done = ({ referenceNo }: { readonly referenceNo?: string }) => {
    // The facts come from the reviewed order, and the bank's reply adds only the reference.
    showResult(page, {
      id: 'invDone',
      text: texts.added,
      facts: [...factsOf(order), { label: texts.reference, value: referenceNo }],
      button: 'invDoneBtn',
    });
  };
  // Goes through submit(), unlike the opening and the review, which only ask. The text says where
  // to look, should the customer need to check on the order.
  const sending = flow.submit({ ...step, whereToLook: texts.whereToLook });
  // A refusal is handled with invSetup, the step with the form, which is also where the back
  // button leads.
  void follow(sending, done, refuseReviewed(flow, 'invSetup'));
}

// Bound to the document once, when this module loads, so the handlers also reach steps that
// showSteps draws later.
bind(document, {
  'focusout #invAmount': amountBlur,
  'tap #invSetupContinue': review,
  'tap .inv-back': () => goToStep('invSetup', 'reverse'),
  'tap #invConfirm': confirm,
  'tap .inv-leave, #invDoneBtn': returnToAccounts,
});
