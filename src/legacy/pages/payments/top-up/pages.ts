/** Credit for mobile phones. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import type { DescribedField } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { showDescribedFields } from '#legacy/runtime/forms/described-fields';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import '#legacy/runtime/navigation/title-menu';
import { browserFunc } from '#legacy/runtime/page/address';
import type { Account } from '#legacy/runtime/profile/profile';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { begin, showEnd } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { stopPayment } from '../shared/stops';
import { paymentTexts } from '../shared/texts';
import renderDone from './done.hbs';
import { page, road, type SetUp, setUpStep } from './road';
import { showSetUp, topUpData } from './set-up';
import { texts } from './texts';
import './top-up.css';

interface Money {
  readonly amount: string;
  readonly currency: string;
}

/** What the bank says of a top-up, before and after it. */
interface Review extends FlowReply {
  readonly source?: Account;
  readonly phone?: string;
  readonly operator?: string;
  readonly credit?: Money;
  /** Where the account is in another currency. */
  readonly debit?: Money;
  readonly exchangeRate?: string;
  /** Who is told of it. */
  readonly email?: string;
  /** What the bank has to know to save the phone. Nothing where it is saved already. */
  readonly fieldType?: readonly DescribedField[];
  readonly asks?: readonly 'pin'[];
  readonly referenceNo?: string;
}

/** Each top-up has a flow of its own. */
export function open(): void {
  road.end();
  const start = {
    event: 'initMtu',
    viewmode: 'page',
    screenName: 'ktro_common_noForm',
    expects: 'mtuSetup',
  } as const;
  void begin(road.state.flow.ask(start), (reply: SetUp) => {
    browserFunc.setHashValue('MobileTopUp');
    showSetUp(reply);
  });
}

const money = (sum?: Money) => sum && showMoney(sum.amount, sum.currency);

function factsOf({ source = {}, ...review }: Review) {
  const rows: readonly (readonly [string, string | undefined])[] = [
    [paymentTexts.amount, money(review.credit)],
    [texts.phone, review.phone],
    [texts.operator, review.operator],
    [paymentTexts.from, `${source.accountName ?? ''} ${source.accountNumber ?? ''}`],
    [paymentTexts.exchangeRate, review.exchangeRate],
    [texts.leavesAccount, money(review.debit)],
    [texts.email, review.email],
    [paymentTexts.reference, review.referenceNo],
  ];
  return rows.flatMap(([label, value]) => (value ? [{ label, value }] : []));
}

/** The bank says what it costs, in the account's currency. */
const FXRate = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      event: 'getFxRate',
      fields: topUpData(),
      viewmode: 'popup',
      screenName: 'ktro_mbtpup_confirmation',
      expects: 'mtuVerify',
    }),
    verify,
  );

const verify = (review: Review): void =>
  askToAuthorise({
    page,
    flow: road.state.flow,
    title: paymentTexts.review,
    back: 'mtu-back',
    action: paymentTexts.pay,
    facts: factsOf(review),
    asks: review.asks,
    submission: {
      event: 'confirm',
      viewmode: 'popup',
      screenName: 'ktro_mbtpup_confirm',
      expects: 'mtuConfirm',
      whereToLook: paymentTexts.whereToLook,
    },
    done: showResult,
    refuse: (refusal) => stopPayment(refusal, { step: setUpStep, clear: open }),
  });

/** It takes the place of all that was entered. */
function showResult(review: Review): void {
  const { fieldType = [] } = review;
  showEnd(page, renderDone({ facts: factsOf(review), canSave: fieldType.length > 0 }));
  showDescribedFields('mtu-save-fields', fieldType);
}

function callAdhocAddPayee(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.MobileTopUpAdhocPayeeAdd);
  goToStep('mtuAdhocTopUpDiv');
}

function addAdhocPayee(): void {
  const saving = road.state.flow.submit({
    event: 'saveOneTimePayee',
    fields: { isNameEdited: 'true', PAYEENAMEmtu: fieldWithId('PAYEENAMEmtu')?.value },
    viewmode: 'popup',
    screenName: 'ktro_mbtpup_saveOneTimePayee',
    expects: 'mtuPayeeSaved',
    whereToLook: paymentTexts.whereToLookPayee,
  });
  void follow(saving, () => {
    goToStep('mtuConfirm', 'reverse');
    document.getElementById('mtu-save')?.remove();
    document.getElementById('mtu-outcome')?.replaceChildren(texts.saved);
  });
}

bind(document, {
  'tap .mtu-leave, #mtu-done': returnToAccounts,
  'tap #mtuNext': () => void FXRate(),
  'tap .mtu-back': () => goToStep(setUpStep, 'reverse'),
  'tap #mtu-another': open,
  'tap #mtu-save': callAdhocAddPayee,
  'tap .mtu-back-done': () => goToStep('mtuConfirm', 'reverse'),
  'tap #mtu-add-adhoc': addAdhocPayee,
});
