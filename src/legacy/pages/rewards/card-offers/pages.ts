/** The offers of shops on the customer's cards: a list and a map of them, card by card. */
import { foremost } from '#base/told';
import '#legacy/runtime/page/failed';
import '#legacy/runtime/steps/steps';
import { today } from '#base/days';
import { readDecimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { findCustomer } from '#legacy/runtime/device/whereabouts';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { HomeIconClick } from '#legacy/runtime/navigation/home';
import { browserFunc } from '#legacy/runtime/page/address';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { userId } from '#legacy/runtime/profile/profile';
import { follow } from '#legacy/runtime/steps/send';
import { begin, showSteps, telling } from '#legacy/runtime/steps/show-steps';
import { turnTo } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { offersIn } from '../shared/offers';
import './card-offers.css';
import { askForConsent, openOfferSettings, saveConsent } from './consent';
import renderList from './list.hbs';
import { areOnMap, drawMap } from './map';
import { showOffer, takenNote } from './offer';
import renderOffers from './offers.hbs';
import { cardsIn, type Offer, page, road } from './road';
import { texts } from './texts';
import { _setUserDetails, userDetails } from './user-details';

const offersPage = 'inappoffers/ktro_common_noForm';
const dashboard = 'ofr-page-Dashboard';
/**
 * One string is the place to draw in, the name of the view and part of a tap selector, so the
 * markup must carry the same id.
 */
const listView = 'offer-list-Doe-Nondoe';
const mapView = 'offer-location-element';

export function offerPageView(): void {
  // Ending the road destroys the maps of an earlier visit, which are tied to its scope. It comes
  // before the state is read and filled for the new one.
  road.end();
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.merchantOfferProductCategory);
  const start = { ...bankStep(offersPage, '', {}), viewmode: 'page', isOpening: true } as const;
  void begin(road.state.flow.ask(start), (reply) => {
    // Through String both true and "true" count as yes. A missing field becomes "undefined" and
    // counts as no.
    const isAllowed = String(reply.obtainCTA) === 'true';
    const accountTypeArray = cardsIn(reply);
    const selectedAccountID = foremost(accountTypeArray)?.accountID ?? '';
    const { userKey = userId() } = reply;
    // Everything is stored before the next step is chosen, because showList reads the cards, the
    // consent and the user key from the state.
    Object.assign(road.state, { accountTypeArray, selectedAccountID, obtainCTA: isAllowed, userKey });
    browserFunc.setHashValue('offerDashBoard');
    // The question comes only when the bank reports no consent and this phone remembers nothing of
    // the customer. Someone who has answered no before goes straight to the list.
    if (isAllowed || userDetails(userKey)) showList();
    else askForConsent();
  });
}

function showList(): void {
  const { accountTypeArray: cards, selectedAccountID: chosen } = road.state;
  const isPicker = cards.length > 1;
  // From the settings he comes back to it.
  const direction = document.getElementById(dashboard) ? 'reverse' : 'forward';
  // With a single card there is nothing to pick, so the input is disabled. The attribute works by
  // being present, even when empty, which is why the other case is an empty object and not false.
  const filter = {
    id: 'offerFilterView',
    label: texts.offersOn,
    isPicker,
    input: isPicker ? {} : { disabled: '' },
  };
  // remindOfLocation also writes today's date, so it must be called once for each drawing: a
  // second showList on the same day gets false.
  showSteps(page, renderList({ filter, isOff: remindOfLocation() }), direction);
  const options = cards.map(({ accountID, accountNameOfferTruncated }) => ({
    value: accountID,
    label: accountNameOfferTruncated,
  }));
  offerOptions(filter.id, { title: texts.chooseCard, options, chosen, take: (card) => void load(card) });
  // With no card there is nothing to load, so the empty list is drawn here.
  if (cards.length === 0) drawOffers();
}

/** Once a day is enough. */
function remindOfLocation(): boolean {
  const { obtainCTA, userKey } = road.state;
  // Nothing stored gives undefined, which isn't today, so the reminder is due. After the date is
  // written below, the next call that day stops here.
  if (obtainCTA || userDetails(userKey)?.sysDateForLocation === today()) return false;
  _setUserDetails(userKey, { sysDateForLocation: today() });
  return true;
}

/** Asks for the offers on a card: the nearest first, for those who allow it. */
async function load(card: string): Promise<void> {
  // Taken once, before the first await, so that a late position or reply is written to the state
  // of the visit that asked for it.
  const { state, scope } = road;
  Object.assign(state, { selectedAccountID: card, offers: [], position: undefined });
  // The failed state is drawn in advance. Only the callback at the end draws over it, so it stays
  // if no usable reply comes.
  drawOffers(true);
  turnTo(listView);
  if (state.obtainCTA) {
    // Without a position the message about the location is revealed, and the offers are still
    // asked for, with latitude and longitude undefined.
    state.position = await findCustomer(scope);
    document.getElementById('locationErrorMsgOffer')?.toggleAttribute('hidden', Boolean(state.position));
  }
  const { lat: latitude, lng: longitude } = state.position ?? {};
  const fields = { uuid: card, latitude, longitude, offerIndicator: '', autoOptinReq: '' };
  const asking = state.flow.ask({ ...bankStep(offersPage, 'offers', fields), viewmode: 'popup' });
  await follow(telling(asking, 'offers'), ({ offers }) => {
    state.offers = offersIn(offers);
    drawOffers();
  });
}

function drawOffers(hasFailed = false): void {
  const { offers } = road.state;
  // A Set keeps the order of first appearance, so categories follow the order of the offers.
  // Offers in Dining, none, Dining give two groups: Dining with two, then the unnamed one with
  // one. The filter compares the raw category, and the fallback name is for show only.
  const categories = [...new Set(offers.map(({ category }) => category))].map((name) => ({
    name: name ?? texts.otherOffers,
    offers: offers
      .filter(({ category }) => category === name)
      .map((offer) => ({ ...offer, note: takenNote(offer) || distanceOf(offer) })),
  }));
  draw(listView, renderOffers({ hasFailed, categories }));
  // The switch between list and map is hidden when areOnMap says no for these offers.
  document.getElementById('offerViews')?.toggleAttribute('hidden', !areOnMap(offers));
}

/**
 * A distance that readDecimal turns into something falsy gives that falsy value back, so the offer
 * gets no distance text.
 */
const distanceOf = ({ distance }: Offer) =>
  readDecimal(distance) && fillIn(texts.distance, { distance: showAmount(distance, KT.getMoneyFormat(), 1) });

/** As it stands by now: the map has markers from before he did something with it. */
function openOffer(code: string | undefined, isFromMap = false): void {
  const offer = road.state.offers.find(({ offerCode }) => offerCode === code);
  if (offer) showOffer(offer, isFromMap);
}

/**
 * Turns to the view first, so that the map is drawn in a holder already on show. The marker's own
 * offer serves only for its code, and openOffer looks up the current one.
 */
function changeView(view: string): void {
  turnTo(view);
  browserFunc.setHashValue(view === mapView ? 'offerDashBoardMap' : 'offerDashBoard');
  if (view === mapView)
    drawMap(
      mapView,
      road.state.offers,
      () => turnTo(listView),
      ({ offerCode }) => openOffer(offerCode, true),
    );
  else SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.offerSummaryScreenLBOListView);
}

/** With what has come of the offer that he has looked at. A code that didn't come with it is in the list by now. */
function goBackToList(): void {
  const { selectedDetail: offer, selectedAccountID: card } = road.state;
  // This is the case after adding an offer whose reply had no qrCode: it is taken, redeemed by
  // code, and the old code was cleared.
  const lacksCode = offer?.isTaken && offer.redeemedBy === 'code' && !offer.qrCode;
  // load clears and redraws the list before its first await, so the step below already finds it
  // changed. It also turns to the list view, whereas drawOffers leaves a customer who came from
  // the map on the map.
  if (lacksCode) void load(card);
  else drawOffers();
  goToStep(dashboard, 'reverse');
}

bind(document, {
  'tap .offer-leave': HomeIconClick,
  // Asks again for the card already selected.
  [`tap #${listView} [data-again]`]: () => void load(road.state.selectedAccountID),
  'tap #offerViews [aria-selected=false]': ({ dataset }) => changeView(dataset['view'] ?? ''),
  'tap [data-offer]': ({ dataset }) => openOffer(dataset['offer']),
  'tap .offer-backToList': goBackToList,
  'tap #offerSettingsLink': openOfferSettings,
  'tap .offer-fromSettings': () => goToStep(dashboard, 'reverse'),
  'tap #offerSettingsSaveBtn': () => saveConsent(showList),
});
