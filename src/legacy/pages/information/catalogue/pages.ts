/**
 * What the bank offers. It serves the pages itself, from categories over lists to the products and their comparison. Here
 * they are led from one to the next, and each finds what the customer has chosen on those before.
 */
import '#legacy/runtime/steps/steps';
import type { Request } from '#bank/calls';
import { nextPage } from '#base/next-page';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { parameters } from '#legacy/runtime/calls/post';
import { deviceHelper } from '#legacy/runtime/device/helper';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road, takeOut } from '#legacy/runtime/flow/road';
import { openPage } from '#legacy/runtime/flow/views';
import { browserFunc } from '#legacy/runtime/page/address';
import { carousel } from '#legacy/runtime/page/carousel';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { probeNetwork } from '#legacy/runtime/page/network';
import { isSignedOn } from '#legacy/runtime/session/mode';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { clearRefusal, follow, leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { markTab } from '#legacy/runtime/steps/views';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import './catalogue.css';
import { texts } from './texts';

const address = 'QVJ/presignon/productandservices.action';
type Query = NonNullable<Request<typeof address>['query']>;

/** The one that leaves has another id, so that it can still be seen while the next one comes in. */
const [page, filteredList, leaving] = ['kettro-products', 'kettro-filterproducts', 'kettro-productsClone'];

interface Visit {
  /** Whose list is open, and the category and the list to which one gets back from there and from a product. */
  selectedsubcatogery: string;
  productListPageBack: string;
  productDetailsPageBack: string;
  /** By which the list is filtered. */
  storedfilteroptions: readonly string[];
  /** The product that shows by itself. */
  productId: string;
  prodTitle: string;
  /** Ids of products. They outlast a filter that takes them from the list, but no other list. */
  compared: ReadonlySet<string>;
  /** From where the customer compares: a list, or the details of a product. */
  CompareBackPage: string;
  CompareBackdetail: boolean;
}

const road = new Road([page, filteredList, leaving], (): Visit => ({
  selectedsubcatogery: '',
  productListPageBack: '',
  productDetailsPageBack: '',
  storedfilteroptions: [],
  productId: '',
  prodTitle: '',
  compared: new Set(),
  CompareBackPage: '',
  CompareBackdetail: false,
}));

/** What the page says of itself. */
const shown = () => pages.activePage?.dataset ?? {};

/** Of whoever has no segment, the bank shows what is for everybody. */
const brandType = () => SiteCatalystAPI.brandType || 'ALL';

export function open(): void {
  road.end();
  void callProductAndService({ CustomerType: brandType() });
}

/** The products that a customer can invest in, straight from the menu. */
export function easmontPageChange(): void {
  road.end();
  const flow = new FormFlow('investmentsProducts', road.scope);
  const step = { ...bankStep('investmentsProducts/ktro_common_noForm', '', {}), viewmode: 'popup' } as const;
  void follow(flow.ask(step), ({ productCategory }) => {
    road.state.selectedsubcatogery = productCategory ?? '';
    void callProductAndService({ productCategory, CustomerType: brandType() });
  });
}

/** Loads a page of the catalogue. While it can't be had, the one that shows stays. */
async function callProductAndService(query: Query, isReverse = false): Promise<void> {
  clearRefusal();
  const { scope } = road;
  if (!(await scope.during(holdPageFor(probeNetwork(), scope)))) {
    const { message: errorMsg } = KT.getErrorMsg().ConnectivityError;
    showRefusal({ status: 'error', errorCode: '', errorMsg });
    return leaveEmptied();
  }
  const { activePage } = pages;
  const before = activePage && [page, filteredList].includes(activePage.id) ? activePage : undefined;
  const id = before?.id ?? '';
  if (before) before.id = leaving;
  const direction = isReverse ? 'reverse' : 'forward';
  const opening = { transition: deviceHelper.getSlideTransition(), direction } as const;
  const loading = openPage(`${address}?${parameters(query)}`, opening);
  const hasCome = await scope.during(
    holdPageFor(loading, nextPage.scope).then(
      () => true,
      () => false,
    ),
  );
  if (hasCome) {
    if (before) void takeOut(before);
    dress();
  } else {
    if (before) before.id = id;
    leaveEmptied();
  }
}

/** Who wanted to begin anew has nothing left on the page. */
function leaveEmptied(): void {
  if (pages.activePage?.hasAttribute('data-emptied')) leaveRoad();
}

/** Puts in what the bank doesn't know. */
function dress(): void {
  const { productcategory, lobtype } = shown();
  Object.assign(SiteCatalystAPI, { prodCategory: productcategory, lobType: lobtype });
  const isDetails = document.getElementById('productDetailsScroll') !== null;
  browserFunc.setHashValue(isDetails ? 'productsDesc' : 'products');
  const title = document.querySelector('#productsDetailsHeader h1');
  if (title && !title.textContent.trim()) title.textContent = road.state.prodTitle;
  if (pages.activePage?.id === filteredList) KT.sessionTimeout.extendServerSession();

  // Who has come by the menu, and not by a category, goes on by it. Visitors have none.
  const goesOnByMenu = window.navigationFlag && isSignedOn() && !road.state.productListPageBack;
  document.querySelector('.productsListbackbtn')?.toggleAttribute('hidden', goesOnByMenu);
  document.querySelector('.globalNavMenuIcon')?.toggleAttribute('hidden', !goesOnByMenu);
  showCompared();
  watchFilter();
  moveTo(0, true);
}

const listOf = (productCategory: string): Query => ({ productCategory, CustomerType: brandType() });

/** A filter of an earlier list means nothing here. */
function showProductsList(category = ''): void {
  const { state } = road;
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.productList);
  if (category !== state.selectedsubcatogery) state.compared = new Set();
  const { productcategory: productListPageBack = '' } = shown();
  Object.assign(state, { selectedsubcatogery: category, productListPageBack, storedfilteroptions: [] });
  void callProductAndService(listOf(category));
}

function productListClick(row: HTMLElement): void {
  const { productid: productId = '' } = row.dataset;
  const names = ['.creditCardDet .prla-itemheader', '.prodDet .prodHeader', '.creditCardDet .prodHeader'];
  const titles = names.map((name) => row.querySelector(name)?.textContent.trim());
  const { productcategory: productDetailsPageBack = '' } = shown();
  Object.assign(road.state, { productId, prodTitle: titles.find(Boolean) ?? '', productDetailsPageBack });
  void callProductAndService({ ...listOf(productId), productDetail: 'true' });
}

/** From a list to its category, or out of the catalogue. */
function backtoSubCategoryPage(): void {
  const { productListPageBack } = road.state;
  if (!productListPageBack) return leaveRoad();
  road.state.productListPageBack = '';
  void callProductAndService(listOf(productListPageBack), true);
}

function applyFilter(isReverse: boolean, options: readonly string[], productCategory: string): void {
  road.state.storedfilteroptions = options;
  void callProductAndService({ ...listOf(productCategory), filterOptions: options.join(',') }, isReverse);
}

/** As the customer has left it. */
function goBackToList(productCategory: string): void {
  const { storedfilteroptions: options } = road.state;
  if (options.length > 0) applyFilter(true, options, productCategory);
  else void callProductAndService(listOf(productCategory), true);
}

const tickedOptions = () =>
  [...document.querySelectorAll<HTMLInputElement>('.categoryList :checked')].map(({ value }) => value);

/** Where only one option counts, it takes the place of the one before. */
function filterOptionsClick(option: HTMLElement): void {
  const rivals = option.closest('[data-multiselect=FALSE]')?.querySelectorAll<HTMLInputElement>(':checked');
  for (const rival of rivals ?? []) rival.checked = rival === option;
  watchFilter();
}

function watchFilter(): void {
  const button = elementWithId('footer-la', HTMLButtonElement);
  if (button) button.disabled = tickedOptions().length === 0;
}

function showAll(): void {
  road.state.storedfilteroptions = [];
  void callProductAndService(listOf(shown()['productcategory'] ?? ''), true);
}

/** One alone can't be compared. */
function showCompared(): void {
  const { compared } = road.state;
  for (const box of document.querySelectorAll<HTMLInputElement>('[name=compared]'))
    box.checked = compared.has(box.value);
  const button = elementWithId('productsCompareBtn', HTMLButtonElement);
  if (!button) return;
  button.disabled = compared.size < 2;
  button.textContent =
    compared.size < 2 ? texts.compareTwo : fillIn(texts.compareThese, { count: compared.size });
}

function compareOrNot({ value, checked }: HTMLInputElement): void {
  const compared = new Set(road.state.compared);
  if (checked) compared.add(value);
  else compared.delete(value);
  road.state.compared = compared;
  showCompared();
}

function compare(): void {
  const { compared, productId } = road.state;
  const CompareBackdetail = document.getElementById('productDetailsScroll') !== null;
  const CompareBackPage = CompareBackdetail ? productId : (shown()['productcategory'] ?? '');
  Object.assign(road.state, { CompareBackPage, CompareBackdetail });
  void callProductAndService({ compareProducts: [...compared].join(','), CustomerType: brandType() });
}

function cmpBackBtnClick(): void {
  const { CompareBackPage, CompareBackdetail } = road.state;
  if (!CompareBackdetail) return goBackToList(CompareBackPage);
  void callProductAndService({ productCategory: CompareBackPage, productDetail: 'true' }, true);
}

/** Before the first product and after the last there is none. */
function moveTo(index: number, isForward: boolean): void {
  const isThere = index >= 0 && index < Number(shown()['comparetopiclen']);
  if (!isThere) return;
  goToStep(`compareTitles${index}`, isForward ? 'forward' : 'reverse');
  const tab = document.getElementById(`cmpProductsTitle${index}`);
  for (const one of document.querySelectorAll('.mt-tab-active')) one.classList.remove('mt-tab-active');
  tab?.classList.add('mt-tab-active');
  markTab(tab);
  carousel.setContents({
    swippedElement: 'mt-tab-container-setup',
    parentDiv: 'mt-tab-parent-setup',
    elementWidth: 149,
    activeIndex: index,
  });
}

const indexOf = ({ dataset }: HTMLElement) => Number(dataset['itemindex']);

bind(document, {
  'tap .productsListbackbtn': backtoSubCategoryPage,
  'tap [data-subcategory]': ({ dataset }) => showProductsList(dataset['subcategory']),
  'tap [data-productid]': productListClick,
  'tap #productsDetailsHeader .KT_headerBackIcon': () => goBackToList(road.state.productDetailsPageBack),
  'tap #productsFilterBtn': () => goToStep('productFilterOptions'),
  'tap #back-filter-opt': () => goToStep('productList', 'reverse'),
  'change .categoryList input': filterOptionsClick,
  'tap #footer-la': () => applyFilter(false, tickedOptions(), shown()['productcategory'] ?? ''),
  'tap #filterBanner button': showAll,
  'tap #productsContactBtn': (_, event) => KT.kna.displayKanaForm({ prevPage: page }, event),
  'change [name=compared]': (box) => box instanceof HTMLInputElement && compareOrNot(box),
  'tap #productsCompareBtn': compare,
  'tap #cmpBackBtn': cmpBackBtnClick,
  'tap .cmpNext': (pager) => moveTo(indexOf(pager) + 1, true),
  'tap .cmpPrev': (pager) => moveTo(indexOf(pager) - 1, false),
  'tap [id^=cmpProductsTitle][aria-selected=false]': (tab) => moveTo(indexOf(tab), true),
});
