/** Payments that are still to come. Each can be looked at, changed and deleted. */
import '#legacy/runtime/steps/steps';
import type { EntryOf, StepReply } from '#bank/calls';
import { readDecimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayIn } from '#legacy/runtime/fields/dates';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { browserFunc } from '#legacy/runtime/page/address';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { accountBy, currencyIn, isCard, labelOf } from '#legacy/runtime/profile/profile';
import { type Transaction, transactionDay, transactionView } from '#legacy/runtime/profile/transaction-list';
import { follow, lookAgain } from '#legacy/runtime/steps/send';
import type { Fact } from '#legacy/runtime/steps/result';
import { begin, showSteps, telling } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import { paymentTexts } from '../shared/texts';
import renderDetails from './details.hbs';
import renderList from './list.hbs';
import './scheduled.css';
import { texts } from './texts';

const name = 'viewScheduled/ktro_common_noForm';

type List = StepReply<typeof name, 'viewScheduled'>;
type Listed = List['transactions'];

type Planned = Transaction &
  Pick<EntryOf<Listed>, 'source' | 'recurrence' | 'canChange' | 'canDelete' | 'coverEndsOn' | 'cardId'>;

/** What the bank doesn't name is planned all the same, but can't be changed here. */
const plannedIn = (listed: Listed = []): readonly Planned[] =>
  listed.map(({ refNo = '', tranDesc = '', tranAmt, tranCurrency = '', ...planned }) => ({
    refNo,
    canChange: true,
    canDelete: true,
    ...planned,
    tranDesc,
    tranCurrency,
    tranAmt: readDecimal(tranAmt) ?? '',
  }));

const page = 'kettro-viewScheduled';

interface State {
  readonly flow: FormFlow<'viewScheduled'>;
  /** The account whose payments show. Without one it is all. */
  uuidfield?: string;
  /**
   * Kept in the order in which the list shows them, because a tapped row is found again by its
   * position.
   */
  transactions: readonly Planned[];
  /** The one that is open. */
  shown?: Planned;
}

const road = new Road<State>([page], (scope) => ({
  flow: new FormFlow('viewScheduled', scope),
  transactions: [],
}));

/**
 * Opens the planned payments of one account, or of all if no id is given. With a `refNo` it goes
 * straight on to that payment.
 */
export function open(accountId?: string, refNo?: string): Promise<void> {
  // The earlier visit has to end before the account is noted, or the account would be noted in the
  // state that is being left.
  road.end();
  road.state.uuidfield = accountId;
  const step = bankStep(name, 'viewScheduled', { uuidfield: accountId, triggerPoint: 'pnt' });
  return begin(
    telling(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), 'transactions'),
    (reply) => {
      browserFunc.setHashValue('viewscheduled');
      vsCallBack(reply);
      // Looks in the list that `vsCallBack` has just stored, so it must come after it. If the
      // number isn't found, `showDetails` does nothing and the list stays in view.
      if (refNo) showDetails(road.state.transactions.find((one) => one.refNo === refNo));
    },
  );
}

/**
 * A reply without transactions counts as an empty list.
 */
function vsCallBack({ transactions }: List): void {
  road.state.transactions = plannedIn(transactions);
  showList();
}

const accountLookedAt = () => accountBy(road.state.uuidfield ?? '');

function showList({ news, direction }: { news?: string; direction?: Direction } = {}): void {
  // Those of several accounts are in several currencies.
  const own = currencyIn(accountLookedAt());
  // The position takes the place of the bank's number, which may be empty and then couldn't tell
  // one row from another. The third row carries "2", and a tap on it opens `transactions[2]`. It
  // stands after the spread so that it wins.
  const rows = road.state.transactions.map((one, at) => ({
    ...transactionView(one, undefined, own),
    refNo: String(at),
  }));
  showSteps(page, renderList({ news, rows }), direction);
}

/**
 * Wrapped, because the tapped element is handed to the handler, and `showList` would take it for
 * its options.
 */
const backToTransList = () => showList({ direction: 'reverse' });

/**
 * Drops the sign, so "-250.00" shows as 250.00; the direction can be seen from who pays whom.
 */
const amountOf = ({ tranAmt, tranCurrency }: Planned) => showMoney(tranAmt.replace('-', ''), tranCurrency);

/**
 * An empty `recurrence` means that the payment is made once; a missing one means that the bank
 * hasn't said, and the value stays undefined.
 */
function factsOf({ tranAmt, counterpart, source, trnPostDate, recurrence }: Planned): readonly Fact[] {
  // The sign tells the direction: "-250.00" goes from `source` to the counterpart, "250.00" from
  // the counterpart to the account looked at.
  const isOut = tranAmt.startsWith('-');
  return [
    { label: paymentTexts.from, value: isOut ? source : counterpart },
    // Money comes in only where the payments of one account show.
    { label: paymentTexts.to, value: isOut ? counterpart : labelOf(accountLookedAt()) },
    { label: texts.nextOn, value: transactionDay(trnPostDate) },
    { label: texts.repeats, value: recurrence === '' ? texts.once : recurrence },
  ];
}

function showDetails(found?: Planned): void {
  if (!found) return;
  // The card looked at is only the fallback: `found` is spread last, so a `cardId` of its own goes
  // before it.
  const planned: Planned = { cardId: isCard(accountLookedAt()) ? road.state.uuidfield : undefined, ...found };
  // Changing, deleting and the instalment plans all work on this copy, `cardId` included, so it
  // has to be stored whenever details are shown.
  road.state.shown = planned;
  const { refNo, tranDesc: title, canChange, canDelete, cardId } = planned;
  const [amount, facts] = [amountOf(planned), factsOf(planned)];
  const whyFixed = canDelete ? texts.onlyDelete : texts.neither;
  // Without a number the bank couldn't be told which payment is meant, so neither deed is offered,
  // just a note. With one, the note appears only if the payment can't be changed, and says whether
  // it can still be deleted.
  const deeds = refNo
    ? { canChange, canDelete, note: canChange ? undefined : whyFixed }
    : { note: commonTexts.notPossibleHere };
  showSteps(page, renderDetails({ title, amount, facts, cardId, ...deeds }));
}

function callEditPNT(): void {
  const { shown } = road.state;
  if (!shown) return;
  const what = { label: shown.tranDesc, value: amountOf(shown) };
  // `isRepeated` has three answers: undefined where the bank hasn't said, false for an empty
  // `recurrence`, true for any other text. The facts are passed along as they showed here.
  KT.pnt.editScheduled({
    levelThreeReferenceNo: shown.refNo,
    known: [what, ...factsOf(shown)],
    isRepeated: shown.recurrence === undefined ? undefined : shown.recurrence !== '',
    plannedFor: dayIn(shown.trnPostDate),
  });
}

/** Where the bank doesn't say whether it repeats, there may be more to lose than one payment. */
const whatEnds = (recurrence?: string): string => {
  // Has to be asked first: undefined is as falsy as an empty text, and would otherwise be
  // announced as a single payment.
  if (recurrence === undefined) return texts.deleteAny;
  return recurrence ? texts.deleteSeries : texts.deleteText;
};

function callDeletePNT(): void {
  const { shown } = road.state;
  if (!shown) return;
  const { tranDesc: what, trnPostDate, recurrence, coverEndsOn } = shown;
  const day = transactionDay(trnPostDate);
  showPopup({
    popupid: 'deleteScheduledPopup',
    heading: texts.deletePlanned,
    content: joined(
      ' ',
      fillIn(whatEnds(recurrence), { what, amount: amountOf(shown), day }),
      coverEndsOn && fillIn(texts.coverEnds, { day: transactionDay(coverEndsOn) }),
    ),
    leftLabel: commonTexts.cancel,
    rightLabel: KT.getDeleteConfirmLabel() ?? commonTexts.yes,
    // `shown` is the payment that the question named, held since the popup was opened. The popup
    // is closed before the request goes out.
    rightBtnFunc: () => cancelPopup(() => void remove(shown)),
  });
}

function remove({ refNo, tranDesc: what }: Planned): Promise<void> {
  // The account is read before the request, so that the last argument of `follow` can open the
  // same list anew.
  const { flow, uuidfield } = road.state;
  const step = bankStep(name, 'deleteScheduled', { uuidfield, levelThreeReferenceNo: refNo });
  const { whereToLookPlanned: whereToLook } = paymentTexts;
  return follow(
    flow.submit({ ...step, viewmode: 'popup', whereToLook, isWhole: true }),
    ({ transactions }) => {
      const others = road.state.transactions.filter((one) => one.refNo !== refNo);
      // A list in the reply replaces the old one, even when it is empty. Without one the deleted
      // payment is taken out here: of 11, 12 and 13, deleting 12 leaves 11 and 13.
      road.state.transactions = transactions ? plannedIn(transactions) : others;
      showList({ news: fillIn(texts.deleted, { what }) });
    },
    lookAgain(() => open(uuidfield)),
  );
}

/** The instalment plans of the card, or a new one. */
const openPlans = (deed: 'viewEqualPayment' | 'configurePayment') => () => {
  // Read at the tap and not when the handler is made, since no payment is open yet at that time.
  const { cardId } = road.state.shown ?? {};
  if (cardId) withFamily('eppFlow', (eppFlow) => eppFlow[deed](cardId));
};

// Bound to the document once, when the module loads, because the elements named here are drawn
// later and drawn anew with their steps.
bind(document, {
  'tap .vs-leave': returnToAccounts,
  'tap #vs-list [data-transaction]': ({ dataset }) =>
    showDetails(road.state.transactions[Number(dataset['transaction'])]),
  'tap .vsL3-view-back': backToTransList,
  'tap #vs-edit-transaction': callEditPNT,
  'tap #vs-delete-transaction': callDeletePNT,
  'tap #equalPayPlan': openPlans('viewEqualPayment'),
  'tap #conEqPayPlan': openPlans('configurePayment'),
});
