import type { Answers, FormStep, Visitor } from '#stand-ins/bank/answer';
import { Refusal } from '#stand-ins/bank/refusal';
import { stepsBy } from '#stand-ins/bank/steps';

interface Product {
  readonly id: string;
  readonly name: string;
  readonly summary: string;
  /** In the order of the list's topics. */
  readonly values: readonly string[];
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
        fits: ['free', 'card'],
      },
      {
        id: 'SAVINGS',
        name: 'Savings Account',
        summary: 'For what can wait. You get at it at any time.',
        values: ['Free', '1.2% a year', 'None'],
        fits: ['free', 'interest'],
      },
      {
        id: 'JUNIOR',
        name: 'Junior Account',
        summary: 'For children from 7, with a parent beside them.',
        values: ['Free', '2% a year', 'Debit card'],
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
        fits: ['free', 'back'],
      },
      {
        id: 'PLATINUM',
        name: 'Platinum Card',
        summary: 'Points for everything, and a lounge before the flight.',
        values: ['The price of a dinner', '2 points for each dollar', 'Free'],
        fits: ['back', 'abroad'],
      },
      {
        id: 'TRAVEL',
        name: 'Travel Card',
        summary: 'Costs nothing more in other currencies.',
        values: ['Free', 'Nothing', 'Free'],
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
        values: ['10 000', 'Low', 'When it matures'],
        fits: ['safe'],
      },
      {
        id: 'FUNDS',
        name: 'Funds',
        summary: 'Shares and bonds of many countries in one.',
        values: ['1 000', 'Medium to high', 'Within days'],
        fits: ['soon'],
      },
      {
        id: 'SHARES',
        name: 'Shares',
        summary: 'You choose the companies yourself.',
        values: ['One share', 'High', 'Within days'],
        fits: ['soon'],
      },
    ],
  },
};

const optionNames: Readonly<Record<string, string>> = {
  free: 'Costs nothing',
  card: 'With a card',
  interest: 'Earns interest',
  back: 'Gives something back',
  abroad: 'Free abroad',
  safe: 'Low risk',
  soon: 'Can be sold soon',
};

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

function listOf(productCategory = '', filterOptions = ''): object {
  const shelf = Object.hasOwn(shelves, productCategory) ? shelves[productCategory] : undefined;
  if (!shelf) throw new Refusal('NO_SUCH_CATEGORY', 'We no longer offer this.');
  const wanted = filterOptions ? filterOptions.split(',') : [];
  const options = [...new Set(shelf.products.flatMap(({ fits }) => fits))];
  return {
    transID: 'productList',
    productCategory,
    title: shelf.title,
    filterGroups: [
      {
        id: 'features',
        name: 'It has to be like this',
        multiselect: 'TRUE',
        options: options.map((value) => ({ value, label: optionNames[value] })),
      },
    ],
    products: shelf.products
      .filter(({ fits }) => wanted.every((option) => fits.includes(option)))
      .map(({ id, name, summary, values }) => ({
        productId: id,
        name,
        summary,
        topics: shelf.topics.map((label, place) => ({ label, value: values[place] })),
      })),
  };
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
          list: ({ fields }) => listOf(fields['productCategory'], fields['filterOptions']),
        }),
      },
      investmentsProducts: {
        action: 'QVJ/presignon/investments.action',
        transitions: [{ name: 'productList', view }],
        step: stepsBy<Visitor>({ '': () => listOf('INVESTMENTS') }),
      },
    },
  },
};
