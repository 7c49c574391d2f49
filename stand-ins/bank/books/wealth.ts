/** What customers declare of where their money comes from. */
import * as v from 'valibot';
import { addMonths, today } from '#base/days';

const working = ['EMPLOYED', 'SELF_EMPLOYED', 'BUSINESS_OWNER'] as const;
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
const sources = v.pipe(
  v.string(),
  v.transform((keys) => keys.split(',')),
  v.array(v.picklist(['SALARY', 'PROFITS', 'SAVINGS', ...others])),
  v.maxLength(3),
);
const yesOrNo = v.picklist(['Y', 'N']);
const name = v.pipe(v.string(), v.trim(), v.nonEmpty());
const figure = v.pipe(
  v.string(),
  v.regex(/^\d+(\.\d+)?$/),
  v.check((amount) => Number(amount) > 0),
);
const birthday = v.pipe(
  v.string(),
  v.isoDate(),
  v.check((day) => day <= today() && day >= addMonths(today(), -1200)),
);

type Answers = Readonly<Record<string, string>>;
type Questions = Readonly<Record<string, v.GenericSchema>>;

const partner = ({ spouseStatus }: Answers): Questions => ({
  spousedob: birthday,
  spouseStatus: status,
  ...(works(spouseStatus) ? { spouseselfIndustry: industry, spouseEmployerName: name } : {}),
});

/** Each answer can bring further questions. */
function main(answers: Answers): Questions {
  const { employmentStatus, sourceOfWealth = '', pension } = answers;
  const isWorking = works(employmentStatus);
  return {
    employmentStatus: status,
    sourceOfWealth: sources,
    additionalSOWFlag: isWorking ? yesOrNo : v.optional(yesOrNo),
    ...(isWorking ? { selfIndustry: industry, employerName: name } : {}),
    ...(isWorking || employmentStatus === 'RETIRED' ? { pension: yesOrNo } : {}),
    ...(pension === 'Y' ? { pensionAmount: figure } : {}),
    ...(sourceOfWealth.split(',').includes('SPOUSE') ? partner(answers) : {}),
  };
}

const additional = (answers: Answers): Questions => ({
  additionalSource: v.picklist(others),
  additionalAmount: figure,
  ...(answers['additionalSource'] === 'SPOUSE' ? partner(answers) : {}),
});

const answers = v.record(v.string(), v.string());
const declaration = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ SowFields: answers, additionalSOWFields: v.optional(answers, {}) }),
);

/** It says all that the bank wants to know, and nothing else. */
export function isDeclaration(sent: unknown): boolean {
  const { success, output } = v.safeParse(declaration, sent);
  if (!success) return false;
  const { SowFields, additionalSOWFields } = output;
  const further = SowFields['additionalSOWFlag'] === 'Y' ? additional(additionalSOWFields) : {};
  return (
    v.is(v.strictObject(main(SowFields)), SowFields) && v.is(v.strictObject(further), additionalSOWFields)
  );
}
