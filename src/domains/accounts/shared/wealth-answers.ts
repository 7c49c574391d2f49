/** What the bank asks of a customer's wealth, by what he has said so far, and what it takes for an answer. */
import { addMonths, type Day, readDay, showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { SowFields, SowRecord } from './sow-fields';

export interface WealthField {
  readonly id: string;
  readonly type: 'singleDropdown' | 'multiDropdown' | 'buttonSelect' | 'input' | 'amount' | 'date';
  readonly options?: readonly string[];
  readonly isOptional?: boolean;
  /** Of a list from which several are chosen. */
  readonly maxSelection?: number;
  /** What holds until the customer says otherwise. */
  readonly defaultKey?: string;
  /** Where the market words the question itself: it, and by their keys the options that it names. */
  readonly title?: string;
  readonly words?: Readonly<Record<string, string>>;
  /** Of the group that it begins. */
  readonly message?: string;
}

/** By field: the text as it is typed, or the keys of what was chosen, with commas between them. */
export type Answers = Readonly<Record<string, string | undefined>>;

export interface WealthForm {
  /** The road that asks about cannabis, too, begins with an empty `cannabisFlag`. */
  readonly SowFields: Answers;
  /** Of another source of wealth. It counts while the customer says that there is one. */
  readonly additionalSOWFields: Answers;
}

export type WealthPart = keyof WealthForm;

export const emptyForm: WealthForm = { SowFields: {}, additionalSOWFields: {} };

export const maxSelection = 3;

/** How the customer writes a day. */
const typedDay = 'DD / MM / YYYY';
export const dayIn = (typed = ''): Day | undefined => readDay(typed, typedDay);
export const asTyped = (day: Day): string => showDay(day, typedDay);

/** All who live were born between these days. */
export const birthdays = () => ({ firstDay: addMonths(today(), -1200), lastDay: today() });

const working = ['EMPLOYED', 'SELF_EMPLOYED', 'BUSINESS_OWNER'] as const;
const statuses = [...working, 'RETIRED', 'HOMEMAKER', 'STUDENT'] as const;
const works = (status = '') => working.some((one) => one === status);

const industries = [
  'TRADE',
  'FINANCE',
  'HEALTH',
  'EDUCATION',
  'MANUFACTURING',
  'TECHNOLOGY',
  'PUBLIC_SERVICE',
  'OTHER',
] as const;

/** Of the partner from whom the money comes. */
const spouse = ({ spouseStatus }: Answers): readonly WealthField[] => [
  { id: 'spousedob', type: 'date' },
  { id: 'spouseStatus', type: 'singleDropdown', options: statuses },
  ...(works(spouseStatus)
    ? ([
        { id: 'spouseselfIndustry', type: 'singleDropdown', options: industries },
        { id: 'spouseEmployerName', type: 'input' },
      ] as const)
    : []),
];

/** What is asked in each part, by what has been answered there. */
export type Questions = Readonly<Record<WealthPart, (answers: Answers) => readonly WealthField[]>>;

/** Where the market has no form of its own. */
export const ownQuestions: Questions = {
  SowFields(answers) {
    const { employmentStatus, sourceOfWealth, pension, cannabisFlag } = answers;
    const isWorking = works(employmentStatus);
    const status: WealthField = { id: 'employmentStatus', type: 'singleDropdown', options: statuses };
    if (!employmentStatus) return [status];
    return [
      status,
      ...(isWorking
        ? ([
            { id: 'selfIndustry', type: 'singleDropdown', options: industries },
            { id: 'employerName', type: 'input' },
          ] as const)
        : []),
      {
        id: 'sourceOfWealth',
        type: 'multiDropdown',
        options: ['SALARY', 'PROFITS', 'SAVINGS', 'INVESTMENTS', 'PROPERTY', 'INHERITANCE', 'SPOUSE'],
      },
      ...(chosenIn(sourceOfWealth).includes('SPOUSE') ? spouse(answers) : []),
      ...(isWorking || employmentStatus === 'RETIRED'
        ? ([
            { id: 'pension', type: 'buttonSelect', options: ['Y', 'N'] },
            ...(pension === 'Y' ? ([{ id: 'pensionAmount', type: 'amount' }] as const) : []),
          ] as const)
        : []),
      { id: 'additionalSOWFlag', type: 'buttonSelect', options: ['Y', 'N'], isOptional: !isWorking },
      ...(cannabisFlag === undefined
        ? []
        : ([{ id: 'cannabisFlag', type: 'buttonSelect', options: ['Y', 'N'] }] as const)),
    ];
  },

  additionalSOWFields: (answers) => [
    {
      id: 'additionalSource',
      type: 'singleDropdown',
      options: ['INVESTMENTS', 'PROPERTY', 'INHERITANCE', 'SPOUSE'],
    },
    { id: 'additionalAmount', type: 'amount' },
    ...(answers['additionalSource'] === 'SPOUSE' ? spouse(answers) : []),
  ],
};

const sourcesIn = ({ sourceOfWealth }: Answers) => chosenIn(sourceOfWealth);

/** Groups and fields that only some answers bring up. All others are asked of everybody. */
const follows: Readonly<Record<string, (answers: Answers, id: string) => boolean>> = {
  employed: ({ employmentStatus }) => works(employmentStatus),
  spouse: (answers) => sourcesIn(answers).includes('SPOUSE'),
  // Each has a pension of his own.
  pensionAmount: (answers, id) => answers[id.replace('pensionAmount', 'pension')] === 'Y',
};

/** The page has a place of their own for these buttons. All other choices are lists. */
const buttons = ['pension', 'additionalSOWFlag'];
/** What the page has a place for, where it is asked of the customer himself. */
const placed = [...buttons, 'pensionAmount'];

const namesIn = (records: SowFields['fields']): readonly string[] =>
  Object.entries(records).flatMap(([name, { fields }]) => (fields ? namesIn(fields) : [name]));

function fieldIn(id: string, name: string, record: SowRecord, answers: Answers = {}): WealthField {
  const {
    type = 'input',
    subtitle,
    fieldTitle: title = subtitle,
    options,
    maxSelection,
    defaultKey,
  } = record;
  const isOptional = name === 'additionalSOWFlag' && !works(answers['employmentStatus']);
  const common = { id, title, isOptional, maxSelection, defaultKey };
  if (options)
    return {
      ...common,
      type: buttons.includes(id) ? 'buttonSelect' : maxSelection ? 'multiDropdown' : 'singleDropdown',
      options: options.map(({ key }) => key),
      words: Object.fromEntries(options.flatMap(({ key, value }) => (value ? [[key, value] as const] : []))),
    };
  return { ...common, type: type === 'date' ? 'date' : name.endsWith('Amount') ? 'amount' : 'input' };
}

/**
 * The market's form, in its order. A field whose name stands in several groups is known by its group, too: what the
 * customer says of his own work is nothing about his partner's. Another source of wealth is asked about by the same
 * questions, all of them lists: the buttons stand at the first one only.
 */
export function questionsIn({ fields }: SowFields): Questions {
  const names = namesIn(fields);
  const isShared = (name: string) => names.indexOf(name) !== names.lastIndexOf(name);
  /** Without answers, all that may be asked. */
  const among = (
    records: SowFields['fields'],
    answers?: Answers,
    group?: string,
    isOfSpouse = false,
  ): readonly WealthField[] =>
    Object.entries(records).flatMap(([name, record]) => {
      const isKnownByGroup = group && isShared(name) && (isOfSpouse || !placed.includes(name));
      const id = isKnownByGroup ? `${group}.${name}` : name;
      if (answers && follows[name]?.(answers, id) === false) return [];
      if (!record.fields) return [fieldIn(id, name, record, answers)];
      const { message } = record;
      return among(record.fields, answers, name, isOfSpouse || name === 'spouse').map((field, index) =>
        message && index === 0 ? { ...field, message } : field,
      );
    });
  const usual: Answers = Object.fromEntries(among(fields).map(({ id, defaultKey }) => [id, defaultKey]));
  return {
    SowFields: (answers) => among(fields, { ...usual, ...answers }),
    additionalSOWFields: (answers) =>
      among(fields, { ...usual, ...answers })
        .filter(({ id }) => id !== 'additionalSOWFlag')
        .map((field): WealthField => ({
          ...field,
          type: field.type === 'buttonSelect' ? 'singleDropdown' : field.type,
        })),
  };
}

/** The fields of a part that are asked now. */
export function fieldsOf(
  form: WealthForm,
  part: WealthPart,
  questions: Questions = ownQuestions,
): readonly WealthField[] {
  const main = questions.SowFields(form.SowFields);
  if (part === 'SowFields') return main;
  const { defaultKey } = main.find(({ id }) => id === 'additionalSOWFlag') ?? {};
  const hasAnother = (form.SowFields['additionalSOWFlag'] ?? defaultKey) === 'Y';
  return hasAnother ? questions[part](form[part]) : [];
}

export const withAnswer = (form: WealthForm, part: WealthPart, id: string, value: string): WealthForm => ({
  ...form,
  [part]: { ...form[part], [id]: value },
});

/** What the bank has kept, as the customer types it. */
export function asForm(
  kept: WealthForm,
  showAmount: (amount: string) => string,
  questions?: Questions,
): WealthForm {
  const typed = (part: WealthPart): Answers => {
    const answers = { ...kept[part] };
    for (const { id, type } of fieldsOf(kept, part, questions)) {
      const answer = answers[id];
      if (answer && type === 'date') answers[id] = asTyped(answer);
      if (answer && type === 'amount') answers[id] = showAmount(answer);
    }
    return answers;
  };
  return { SowFields: typed('SowFields'), additionalSOWFields: typed('additionalSOWFields') };
}

export const chosenIn = (value = ''): readonly string[] => value.split(',').filter(Boolean);

/** Reads an amount as the market writes it. */
type ReadAmount = (typed: string) => Decimal | undefined;

/** The answer as the bank gets it; nothing for one that it doesn't take. */
export function readAnswer(field: WealthField, typed: string | undefined, readAmount: ReadAmount) {
  const { type, options, defaultKey = '', maxSelection: most = maxSelection } = field;
  const value = typed ?? defaultKey;
  if (options) {
    const chosen = chosenIn(value);
    const isOffered = chosen.every((key) => options.some((option) => option === key));
    return isOffered && chosen.length <= most ? value || undefined : undefined;
  }
  if (type === 'amount') return Number(readAmount(value)) > 0 ? readAmount(value) : undefined;
  if (type === 'input') return /\p{L}|\d/u.test(value) ? value.trim() : undefined;
  const day = dayIn(value);
  const { firstDay, lastDay } = birthdays();
  return day && day >= firstDay && day <= lastDay ? day : undefined;
}

/** All that is asked, as the bank gets it; nothing while an answer is missing. */
export function declarationOf(form: WealthForm, readAmount: ReadAmount, questions?: Questions) {
  const parts = (['SowFields', 'additionalSOWFields'] as const).map((part) => {
    const answers = fieldsOf(form, part, questions).map((field) => ({
      ...field,
      answer: readAnswer(field, form[part][field.id], readAmount),
    }));
    const isComplete = answers.every(({ answer, isOptional }) => answer !== undefined || isOptional);
    return isComplete && ([part, Object.fromEntries(answers.map(({ id, answer }) => [id, answer]))] as const);
  });
  const complete = parts.filter((part) => part !== false);
  return complete.length === parts.length
    ? (Object.fromEntries(complete) as Readonly<Record<WealthPart, Answers>>)
    : undefined;
}
