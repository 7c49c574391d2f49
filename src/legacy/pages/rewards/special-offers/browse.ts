/** The way to the offers of one category, from the tabs or from their map. */
import { hasMaps } from '#base/maps/map';
import { listedOrNone, listedIfTold } from '#base/told';
import { mapSource } from '#legacy/runtime/device/maps';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow, showRefusal } from '#legacy/runtime/steps/send';
import { showSteps, telling } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import { offersIn } from '../shared/offers';
import renderBrowse from './browse.hbs';
import renderFound from './found.hbs';
import { drawLists } from './lists';
import { showTabOnMap } from './map';
import { type Category, type Collection, page, road, steps } from './road';

const search = 'splOffers-search/splOffers-searchLanding';

/** The bank tells the categories once. */
function triggerBrowseCategory(outPage: string = steps.landing): void {
  // The way back is noted before the early return below, because known categories may be opened
  // from the first page once and from the map the next time. A button whose data-browse-from is
  // missing passes undefined, which counts as the first page.
  const { state } = road;
  state.browseOutPage = outPage;
  if (state.categories) return renderBrowseByCategory(state.categories);
  const asking = state.flow.ask({ ...bankStep(search, 'getSearchCriteria', {}), viewmode: 'page' });
  void follow(telling(asking, 'categories'), ({ categories }) => {
    // The order of the defaults matters, as name falls back on filter: an entry with the filter
    // 'travel' and no name is shown as 'travel'. The list is kept in the bank's order, since a tap
    // later hands over an index into it.
    state.categories = listedOrNone('selected', categories).map(
      ({ selected, filter = '', name = filter }) => ({
        selected,
        filter,
        name,
      }),
    );
    renderBrowseByCategory(state.categories);
  });
}

function renderBrowseByCategory(categories: readonly Category[]): void {
  showSteps(page, renderBrowse({ categories }));
  browserFunc.setHashValue('SpecialOffersBrowseByCategoryhash');
}

function browseByCategorySelect({ dataset }: HTMLElement): void {
  const { state } = road;
  // A missing or foreign index finds nothing, and the tap is ignored.
  const category = state.categories?.[Number(dataset['category'])];
  if (!category) return;
  const { name, selected, filter } = category;
  // The category names the field as well as its value: selected 'type' with filter 'food' asks
  // with type set to 'food'.
  const step = bankStep(search, 'getOffers', { [selected]: filter });
  // Keeps the result for the map and for opening an offer, both of which read state.found. The
  // step is shown before the lists are drawn, because drawLists does nothing when its place isn't
  // in the document.
  const show = (offers: Collection['offers']) => {
    state.found = { name, offers };
    showSteps(page, renderFound({ name, hasMaps: hasMaps(mapSource()) }));
    drawLists('splOffersFound', state.found);
  };
  // The code for no offers may come in a reply or in a refusal, and both lead to the same page
  // with an empty list. A refusal with another code is shown as it is.
  void follow(
    state.flow.ask({ ...step, viewmode: 'page' }),
    (reply) => {
      // A reply with neither offers nor that code says nothing about the category, so it counts as
      // an error instead of passing for an empty result.
      if (listedIfTold('offerCode', reply.offers) || isNone(reply)) show(offersIn(reply.offers));
      else showRefusal({ status: 'error' });
    },
    (refusal) => (isNone(refusal) ? show([]) : showRefusal(refusal)),
  );
}

/** None is an answer, too. */
const isNone = ({ transID }: { readonly transID?: string }) => transID === 'splOffr_error';

function browseByCategoryback(): void {
  // Since then the map may have shown the offers of a category.
  if (road.state.browseOutPage === steps.map) return showTabOnMap('reverse');
  browserFunc.setHashValue('SpecialOffersLanding');
  goToStep(steps.landing, 'reverse');
}

function backToBrowsePage(): void {
  browserFunc.setHashValue('SpecialOffersBrowseByCategoryhash');
  goToStep(steps.browse, 'reverse');
}

bind(document, {
  'tap [data-browse-from]': ({ dataset }) => triggerBrowseCategory(dataset['browseFrom']),
  'tap [data-category]': browseByCategorySelect,
  'tap .spl-offer-fromBrowse': browseByCategoryback,
  'tap .spl-offer-fromFound': backToBrowsePage,
});
