/** What the bank offers, by category: lists that can be filtered, details, and a few products side by side. */
import '#legacy/runtime/steps/steps';
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { browserFunc } from '#legacy/runtime/page/address';
import { goToStep, shownStep } from '#legacy/runtime/steps/go-to-step';
import { follow, inPlace, leaveRoad } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { markTab } from '#legacy/runtime/steps/views';
import { bind, elementWithId } from '#legacy/toolkit/elements';
import { showMarkup } from '#legacy/toolkit/templates';
import './catalogue.css';
import renderCategories from './categories.hbs';
import renderComparison from './comparison.hbs';
import renderDetails from './details.hbs';
import renderFilter from './filter.hbs';
import renderList from './list.hbs';
import { texts } from './texts';
import renderTopics from './topics.hbs';

interface Category {
  readonly id: string;
  readonly name: string;
}

interface Product {
  readonly productId: string;
  readonly name: string;
  readonly summary: string;
  /** The same topics, in the same order, for all of a list. */
  readonly topics: readonly { readonly label: string; readonly value: string }[];
}

/** What a list has no room for. */
interface Details extends FlowReply {
  readonly paragraphs?: readonly string[];
}

interface FilterGroup {
  readonly id: string;
  readonly name: string;
  /** "FALSE": only one of the options at a time. */
  readonly multiselect: 'TRUE' | 'FALSE';
  readonly options: readonly { readonly value: string; readonly label: string }[];
}

interface Overview extends FlowReply {
  readonly categories?: readonly (Category & { readonly subCategories: readonly Category[] })[];
}

interface List extends FlowReply {
  readonly productCategory?: string;
  readonly title?: string;
  readonly products?: readonly Product[];
  readonly filterGroups?: readonly FilterGroup[];
}

const page = 'kettro-products';

interface Visit {
  readonly flow: FormFlow<'productandservices'>;
  list: List | undefined;
  /** What the list was filtered by last. */
  options: readonly string[];
  /** By their ids. They outlast a filter that takes them from the list, but no other list. */
  compared: ReadonlyMap<string, Product>;
  /** The step from which the customer compares: a list, or the details of a product. */
  comparedFrom: string;
  /** Whether there is a page of categories to go back to. */
  hasOverview: boolean;
}

const road = new Road([page], (scope): Visit => ({
  flow: new FormFlow('productandservices', scope),
  list: undefined,
  options: [],
  compared: new Map(),
  comparedFrom: '',
  hasOverview: false,
}));

const start = { viewmode: 'page', screenName: 'ktro_common_noForm' } as const;

export function open(): void {
  road.end();
  void begin(road.state.flow.ask(start), ({ categories }: Overview) => {
    browserFunc.setHashValue('products');
    road.state.hasOverview = true;
    showSteps(page, renderCategories({ categories }));
  });
}

/** The products that a customer can invest in, straight from the menu. */
export function openInvestments(): void {
  road.end();
  const step = { ...start, pagename: 'investmentsProducts' };
  void begin(road.state.flow.ask(step), showProducts);
}

function callProductAndService(
  wanted: Readonly<Record<string, string>>,
  show: (reply: FlowReply) => void,
): void {
  const fields = { ...wanted, CustomerType: SiteCatalystAPI.brandType };
  void follow(road.state.flow.ask({ ...inPlace, event: 'show', fields }), show);
}

/** A filter of an earlier list means nothing here. */
function showProductsList(productCategory: string, options: readonly string[] = []): void {
  const fields = { productCategory, filterOptions: options.join(',') };
  callProductAndService(fields, (reply: List) => {
    const { list } = road.state;
    if (list?.productCategory !== reply.productCategory) road.state.compared = new Map();
    road.state.options = options;
    showProducts(reply);
  });
}

function showProducts(list: List): void {
  road.state.list = list;
  SiteCatalystAPI.prodCategory = list.productCategory;
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.productList);
  const { compared, options } = road.state;
  const { title, products = [], filterGroups = [] } = list;
  const labels = filterGroups
    .flatMap((group) => group.options)
    .filter(({ value }) => options.includes(value))
    .map(({ label }) => label);
  const view = {
    title,
    hasFilter: filterGroups.length > 0,
    filter: labels.length > 0 && fillIn(texts.filtered, { options: labels.join(', ') }),
    products: products.map((one) => ({ ...one, isCompared: compared.has(one.productId) })),
    compare: texts.compare,
  };
  showSteps(
    page,
    renderList(view),
    shownStep(document.getElementById(page))?.id === 'pandsFilterPage' ? 'reverse' : 'forward',
  );
  countCompared();
}

/** One alone can't be compared. */
function countCompared(): void {
  const { size } = road.state.compared;
  for (const id of ['pandsCompare', 'pandsCompareHere']) {
    const button = elementWithId(id, HTMLButtonElement);
    if (!button) continue;
    button.disabled = size < 2;
    button.textContent = size < 2 ? texts.compareTwo : fillIn(texts.compareThese, { count: size });
  }
}

function compareOrNot({ value, checked }: HTMLInputElement): void {
  const compared = new Map(road.state.compared);
  const product = productWith(value);
  if (checked && product) compared.set(value, product);
  else compared.delete(value);
  road.state.compared = compared;
  // The list and the details have a box each.
  for (const box of document.querySelectorAll<HTMLInputElement>('[name=compared]'))
    box.checked = compared.has(box.value);
  countCompared();
}

function showFilter(): void {
  const { list, options } = road.state;
  const groups = (list?.filterGroups ?? []).map((group) => ({
    ...group,
    options: group.options.map((option) => ({ ...option, isChosen: options.includes(option.value) })),
  }));
  showSteps(page, renderFilter({ groups }));
  watchFilter();
}

const tickedOptions = () =>
  [...document.querySelectorAll<HTMLInputElement>('#pandsFilterPage :checked')].map(({ value }) => value);

/** Where only one option counts, it takes the place of the one before. */
function filterOptionsClick(option: HTMLElement): void {
  const rivals = option.closest('[data-multiselect=FALSE]')?.querySelectorAll<HTMLInputElement>(':checked');
  for (const rival of rivals ?? []) rival.checked = rival === option;
  watchFilter();
}

function watchFilter(): void {
  const button = elementWithId('pandsApply', HTMLButtonElement);
  if (button) button.disabled = tickedOptions().length === 0;
}

const reload = (options: readonly string[]): void =>
  showProductsList(road.state.list?.productCategory ?? '', options);

const productWith = (id: string | undefined) =>
  road.state.list?.products?.find(({ productId }) => productId === id);

function productListClick(productId: string | undefined): void {
  const product = productWith(productId);
  if (!product) return;
  const fields = { productCategory: product.productId, productDetail: 'true' };
  callProductAndService(fields, ({ paragraphs }: Details) => {
    const isCompared = road.state.compared.has(product.productId);
    showSteps(page, renderDetails({ ...product, paragraphs, isCompared, facts: product.topics }));
    countCompared();
  });
}

function compare(): void {
  const products = [...road.state.compared.values()];
  road.state.comparedFrom = shownStep(document.getElementById(page))?.id ?? '';
  showSteps(page, renderComparison({ products }));
  showTopics(products[0]?.productId);
}

function showTopics(productId = ''): void {
  const place = document.getElementById('compareTopics');
  const product = road.state.compared.get(productId);
  if (!place || !product) return;
  markTab(document.querySelector(`[data-compared='${productId}']`));
  showMarkup(place, renderTopics({ facts: product.topics }));
}

bind(document, {
  'tap .pands-leave': leaveRoad,
  'tap [data-subcategory]': ({ dataset }) => showProductsList(dataset['subcategory'] ?? ''),
  'tap .pands-back': () => (road.state.hasOverview ? goToStep('pandsCategories', 'reverse') : leaveRoad()),
  'tap #pandsFilter': showFilter,
  'change #pandsFilterPage input': filterOptionsClick,
  'tap #pandsApply': () => reload(tickedOptions()),
  'tap #pandsShowAll': () => reload([]),
  'tap .pands-fromFilter, .pands-fromDetails': () => goToStep('pandsList', 'reverse'),
  'tap [data-productid]': ({ dataset }) => productListClick(dataset['productid']),
  'tap #pandsContact': (_, event) => KT.kna.displayKanaForm({ prevPage: page }, event),
  'change [name=compared]': (box) => box instanceof HTMLInputElement && compareOrNot(box),
  'tap #pandsCompare, #pandsCompareHere': compare,
  'tap .pands-fromComparison': () => goToStep(road.state.comparedFrom, 'reverse'),
  'tap [data-compared]': ({ dataset }) => showTopics(dataset['compared']),
});
