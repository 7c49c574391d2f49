/** Where the shops with offers are, and where the customer is among them. */
import { showMap } from '#base/maps/map';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { mapSource } from '#legacy/runtime/device/maps';
import { findCustomer } from '#legacy/runtime/device/whereabouts';
import { browserFunc } from '#legacy/runtime/page/address';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { clearRefusal, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import { markersOf } from '../shared/offers';
import renderMap from './map.hbs';
import { showOffer } from './offer';
import { type Collection, currentTab, page, road, steps, tabRows } from './road';
import { texts } from './texts';

/** From the tabs: the map shows what is near, so it needs to know where the customer is. */
async function goToMapView(): Promise<void> {
  const { state, scope } = road;
  state.position ??= await findCustomer(scope);
  if (state.position) return showTabOnMap();
  showPopup({
    popupid: 'mapClickLocationcheck',
    heading: texts.locationDenied,
    content: texts.turnOnLocation,
    leftLabel: KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(),
  });
}

/** With the tabs, so that he can turn to others there. */
export function showTabOnMap(direction?: Direction): void {
  initMap(texts.specialOffers, steps.landing, tabRows(), direction);
  drawMap(currentTab());
}

/** From the offers of one category. */
function goMapFromBrowse(): void {
  const { found } = road.state;
  if (!found) return;
  initMap(found.name, steps.found);
  drawMap(found);
}

function initMap(title: string, outPage: string, tabs?: readonly object[], direction?: Direction): void {
  clearRefusal();
  road.state.mapOutPage = outPage;
  showSteps(page, renderMap({ title, tabs }), direction);
  browserFunc.setHashValue('SpecialOffersMapViewhash');
}

/** Draws them in place of the map that shows. */
export function drawMap({ name, offers }: Collection): void {
  const { state } = road;
  state.map?.destroy();
  const markers = markersOf(offers);
  const [first] = markers;
  const message = offers.length > 0 ? texts.onlyOnline : texts.noOffers;
  errorMsgDisplay(first ? '' : fillIn(message, { TABNAME: name }));
  const holder = document.getElementById('mapHolder');
  if (!holder || !first) return;
  const { position: own } = state;
  const plan = { centre: own ?? first, own, markers };
  state.map = showMap(holder, { ...plan, onPick: ({ offer }) => showOffer(offer) }, mapSource());
  state.map.drawn.catch(() => {
    // He may have gone on meanwhile. Each way back to the map draws it anew.
    if (shownStep(document.getElementById(page))?.id !== steps.map) return;
    showList();
    showRefusal({ status: 'error', errorCode: '', errorMsg: texts.noMap });
  });
}

/** Stands in place of the map; empty: the map has something to show. */
function errorMsgDisplay(text: string): void {
  const message = document.getElementById('maperrormsg');
  if (message) Object.assign(message, { textContent: text, hidden: !text });
  document.getElementById('mapHolder')?.toggleAttribute('hidden', text !== '');
}

function showList(): void {
  const { mapOutPage } = road.state;
  if (mapOutPage === steps.landing) browserFunc.setHashValue('SpecialOffersLanding');
  goToStep(mapOutPage, 'reverse');
}

bind(document, {
  'tap #splOfferMapBtn': () => void goToMapView(),
  'tap #splOfferFoundMapBtn': goMapFromBrowse,
  'tap :is(#listViewBtn, .spl-offer-fromMap)': showList,
});
