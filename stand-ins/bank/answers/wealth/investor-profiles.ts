import Big from 'big.js';
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import { currencyDecimals } from '#base/money';
import type { Answers as Given } from '#business/questions';
import type {
  ExistingProfile,
  Facts,
  FlowKind,
  Inquiry,
  Questionnaire,
  Rated,
  Section,
} from '#domains/wealth/profile-pages/records';
import type { RiskSummary } from '#domains/wealth/shared/risk-summaries';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded } from '#stand-ins/bank/books/amounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { insuranceNeeds, maritalStatuses, needsOf } from '#stand-ins/bank/books/insurance-needs';
import {
  knowledgeSections,
  none,
  riskSections,
  transactionCounts,
} from '#stand-ins/bank/books/investor-questions';
import {
  assessmentOf,
  keepKnowledge,
  knowledgeOf,
  limitsOf,
  mostChanges,
  products,
  sources,
} from '#stand-ins/bank/books/knowledge';
import type { Relationship } from '#stand-ins/bank/books/records';
import {
  type InvestorAnswers,
  investorAnswersOf,
  rate,
  ratingFor,
  ratingNames,
  riskQuestions,
  updatedOn,
  updatesOf,
  warningsFor,
} from '#stand-ins/bank/books/suitability';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { openedBy } from '#stand-ins/bank/proofs';
import { takeAnswers } from '#stand-ins/bank/put-questions';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** What he has told these pages last. Other roads may have changed some of it since. */
const told = remember((_: Customer): { facts: Facts } => ({ facts: {} }));

const relationshipIn = ({ customer: { books }, body }: ServiceCall): Relationship =>
  books.relationship(body['relationshipId']);

/** There, advice on insurance begins with a questionnaire of its own. */
const hasOwnNeedsAnalysis = ({ lineage }: Market) => !lineage.includes('HK');

/** The counts include the update that he is about to begin. */
function updateCounts(relationship: Relationship) {
  const since = (first: string) => updatesOf(relationship).filter((day) => day >= first).length + 1;
  return {
    daySessionProfileCount: since(today()),
    daySessionProfileCountLimit: mostChanges.day,
    daySessionProfileFrequency: since(addDays(today(), -30)),
    daySessionProfileFrequencyLimit: mostChanges.month,
  };
}

function checkUpdates(relationship: Relationship): void {
  const { isDayFull, isMonthFull } = limitsOf({ changes: updatesOf(relationship) });
  if (isDayFull || isMonthFull)
    throw new Refusal('TOO_MANY_UPDATES', 'The profile has been updated too often.');
}

const ratingText = (rating: number) => ratingNames.find((one) => one.rating === rating)?.name ?? '';

function existingProfile(relationship: Relationship): ExistingProfile {
  const { riskProfile } = relationship;
  return {
    ...(riskProfile && {
      riskRating: String(riskProfile.rating),
      riskRatingDescription: ratingText(riskProfile.rating),
      profileDate: updatedOn(riskProfile),
      expiryDate: riskProfile.expiresOn,
    }),
    ...updateCounts(relationship),
  };
}

function inquire(call: ServiceCall): Inquiry {
  return {
    existingRiskProfileDetails: existingProfile(relationshipIn(call)),
    knowledgeAndExperienceDetail: Object.values(products).map(({ kind, name }) => ({
      productCategoryDescription: name,
      knowledgeFlag: knowledgeOf(call.customer, kind) !== undefined,
    })),
    isFirstIRPSupported: !call.market.lineage.includes('AE'),
    enableSplitIRPeFNA: hasOwnNeedsAnalysis(call.market),
  };
}

const amountIn = (facts: Facts, section: string, field: string) =>
  new Big(String(facts[section]?.[field] ?? 0));

/** Never below zero: the other roads to a risk profile know no debts. */
const atLeastNothing = (amount: Big) => (amount.lt(0) ? new Big(0) : amount);

/** Without the home, and without what is owed on it. */
const liquidWorth = (facts: Facts) =>
  atLeastNothing(
    amountIn(facts, 'savings', 'cashShortTerm')
      .plus(amountIn(facts, 'savings', 'otherSavings'))
      .plus(amountIn(facts, 'investments', 'investments'))
      .minus(amountIn(facts, 'savings', 'personalLoans'))
      .minus(amountIn(facts, 'investments', 'creditCards'))
      .minus(amountIn(facts, 'investments', 'loansOnFinancialAssets'))
      .minus(amountIn(facts, 'property', 'otherLoans')),
  );

const monthlyRest = (facts: Facts, currency: string) =>
  rounded(
    atLeastNothing(
      amountIn(facts, 'earnings', 'grossAnnualIncome').minus(amountIn(facts, 'earnings', 'annualExpenses')),
    ).div(12),
    currency,
  );

const without = (facts: Facts, ...names: readonly string[]): Facts =>
  Object.fromEntries(Object.entries(facts).filter(([name]) => !names.includes(name)));

/** His risk profile may come from elsewhere: then it holds, and the details that don't go with it are asked anew. */
function riskFacts({ customer, market }: ServiceCall, relationship: Relationship, kept: Facts): Facts {
  const known = investorAnswersOf(customer, relationship, market.priceLevel);
  if (!known) return kept;
  const { employmentStatus, sourcesOfIncome, otherIncome, currencies, choices, netWorth, cashFlow } = known;
  const isSameWorth = kept['savings'] !== undefined && liquidWorth(kept).eq(netWorth);
  const isSameRest =
    kept['earnings'] !== undefined && (!cashFlow || monthlyRest(kept, market.currency).eq(cashFlow));
  return {
    ...without(kept, ...(isSameRest ? [] : ['earnings'])),
    ...(kept['work']?.['employmentStatus'] !== employmentStatus && { work: { employmentStatus } }),
    // Not every road asks for these two.
    ...(sourcesOfIncome.length > 0 && {
      income: { sources: sourcesOfIncome, ...(otherIncome && { otherIncome }) },
    }),
    ...(!isSameWorth && {
      savings: { cashShortTerm: decimalText(netWorth, market.currency) },
      investments: {},
      property: {},
    }),
    currencies: { currencies },
    ...Object.fromEntries(Object.entries(choices).map(([id, answer]) => [id, { [id]: answer }])),
  };
}

const bucketOf = (transactions: number) =>
  Object.keys(transactionCounts).findLast((fewest) => Number(fewest) <= transactions) ?? '1';

function productFacts(customer: Customer, { products: before = {} }: Facts): Facts {
  const known = Object.entries(products).flatMap(([code, { kind }]) => {
    const knowledge = knowledgeOf(customer, kind);
    return knowledge ? [{ code, ...knowledge }] : [];
  });
  if (known.length === 0) return before['products'] ? { products: { products: [none] } } : {};
  const details = known.flatMap(({ code, source, transactions }) => [
    [`source_${code}`, source],
    ...(source === 'TRADING' ? [[`count_${code}`, bucketOf(transactions)]] : []),
    ...(source === 'OTHER' && before[`words_${code}`] ? [[`words_${code}`, before[`words_${code}`]]] : []),
  ]);
  return {
    products: {
      products: known.map(({ code }) => code),
      ...(Object.fromEntries(details) as Given),
      ...(before['volume'] && { volume: before['volume'] }),
    },
  };
}

/** What he would rather not say elsewhere is asked here. */
function needsFacts(customer: Customer): Facts {
  if (!customer.needs) return {};
  const { maritalStatus } = customer.needs;
  const needs = needsOf(customer).filter((code) => Object.hasOwn(insuranceNeeds, code));
  return {
    needs: {
      ...(Object.hasOwn(maritalStatuses, maritalStatus) && { maritalStatus }),
      ...(needs.length > 0 && { needs }),
    },
  };
}

function factsOf(call: ServiceCall, relationship?: Relationship): Facts {
  const { customer } = call;
  const kept = told(customer).facts;
  const qualification = Object.keys(assessmentOf(customer).given).find((id) => id.startsWith('AQ_'));
  return {
    ...(qualification && { education: { education: qualification } }),
    ...(relationship ? riskFacts(call, relationship, kept) : kept),
    ...productFacts(customer, kept),
    ...needsFacts(customer),
  };
}

const sectionsFor = ({ market }: ServiceCall, relationship?: Relationship): readonly Section[] =>
  relationship
    ? riskSections(market, !hasOwnNeedsAnalysis(market) && !relationship.isJoint)
    : knowledgeSections(market);

const flowIn = ({ body }: ServiceCall): FlowKind => v.parse(v.picklist(['irp', 'kne']), body['flow']);

/** What he knows counts for all that he holds. */
const profiled = (call: ServiceCall) => (flowIn(call) === 'irp' ? relationshipIn(call) : undefined);

const asProved = openedBy('Interdiction/IrpKne');

function ask(call: ServiceCall): Questionnaire {
  const relationship = profiled(call);
  if (relationship) checkUpdates(relationship);
  const facts = factsOf(call, relationship);
  const isUpdate = relationship ? relationship.riskProfile !== undefined : facts['products'] !== undefined;
  return { sections: sectionsFor(call, relationship), known: facts, isUpdate };
}

/** Whoever has none of it leaves it out. */
const figure = (decimals: number) =>
  v.optional(
    v.pipe(
      v.string(),
      v.regex(/^\d{1,15}(\.\d+)?$/),
      v.check((text) => (text.split('.')[1] ?? '').length <= decimals),
    ),
    '0',
  );

function takeSection({ kind, fields }: Section, given: unknown): Given {
  if (kind !== 'amounts') return takeAnswers(fields, given, true);
  const entries = fields.map(({ fieldId, currencyCode = '' }) => [
    fieldId,
    figure(currencyDecimals(currencyCode)),
  ]);
  const amounts = v.safeParse(v.strictObject(Object.fromEntries(entries) as v.ObjectEntries), given);
  if (!amounts.success) throw new Refusal('BAD_AMOUNTS', 'The bank cannot read some of the amounts.');
  return amounts.output as Given;
}

interface Profile {
  readonly relationship?: Relationship;
  readonly facts: Facts;
  readonly answers?: InvestorAnswers;
}

const evaluated = orders<Profile>();

const textIn = (facts: Facts, section: string, field = section) => String(facts[section]?.[field] ?? '');
const listIn = (facts: Facts, section: string, field = section) => [facts[section]?.[field] ?? []].flat();

const investorAnswers = (facts: Facts, { currency }: Market): InvestorAnswers => ({
  sourcesOfIncome: listIn(facts, 'income', 'sources'),
  otherIncome: textIn(facts, 'income', 'otherIncome'),
  employmentStatus: textIn(facts, 'work', 'employmentStatus'),
  currencies: listIn(facts, 'currencies'),
  cashFlow: monthlyRest(facts, currency),
  netWorth: liquidWorth(facts),
  choices: Object.fromEntries(riskQuestions.map(({ id }) => [id, textIn(facts, id)])),
});

function evaluate(call: ServiceCall): Rated | Pick<Rated, 'sessionId'> {
  const relationship = profiled(call);
  const sent = (call.body['facts'] ?? {}) as Readonly<Record<string, unknown>>;
  const facts = Object.fromEntries(
    sectionsFor(call, relationship).map((section) => [
      section.name,
      takeSection(section, sent[section.name]),
    ]),
  );
  if (!relationship) return { sessionId: evaluated.review(call, { facts }) };
  const answers = investorAnswers(facts, call.market);
  const rating = ratingFor(answers);
  return {
    sessionId: evaluated.review(call, { relationship, facts, answers }),
    calculatedRiskScore: String(rating),
    calculatedRiskRatingDescription: ratingText(rating),
    profileMasterDetail: ratingNames.map((one) => ({
      investmentRiskRating: String(one.rating),
      investmentRiskDescription: one.name,
    })),
    warnings: warningsFor(call.customer, answers, call.market.priceLevel).map(({ details }) => details),
  };
}

function keepFacts(customer: Customer, facts: Facts): void {
  const known = listIn(facts, 'products')
    .filter((code) => code !== none)
    .map((code) => {
      const { kind } = products[code]!;
      const source = textIn(facts, 'products', `source_${code}`) as keyof typeof sources;
      const before = knowledgeOf(customer, kind);
      const fewest = textIn(facts, 'products', `count_${code}`) || '0';
      const isAsBefore =
        before?.source === source && (source !== 'TRADING' || bucketOf(before.transactions) === fewest);
      return [kind, { source, transactions: isAsBefore ? before.transactions : Number(fewest) }] as const;
    });
  keepKnowledge(customer, new Map(known));
  if (facts['needs'])
    customer.needs = {
      ...customer.needs,
      codes: listIn(facts, 'needs').join(),
      maritalStatus: textIn(facts, 'needs', 'maritalStatus'),
    };
  const kept = told(customer);
  kept.facts = { ...kept.facts, ...facts };
}

const confirmation = { sessionId: v.pipe(v.string(), v.nonEmpty()) };
const riskConfirmation = v.object({
  ...confirmation,
  selectedRiskScore: v.picklist(ratingNames.map(({ rating }) => String(rating))),
  keyFactConsentFlag: v.literal(true),
});
const knowledgeConfirmation = v.object({ ...confirmation, keyfactConsentFlag: v.literal(true) });

/** The profile that the request names by its session. */
const inSession = (call: ServiceCall): ServiceCall => ({
  ...call,
  body: { controlFlowId: call.body['sessionId'] },
});

function confirmRisk(call: ServiceCall): object {
  const { selectedRiskScore } = v.parse(riskConfirmation, call.body);
  return evaluated.confirm(inSession(call), ({ relationship, answers, facts }) => {
    if (!relationship || !answers || Number(selectedRiskScore) > ratingFor(answers))
      throw new Refusal('RATING_TOO_HIGH', 'These answers do not allow for so much risk.');
    checkUpdates(relationship);
    rate(relationship, answers, Number(selectedRiskScore));
    keepFacts(call.customer, facts);
    return {};
  });
}

function confirmKnowledge(call: ServiceCall): object {
  v.parse(knowledgeConfirmation, call.body);
  return evaluated.confirm(inSession(call), ({ relationship, facts }) => {
    if (relationship) throw new Refusal('OTHER_PROFILE', 'This is a risk profile.');
    keepFacts(call.customer, facts);
    return {};
  });
}

/** Investors say how much risk suits them and what they know, on pages of the design system. */
export const investorProfiles: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Investment risk profile',
      key: 'LUMORA_IRPFNA',
      shows: 'Investment risk profile',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Knowledge and experience',
      key: 'LUMORA_IRPKNE',
      shows: 'Knowledge and experience',
    },
  ],
  markets: {
    TW: {
      functionsEligible: { isIrpKneLumoraEnabled: true },
      featureRules: { isIrpKneLumoraEnabled: true },
    },
  },
  services: {
    'investorProfile/summary': ({ customer: { books } }): readonly RiskSummary[] =>
      books.relationships.map(({ id, title, isJoint, riskProfile }) => ({
        relationshipId: id,
        relationshipName: title,
        relationshipType: isJoint ? 'Joint' : 'Single',
        riskRating: riskProfile ? String(riskProfile.rating) : '',
        riskRatingDescription: riskProfile ? ratingText(riskProfile.rating) : '',
      })),
    'investorProfile/inquiry': inquire,
    'investorProfile/questionnaire': asProved(ask),
    'investorProfile/preprocess': asProved(evaluate),
    'investorProfile/confirmRisk': asProved(confirmRisk),
    'investorProfile/confirmKnowledge': asProved(confirmKnowledge),
  },
  documents: {
    '/public/investor-profile-terms.pdf': () =>
      pdfOf('Profiles of investors: terms', [
        'We check by your profile whether an investment suits you.',
        'Please tell us when something in it has changed.',
        'A risk profile holds for a year. It is no advice to buy or to sell.',
        'We keep your answers for as long as the law asks us to.',
      ]),
  },
};
