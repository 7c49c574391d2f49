/*
 * Builds the product pages as markup from one constant table of shelves. The query picks the page:
 * a comparison, a single product, the overview of all shelves, or one shelf with its filter. Each
 * builder gathers its inner pages and hands them to pageOf, which shows the first and hides the
 * rest. Facts about a product are matched by position to the topics of its shelf, and a few depend
 * on the market. Nothing is kept between calls, so the query has to carry the whole choice each
 * time.
 */
import { showPercent } from '#base/money';
import type { Answers } from '#stand-ins/bank/answer';
import { moneyText } from '#stand-ins/bank/books/amounts';
import { leastIn } from '#stand-ins/bank/books/deposits';
import type { Market } from '#stand-ins/bank/markets';
import { escape } from '#stand-ins/bank/markup';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Ids have to be unique across all shelves, since productWith searches by id alone and takes the
 * first match. They must not hold a comma either, because compareProducts is split at commas.
 */
interface Product {
  readonly id: string;
  readonly name: string;
  /**
   * Used twice: as the small line in a list, and as the first paragraph of the product's own page.
   */
  readonly summary: string;
  /** In the order of the list's topics. */
  readonly values: readonly (string | ((market: Market) => string))[];
  /** What its own page tells besides. */
  readonly paragraphs: readonly string[];
  /** The options of the filter that it fits. */
  readonly fits: readonly string[];
}

interface Shelf {
  /**
   * Shelves with the same text here share one heading in the overview, so a different spelling
   * would open a second group.
   */
  readonly category: string;
  readonly title: string;
  /** What the page statistics call the business. */
  readonly lob: 'banking' | 'cards' | 'wealth';
  /**
   * Position ties a label to a value: for EVERYDAY, 'A month' is 'Free', 'Interest' is 'None' and
   * 'Card' is 'Debit card'. Whoever adds or moves a topic has to do the same in the values of each
   * product on the shelf.
   */
  readonly topics: readonly string[];
  readonly products: readonly Product[];
}

/** By sub-category. */
const shelves: Readonly<Record<string, Shelf>> = {
  ACCOUNTS: {
    category: 'Every day',
    title: 'Accounts',
    lob: 'banking',
    topics: ['A month', 'Interest', 'Card'],
    products: [
      {
        id: 'EVERYDAY',
        name: 'Everyday Account',
        summary: 'For your salary, and all that you pay.',
        values: ['Free', 'None', 'Debit card'],
        paragraphs: [
          'You open it in this app within minutes. The card comes by post.',
          'Standing orders, direct debits and transfers at home cost nothing.',
        ],
        fits: ['free', 'card'],
      },
      {
        id: 'SAVINGS',
        name: 'Savings Account',
        summary: 'For what can wait. You get at it at any time.',
        values: ['Free', ({ money }) => `${showPercent('2.3', money)} a year`, 'None'],
        paragraphs: ['Interest is added every month.', 'You can have as many of them as you have plans.'],
        fits: ['free', 'interest'],
      },
      {
        id: 'JUNIOR',
        name: 'Junior Account',
        summary: 'For children from 7, with a parent beside them.',
        values: ['Free', '2% a year', 'Debit card'],
        paragraphs: [
          'Parents see each payment, and say how much a week can be spent.',
          'On the 18th birthday it becomes an Everyday Account.',
        ],
        fits: ['free', 'interest', 'card'],
      },
    ],
  },
  CARDS: {
    category: 'Every day',
    title: 'Credit cards',
    lob: 'cards',
    topics: ['A year', 'You get back', 'Abroad'],
    products: [
      {
        id: 'CASHBACK',
        name: 'Cashback Card',
        summary: 'Money back for what you buy.',
        values: ['Free', '1%', '2% of each purchase'],
        paragraphs: ['The money comes back with each statement. There is no upper limit.'],
        fits: ['free', 'back'],
      },
      {
        id: 'PLATINUM',
        name: 'Platinum Card',
        summary: 'Points for everything, and a lounge before the flight.',
        values: ['The price of a dinner', 'Points for each purchase', 'Free'],
        paragraphs: ['You take a guest along to the lounge.', 'Whoever rents a car with it is insured.'],
        fits: ['back', 'abroad'],
      },
      {
        id: 'TRAVEL',
        name: 'Travel Card',
        summary: 'Costs nothing more in other currencies.',
        values: ['Free', 'Points for each purchase', 'Free'],
        paragraphs: [
          'Pay in the currency of the country: the rate is that of the day.',
          'Cash abroad is free three times a month.',
        ],
        fits: ['free', 'back', 'abroad'],
      },
    ],
  },
  INVESTMENTS: {
    category: 'Later on',
    title: 'Investments',
    lob: 'wealth',
    topics: ['From', 'Risk', 'You get at it'],
    products: [
      {
        id: 'TERM',
        name: 'Time Deposit',
        summary: 'Interest that is fixed for up to a year.',
        values: [
          (market) => moneyText(leastIn(market.currency), market.currency, market),
          'Low',
          'When it matures',
        ],
        paragraphs: [
          'You choose from one month to a year. Whoever needs the money earlier gives up most of the interest.',
        ],
        fits: ['low'],
      },
      {
        id: 'FUNDS',
        name: 'Funds',
        summary: 'Shares and bonds of many countries in one.',
        values: [(market) => moneyText('500', 'USD', market), 'Medium to high', 'Within days'],
        paragraphs: [
          'Their price changes every day, and can fall below what you have paid.',
          'A savings plan buys for you each month.',
        ],
        fits: ['soon', 'medium'],
      },
      {
        id: 'SHARES',
        name: 'Shares',
        summary: 'You choose the companies yourself.',
        values: ['One share', 'High', 'Within days'],
        paragraphs: [
          'Their price changes all the time, and you can lose what you have put in.',
          'You need a securities account, which you open in this app.',
        ],
        fits: ['soon', 'high'],
      },
    ],
  },
};

/** The options of each, by what products fit. */
const filters = [
  {
    id: 'features',
    name: 'It has to be like this',
    multiselect: 'TRUE',
    options: {
      free: 'Costs nothing',
      card: 'With a card',
      interest: 'Earns interest',
      back: 'Gives something back',
      abroad: 'Free abroad',
      soon: 'Can be sold soon',
    },
  },
  { id: 'risk', name: 'Risk', multiselect: 'FALSE', options: { low: 'Low', medium: 'Medium', high: 'High' } },
] as const;

/**
 * Makes a fresh refusal and leaves the throwing to the caller, so that an unknown shelf and an
 * unknown product get the same 404.
 */
const gone = () => new Refusal('GONE', 'We no longer offer this.', { status: 404 });

// The pages

const icons = { back: 'm15 5-7 7 7 7', menu: 'M4 7h16M4 12h16M4 17h16' };

/**
 * The button shows a picture only, so the label goes into aria-label for screen readers. The marks
 * are whole attributes and go in as they are.
 */
const iconButton = (icon: keyof typeof icons, label: string, marks: string, name = '') =>
  `<button type="button" class="icon-button ${name}" ${marks} aria-label="${label}"><svg viewBox="0 0 24 24" aria-hidden="true"><path d="${icons[icon]}" /></svg></button>`;

/** The app shows the one or the other. */
const ways = [
  iconButton('back', 'Back', 'id="globalBackIconProducts" data-back', 'productsListbackbtn'),
  iconButton('menu', 'Menu', 'data-menu hidden', 'globalNavMenuIcon'),
].join('');

/**
 * Takes the title as plain text and escapes it here; buttons and marks have to be finished markup.
 */
const header = (title: string, buttons: string, marks = '') =>
  `<header class="page-header" ${marks}>${buttons}<h1>${escape(title)}</h1></header>`;

/**
 * Head, body and foot are finished markup: text from the table has to be escaped before it gets
 * here.
 */
interface Inner {
  readonly id: string;
  readonly head?: string;
  readonly body: string;
  readonly foot?: string;
}

/**
 * The place is the index that map passes in pageOf; only place 0 starts visible. The id also names
 * the place for errors, so productList gets productListError. Without a foot no footer is drawn.
 */
const inner = ({ id, head = '', body, foot }: Inner, place: number) => `
  <div class="step" id="${id}" tabindex="-1" ${place > 0 ? 'hidden' : ''}>${head}
    <main class="page-body"><p class="notice notice-bad displayNone" id="${id}Error" role="alert"></p>${body}</main>
    ${foot ? `<footer class="page-actions">${foot}</footer>` : ''}
  </div>`;

interface Page {
  readonly id?: string;
  /** What it says of itself. */
  readonly marks: string;
  /** Above all of the inner pages. */
  readonly top?: string;
  readonly inners: readonly Inner[];
}

/**
 * The default id also applies when a caller passes undefined, which listOf relies on for a list
 * without a filter.
 */
const pageOf = ({ id = 'kettro-products', marks, top = '', inners }: Page) =>
  `<div data-role="page" id="${id}" ${marks}>${top}<div class="steps">${inners.map(inner).join('')}</div></div>`;

/**
 * Unlike the title in header, the label is not escaped here, so it has to be fixed text or markup.
 */
const button = (id: string, label: string, looks = 'button', marks = '') =>
  `<button type="button" class="${looks}" id="${id}" ${marks}>${label}</button>`;

/**
 * The value is the product id, the same form in which compareProducts names products.
 */
const compareBox = ({ id }: Product) =>
  `<label class="step-consent"><input type="checkbox" class="tick-box" name="compared" value="${id}" /> Compare</label>`;

/**
 * Stands for all shelves together, and is the default when the query names none. A shelf with this
 * key could not be reached, as the overview is answered first.
 */
const everything = 'ALL';

function overview(): string {
  const all = Object.entries(shelves);
  // A Set keeps the order of first sight, so the headings follow the table: 'Every day' with
  // accounts and credit cards, then 'Later on' with investments.
  const names = [...new Set(all.map(([, { category }]) => category))];
  const rowsIn = (name: string) =>
    all
      .filter(([, { category }]) => category === name)
      .map(
        ([id, { title }]) =>
          `<button type="button" class="step-row" data-subcategory="${id}">${escape(title)}</button>`,
      );
  const body = names
    .map((name) => `<h2>${escape(name)}</h2><div class="card step-rows">${rowsIn(name).join('')}</div>`)
    .join('');
  return pageOf({
    marks: `data-productCategory="${everything}"`,
    inners: [{ id: 'productCategories', head: header('Products and services', ways), body }],
  });
}

/**
 * Goes through the topics, not the values: a topic without a value gets an empty fact, and a value
 * beyond the last topic is not shown.
 */
const factsOf = ({ topics }: Shelf, { values }: Product, market: Market) => {
  const rows = topics.map((label, place) => {
    const value = values[place];
    // Functions are worked out at each call, as the money format, and for TERM the least amount
    // too, depends on the market.
    const told = typeof value === 'function' ? value(market) : (value ?? '');
    return `<div><dt>${escape(label)}</dt><dd>${escape(told)}</dd></div>`;
  });
  return `<dl class="facts">${rows.join('')}</dl>`;
};

/**
 * The box stands beside the button, not inside it, since HTML allows no interactive element within
 * a button.
 */
const rowOf = (product: Product) => `
  <li class="product-row">
    <button type="button" class="step-row" data-productid="${product.id}">
      <span class="product-name prodDet"><strong class="prodHeader">${escape(product.name)}</strong><small>${escape(product.summary)}</small></span>
    </button>
    ${compareBox(product)}
  </li>`;

/**
 * Answers a shelf with the filter already applied, together with the hidden page on which the
 * filter is chosen.
 */
function listOf(category: string, shelf: Shelf, filterOptions: string): string {
  // Splitting an empty string would give one empty option that no product fits, and so an empty
  // list; hence the check first.
  const wanted = filterOptions ? filterOptions.split(',') : [];
  // Keeps only options that some product of this shelf fits, and drops a group left with none.
  // ACCOUNTS offers free, card and interest, and has no risk group at all.
  const groups = filters
    .map((filter) => ({
      ...filter,
      options: Object.entries(filter.options).filter(([value]) =>
        shelf.products.some(({ fits }) => fits.includes(value)),
      ),
    }))
    .filter(({ options }) => options.length > 0);
  // Serves the banner only. A wanted option that this shelf does not offer has no label here, yet
  // it still counts below and leaves no products.
  const chosen = groups.flatMap(({ options }) => options).filter(([value]) => wanted.includes(value));
  // A product has to fit each wanted option: with 'free,card', ACCOUNTS shows EVERYDAY and JUNIOR
  // but not SAVINGS. Without wanted options all of them stay.
  const products = shelf.products.filter(({ fits }) => wanted.every((option) => fits.includes(option)));
  const banner = `<div class="notice" id="filterBanner"><p>Filtered by ${chosen.map(([, label]) => escape(label)).join(', ')}</p><button type="button" class="link">Show all</button></div>`;
  // Both groups are drawn as checkboxes; data-multiselect alone tells whether several may be
  // ticked. The server does not check that, so 'low,high' simply finds nothing.
  const choices = groups.map(
    ({ name, multiselect, options }) => `<h2>${escape(name)}</h2>
      <div class="card step-rows categoryList" role="group" aria-label="${escape(name)}" data-multiselect="${multiselect}">${options
        .map(
          ([value, label]) =>
            `<label class="step-row"><input type="checkbox" class="tick-box filter-checkBoxholder" value="${value}" ${wanted.includes(value) ? 'checked' : ''} /> ${escape(label)}</label>`,
        )
        .join('')}</div>`,
  );
  return pageOf({
    id: wanted.length > 0 ? 'kettro-filterproducts' : undefined,
    marks: `data-productCategory="${category}" data-lobType="${shelf.lob}"`,
    inners: [
      {
        id: 'productList',
        head: header(shelf.title, ways),
        body: `${wanted.length > 0 ? banner : ''}${button('productsFilterBtn', 'Filter', 'button button-quiet')}
          ${products.length > 0 ? `<ul class="card step-rows" id="PL_cont">${products.map(rowOf).join('')}</ul>` : '<p class="empty-list">No product has all of this.</p>'}`,
        foot: button('productsCompareBtn', '', 'button', 'disabled'),
      },
      {
        id: 'productFilterOptions',
        head: header('Filter', iconButton('back', 'Back', 'id="back-filter-opt" data-back')),
        body: choices.join(''),
        foot: button('footer-la', 'Show what fits', 'button', 'disabled'),
      },
    ],
  });
}

/** With the shelf on which it stands. */
function productWith(id: string) {
  // The query names a product without its shelf, so the shelves are searched in the order of the
  // table.
  for (const [category, shelf] of Object.entries(shelves)) {
    const product = shelf.products.find((one) => one.id === id);
    if (product) return { category, shelf, product };
  }
  throw gone();
}

/** The app has its title from the list. */
function detailsOf(id: string, market: Market): string {
  // The id that came as productCategory is a product's; the page is marked with the key of the
  // shelf found here.
  const { category, shelf, product } = productWith(id);
  const back = iconButton('back', 'Back', 'data-back', 'KT_headerBackIcon');
  const paragraphs = [product.summary, ...product.paragraphs].map((text) => `<p>${escape(text)}</p>`);
  return pageOf({
    marks: `data-productCategory="${category}" data-lobType="${shelf.lob}"`,
    inners: [
      {
        id: 'productDetailsScroll',
        head: header('', back, 'id="productsDetailsHeader"'),
        body: `${factsOf(shelf, product, market)}${paragraphs.join('')}${compareBox(product)}${button('productsCompareBtn', '', 'button button-quiet', 'disabled')}`,
        foot: button('productsContactBtn', 'Ask us about it'),
      },
    ],
  });
}

/** Side by side, of which one shows. */
function comparisonOf(ids: readonly string[], market: Market): string {
  // One unknown id refuses the whole comparison. That includes an empty one, as in 'TRAVEL,',
  // which splits into 'TRAVEL' and ''.
  const found = ids.map(productWith);
  // The number links a tab to its inner page: cmpProductsTitle0 belongs to compareTitles0. The
  // first tab is selected because inner leaves only the first page visible.
  const tabs = found.map(
    ({ product }, place) =>
      `<button type="button" role="tab" id="cmpProductsTitle${place}" data-itemIndex="${place}" aria-selected="${place === 0}">${escape(product.name)}</button>`,
  );
  // Both buttons carry the place of the page on which they stand, not of the one they lead to. The
  // ends are disabled, so a comparison of one product has neither way open.
  const pager = (place: number) => {
    const turn = (name: string, label: string, isEnd: boolean) =>
      `<button type="button" class="button button-quiet ${name}" data-itemIndex="${place}" ${isEnd ? 'disabled' : ''}>${label}</button>`;
    return `<div class="product-pager">${turn('cmpPrev', 'Previous', place === 0)}${turn('cmpNext', 'Next', place === found.length - 1)}</div>`;
  };
  return pageOf({
    marks: `class="product-comparison" data-compareTopicLen="${found.length}"`,
    top: `${header('Comparison', iconButton('back', 'Back', 'id="cmpBackBtn" data-back'))}
      <nav class="mt-tab-parent-setup" aria-label="Products"><div class="segments mt-tab-container-setup" role="tablist" aria-label="Comparison">${tabs.join('')}</div></nav>`,
    inners: found.map(({ shelf, product }, place) => ({
      id: `compareTitles${place}`,
      body: `${factsOf(shelf, product, market)}${pager(place)}`,
    })),
  });
}

/** What the bank offers, for everybody. */
export const catalogue: Answers = {
  ways: [
    {
      group: 'Help',
      label: 'Products and services',
      key: 'productandservices',
      isLegacy: true,
      shows: 'Products and services',
    },
    {
      group: 'Wealth',
      label: 'Investment products',
      key: 'investmentsProducts',
      isLegacy: true,
      shows: 'Investments',
    },
  ],
  visitors: {
    forms: {
      'investmentsProducts/ktro_common_noForm': { '': () => ({ productCategory: 'INVESTMENTS' }) },
    },
    pages: {
      productandservices: {
        action: 'QVJ/presignon/productandservices.action',
        // The order of the checks matters, since productCategory has two meanings: with
        // productDetail it holds a product id, otherwise the key of a shelf.
        markup({ market }, query) {
          const category = query.get('productCategory') ?? everything;
          const compared = query.get('compareProducts');
          // Comes first and leaves productCategory aside. An empty compareProducts counts as none.
          if (compared) return comparisonOf(compared.split(','), market);
          if (query.get('productDetail') === 'true') return detailsOf(category, market);
          if (category === everything) return overview();
          // Looks at own keys only, so that a name such as 'constructor', which each object
          // inherits, is not taken for a shelf.
          const shelf = Object.hasOwn(shelves, category) ? shelves[category] : undefined;
          if (!shelf) throw gone();
          return listOf(category, shelf, query.get('filterOptions') ?? '');
        },
      },
      investmentsProducts: { action: 'QVJ/presignon/investments.action' },
    },
  },
};
