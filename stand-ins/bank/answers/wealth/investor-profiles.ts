/*
 * Runs the questionnaires on risk and on knowledge, and keeps a customer's insurance needs. An
 * inquiry fills the pages from the books and from what `told` remembers; a preprocess checks the
 * answers and puts them into `evaluated`; a confirmation takes them out by session and only then
 * writes them down. Both questionnaires share that store and one schema, and a relationship in the
 * kept profile tells the risk one from the other. Places in the answer lists count from 0 in the
 * code and from 1 in the messages.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer, BodyOf } from '#bank/calls';
import { addDays, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, rounded } from '#stand-ins/bank/books/amounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import { insuranceNeeds, maritalStatuses, needsOf } from '#stand-ins/bank/books/insurance-needs';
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
  currencies,
  incomes,
  type InvestorAnswers,
  investorAnswersOf,
  rate,
  ratingFor,
  ratingNames,
  riskQuestions,
  statuses,
  updatedOn,
  updatesOf,
  warningsFor,
} from '#stand-ins/bank/books/suitability';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { pdfOf } from '#stand-ins/bank/pdf';
import { openedBy } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

type Details = BodyOf<'irpknepi/knePreprocess'>;
type Inquired = Answer<'irpknepi/irpKneInquiry'>;

/** By the codes that these pages know them by. */
const codes: Readonly<Record<string, string>> = {
  HORIZON: '102',
  SHARE: '103',
  SPENDING: '104',
  GOAL: '105',
  OBJECTIVE: '107',
  SWINGS: '108',
  FALL: '110',
};
/**
 * These two questions are not among `riskQuestions`, so their codes stand outside the table above
 * and are asked and read separately.
 */
const currencyCode = '841';
const levelCode = '109';

/**
 * The order carries meaning: the place plus one is the level that `told` remembers, so moving a
 * text changes what earlier answers say.
 */
const levels = [
  'I am new to them - You have never invested, or only begun to.',
  'A little - You know what shares, bonds and funds are.',
  'Well - You can say what moves their prices.',
  'Very well - You can judge complex products yourself.',
];

/** By the fewest that each stands for. */
const transactionCounts = { '0': 'Never', '1': '1 to 5 times', '6': '6 to 10 times', '11': 'More often' };

/**
 * The keys are both offered to the page and accepted by `sent`, so a change here reaches both
 * sides.
 */
const volumes = {
  NOTHING: 'Nothing',
  LITTLE: 'Up to a month’s income',
  SOME: 'Up to half a year’s income',
  MUCH: 'More than that',
};

/** Of these, the pages ask where he knows it from. */
const otherSources = 'OTHER_SOURCES';
/**
 * This and `sourceOf` undo one another: OTHER goes out as OTHER_SOURCES and comes back as OTHER,
 * while the rest pass unchanged.
 */
const codeOf = (source: string) => (source === 'OTHER' ? otherSources : source);
const sourceOf = (code = '') => (code === otherSources ? 'OTHER' : code) as keyof typeof sources;

/** What he has told these pages last. Other roads may have changed some of it since. */
const told = remember((_: Customer): { details: Partial<Details>; level: number } => ({
  details: {},
  level: 0,
}));

const relationshipIn = ({ customer: { books }, body }: ServiceCall): Relationship =>
  books.relationship(body['relationshipId']);

/** The counts include the update that he is about to begin. */
function updateCounts(relationship: Relationship) {
  // With two updates made today, the count for the day is 3. An update of 10 days ago counts for
  // the month only, one of 40 days ago for neither.
  const since = (first: string) => updatesOf(relationship).filter((day) => day >= first).length + 1;
  return {
    daySessionProfileCount: since(today()),
    daySessionProfileCountLimit: mostChanges.day,
    daySessionProfileFrequency: since(addDays(today(), -30)),
    daySessionProfileFrequencyLimit: mostChanges.month,
  };
}

/**
 * Asked twice on the way to a risk profile: before the questions are shown, and again on
 * confirmation, since other updates may have come in between.
 */
function checkUpdates(relationship: Relationship): void {
  const { isDayFull, isMonthFull } = limitsOf({ changes: updatesOf(relationship) });
  if (isDayFull || isMonthFull)
    throw new Refusal('TOO_MANY_UPDATES', 'You have updated your profile too often. Please try again later.');
}

/**
 * A rating without a name gives an empty text instead of failing.
 */
const ratingText = (rating: number) => ratingNames.find((one) => one.rating === rating)?.name ?? '';

const existingProfile = (relationship: Relationship) => ({
  ...(relationship.riskProfile && {
    riskRating: String(relationship.riskProfile.rating),
    riskRatingDescription: ratingText(relationship.riskProfile.rating),
    profileDate: updatedOn(relationship.riskProfile),
    expiryDate: relationship.riskProfile.expiresOn,
  }),
  ...updateCounts(relationship),
});

/**
 * Shows what is known before any questionnaire begins: the risk profile, the insurance needs and
 * which products the customer knows.
 */
function inquire(call: ServiceCall): Answer<'irpfna/irpfnaInquiry'> {
  const { customer } = call;
  const { needs } = customer;
  const codesOfNeeds = needsOf(customer).filter((code) => Object.hasOwn(insuranceNeeds, code));
  // The needs count as known only with a marital status from the list and at least one need from
  // the list; otherwise the page is told N and gets no details.
  const isKnown = needs && Object.hasOwn(maritalStatuses, needs.maritalStatus) && codesOfNeeds.length > 0;
  return {
    existingRiskProfileDetails: existingProfile(relationshipIn(call)),
    // What he would rather not say elsewhere is asked here.
    fnaStatus: isKnown ? 'Y' : 'N',
    ...(isKnown && { needsDetails: { maritalStatus: needs.maritalStatus, needs: codesOfNeeds } }),
    knowledgeAndExperienceDetail: Object.values(products).map(({ kind, name }) => ({
      productCategoryDescription: name,
      knowledgeFlag: knowledgeOf(customer, kind) !== undefined,
    })),
  };
}

type Money = NonNullable<Details['financialDetails']>;

/** Never below zero: the other roads to a risk profile know no debts. */
const atLeastNothing = (amount: Big) => (amount.lt(0) ? new Big(0) : amount);

/** Without the home, and without what is owed on it. */
const liquidWorth = (money: Money) =>
  atLeastNothing(
    new Big(money.cashShortTerm ?? 0)
      .plus(money.otherSavings ?? 0)
      .plus(money.investments ?? 0)
      .minus(money.personalLoans ?? 0)
      .minus(money.creditCards ?? 0)
      .minus(money.loansOnFinancialAssets ?? 0)
      .minus(money.otherLoans ?? 0),
  );

/**
 * An income of 60000 and expenses of 36000 a year leave 2000 a month. A missing figure counts as
 * 0, and expenses above the income leave 0.
 */
const monthlyRest = ({ grossAnnualIncome = 0, annualExpenses = 0 }: Money, currency: string) =>
  rounded(atLeastNothing(new Big(grossAnnualIncome).minus(annualExpenses)).div(12), currency);

/** On other roads he chooses from a list, and names only what isn't on it. */
const inOwnWords = 'otherSourceOfIncomeFlag';
const incomeNames: Readonly<Record<string, string>> = incomes;

/**
 * The first named source becomes the main one and the rest are joined by commas, which `incomeIn`
 * splits again. Codes without a name and empty words drop out, and with no further source the
 * description is undefined rather than empty.
 */
function incomeOf({ sourcesOfIncome, otherIncome }: InvestorAnswers) {
  const [mainSourceOfIncome, ...others] = sourcesOfIncome.flatMap(
    (code) => (code === inOwnWords ? otherIncome : incomeNames[code]) || [],
  );
  return { mainSourceOfIncome, otherSourceOfIncomeDescription: others.join(', ') || undefined };
}

function incomeIn({ mainSourceOfIncome = '', otherSourceOfIncomeDescription = '' }: Details) {
  const named = [mainSourceOfIncome, ...otherSourceOfIncomeDescription.split(', ')].filter(Boolean);
  // The codes come out in the order of `incomes`, not in the order in which the customer named
  // them.
  const listed = Object.keys(incomes).filter((code) => named.includes(incomeNames[code] ?? ''));
  // Whatever matches no listed name counts as his own words. It is marked by the extra code and
  // cut to 50 characters.
  const others = named.filter((name) => !Object.values(incomeNames).includes(name));
  return {
    sourcesOfIncome: others.length > 0 ? [...listed, inOwnWords] : listed,
    otherIncome: others.join(', ').slice(0, 50),
  };
}

/** His risk profile may come from elsewhere: then it holds, and the details that don't go with it are asked anew. */
function detailsFor(
  { customer, market }: ServiceCall,
  known: InvestorAnswers | undefined,
): Partial<Inquired> {
  const { details } = told(customer);
  const { personalDetails = {}, financialDetails: money, ...others } = details;
  // Without an education told here, the one given in the knowledge assessment fills in; its
  // answers on education begin with AQ_.
  const education =
    personalDetails.education ?? Object.keys(assessmentOf(customer).given).find((id) => id.startsWith('AQ_'));
  // With no answers on risk to compare with, all that was told goes back as it was.
  if (!known)
    return { ...others, financialDetails: money, personalDetails: { ...personalDetails, education } };
  const { employmentStatus, sourcesOfIncome, netWorth, cashFlow } = known;
  // Compares the sum and not the single figures, since the risk answers hold only the sum. If it
  // still matches, the figures told here can be shown again; if not, the whole net worth is put
  // under `cashShortTerm`, from which `liquidWorth` gets the same sum.
  const isSameWorth = money !== undefined && liquidWorth(money).eq(netWorth);
  // Risk answers without a cash flow contradict nothing, so income and expenses stay. If the
  // monthly rest differs, both are left out and have to be entered again.
  const isSameRest = money !== undefined && (!cashFlow || monthlyRest(money, market.currency).eq(cashFlow));
  // Takes income and expenses out of the rest, because worth and cash flow are kept or dropped
  // independently of one another.
  const { grossAnnualIncome, annualExpenses, ...worth } = money ?? {};
  return {
    ...others,
    personalDetails:
      personalDetails.employmentStatus === employmentStatus
        ? { ...personalDetails, education }
        : { education, educationText: personalDetails.educationText, employmentStatus },
    // Not every road asks for it.
    ...(sourcesOfIncome.length > 0 && incomeOf(known)),
    financialDetails: {
      ...(isSameWorth ? worth : { cashShortTerm: decimalText(netWorth, market.currency) }),
      ...(isSameRest && { grossAnnualIncome, annualExpenses }),
    },
  };
}

/**
 * `isChosen` gets the place from 0, while the page gets it from 1; `placesIn` takes the one off
 * again.
 */
const question = (
  questionId: string,
  questionText: string,
  answers: readonly string[],
  isChosen: (place: number) => boolean,
) => ({
  questionId,
  questionText,
  profilingAnswer: answers.map((answerText, place) => ({
    answerText,
    answerSelectedFlag: isChosen(place),
    answerSequenceNumber: place + 1,
  })),
});

/**
 * The currencies allow several choices, the risk questions one each. Without known answers nothing
 * is selected, as no answer has an undefined id.
 */
const riskQuestionsFor = (known: InvestorAnswers | undefined) => [
  question(currencyCode, 'In which currencies do you invest?', Object.keys(currencies), (place) =>
    (known?.currencies ?? []).includes(Object.keys(currencies)[place] ?? ''),
  ),
  ...riskQuestions.map(({ id, text, answers }) =>
    question(
      codes[id] ?? '',
      text,
      answers.map((one) => (one.description ? `${one.text} - ${one.description}` : one.text)),
      (place) => answers[place]?.id === known?.choices[id],
    ),
  ),
];

/** Who has said elsewhere that he has traded in it may not have been asked how often. */
function countOf({ source, transactions }: NonNullable<ReturnType<typeof knowledgeOf>>): string {
  // A source of TRADING stands for at least one transaction. From 8 transactions the result is 6,
  // the highest key not above them. This needs the keys in ascending order, which JavaScript
  // ensures for whole numbers as keys.
  const atLeast = Math.max(transactions, source === 'TRADING' ? 1 : 0);
  return Object.keys(transactionCounts).findLast((fewest) => Number(fewest) <= atLeast) ?? '0';
}

const offered = (names: Readonly<Record<string, string>>) =>
  Object.entries(names).map(([value, title]) => ({ value, title }));

/** What he knows counts for all that he holds. */
function ask(call: ServiceCall): Inquired {
  const { customer, market, body } = call;
  // The relationship decides which questionnaire this is: with one, the risk questions and the
  // current profile are added; without one, only knowledge is asked.
  const relationship = body['relationshipId'] === undefined ? undefined : relationshipIn(call);
  if (relationship) checkUpdates(relationship);
  const known = relationship && investorAnswersOf(customer, relationship, market.priceLevel);
  // A level of 0 means that none was told, and it matches no answer below.
  const { details, level } = told(customer);
  return {
    ...(relationship && { existingRiskProfileDetails: existingProfile(relationship) }),
    ...detailsFor(call, known),
    profilingQuestionaire: [
      ...(relationship ? riskQuestionsFor(known) : []),
      question(levelCode, 'How well do you know investments?', levels, (place) => place + 1 === level),
    ],
    knowledgeAndExperienceDetail: Object.entries(products).map(([code, { kind, name }]) => {
      const knowledge = knowledgeOf(customer, kind);
      // The books keep the source and the number of transactions, but not the customer's own words
      // on another source. Those come from what he told these pages.
      const before = details.knowledgeAndExperienceDetail?.find((one) => one.productCategory === code);
      return {
        productCategory: code,
        productCategoryDescription: name,
        knowledgeFlag: knowledge !== undefined,
        ...(knowledge && {
          sourceOfKnowledge: codeOf(knowledge.source),
          ...(knowledge.source === 'OTHER' && { otherSourceOfKnowledge: before?.otherSourceOfKnowledge }),
          noOfTransaction: countOf(knowledge),
        }),
      };
    }),
    KANDEDATA_SourceOfKnowledge: offered(
      Object.fromEntries(Object.entries(sources).map(([source, text]) => [codeOf(source), text])),
    ),
    KANDEDATA_NoOfTransaction: offered(transactionCounts),
    KANDEDATA_Volume_Online: offered(volumes),
  };
}

/**
 * Plain digits with up to three decimals, so 12.5 passes while -1 and 1e3 do not. The sums above
 * can thus read each figure and take debts as positive amounts.
 */
const figure = v.optional(v.pipe(v.string(), v.regex(/^\d{1,15}(\.\d{1,3})?$/)));
const words = v.optional(v.pipe(v.string(), v.minLength(1), v.maxLength(100)));
/**
 * Accepts the keys of a table, so that the table stays the one place to add a choice.
 */
const among = (names: object) => v.picklist(Object.keys(names));

/**
 * Serves both questionnaires, so what only the risk one needs, such as the main source of income,
 * is optional here and required in `investorAnswers`. Unknown fields are dropped, except in
 * `personalDetails`, where they pass through. A product marked as known must name its source, on
 * which `keep` relies.
 */
const sent = v.object({
  customerDetail: v.optional(v.record(v.string(), v.boolean())),
  personalDetails: v.looseObject({
    education: v.pipe(v.string(), v.nonEmpty()),
    employmentStatus: among(statuses),
    turnover: figure,
  }),
  mainSourceOfIncome: words,
  otherSourceOfIncomeDescription: words,
  financialDetails: v.optional(v.record(v.string(), figure)),
  volumeOnline: v.optional(among(volumes)),
  profilingQuestionaire: v.array(
    v.object({
      questionId: v.string(),
      profilingAnswer: v.pipe(
        v.array(v.object({ answerSequenceNumber: v.pipe(v.number(), v.integer(), v.minValue(1)) })),
        v.nonEmpty(),
      ),
    }),
  ),
  knowledgeAndExperienceDetail: v.optional(
    v.pipe(
      v.array(
        v.object({
          productCategory: among(products),
          knowledgeFlag: v.boolean(),
          sourceOfKnowledge: v.optional(v.picklist(Object.keys(sources).map(codeOf))),
          otherSourceOfKnowledge: words,
          noOfTransaction: v.optional(among(transactionCounts)),
        }),
      ),
      v.check((all) => all.every((one) => !one.knowledgeFlag || one.sourceOfKnowledge !== undefined)),
    ),
  ),
});

/**
 * Turns a failed check into a refusal that the customer can read, instead of an error from the
 * schema.
 */
function detailsIn({ body }: ServiceCall): Details {
  const { success, output } = v.safeParse(sent, body);
  if (!success) throw new Refusal('BAD_ANSWERS', 'Some answers are missing or wrong.');
  return output as Details;
}

/**
 * The third answer, sent as 3, becomes place 2. A question that was not answered, or has no code,
 * gives an empty list.
 */
const placesIn = ({ profilingQuestionaire }: Details, code: string | undefined): readonly number[] =>
  profilingQuestionaire
    .find(({ questionId }) => questionId === code)
    ?.profilingAnswer.map(({ answerSequenceNumber }) => Number(answerSequenceNumber) - 1) ?? [];

/**
 * Translates the page's codes and places into the answers that the rating is worked out from. Each
 * risk question needs an answer, while a product or a level is not asked for here.
 */
function investorAnswers(details: Details, { currency }: Market): InvestorAnswers {
  const money = details.financialDetails ?? {};
  const choices = Object.fromEntries(
    riskQuestions.map(({ id, answers }) => {
      // A missing answer leads to place -1 and a number that is too high leads past the end; both
      // find nothing and are refused. Only the first answer to a question counts.
      const chosen = answers[placesIn(details, codes[id])[0] ?? -1];
      if (!chosen) throw new Refusal('BAD_ANSWERS', 'One of the questions has no answer.');
      return [id, chosen.id];
    }),
  );
  // Places beyond the list of currencies are dropped, so an answer made up of such places alone is
  // refused like an empty one.
  const chosen = placesIn(details, currencyCode).flatMap((place) => Object.keys(currencies)[place] ?? []);
  if (chosen.length === 0 || !details.mainSourceOfIncome)
    throw new Refusal('BAD_ANSWERS', 'Some answers are missing.');
  return {
    ...incomeIn(details),
    employmentStatus: details.personalDetails?.employmentStatus ?? '',
    currencies: chosen,
    cashFlow: monthlyRest(money, currency),
    netWorth: liquidWorth(money),
    choices,
  };
}

/**
 * Relationship and answers are there together for a risk profile and missing together for a mere
 * statement of knowledge. The confirmations tell the two apart by this.
 */
interface Profile {
  readonly relationship?: Relationship;
  readonly details: Details;
  readonly answers?: InvestorAnswers;
}

const evaluated = orders<Profile>();

/**
 * Writes nothing down yet: the checked answers wait in `evaluated` under the returned session
 * until `confirmRisk` asks for them.
 */
function evaluateRisk(call: ServiceCall): Answer<'irpknepi/irpPreprocess'> {
  const relationship = relationshipIn(call);
  const details = detailsIn(call);
  const answers = investorAnswers(details, call.market);
  const rating = ratingFor(answers);
  return {
    sessionId: evaluated.review(call, { relationship, details, answers }),
    calculatedRiskScore: String(rating),
    calculatedRiskRatingDescription: ratingText(rating),
    profileMasterDetail: ratingNames.map((one) => ({
      investmentRiskRating: String(one.rating),
      investmentRiskDescription: one.name,
    })),
    warningDetails: warningsFor(call.customer, answers, call.market.priceLevel),
  };
}

/**
 * Both confirmations end here. Knowledge goes to the books, where other roads find it too, and the
 * remaining details go to what these pages remember.
 */
function keep(customer: Customer, details: Details): void {
  const known = details.knowledgeAndExperienceDetail
    ?.filter(({ knowledgeFlag }) => knowledgeFlag)
    .map(({ productCategory, sourceOfKnowledge, noOfTransaction: fewest = '0' }) => {
      // The schema has let through only keys of `products`, so there is an entry.
      const { kind } = products[productCategory]!;
      const source = sourceOf(sourceOfKnowledge);
      const before = knowledgeOf(customer, kind);
      // The page knows only a range, so the exact number must not be lost when nothing was
      // changed: 8 transactions are shown as 6, and 6 coming back with the same source keeps the
      // 8. With another source it becomes 6.
      const isAsBefore = before?.source === source && countOf(before) === fewest;
      return [kind, { source, transactions: isAsBefore ? before.transactions : Number(fewest) }] as const;
    });
  // A request without a list of products leaves the books alone, while a list with none marked as
  // known still goes there as an empty map.
  if (known) keepKnowledge(customer, new Map(known));
  const kept = told(customer);
  // Merges field by field at the top level: a nested part such as the financial details is
  // replaced as a whole.
  kept.details = { ...kept.details, ...details };
  // Place 2 becomes level 3, and an unanswered question becomes 0, which selects nothing the next
  // time.
  kept.level = (placesIn(details, levelCode)[0] ?? -1) + 1;
}

const confirmation = { sessionId: v.pipe(v.string(), v.nonEmpty()) };
const riskConfirmation = v.object({
  ...confirmation,
  selectedRiskScore: v.picklist(ratingNames.map(({ rating }) => String(rating))),
  keyFactConsentFlag: v.literal(true),
});
/**
 * The flag is spelled with a small f here, unlike the one for risk, so the two schemas cannot
 * share it.
 */
const knowledgeConfirmation = v.object({ ...confirmation, keyfactConsentFlag: v.literal(true) });

/** The profile that the request names by its session. */
const inSession = (call: ServiceCall): ServiceCall => ({
  ...call,
  body: { controlFlowId: call.body['sessionId'] },
});

function confirmRisk(call: ServiceCall): object {
  const { selectedRiskScore } = v.parse(riskConfirmation, call.body);
  return evaluated.confirm(inSession(call), ({ relationship, answers, details }) => {
    // The limit is worked out again from the kept answers, not taken from the request. If they
    // allow a rating of 3, the customer may settle for 2 but not choose 4. A session that holds
    // only knowledge is refused here as well.
    if (!relationship || !answers || Number(selectedRiskScore) > ratingFor(answers))
      throw new Refusal('RATING_TOO_HIGH', 'These answers do not allow for so much risk.');
    // Stands before the first write, so that a refusal changes neither the rating nor the details.
    checkUpdates(relationship);
    rate(relationship, answers, Number(selectedRiskScore));
    keep(call.customer, details);
    return {};
  });
}

function confirmKnowledge(call: ServiceCall): object {
  v.parse(knowledgeConfirmation, call.body);
  return evaluated.confirm(inSession(call), ({ relationship, details }) => {
    // Otherwise the details of a risk profile could be kept without its rating and without the
    // limit on updates.
    if (relationship) throw new Refusal('OTHER_PROFILE', 'This is a risk profile.');
    keep(call.customer, details);
    return {};
  });
}

const needs = v.object({
  maritalStatus: among(maritalStatuses),
  needs: v.pipe(v.array(among(insuranceNeeds)), v.nonEmpty()),
});

/**
 * The chosen codes are stored as one text with commas between them. Other fields of the customer's
 * needs stay as they are.
 */
function keepNeeds({ customer, body }: ServiceCall): object {
  const { maritalStatus, needs: wanted } = v.parse(needs, body);
  customer.needs = { ...customer.needs, codes: wanted.join(), maritalStatus };
  return {};
}

/**
 * Wraps the services under irpknepi, from the inquiry to both confirmations; the two under irpfna
 * go without it.
 */
const asProved = openedBy('Interdiction/IrpKne');

/** There, advice on insurance begins with a questionnaire of its own. */
const split = { enableSplitIRPeFNA: true, isFirstIRPSupported: true };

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
  rules: { lumora: { irpfnaRule: split } },
  markets: {
    TW: {
      functionsEligible: { isIrpKneLumoraEnabled: true },
      featureRules: { isIrpKneLumoraEnabled: true },
    },
    HK: { lumora: { irpfnaRule: { enableSplitIRPeFNA: false, isSpecificHeaderSupported: true } } },
    AE: {
      featureRules: { irpKneElaborateKneEnhancement: true },
      lumora: { irpfnaRule: { isFirstIRPSupported: false } },
    },
  },
  services: {
    'irpfna/irpfnaInquiry': inquire,
    'irpfna/irpfnaUpdate': keepNeeds,
    'irpknepi/irpKneInquiry': asProved(ask),
    'irpknepi/irpPreprocess': asProved(evaluateRisk),
    'irpknepi/irpConfirm': asProved(confirmRisk),
    'irpknepi/knePreprocess': asProved((call) => ({
      sessionId: evaluated.review(call, { details: detailsIn(call) }),
    })),
    'irpknepi/kneConfirm': asProved(confirmKnowledge),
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
