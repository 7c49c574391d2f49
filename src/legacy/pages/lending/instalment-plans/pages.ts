/** Card purchases that are paid in equal parts: those that are already, and the way to another. */
import '#legacy/runtime/steps/steps';
import { accountLabel } from '#base/text';
import { listedOrNone } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { bankStep, type FlowOutcome } from '#legacy/runtime/flow/form-flow';
import { returnToAccounts } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { follow } from '#legacy/runtime/steps/send';
import { accountBy } from '#legacy/runtime/profile/profile';
import { begin, leading } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import renderCards from './cards.hbs';
import { _eppViewClose, goingOn, type Purchase, road, showNext, type Told, type Visit } from './flow';
import './instalment-plans.css';
import { plansIn, showPlans } from './plans';
import { choosePurchase, placeOf, purchaseData, purchasesIn, showPurchases, turnGroup } from './purchases';
import { confirm, offerTerms, showVerify } from './verify';

/** Where a reply leads, by what it holds. */
function _eppFlowResponseCallBack(reply: Told): void {
  if (reply.offers) showVerify(reply);
  else if (reply.cards) showCards(listedOrNone('cardIndex', reply.cards));
  else showPurchases(purchasesIn(reply));
  browserFunc.setHashValue('eppLaunch');
}

const led = (sending: Promise<FlowOutcome<Told>>) =>
  leading(sending, 'offers', 'cards', 'eppEligibleTransList');

function showCards(cards: Visit['cards']): void {
  const named = cards.map((card) => ({
    ...card,
    cardName: card.cardName ?? accountLabel(accountBy(card.cardIndex)),
  }));
  road.state.cards = named;
  showNext(renderCards({ cards: named }));
}

function enter(accountIndex: string): void {
  road.end();
  road.state.accountIndex = accountIndex;
}

export function viewEqualPayment(accountId: string): void {
  enter(accountId);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.eppTransactionDetailsInquiry);
  const step = bankStep('eppService/ktro_epp_viewPayment', 'viewepp', { accountIndex: accountId });
  void begin(road.state.flow.ask({ ...step, ...opening }), (reply) => {
    showPlans(plansIn(reply));
    browserFunc.setHashValue('eppLaunch');
  });
}

const opening = { viewmode: 'page', pagetransition: 'fade' } as const;

/** For the purchase that the details of the card have handed over, if there is one. */
export function configurePayment(accountId: string, cardIndex?: string): void {
  const { storeEppADAdata: purchase } = KT.eppFlow.eppConstant;
  // The next plan is for another one.
  KT.eppFlow.refreshEppObject();
  enter(accountId);
  configure(cardIndex, purchase);
}

/** A purchase that is known already needn't be chosen. */
function configure(cardIndex = '', purchase: Purchase = {}): void {
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.eppCardSelectionInquiry);
  const { accountIndex } = road.state;
  // It stays the one of this plan, whether the bank lists it or not, until the customer picks another.
  road.state.chosen = purchase;
  const step = bankStep('eppService/ktro_epp_configurePayment', 'configure', { accountIndex, cardIndex });
  void begin(led(road.state.flow.ask({ ...step, ...opening })), (reply) => {
    const eligibleListIndex = placeOf(purchase, purchasesIn(reply));
    if (eligibleListIndex < 0) return _eppFlowResponseCallBack(reply);
    _eppContinue({ eligibleListIndex });
  });
}

const _eppContinue = (fields: Parameters<typeof goingOn>[0]): void =>
  void follow(led(road.state.flow.ask(goingOn(fields))), _eppFlowResponseCallBack);

function selectCard(cardIndex?: string): void {
  road.state.cardIndex = cardIndex;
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
  'tap #tenorverifyConfirm': () => confirm(_eppFlowResponseCallBack),
});
