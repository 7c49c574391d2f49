/** What the bank's partners offer its customers for a while. It is there for visitors, too. */
import '#legacy/runtime/steps/steps';
import { hasMaps } from '#base/maps/map';
import { listedIfTold } from '#base/told';
import { mapSource } from '#legacy/runtime/device/maps';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { leaveRoad } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { markTab } from '#legacy/runtime/steps/views';
import { bind } from '#legacy/toolkit/elements';
import { addTemplates } from '#legacy/toolkit/templates';
import { offersIn } from '../shared/offers';
import './browse';
import renderLanding from './landing.hbs';
import { drawLists, type ListName } from './lists';
import { drawMap } from './map';
import { showOffer } from './offer';
import { currentTab, page, road, steps, tabRows } from './road';
import './special-offers.css';
import renderTabs from './tabs.hbs';

/** So many offers of a list show at first, and so many more with each wish for more. */
const portion = 4;

addTemplates({ 'spl-offer-tabs': renderTabs });

export function openSpecialOffers(): void {
  // Ending the road first lets the new visit start with the first tab, short lists and no
  // categories or results from before.
  road.end();
  const start = {
    ...bankStep('splOffers-search/splOffers-searchLanding', '', {}),
    viewmode: 'page',
    isOpening: true,
  } as const;
  void begin(road.state.flow.ask(start), ({ tabs = [] }) => {
    // Tabs with neither name nor offers are dropped before the list is stored, so the index in
    // state.tab counts only the tabs that show.
    const told = Array.from(tabs).filter(({ name, offers }) => name ?? offers);
    // For offers that weren't told, offersIn gives an empty list just as for none at all;
    // isUnknown keeps the two apart for drawLists.
    road.state.tabs = told.map(({ name = '', offers }) => ({
      name,
      offers: offersIn(offers),
      isUnknown: !listedIfTold('offerCode', offers),
    }));
    browserFunc.setHashValue('SpecialOffersLanding');
    // The step goes first, since drawTab needs the place for the lists to be in the document.
    showSteps(page, renderLanding({ tabs: tabRows(), hasMaps: hasMaps(mapSource()) }));
    drawTab();
  });
}

/**
 * A list without a number in state.shown stands at its first portion.
 */
const lengthOf = (list: ListName) => road.state.shown[list] ?? portion;

const drawTab = (): void => drawLists('splOfferLists', currentTab(), lengthOf);

function loadMoreOffers({ dataset }: HTMLElement): void {
  const list = dataset['moreOffers'] as ListName;
  const { state } = road;
  // Of 10 offers, 4 show at first, then 8, and with the next wish the limit is 12, so all 10 show
  // and hasMore turns false. The other list keeps its own number.
  state.shown = { ...state.shown, [list]: lengthOf(list) + portion };
  drawTab();
}

/** Both on the first page and on its map. */
function chooseTab(chosen: HTMLElement): void {
  const { offerTab = '' } = chosen.dataset;
  // Clearing shown lets both lists of the new tab begin with one portion again.
  Object.assign(road.state, { tab: Number(offerTab), shown: {} });
  // The same tab can stand in the bar of the first page and in that of the map, so every copy is
  // marked. The lists are redrawn even from the map, to fit the tab when he goes back to them.
  document.querySelectorAll(`[data-offer-tab='${offerTab}']`).forEach(markTab);
  drawTab();
  if (chosen.closest(`#${steps.map}`)) drawMap(currentTab());
}

function openMapDetails({ dataset }: HTMLElement): void {
  // Offers can be tapped in a tab's lists or among those found by category, so both are searched.
  // If a code is in both, the tab's offer wins.
  const known = [...currentTab().offers, ...(road.state.found?.offers ?? [])];
  // HTML lowercases attribute names, so data-offerCode is read as 'offercode'.
  const offer = known.find(({ offerCode }) => offerCode === dataset['offercode']);
  if (offer) showOffer(offer);
}

bind(document, {
  'tap .spl-offer-leave': leaveRoad,
  'tap [data-offer-tab][aria-selected=false]': chooseTab,
  'tap [data-more-offers]': loadMoreOffers,
  'tap [data-offerCode]': openMapDetails,
});
