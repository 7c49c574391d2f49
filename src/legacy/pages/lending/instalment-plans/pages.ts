/** Card purchases that are paid in equal parts: those that are already, and the way to another. */
import '#legacy/runtime/steps/steps';
import type { FlowReply } from '#base/flow';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import type { Fields } from '#legacy/runtime/calls/post';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { follow } from '#legacy/runtime/steps/send';
import { begin } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import renderCards from './cards.hbs';
import { _eppViewClose, goingOn, road, showNext } from './flow';
import './instalment-plans.css';
import { showPlans } from './plans';
import { choosePurchase, purchaseData, type Purchases, showPurchases, turnGroup } from './purchases';
import { confirm, type Conversion, offerTerms, showVerify } from './verify';

/** Where a reply leads, by what it holds. */
const steps: Readonly<Record<string, (reply: FlowReply) => void>> = {
  plans: showPlans,
  cards: (reply) => showNext(renderCards(reply)),
  eppEligibleTransList: (reply) => showPurchases(reply as Purchases),
  offers: (reply) => showVerify(reply as Conversion),
};

function _eppFlowResponseCallBack(reply: FlowReply): void {
  for (const [name, show] of Object.entries(steps)) if (name in reply) show(reply);
  browserFunc.setHashValue('eppLaunch');
}

function enter(accountIndex: string): void {
  road.end();
  road.state.accountIndex = accountIndex;
}

export function viewEqualPayment(accountId: string): void {
  enter(accountId);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.eppTransactionDetailsInquiry);
  const step = {
    event: 'viewepp',
    fields: { accountIndex: accountId },
    viewmode: 'page',
    pagetransition: 'fade',
    screenName: 'ktro_epp_viewPayment',
  } as const;
  void begin(road.state.flow.ask(step), _eppFlowResponseCallBack);
}

export function configurePayment(accountId: string, reference?: string): void {
  enter(accountId);
  configure(reference);
}

/** A purchase that is known already needn't be chosen. */
function configure(transactionRefNo?: string): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.eppCardSelectionInquiry);
  const step = {
    event: 'configure',
    fields: { accountIndex: road.state.accountIndex, transactionRefNo },
    viewmode: 'page',
    pagetransition: 'fade',
    screenName: 'ktro_epp_configurePayment',
  } as const;
  void begin(road.state.flow.ask(step), _eppFlowResponseCallBack);
}

const _eppContinue = (fields: Fields): void =>
  void follow(road.state.flow.ask(goingOn(fields)), _eppFlowResponseCallBack);

function selectCard(cardIndex?: string): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.eppTransactionSelectionInquiry);
  _eppContinue({ cardIndex });
}

bind(document, {
  'tap .epp-back': _eppViewClose,
  'tap #eppDone': returnToAccounts,
  'tap #eppNewPlan': () => configure(),
  'tap #configure [data-card]': ({ dataset }) => selectCard(dataset['card']),
  'toggle .eppAccordianRow': turnGroup,
  'change #transSelection [name=eppPurchase]': choosePurchase,
  'tap #eppContinueBtnConfigure': () => _eppContinue(purchaseData()),
  'tap #eppShowPdf': offerTerms,
  'tap #tenorverifyConfirm': confirm,
});
