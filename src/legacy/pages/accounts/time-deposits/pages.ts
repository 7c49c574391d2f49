/** Shows a customer's time deposits, opens new ones, and changes or ends those that there are. */

import '#legacy/runtime/steps/steps';
import '#legacy/runtime/steps/terms';
import type { EntryOf, StepReply } from '#bank/calls';
import { mainBalance } from '#base/account-balances';
import { isTimeDeposit } from '#base/account-states';
import { accountLabel } from '#base/text';
import { type Having, listedOrNone } from '#base/told';
import { lookUp } from '#base/words';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { inputEventBinding } from '#legacy/runtime/fields/controls';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { bankStep, FormFlow, type Step } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { showPage } from '#legacy/runtime/flow/views';
import { browserFunc } from '#legacy/runtime/page/address';
import { accountBy, accountsIn, currencyIn, customerProfile } from '#legacy/runtime/profile/profile';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { type Fact, showResult } from '#legacy/runtime/steps/result';
import { emptyFields, enteredIn, follow, refuseReviewed } from '#legacy/runtime/steps/send';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import renderDashBoard from './dashboard.hbs';
import renderDetails from './details.hbs';
import { asRate, listFacts } from './facts';
import {
  canBeAsked,
  enteredChoices,
  enteredFacts,
  fieldView,
  type Offer,
  offerChoices,
  offerIn,
  passwordField,
} from './fields';
import { type FunctionCode, functions } from './functions';
import renderSetup from './setup.hbs';
import { texts } from './texts';
import renderVerification from './verification.hbs';
import './time-deposits.css';

interface Visit {
  readonly flow: FormFlow<'otd'>;
  /** By which the bank has heard which deposit is open, and what is to be done. */
  details?: Step<unknown>;
  begun?: Step<unknown>;
  /** What the customer is about to do. */
  code: FunctionCode;
  currency: string;
  /** The deposit that is open, its currency, and what the bank has said of what he is about to do. */
  deposit: readonly Fact[];
  depositCurrency: string;
  offered: readonly Fact[];
  /** What comes of it, as he has reviewed it. */
  reviewed: readonly Fact[];
}

const page = 'kettro-otd';

type Told = StepReply<'otd/ktro_otd_dashboard', ''>;

const road = new Road([page], (scope): Visit => ({
  flow: new FormFlow('otd', scope),
  code: 'OTD',
  currency: '',
  deposit: [],
  depositCurrency: '',
  offered: [],
  reviewed: [],
}));

/** As the profile has it, for replies that don't say it. */
const currencyOf = (uuid: string): string => currencyIn(accountBy(uuid));
const balanceOf = (uuid: string) => mainBalance(accountBy(uuid)).amount;

/** Those of the profile, where the bank has no list here or names none on it. */
function depositsIn({ deposits }: Told): readonly Having<'uuid', EntryOf<Told['deposits']>>[] {
  const named = listedOrNone('uuid', deposits);
  if (named.length > 0 || deposits?.length === 0) return named;
  const own = accountsIn(customerProfile()).filter(isTimeDeposit);
  return listedOrNone(
    'uuid',
    own.map(({ accountId: uuid }) => ({ uuid })),
  );
}

/** Asks for the deposits as they are now. Nothing is left of what the customer did before. */
export function openDashBoard(): void {
  road.end();
  const step = bankStep('otd/ktro_otd_dashboard', '', {});
  void follow(road.state.flow.ask({ ...step, viewmode: 'page', isOpening: true }), (reply) => {
    showPage(page);
    browserFunc.setHashValue('otd');
    const rows = depositsIn(reply).map(({ uuid, rate, maturesOn, ...told }) => ({
      uuid,
      name: told.name ?? accountLabel(accountBy(uuid)),
      balance: showMoney(told.balance ?? balanceOf(uuid), told.currency ?? currencyOf(uuid)),
      rate: asRate(rate),
      day: dayLabel(maturesOn),
    }));
    draw('otdSteps', renderDashBoard({ deposits: rows, listed: reply.deposits }));
  });
}

const goToDashBoard = () => goToStep('dashboardPage', 'reverse');

/** What can be done with one, unless the bank says that it is less. */
const ofDeposits: readonly FunctionCode[] = ['RTD', 'TTD', 'PWD', 'BTD', 'EBD'];

function _showDetails(uuid = ''): void {
  const step = bankStep('otd/ktro_otd_details', 'depositDetails', { uuid });
  void follow(road.state.flow.ask({ ...step, viewmode: 'page' }), (reply) => {
    const {
      name = accountLabel(accountBy(uuid)),
      currency = currencyOf(uuid),
      facts = {},
      functions: codes = ofDeposits,
    } = reply;
    Object.assign(road.state, {
      details: step,
      deposit: [{ label: texts.deposit, value: name }],
      depositCurrency: currency,
    });
    const view = {
      name,
      facts: listFacts(facts, currency),
      // The bank may offer something that these pages can't do.
      functions: codes.flatMap((code) => {
        const known = lookUp(functions, code, undefined);
        return known ? [{ code, ...known }] : [];
      }),
    };
    draw('otdDetails', renderDetails(view));
    goToStep('otdDetailsPage');
  });
}

/** Begins what the customer has tapped. To end a deposit, he may have to prove first who he is. */
function begin(code: FunctionCode): void {
  const name = `otd/${functions[code].screenName}` as const;
  const follows = code === 'OTD' ? undefined : road.state.details;
  const step = { ...bankStep(name, 'btdVerifyDetails', { functionCode: code }), follows };
  // A new one is in the market's money.
  const usual = code === 'OTD' ? KT.getMoneyFormat().currency : road.state.depositCurrency;
  void follow(road.state.flow.ask({ ...step, viewmode: 'page' }), (reply) => {
    road.state.begun = step;
    goToSetupPage(code, offerIn(usual, reply));
  });
}

/** Each function begins with empty fields. */
function goToSetupPage(code: FunctionCode, offer: Offer): void {
  const { title, step, asksFor, tag } = functions[code];
  const { currency, facts, terms, termsUrl } = offer;
  const offered = facts && listFacts(facts, currency);
  Object.assign(road.state, { code, currency, offered: offered ?? [] });
  const view = {
    step,
    title,
    facts: offered,
    fields: asksFor
      .filter((name) => canBeAsked(name, offer))
      .map((name) => fieldView(name, offer, code === 'PWD')),
    consent: (terms ?? termsUrl) && 'otdTerms',
    terms,
    termsUrl,
  };
  draw('otdSetup', renderSetup(view));
  offerChoices(offer);
  goToStep(step);
  SiteCatalystAPI.addToSiteCatalyst(tag);
}

const leaveSetup = () =>
  road.state.code === 'OTD' ? goToDashBoard() : goToStep('otdDetailsPage', 'reverse');

/** Has the bank say what would come of it. */
function verify(): void {
  const step = { ...bankStep('otd/ktro_otd_verify', 'verify', enteredChoices()), follows: road.state.begun };
  void follow(road.state.flow.ask({ ...step, viewmode: 'page' }), ({ facts: told = {} }) => {
    const { code, currency, deposit, offered } = road.state;
    const others = (known: readonly Fact[], shown: readonly Fact[]) =>
      known.filter((fact) => !shown.some(({ label }) => label === fact.label));
    const news = listFacts(told, currency);
    // What the bank doesn't repeat is as the customer has entered it.
    const all = [...news, ...others(enteredFacts(functions[code].asksFor, currency), news)];
    const facts = [...others([...(code === 'OTD' ? [] : deposit), ...offered], all), ...all];
    road.state.reviewed = facts;
    draw('otdVerification', renderVerification({ facts, password: passwordField }));
    goToStep('otd-verification');
  });
}

function navigateBackToSetup(): void {
  emptyFields(document.getElementById('otd-verification'));
  goToStep(functions[road.state.code].step, 'reverse');
}

function confirm(): void {
  const { flow, code, reviewed } = road.state;
  const submission = {
    ...bankStep('otd/ktro_otd_confirm', 'confirm', enteredChoices()),
    secrets: enteredIn('otdForm').secrets,
    viewmode: 'page',
    whereToLook: texts.whereToLook,
  } as const;
  const { step, done: text } = functions[code];
  const done = ({ reference }: { readonly reference?: string }) => {
    // Once it has ended, nobody can keep it any more.
    const settled = reviewed.filter(({ label }) => label !== texts.ifKept);
    const facts = [...settled, { label: texts.reference, value: reference }];
    showResult(page, { id: 'otdDone', text, facts, button: 'otdDoneBtn' });
  };
  void follow(flow.submit(submission), done, refuseReviewed(flow, step));
}

bind(document, {
  'pageinit #kettro-otd': ({ id }) =>
    inputEventBinding({ inputType: '.step-field input:not([readonly])', scrollEle: `#${id}` }),
  'tap .timeDepositList': ({ dataset }) => _showDetails(dataset['uuid']),
  'tap #timeDepositBackBtn': goToDashBoard,
  'tap #kettro-otd [data-function]': ({ dataset }) => begin(dataset['function'] as FunctionCode),
  'tap .otdSetupBack': leaveSetup,
  'tap #getinterest-setup-next': verify,
  'tap .otdVerificationBack': navigateBackToSetup,
  'tap #otdConfirmBtn': confirm,
  'tap #otdDoneBtn': openDashBoard,
});
