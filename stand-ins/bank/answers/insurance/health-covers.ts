/*
 * Sells two health insurances with one set of services, built once for each product from a table
 * of plans, questions and exclusions. The content shows prices from what is already known of the
 * customer; his declaration is then kept for the visit and gives new prices; the review turns it
 * into a cover and a payer, held as an order; and the last step confirms that order and takes the
 * policy out. A review without a declaration in the same visit is refused. Prices and obstacles
 * are worked out here at each step, and not taken from the request.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addMonths, showDay, today } from '#base/days';
import { type Answers, inGroup, type ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded } from '#stand-ins/bank/books/amounts';
import { cashAccounts, payerIn } from '#stand-ins/bank/books/cash-accounts';
import { type Customer, writeTo } from '#stand-ins/bank/books/customers';
import { isGrownUp } from '#stand-ins/bank/books/families';
import { insurer } from '#stand-ins/bank/books/past';
import { type Cover, isInsured, takeOut } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import { payingCards } from '#stand-ins/bank/cards';
import { insuranceNames } from '#stand-ins/bank/insurance-products';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { noteSmoker, smokerStatusOf } from '#stand-ins/bank/partner-covers';
import { pdfOf } from '#stand-ins/bank/pdf';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Serves as the key of the product table, as the group of its services and as a part of the
 * addresses of its documents.
 */
type Group = 'healthPlan' | 'healthProtection';
type Content = Answer<`${Group}/content`>;

/**
 * The ids and keys are more than labels: premiumOf() reads the answer to SMOKES, and isOffered()
 * the one to WORK.
 */
interface Question {
  readonly questionId: string;
  readonly question: string;
  readonly answers: readonly { readonly key: string; readonly title: string }[];
}

interface Plan {
  readonly planCode: string;
  readonly planName: string;
  readonly benefits: string;
  /** In the first market's money. */
  readonly sumAssured: number;
  /**
   * For one month and for somebody who doesn't smoke, before the price level of the market is
   * applied.
   */
  readonly premium: number;
}

type Fact = readonly [title: string, note: string];

interface Product {
  readonly productCode: string;
  readonly productName: string;
  /**
   * How long a cover runs. It sets the last day of the policy and is named in the terms.
   */
  readonly years: number;
  readonly benefits: readonly Fact[];
  readonly exclusions: readonly Fact[];
  readonly riskQuestionnaire: readonly Question[];
  /**
   * The customer answers these together, with a single yes or no. One yes rules out all plans of
   * the product.
   */
  readonly conditions: readonly string[];
  /** The last one is for those whose work is safe. */
  readonly plans: readonly Plan[];
}

const smoking: Question = {
  questionId: 'SMOKES',
  question: 'Have you smoked in the last twelve months?',
  answers: [
    { key: 'NO', title: 'No' },
    { key: 'YES', title: 'Yes' },
  ],
};

/**
 * Only AT_HEIGHT changes anything, as it rules out the last plan. The other two answers lead to
 * the same plans and prices.
 */
const work: Question = {
  questionId: 'WORK',
  question: 'Where do you work?',
  answers: [
    { key: 'INDOORS', title: 'Indoors' },
    { key: 'OUTDOORS', title: 'Outdoors' },
    { key: 'AT_HEIGHT', title: 'At height, or at sea' },
  ],
};

/**
 * The order of the plans carries meaning: the first is taken when the customer names none, and the
 * last is closed to those who work at height. A plan added at the end takes over that restriction
 * from the one before it.
 */
const products: Readonly<Record<Group, Product>> = {
  healthPlan: {
    productCode: 'HEALTHPLAN',
    productName: insuranceNames.HEALTHPLAN,
    years: 10,
    benefits: [
      ['Hospital stays', 'A room of your own, from the first day'],
      ['Operations', 'With the surgeon of your choice'],
      ['Before and after', 'Visits and medicine for 60 days before, and 90 days after'],
    ],
    exclusions: [
      ['What you had before', 'Illnesses of which you knew when you took the plan'],
      ['Looks', 'Operations that no doctor asks for'],
      ['Teeth', 'Except after an accident'],
    ],
    riskQuestionnaire: [smoking, work],
    conditions: [
      'Cancer, a stroke or a heart disease, at any time',
      'A stay in hospital of more than three days in the last two years',
      'A treatment that still goes on, or is planned',
    ],
    plans: [
      {
        planCode: 'HP-BASIC',
        planName: 'Basic',
        benefits: 'Hospital stays and operations',
        sumAssured: 2_000_000,
        premium: 1900,
      },
      {
        planCode: 'HP-PLUS',
        planName: 'Plus',
        benefits: 'Hospital stays, operations and visits to specialists',
        sumAssured: 5_000_000,
        premium: 2900,
      },
      {
        planCode: 'HP-WORLD',
        planName: 'World',
        benefits: 'All of Plus, in any hospital of the world',
        sumAssured: 12_000_000,
        premium: 4800,
      },
    ],
  },
  healthProtection: {
    productCode: 'HEALTHPROTECTION',
    productName: insuranceNames.HEALTHPROTECTION,
    years: 5,
    benefits: [
      ['One sum at once', 'As soon as a doctor has found one of 37 severe illnesses'],
      ['Yours to spend', 'On a treatment, on your rent, or on a long rest'],
      ['A second opinion', 'By a doctor abroad, at no cost'],
    ],
    exclusions: [
      ['The first 90 days', 'Illnesses that are found in this time'],
      ['What you had before', 'Illnesses of which you knew when you took the cover'],
    ],
    riskQuestionnaire: [smoking],
    conditions: [
      'Cancer, a stroke or a heart disease, at any time',
      'Diabetes, or a disease of the kidneys or the liver',
      'Results of a test for which you still wait',
    ],
    plans: [
      {
        planCode: 'PR-ONE',
        planName: 'Protect 1',
        benefits: 'Cancer, strokes and heart attacks',
        sumAssured: 1_000_000,
        premium: 950,
      },
      {
        planCode: 'PR-TWO',
        planName: 'Protect 2',
        benefits: 'All 37 illnesses',
        sumAssured: 2_000_000,
        premium: 1750,
      },
    ],
  },
};

/**
 * The chosen key by the id of its question, such as SMOKES: "YES".
 */
type Told = Readonly<Record<string, string>>;

/** What customers have declared in this visit, by product. */
const declared = remember((_: object) => new Map<string, { answers: Told; hasCondition: boolean }>());

/**
 * Checks the shape only. Whether the ids and keys belong to the product's questions is seen in the
 * declare service.
 */
const declaration = v.object({
  answers: v.array(v.object({ questionId: v.string(), key: v.string() })),
  hasCondition: v.boolean(),
});

/**
 * The account id isn't used where this is parsed, but the review reads it from the body
 * afterwards, and by then it is known to be a string.
 */
const wish = v.object({
  /** Without one he wants the first that he can have. */
  planCode: v.optional(v.string()),
  frequency: v.picklist(['monthly', 'yearly']),
  accountId: v.string(),
});

/** What makes a price before he has answered. */
const knownOf = (customer: Customer): Told =>
  smokerStatusOf(customer) === 'smoker' ? { SMOKES: 'YES' } : {};

/**
 * A factor on the premium, so smokers pay a quarter more. The sum assured stays the same.
 */
const smokersPay = 1.25;
/** Whoever pays for a year at once gets a month for nothing. */
const months = { monthly: 1, yearly: 11 };

/**
 * Turns a figure of the tables into the market's money. It rounds here, so that what is shown and
 * what is charged come from the same rounded amount.
 */
const inMoney = (figure: number, { priceLevel, currency }: Market) =>
  rounded(new Big(figure).times(priceLevel), currency);

/**
 * Rounds the month first and multiplies afterwards, so a year costs exactly eleven of the monthly
 * premiums shown. At a price level of 1 a smoker pays 1900 * 1.25 = 2375 a month for the Basic
 * plan, and 2375 * 11 = 26125 for a year.
 */
const premiumOf = ({ premium }: Plan, frequency: keyof typeof months, { SMOKES }: Told, market: Market) =>
  inMoney(premium * (SMOKES === 'YES' ? smokersPay : 1), market).times(months[frequency]);

/**
 * Cards count only if they are in the market's currency. The content, the hard stop and the review
 * all use this choice, so an account that isn't shown can't be picked either.
 */
const payersOf = (call: ServiceCall): Readonly<Record<'cards' | 'bankAccounts', readonly Account[]>> => ({
  cards: payingCards(call).filter(({ currency }) => currency === call.market.currency),
  bankAccounts: cashAccounts(call),
});

/**
 * The product and the orders live in the closure, so the two sets of services share their code but
 * not their orders.
 */
function coverServices(group: Group) {
  const product = products[group];
  // Holds the cover and its payer between review and confirmation. What is taken out is therefore
  // what was reviewed, with the same premium and dates.
  const covers = orders<{ readonly cover: Cover; readonly payer: Account }>();

  // Gives the first obstacle only: age, then a cover he has already, then the lack of anything to
  // pay with. Undefined means that nothing is in the way. It is worked out anew at each call,
  // since a policy or an account may have come in between.
  function hardStopFor(call: ServiceCall): Content['hardStop'] {
    if (!isGrownUp(call.customer)) return 'TOO_YOUNG';
    if (isInsured(call.customer, product.productCode)) return 'HAS_COVER';
    const { cards, bankAccounts } = payersOf(call);
    return cards.length + bankAccounts.length === 0 ? 'NO_PAYER' : undefined;
  }

  // A request without a product code passes. Only one that names another product is refused.
  function checkOnSale({ body: { productCode } }: ServiceCall): void {
    if (productCode !== undefined && productCode !== product.productCode)
      throw new Refusal('NOT_ON_SALE', 'We no longer sell this.');
  }

  // At height, HP-WORLD is closed and the other two health plans stay open. Without an answer
  // about work nothing is closed, as before the declaration.
  const isOffered = ({ planCode }: Plan, { WORK }: Told) =>
    WORK !== 'AT_HEIGHT' || planCode !== product.plans.at(-1)?.planCode;

  // Lists all plans with their prices, also those he can't have. The flag alone tells them apart,
  // and canHaveOne set to false clears it for the whole list.
  const plansFor = ({ market }: ServiceCall, answers: Told, canHaveOne: boolean) => ({
    planDetails: product.plans.map((plan) => ({
      planCode: plan.planCode,
      planName: plan.planName,
      benefits: plan.benefits,
      preferedPlanFlag: canHaveOne && isOffered(plan, answers),
      sumAssuredAmount: decimalText(inMoney(plan.sumAssured, market), market.currency),
      premium: {
        monthly: decimalText(premiumOf(plan, 'monthly', answers, market), market.currency),
        yearly: decimalText(premiumOf(plan, 'yearly', answers, market), market.currency),
      },
    })),
  });

  // Builds the policy from the product table and the stored declaration. The request only chooses
  // the plan and the frequency, so it can't bring a premium of its own.
  function coverIn(call: ServiceCall): Cover {
    const { planCode, frequency } = v.parse(wish, call.body);
    const told = declared(call.session.visit).get(group);
    // Without a plan code the first plan matches. It is open to those who work at height too,
    // because both products have more than one plan and only the last is closed. An unknown code
    // finds nothing and is refused below.
    const plan = product.plans.find((one) => !planCode || one.planCode === planCode);
    const hardStop = hardStopFor(call);
    // Comes before the other refusal, so that the customer hears the particular reason and not
    // just that the plan isn't offered.
    if (hardStop)
      throw new Refusal(
        hardStop,
        "The insurer can't insure you at present. The page of this cover says why.",
      );
    // Nothing declared in this visit counts like a bad declaration: without the answers there is
    // no right premium. The plan is tested again here, because the request may name one whose flag
    // was false.
    if (!plan || !told || told.hasCondition || !isOffered(plan, told.answers))
      throw new Refusal('NOT_OFFERED', 'This plan is no longer offered to you. Please begin anew.');
    const { market, customer } = call;
    // Covers the customer alone. The term counts from the day of the review: 12 * 10 = 120 months
    // for the health plan, 60 for the health protection.
    return {
      productCode: product.productCode,
      productName: product.productName,
      insurer,
      insuredPersons: [customer.name],
      sumAssured: inMoney(plan.sumAssured, market),
      currency: market.currency,
      premium: premiumOf(plan, frequency, told.answers, market),
      frequency,
      startsOn: today(),
      endsOn: addMonths(today(), 12 * product.years),
    };
  }

  // Both products use the same names for their services. The group has to tell them apart, since
  // the two sets are spread into one object at the end and equal names would overwrite each other.
  return inGroup(group, {
    // Does not refuse when there is a hard stop: the page still opens and gives the reason, with
    // no plan marked as available.
    content: (call) => {
      checkOnSale(call);
      const { customer, market } = call;
      const hardStop = hardStopFor(call);
      const { cards, bankAccounts } = payersOf(call);
      const payer = (account: Account) => ({
        accountId: account.id,
        availableAmount: decimalText(customer.books.available(account), account.currency),
      });
      const fact = ([title, note]: Fact) => ({ title, note });
      return {
        productCode: product.productCode,
        productDetails: { productName: product.productName },
        currencyCode: market.currency,
        benefits: product.benefits.map(fact),
        exclusions: product.exclusions.map(fact),
        documents: papersOf(group).map(({ title, url }) => ({ title, url })),
        riskQuestionnaire: product.riskQuestionnaire,
        conditions: product.conditions,
        planData: plansFor(call, knownOf(customer), !hardStop),
        hardStop,
        cards: cards.map(payer),
        bankAccounts: bankAccounts.map(payer),
      };
    },
    // Keeps his answers for the visit and returns the plans with the prices that follow from them.
    // It may be called again, and the later declaration replaces the earlier one for this product.
    declare: (call) => {
      const { answers: said, hasCondition } = v.parse(declaration, call.body);
      // If a question comes twice, its last answer counts.
      const answers = Object.fromEntries(said.map(({ questionId, key }) => [questionId, key]));
      checkOnSale(call);
      // Goes through the product's own questions, so a missing answer and a key that the question
      // doesn't offer fail alike. Answers to questions that the product doesn't ask are not looked
      // at here.
      const isComplete = product.riskQuestionnaire.every(({ questionId, answers: possible }) =>
        possible.some(({ key }) => key === answers[questionId]),
      );
      if (!isComplete) throw new Refusal('INCOMPLETE', 'Please answer all questions.', { status: 400 });
      // A declaration with a condition is stored as well. coverIn() then finds it and refuses,
      // even if the app goes on to the review.
      declared(call.session.visit).set(group, { answers, hasCondition });
      // Outlives this declaration: the status belongs to the customer, and the first prices of
      // both products and the insurance questionnaire start from it.
      noteSmoker(call.customer, answers[smoking.questionId] === 'YES');
      return { planData: plansFor(call, answers, !hasCondition && !hardStopFor(call)) };
    },
    review: (call) => {
      checkOnSale(call);
      // Before the payer and the funds, so an obstacle to the cover itself is reported first.
      const cover = coverIn(call);
      const { cards, bankAccounts } = payersOf(call);
      // Looks among the payers of this product only, so the id of some other account doesn't
      // count.
      const payer = payerIn([...cards, ...bankAccounts], call.body['accountId']);
      // The first premium is due at once. Who pays yearly needs eleven months' worth here.
      call.customer.books.checkFunds(payer, cover.premium);
      return {
        controlFlowId: covers.review(call, { cover, payer }),
        insurerName: insurer,
        insuredPersonDetails: { insuredName: call.customer.name },
        premiumAmount: decimalText(cover.premium, cover.currency),
        startDate: cover.startsOn,
        insurancePolicyMaturityDate: showDay(cover.endsOn),
      };
    },
    takeOut: protect('authentication/HealthCoverPurchase', (call: ServiceCall) =>
      covers.confirm(call, ({ cover, payer }) => {
        // Asked again, because two reviews may be open at the same time: once the first is
        // confirmed, the second must not lead to the same cover twice.
        if (isInsured(call.customer, product.productCode))
          throw new Refusal(
            'HAS_COVER',
            'You have this cover already. You will find it among your policies.',
          );
        // Calls the imported function, not the service of the same name around it. The message
        // after it needs the policy number, so it can't be written earlier.
        const { id: policyNumber } = takeOut(call.customer, cover, payer);
        writeTo(call.customer, call.customer.contact.email, 'INSURANCE_POLICY', { policyNumber });
        return { policyNumber };
      }),
    ),
    // Open to everyone who can see the product: neither a declaration nor the lack of a hard stop
    // is asked for.
    chat: ({ customer, body }) => {
      const { message } = v.parse(question, body);
      writeTo(customer, customer.contact.email, 'INSURANCE_QUESTION', {
        about: product.productName,
        message,
      });
      return {};
    },
  });
}

/**
 * Stands below the services that use it, which works because they read it only when a question
 * arrives, long after the module has loaded.
 */
const question = v.object({ message: v.pipe(v.string(), v.trim(), v.nonEmpty()) });

/**
 * papersOf() already runs while the module loads, to build the table of documents, so this must be
 * defined before healthCovers.
 */
const lineOf = ([title, note]: Fact) => `${title}: ${note}`;

/** The product summary first. */
function papersOf(group: Group) {
  const { productName, years, benefits, exclusions, plans } = products[group];
  // The content sends these addresses, and healthCovers uses them as the keys of its documents.
  // Both come from here, so a link and its paper can't drift apart.
  const at = `/public/insurance/${group}`;
  // The lines are only kept for show(), which makes the PDF when somebody opens it. The content
  // passes on title and address alone.
  return [
    {
      title: 'Product summary',
      url: `${at}/summary.pdf`,
      lines: [...plans.map((plan) => `${plan.planName}: ${plan.benefits}`), ...benefits.map(lineOf)],
    },
    {
      title: 'Terms of the insurance',
      url: `${at}/terms.pdf`,
      lines: [
        `${insurer} insures you for ${years} years. The bank collects the premiums.`,
        ...exclusions.map(lineOf),
        'You can end it at any time, by the end of a month.',
      ],
    },
  ].map((paper) => ({ ...paper, show: () => pdfOf(`${productName}: ${paper.title}`, paper.lines) }));
}

/** Health insurance that a partner sells in the app. */
export const healthCovers: Answers = {
  ways: [
    { group: 'Insurance', label: 'Health plan', key: 'LUMORA_HEALTHPLAN', shows: 'Health plan' },
    {
      group: 'Insurance',
      label: 'Health protection',
      key: 'LUMORA_HEALTHPROTECTION',
      shows: 'Health protection',
    },
  ],
  rules: {
    texts: {
      postlogin: {
        insuranceCover: {
          Txt_Terms:
            'You can cancel the cover within 21 days, and get all your money back. By going on you agree to the terms, and say that all your answers are true.',
          Txt_FirstPremium: 'We take the first premium at once, and each one after it on the day it is due.',
          Txt_TakenOut: 'Your policy is on its way to your e-mail address.',
          Txt_Asked: 'You get an answer by e-mail within one working day.',
        },
      },
    },
  },
  markets: { PH: { featureRules: { getStartedDrawer: true } } },
  documents: Object.fromEntries(
    [...papersOf('healthPlan'), ...papersOf('healthProtection')].map(({ url, show }) => [url, show]),
  ),
  services: { ...coverServices('healthPlan'), ...coverServices('healthProtection') },
};
