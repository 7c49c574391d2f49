/** What customers declare of where their money comes from. */
import * as v from 'valibot';
import { addDays, addMonths, type Day, today } from '#base/days';
import { remember } from '../sessions';
import { type Customer, isNewcomer } from './customers';

const working = ['EMPLOYED', 'SELF_EMPLOYED', 'BUSINESS_OWNER'] as const;
/**
 * Goes through the list with some, because includes on this tuple would accept only its own three
 * literals as an argument, not just any string.
 */
const works = (status = '') => working.some((one) => one === status);

const status = v.picklist([...working, 'RETIRED', 'HOMEMAKER', 'STUDENT']);
const industry = v.picklist([
  'TRADE',
  'FINANCE',
  'HEALTH',
  'EDUCATION',
  'MANUFACTURING',
  'TECHNOLOGY',
  'PUBLIC_SERVICE',
  'OTHER',
]);
const others = ['INVESTMENTS', 'PROPERTY', 'INHERITANCE', 'SPOUSE'] as const;
/**
 * Sent as one text: "SALARY,SAVINGS" becomes two keys, and more than three are refused. Nothing is
 * trimmed, so a space after the comma makes a key unknown.
 */
const sources = v.pipe(
  v.string(),
  v.transform((keys) => keys.split(',')),
  v.array(v.picklist(['SALARY', 'PROFITS', 'SAVINGS', ...others])),
  v.maxLength(3),
);
const yesOrNo = v.picklist(['Y', 'N']);
const name = v.pipe(v.string(), v.trim(), v.nonEmpty());
/**
 * The pattern leaves out signs and exponents, such as "-5" or "1e3". "0.00" fits it and fails only
 * at the check.
 */
const figure = v.pipe(
  v.string(),
  v.regex(/^\d+(\.\d+)?$/),
  v.check((amount) => Number(amount) > 0),
);
/**
 * ISO dates sort as text in the order of the days, so plain comparison will do. 1200 months are
 * 100 years.
 */
const birthday = v.pipe(
  v.string(),
  v.isoDate(),
  v.check((day) => day <= today() && day >= addMonths(today(), -1200)),
);

type Answers = Readonly<Record<string, string>>;
type Questions = Readonly<Record<string, v.GenericSchema>>;

/**
 * Serves main and additional alike, each with its own answers. A retired spouse brings two
 * questions, a self-employed one four.
 */
const partner = ({ spouseStatus }: Answers): Questions => ({
  spousedob: birthday,
  spouseStatus: status,
  ...(works(spouseStatus) ? { spouseselfIndustry: industry, spouseEmployerName: name } : {}),
});

/** Each answer can bring further questions. */
function main(answers: Answers): Questions {
  // These are read before they are checked. An unknown status merely brings fewer questions here,
  // and then fails its own schema.
  const { employmentStatus, sourceOfWealth = '', pension, cannabisFlag } = answers;
  const isWorking = works(employmentStatus);
  return {
    employmentStatus: status,
    sourceOfWealth: sources,
    additionalSOWFlag: isWorking ? yesOrNo : v.optional(yesOrNo),
    ...(isWorking ? { selfIndustry: industry, employerName: name } : {}),
    ...(isWorking || employmentStatus === 'RETIRED' ? { pension: yesOrNo } : {}),
    ...(pension === 'Y' ? { pensionAmount: figure } : {}),
    ...(sourceOfWealth.split(',').includes('SPOUSE') ? partner(answers) : {}),
    // Not every form asks this.
    ...(cannabisFlag === undefined ? {} : { cannabisFlag: yesOrNo }),
  };
}

const additional = (answers: Answers): Questions => ({
  additionalSource: v.picklist(others),
  additionalAmount: figure,
  ...(answers['additionalSource'] === 'SPOUSE' ? partner(answers) : {}),
});

const answers = v.record(v.string(), v.string());
/**
 * Takes the declaration as JSON text or as an object. Text that can't be parsed passes the union
 * as unknown, and then fails as it is no object.
 */
const declaration = v.pipe(
  v.union([v.pipe(v.string(), v.parseJson()), v.unknown()]),
  v.object({ SowFields: answers, additionalSOWFields: v.optional(answers, {}) }),
  // It says all that the bank wants to know, and nothing else.
  v.check(({ SowFields, additionalSOWFields }) => {
    // Without a "Y" no further question is allowed, so the additional fields have to be empty or
    // left out.
    const further = SowFields['additionalSOWFlag'] === 'Y' ? additional(additionalSOWFields) : {};
    // Strict objects refuse keys that were not asked for: a pensionAmount beside a pension of "N"
    // makes the whole declaration invalid.
    return (
      v.is(v.strictObject(main(SowFields)), SowFields) && v.is(v.strictObject(further), additionalSOWFields)
    );
  }),
);

export const isDeclaration = (sent: unknown): boolean => v.is(declaration, sent);

interface Known {
  declaration?: v.InferOutput<typeof declaration>;
  /**
   * Set together with the declaration. For customers who begin with one it lies 760 days back,
   * beyond the 365 of isWealthDue, so they are asked at once.
   */
  declaredOn?: Day;
}

/**
 * Has to answer just what main asks of the employed. As the pension is "N", there is no
 * pensionAmount.
 */
const employee = {
  employmentStatus: 'EMPLOYED',
  selfIndustry: 'TRADE',
  employerName: 'Harbour Street Trading',
  sourceOfWealth: 'SALARY,SAVINGS',
  pension: 'N',
  additionalSOWFlag: 'N',
};

/** What each has last said. Who is new has said nothing yet. */
export const wealthOf = remember((customer: Customer): Known =>
  customer.isRegistered && !isNewcomer(customer)
    ? {
        declaration: { SowFields: employee, additionalSOWFields: {} },
        declaredOn: addDays(today(), -760),
      }
    : {},
);

/** Keeps what the customer says. False: it is no declaration. */
export function declareWealth(customer: Customer, sent: unknown): boolean {
  const { success, output } = v.safeParse(declaration, sent);
  // Changes the remembered object itself, so that wealthOf gives the new answers from now on. What
  // is kept is the parsed output, not the text sent. After a failure the earlier declaration
  // stays.
  if (success) Object.assign(wealthOf(customer), { declaration: output, declaredOn: today() });
  return success;
}

/** It is asked again each year. */
export const isWealthDue = (customer: Customer): boolean =>
  (wealthOf(customer).declaredOn ?? '') < addDays(today(), -365);
