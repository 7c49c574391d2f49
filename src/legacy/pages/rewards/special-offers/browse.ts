/** The way to the offers of one category, from the tabs or from their map. */
import type { FlowReply } from '#base/flow';
import { hasMaps } from '#base/maps/map';
import { mapSource } from '#legacy/runtime/device/maps';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import renderBrowse from './browse.hbs';
import renderFound from './found.hbs';
import { drawLists } from './lists';
import { showTabOnMap } from './map';
import { type Category, type Offer, page, road, steps } from './road';

interface Criteria extends FlowReply {
  readonly categories?: readonly Category[];
}

interface Found extends FlowReply {
  readonly offers?: readonly Offer[];
}

const search = { viewmode: 'page', screenName: 'splOffers-searchLanding' } as const;

/** The bank tells the categories once. */
function triggerBrowseCategory(outPage: string = steps.landing): void {
  const { state } = road;
  state.browseOutPage = outPage;
  if (state.categories) return renderBrowseByCategory(state.categories);
  const asking = state.flow.ask({ ...search, event: 'getSearchCriteria' });
  void follow(asking, ({ categories = [] }: Criteria) => {
    state.categories = categories;
    renderBrowseByCategory(categories);
  });
}

function renderBrowseByCategory(categories: readonly Category[]): void {
  showSteps(page, renderBrowse({ categories }));
  browserFunc.setHashValue('SpecialOffersBrowseByCategoryhash');
}

function browseByCategorySelect({ dataset }: HTMLElement): void {
  const { state } = road;
  const category = state.categories?.[Number(dataset['category'])];
  if (!category) return;
  const { name, selected, filter } = category;
  const asking = state.flow.ask({
    ...search,
    event: 'getOffers',
    fields: { [selected]: filter },
  });
  void follow(asking, ({ offers = [] }: Found) => {
    state.found = { name, offers };
    showSteps(page, renderFound({ name, hasMaps: hasMaps(mapSource()) }));
    drawLists('splOffersFound', state.found);
  });
}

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
