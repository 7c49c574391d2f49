import { showAmount } from '#base/money';
import type { Answers, FormCall, FormStep, Visitor } from '#stand-ins/bank/answer';
import type { Market } from '#stand-ins/bank/markets';
import { leastIn } from '#stand-ins/bank/books/deposits';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';

interface Product {
  readonly id: string;
  readonly name: string;
  readonly summary: string;
  /** In the order of the list's topics. */
  readonly values: readonly (string | ((market: Market) => string))[];
  /** What its own page tells besides. */
  readonly paragraphs: readonly string[];
  /** The options of the filter that it fits. */
  readonly fits: readonly string[];
}

interface Shelf {
  readonly category: string;
  readonly title: string;
  readonly topics: readonly string[];
  readonly products: readonly Product[];
}

/** By sub-category. */
const shelves: Readonly<Record<string, Shelf>> = {
  ACCOUNTS: {
    category: 'Every day',
    title: 'Accounts',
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
        values: ['Free', '1.2% a year', 'None'],
        paragraphs: [
          'Interest is added on the last day of each month.',
          'You can have as many of them as you have plans.',
        ],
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
        values: ['The price of a dinner', '2 points for each dollar', 'Free'],
        paragraphs: ['You take a guest along to the lounge.', 'Whoever rents a car with it is insured.'],
        fits: ['back', 'abroad'],
      },
      {
        id: 'TRAVEL',
        name: 'Travel Card',
        summary: 'Costs nothing more in other currencies.',
        values: ['Free', 'Nothing', 'Free'],
        paragraphs: [
          'Pay in the currency of the country: the rate is that of the day.',
          'Cash abroad is free three times a month.',
        ],
        fits: ['free', 'abroad'],
      },
    ],
  },
  INVESTMENTS: {
    category: 'Later on',
    title: 'Investments',
    topics: ['From', 'Risk', 'You get at it'],
    products: [
      {
        id: 'TERM',
        name: 'Time Deposit',
        summary: 'Interest that is fixed for up to a year.',
        values: [({ currency, money }) => showAmount(leastIn(currency), money, 0), 'Low', 'When it matures'],
        paragraphs: [
          'You choose from one month to a year. Whoever needs the money earlier gives up the interest.',
        ],
        fits: ['low'],
      },
      {
        id: 'FUNDS',
        name: 'Funds',
        summary: 'Shares and bonds of many countries in one.',
        values: ['1 000', 'Medium to high', 'Within days'],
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

const overview: FormStep<Visitor> = () => {
  const all = Object.entries(shelves);
  const names = [...new Set(all.map(([, { category }]) => category))];
  return {
    transID: 'productCategories',
    categories: names.map((name, place) => ({
      id: `C${place}`,
      name,
      subCategories: all
        .filter(([, { category }]) => category === name)
        .map(([id, { title }]) => ({ id, name: title })),
    })),
  };
};

function listOf({ market }: FormCall<Visitor>, productCategory = '', filterOptions = ''): object {
  const shelf = Object.hasOwn(shelves, productCategory) ? shelves[productCategory] : undefined;
  if (!shelf) throw new Refusal('NO_SUCH_CATEGORY', 'We no longer offer this.');
  const wanted = filterOptions ? filterOptions.split(',') : [];
  const isOnShelf = (option: string) => shelf.products.some(({ fits }) => fits.includes(option));
  return {
    transID: 'productList',
    productCategory,
    title: shelf.title,
    filterGroups: filters
      .map((filter) => ({
        ...filter,
        options: Object.entries(filter.options)
          .filter(([value]) => isOnShelf(value))
          .map(([value, label]) => ({ value, label })),
      }))
      .filter(({ options }) => options.length > 0),
    products: shelf.products
      .filter(({ fits }) => wanted.every((option) => fits.includes(option)))
      .map(({ id, name, summary, values }) => ({
        productId: id,
        name,
        summary,
        topics: shelf.topics.map((label, place) => {
          const value = values[place];
          return { label, value: typeof value === 'function' ? value(market) : value };
        }),
      })),
  };
}

function detailsOf(productId: string | undefined): object {
  const product = Object.values(shelves)
    .flatMap(({ products }) => products)
    .find(({ id }) => id === productId);
  if (!product) throw new Refusal('NO_SUCH_PRODUCT', 'We no longer offer this.');
  return { paragraphs: product.paragraphs };
}

const view = 'kettro-products';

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
    pages: {
      productandservices: {
        action: 'QVJ/presignon/productandservices.action',
        transitions: [{ name: 'productCategories', view }],
        step: stepsBy<Visitor>({
          '': overview,
          show(call) {
            const { productCategory, productDetail, filterOptions } = call.fields;
            return productDetail === 'true'
              ? detailsOf(productCategory)
              : listOf(call, productCategory, filterOptions);
          },
        }),
      },
      investmentsProducts: {
        action: 'QVJ/presignon/investments.action',
        transitions: [{ name: 'productList', view }],
        step: stepsBy<Visitor>({ '': (call) => listOf(call, 'INVESTMENTS') }),
      },
    },
  },
};
