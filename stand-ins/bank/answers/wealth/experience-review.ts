/*
 * Takes what a customer tells of his experience with investments and turns it into answers of the
 * assessment. The call is checked first, then joined with the answers that he gave before, and the
 * outcome is read and kept as his assessment. Only after that does he get a reference. Two papers
 * for him to read are served as PDFs beside it.
 */
import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { referenceFrom } from '#stand-ins/bank/books/books';
import {
  assessmentOf,
  type Given,
  keepAssessment,
  questions,
  readAnswers,
} from '#stand-ins/bank/books/knowledge';
import { pdfOf } from '#stand-ins/bank/pdf';

const scoreRange = [60, 100] as const;

/**
 * Trimming comes before the check for emptiness, so a text of spaces alone is refused.
 */
const filled = v.pipe(v.string(), v.trim(), v.nonEmpty());

/**
 * Each part may be left out, but a field that isn't named here fails the parse. Days are compared
 * as ISO text, which sorts by date: a course of today or of 364 days ago passes, one of 365 days
 * ago doesn't.
 */
const experience = v.strictObject({
  financeQualification: v.optional(
    v.pipe(v.array(v.picklist(['CFA', 'ACCA', 'FRM', 'OTHER'])), v.nonEmpty()),
  ),
  education: v.optional(
    v.strictObject({
      highestEducationQualification: v.picklist(['AQ_DIPLOMA', 'AQ_UNIVERSITYANDABOVE']),
      majorHighestEducationQualification: filled,
    }),
  ),
  tradingExperience: v.optional(v.picklist(['YES', 'NO'])),
  workExperience: v.optional(
    v.strictObject({ work: v.picklist(['E_PRODUCTS', 'E_ADVICE']), employer: filled }),
  ),
  onlineEducation: v.optional(
    v.strictObject({
      assessmentDate: v.pipe(
        v.string(),
        v.isoDate(),
        v.check((day) => day <= today() && day > addDays(today(), -365)),
      ),
      score: v.pipe(v.number(), v.integer(), v.minValue(scoreRange[0]), v.maxValue(scoreRange[1])),
    }),
  ),
});

type Experience = v.InferOutput<typeof experience>;

/** What the customer has said before to the question on this page. */
const saidOn = (page: string, given: Given): readonly string[] =>
  Object.keys(questions[page]?.answers ?? {}).filter((id) => id in given);

const plain = (ids: readonly string[]): Given => Object.fromEntries(ids.map((id) => [id, '']));

/** What he tells now, as answers of the assessment. What doesn't count in his favour stays as he told it before. */
function answersIn(told: Experience, before: Given): Given {
  const { financeQualification, education, tradingExperience, workExperience, onlineEducation } = told;
  // Without an earlier answer on page 200, he counts as AQ_SECONDARY.
  const [said = 'AQ_SECONDARY'] = saidOn('200', before);
  const isHigher = (qualification: string) => questions['230']?.onlyAfter?.includes(qualification) === true;
  // Nobody has a professional qualification without any other.
  const atLeast = financeQualification && !isHigher(said) ? 'AQ_DIPLOMA' : said;
  // What he states now goes before what follows from earlier answers. If AQ_SECONDARY isn't among
  // the higher ones, a CFA told without any education lifts it to AQ_DIPLOMA.
  const highest = education?.highestEducationQualification ?? atLeast;
  const studied = {
    ...(education && { AQ_FINANCE: education.majorHighestEducationQualification }),
    ...(financeQualification && { AQ_PROFESSIONAL: financeQualification.join(', ') }),
  };
  // IE_NONE has to go, or it would stand beside an answer that says he has traded.
  const traded = saidOn('300', before).filter((id) => id !== 'IE_NONE');
  // A NO counts as having traded, too: it leads to IE_FEWER, not to IE_NONE.
  const hasTraded = tradingExperience !== undefined || traded.length > 0;
  // Somebody who said IE_NONE before and now says YES ends up with IE_INVESTMENTFUNDS and IE_SIX.
  // AQ_NEITHER is added only to a higher qualification, and only when he tells of no studies.
  return {
    [highest]: '',
    ...(Object.keys(studied).length === 0 && isHigher(highest) ? { AQ_NEITHER: '' } : studied),
    ...(workExperience ? { [workExperience.work]: workExperience.employer } : { E_NONE: '' }),
    ...(hasTraded
      ? {
          ...plain(traded.length > 0 ? traded : ['IE_INVESTMENTFUNDS']),
          [tradingExperience === 'YES' ? 'IE_SIX' : 'IE_FEWER']: '',
        }
      : { IE_NONE: '' }),
    ...(onlineEducation
      ? { CKA_COURSE: `Online course, ${onlineEducation.score} points on ${onlineEducation.assessmentDate}` }
      : { CKA_NO_COURSE: '' }),
  };
}

function keep({ customer, body }: ServiceCall): Answer<'servicing/submitCustomerAccountReview'> {
  const told = v.parse(experience, body);
  // The earlier answers are read before the new ones are kept, since the new set is built from
  // them.
  keepAssessment(customer, readAnswers(answersIn(told, assessmentOf(customer).given)));
  return { referenceNumber: referenceFrom('R', customer.books.newId()) };
}

/**
 * The key becomes the name of the PDF, the first text its title, and the rest its lines.
 */
const papers = {
  'risk-warning': [
    'Risks of complex products',
    'Their value can fall to nothing, and faster than that of a share.',
    'With some of them you can lose more than you have paid.',
  ],
  glossary: [
    'Words of investing',
    'Structured note: a bond whose interest depends on something else, such as a share.',
    'Warrant: the right to buy or sell a share at a price that is fixed today.',
  ],
} as const;

/** The review of a customer's experience. It shares its answers with the assessment of his knowledge. */
export const experienceReview: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Your experience with investments',
      key: 'LUMORA_CUSTOMERACCOUNTREVIEW',
      shows: 'Your experience with investments',
    },
  ],
  services: {
    'servicing/submitCustomerAccountReview': keep,
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([name, [title, ...lines]]) => [
      `/public/securities/${name}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
