/** What investors are asked, page by page: in the app's own words, and with the answers that the bank offers to some of it. */
import { fillInName } from '#base/text';
import { choice, questionsIn, type Words } from '#business/question-words';
import type { Answers, ChatQuestion } from '#business/questions';
import type { BankQuestion, FlowKind, Given, ProductKnowledge, Section } from './records';
import type { ChatTexts, QuestionnaireTexts } from './texts';

/**
 * What shapes the questions besides the bank's data. The flow decides how many sections there are,
 * while isUpdate only changes how many currencies may be chosen.
 */
interface Setting {
  readonly texts: QuestionnaireTexts;
  readonly currency: string;
  readonly flow: FlowKind;
  /** He has a profile, and changes it. */
  readonly isUpdate: boolean;
}

/** The bank's codes of its questions. */
export const codes = {
  currencies: '841',
  duration: '102',
  netWorth: '103',
  expenditure: '104',
  objective: '107',
  risk: '108',
  knowledge: '109',
} as const;

/** They tell how much risk he can take, in answers that stand as they are. The others tell how much he wants to take. */
const capacity: readonly string[] = [codes.currencies, codes.duration, codes.netWorth, codes.expenditure];
/** Their answers lie on a scale. The others are statements. */
export const scales: readonly string[] = [
  codes.duration,
  codes.netWorth,
  codes.expenditure,
  codes.risk,
  codes.knowledge,
];

/** The answers that go with no other. */
export const none = 'none';

/**
 * Holds only for a first profile. An update sets keepsOne instead of a maximum.
 */
const mostCurrencies = 6;

/** Any. In Chinese, one character can be a whole answer. */
const words = '\\S';

/** The answer, and what explains it. */
export function splitAnswer(answer = ''): readonly [title: string, meaning: string] {
  // Only the first separator divides: "Low - Safe - Steady" gives "Low" and "Safe - Steady".
  // Without a separator the meaning is empty, and a missing answer gives two empty texts.
  const [title = '', ...meaning] = answer.split(' - ');
  return [title, meaning.join(' - ')];
}

/** One question of the bank. */
function bankSection({ questionId, questionText, ...question }: BankQuestion, chapter: string): Section {
  // The bank knows an answer by its place, so the place, turned into text, becomes the value.
  // Capacity answers are kept whole, since a " - " in them would otherwise be cut: "10 - 20" stays
  // one name instead of becoming "10" with the meaning "20".
  const answers = question.answers.map(({ place, answerText }) => {
    const [name, meaning] = capacity.includes(questionId) ? [answerText, ''] : splitAnswer(answerText);
    return { value: String(place), name, meaning };
  });
  // Only the first run of underscores becomes an ellipsis, and only in the title; the field keeps
  // the bank's text untouched. The meanings are keyed by the same values as the options, so that a
  // chosen answer finds its explanation.
  return {
    name: questionId,
    chapter,
    title: questionText.replace(/_+/, '…'),
    kind: scales.includes(questionId) ? 'scale' : 'statements',
    fields: [{ fieldId: questionId, fieldTitle: questionText, options: answers }],
    meanings: Object.fromEntries(answers.map(({ value, meaning }) => [value, meaning])),
  };
}

/** In the order in which they are asked. */
export function sectionsOf(given: Given, { texts, currency, flow, isUpdate }: Setting): readonly Section[] {
  const { Chapters, Sections, Questions, Incomes, Amounts } = texts;
  const labels = texts.irpSubSq.irpSubSq_Lables;

  // These builders are bound to the texts and the currency once, so the sections below needn't
  // pass either on.
  const { several, line, amount } = questionsIn(texts, currency);

  // The name also looks up the title, so a new chat section needs an entry of the same name in
  // Sections.
  const chat = (name: keyof typeof Sections, chapter: string, fields: Section['fields']): Section => ({
    name,
    chapter,
    title: Sections[name],
    kind: 'chat',
    fields,
  });
  /** On a form, whose fields need no question. */
  const labelled = (label: string): Words => ({ ask: label, label });
  // The id serves both as the field's id and as the key of its label in Amounts. Renaming one
  // means renaming the other.
  const amountOf = (id: keyof typeof Amounts, more?: Partial<ChatQuestion>) =>
    amount(id, labelled(Amounts[id]), more);
  // Every section built here stands in the chapter on financial information, whatever its name.
  const form = (name: keyof typeof Sections, fields: Section['fields']): Section => ({
    name,
    chapter: labels.txt_FinancialInformationTitle,
    title: Sections[name],
    kind: 'amounts',
    fields,
  });
  /** Whoever has none of them leaves them out. */
  const amounts = (name: keyof typeof Sections, fieldIds: readonly (keyof typeof Amounts)[]): Section =>
    form(
      name,
      fieldIds.map((id) => amountOf(id, { mandatory: undefined })),
    );

  // The free text is asked only after "OTHERS", so a listed education takes one question.
  const education = chat('education', Chapters.you, [
    choice('education', Questions.education),
    line('educationText', Questions.educationText, words, { askedWhen: { education: ['OTHERS'] } }),
  ]);

  // This condition and the next two split the employment statuses into groups that don't overlap,
  // so a status brings up the questions of one group at most. "OTHERS" belongs to none of them and
  // has a text question of its own.
  const employed = { askedWhen: { employmentStatus: ['SALARY'] } };
  const selfEmployed = { askedWhen: { employmentStatus: ['SELF_EMPLOYED'] } };
  const notWorking = { askedWhen: { employmentStatus: ['RETIRED', 'HOMEMAKER', 'UNEMPLOYED'] } };
  // The conditions form a chain: businessText waits for a business entity of "OTHERS", and the
  // entity itself is asked only of the self-employed. Years take one or two digits, so "7" and
  // "35" pass and "100" doesn't.
  const work = chat('work', Chapters.you, [
    choice('employmentStatus', Questions.employmentStatus),
    line('employer', Questions.employer, words, employed),
    line('position', Questions.position, words, employed),
    line('years', Questions.years, '^\\d{1,2}$', { ...employed, errorMsg: Questions.years.error }),
    line('business', Questions.business, words, selfEmployed),
    choice('businessEntity', Questions.businessEntity, selfEmployed),
    line('businessText', Questions.businessText, words, { askedWhen: { businessEntity: ['OTHERS'] } }),
    amount('turnover', Questions.turnover, { ...selfEmployed, disableZeroValue: false }),
    line('occupation', Questions.occupation, words, notWorking),
    line('previousBusiness', Questions.previousBusiness, words, notWorking),
    line('workText', Questions.workText, words, { askedWhen: { employmentStatus: ['OTHERS'] } }),
  ]);

  const { products: kinds, sources, transactions, volumes } = given;
  // The product's code is part of each field id, which keeps the answers of several products
  // apart: code "X" gives source_X, words_X and count_X. Source and count wait until that code is
  // among the chosen products, and the free text waits until the source is "OTHER_SOURCES".
  const detailsOf = ({ productCategory: code, name: product }: ProductKnowledge): ChatQuestion[] => [
    {
      fieldId: `source_${code}`,
      fieldTitle: fillInName(texts.Subs_Knowledgeass.select_source_title, { product }),
      title: product,
      options: sources,
      askedWhen: { products: [code] },
    },
    line(
      `words_${code}`,
      { ask: Questions.otherSource.ask, label: fillInName(Questions.otherSource.label, { product }) },
      words,
      { askedWhen: { [`source_${code}`]: ['OTHER_SOURCES'] } },
    ),
    {
      fieldId: `count_${code}`,
      fieldTitle: fillInName(texts.Subs_Knowledgeass.select_transc_title, { product }),
      title: fillInName(Questions.transactions.label, { product }),
      options: transactions,
      askedWhen: { products: [code] },
    },
  ];
  // The filter at the end drops questions whose list of options is empty, as there would be
  // nothing to choose; text questions have no list and stay. The first question always stays,
  // because "none" is added to its options. The volume is asked once for all products, as soon as
  // one of them is chosen, and "none" isn't among the codes that call for it.
  const products = chat(
    'products',
    Chapters.known,
    [
      several('products', Questions.products, {
        options: [
          ...kinds.map(({ productCategory, name }) => ({ value: productCategory, name })),
          { value: none, name: Questions.products.none },
        ],
        alone: none,
      }),
      ...kinds.flatMap(detailsOf),
      {
        ...choice('volume', Questions.volume),
        options: volumes,
        askedWhen: { products: kinds.map(({ productCategory }) => productCategory) },
      },
    ].filter(({ options }) => !options || options.length > 0),
  );

  // Sorting makes a copy, so the bank's own list keeps its order. Ids are compared as text, which
  // for three-digit codes is also the order of their numbers: 102 before 109 before 841.
  const asked = given.questions.toSorted((one, other) => one.questionId.localeCompare(other.questionId));
  // A list rather than a single section, so that it adds nothing where the bank doesn't ask this
  // question. Both flows end with it.
  const level = asked
    .filter(({ questionId }) => questionId === codes.knowledge)
    .map((question) => bankSection(question, Chapters.known));
  // The knowledge profile stops here. What is built below, from currencies to amounts, belongs to
  // the risk profile alone.
  if (flow === 'kne') return [education, work, products, ...level];

  // Here the answer's text is the value, not its place as in bankSection. Whatever reads or sends
  // the currencies has to expect texts.
  const currencies = asked
    .filter(({ questionId }) => questionId === codes.currencies)
    .map(({ questionText: ask, answers }) =>
      chat('currencies', labels.txt_RiskCapacityTitle, [
        several(
          'currencies',
          { ask, label: Sections.currencies },
          {
            options: answers.map(({ answerText }) => ({ value: answerText, name: answerText })),
            // Who has a profile may add as many as he likes, and keeps one.
            ...(isUpdate ? { keepsOne: true } : { most: mostCurrencies, errorMsg: texts.Err_Currencies }),
          },
        ),
      ]),
    );
  // Currencies and knowledge have sections of their own and would appear twice without the first
  // filter, since currencies are also listed under capacity. The two calls below use opposite
  // tests, so each remaining question lands in exactly one chapter; a code that is new to the app
  // falls under attitude.
  const partOf = (isWanted: (code: string) => boolean, chapter: string) =>
    asked
      .filter(({ questionId }) => questionId !== codes.currencies && questionId !== codes.knowledge)
      .filter(({ questionId }) => isWanted(questionId))
      .map((question) => bankSection(question, chapter));
  // The order of this list is the order of asking. Income is built field by field because only its
  // second line is made optional there, whereas savings, investments and property go through the
  // helper that does so for every field.
  return [
    chat('residence', Chapters.you, [
      several('residence', Questions.residence, { alone: none, keepsOne: true }),
    ]),
    education,
    work,
    form('income', [
      line('mainIncome', labelled(Incomes.mainIncome), words, { errorMsg: texts.Err_Income }),
      line('otherIncome', labelled(Incomes.otherIncome), words, { mandatory: undefined }),
      amountOf('grossAnnualIncome'),
      amountOf('annualExpenses'),
    ]),
    amounts('savings', ['cashShortTerm', 'otherSavings', 'personalLoans', 'mortgageLoans']),
    amounts('investments', ['investments', 'creditCards', 'loansOnFinancialAssets']),
    amounts('property', ['realEstate', 'otherLoans']),
    ...currencies,
    ...partOf((code) => capacity.includes(code), labels.txt_RiskCapacityTitle),
    ...partOf((code) => !capacity.includes(code), labels.txt_RiskAttitudeTitle),
    // Without them, only "none" would be left to choose.
    ...(kinds.length > 0 ? [products] : []),
    ...level,
  ];
}

/** What he wants to protect, which is asked after the risk profile. */
export const needsSection = (
  { Sections, Questions, ...texts }: QuestionnaireTexts,
  { Lbl_irpInquiry_start: msg, Lbl_irpInquiry_source_of_needs: ask }: ChatTexts,
): Section => ({
  name: 'needs',
  chapter: Sections.needs,
  title: Sections.needs,
  kind: 'chat',
  fields: [
    choice('maritalStatus', Questions.maritalStatus, { messages: [{ msg }] }),
    choice(
      'needs',
      { ...Questions.needs, ask },
      {
        type: 'checkbox',
        mandatory: 'true',
        buttonLabelName: texts.Btn_All,
        errorMsg: texts.Err_Missing,
      },
    ),
  ],
});

/** Without what the bank has told by a code that has no words here: that is asked anew. */
export const inWords = (answers: Answers, fields: readonly ChatQuestion[]): Answers =>
  Object.fromEntries(
    Object.entries(answers).filter(([name, answer]) => {
      // A name without a field here, or a field without options such as free text, gives
      // undefined, and its answer is kept as it is.
      const { options } = fields.find(({ fieldId }) => fieldId === name) ?? {};
      // Single answers and lists are checked alike. One unknown code drops the whole answer: with
      // the options A and B, ["A", "X"] goes entirely and the question is open again, while an
      // empty list passes.
      return !options || [answer].flat().every((code) => options.some(({ value }) => value === code));
    }),
  );

/** With nothing that is missing. */
export const withoutGaps = (
  answers: Readonly<Record<string, string | readonly string[] | undefined>>,
): Answers =>
  Object.fromEntries(
    Object.entries(answers).flatMap(([name, answer]) => (answer?.length ? [[name, answer]] : [])),
  );
