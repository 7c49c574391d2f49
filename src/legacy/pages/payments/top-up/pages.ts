/** Credit for mobile phones. */
import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import type { FlowReply } from '#base/flow';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import type { Account } from '#legacy/runtime/profile/profile';
import { askToAuthorise } from '#legacy/runtime/steps/authorise';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import { paymentTexts } from '../shared/texts';
import renderDone from './done.hbs';
import { form, page, road, type SetUp } from './road';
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
  readonly email?: string;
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
  });

/** It takes the place of all that was entered. */
function showResult(review: Review): void {
  const place = document.getElementById(form);
  const name = {
    id: 'payeeNameAdhoc',
    label: texts.payeeName,
    input: { maxlength: 20, autocomplete: 'off' },
  };
  const isAdhoc = road.state.destination === 'adHoc';
  if (place) showMarkup(place, renderDone({ facts: factsOf(review), isAdhoc, name }));
}

function callAdhocAddPayee(): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.MobileTopUpAdhocPayeeAdd);
  goToStep('mtuAdhocTopUpDiv');
}

function addAdhocPayee(): void {
  const saving = road.state.flow.submit({
    event: 'saveOneTimePayee',
    fields: { isNameEdited: 'true', PAYEENAMEmtu: fieldWithId('payeeNameAdhoc')?.value ?? '' },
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
  'tap .mtu-back': () => goToStep('mtuFieldInfo', 'reverse'),
  'tap #mtu-another': open,
  'tap #mtu-save': callAdhocAddPayee,
  'tap .mtu-back-done': () => goToStep('mtuConfirm', 'reverse'),
  'tap #mtu-add-adhoc': addAdhocPayee,
});
