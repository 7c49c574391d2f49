import * as v from 'valibot';
import { addDays, today } from '#base/days';
import type { Review, Reviewed } from '#domains/wealth/securities-account/experience';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import {
  assessmentOf,
  type Given,
  keepAssessment,
  passes,
  questions,
  readAnswers,
} from '#stand-ins/bank/books/knowledge';
import { pdfOf } from '#stand-ins/bank/pdf';

const scoreRange = [60, 100] as const;

const filled = v.pipe(v.string(), v.trim(), v.nonEmpty());

const experience = v.strictObject({
  education: v.optional(
    v.strictObject({ qualification: v.picklist(['AQ_DIPLOMA', 'AQ_UNIVERSITYANDABOVE']), major: filled }),
  ),
  tradingExperience: v.optional(
    v.strictObject({ product: v.picklist(['IE_INVESTMENTFUNDS', 'IE_STRUCTURED', 'IE_DERIVATIVES']) }),
  ),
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
      score: v.pipe(
        v.string(),
        v.regex(/^\d{1,3}$/),
        v.check((score) => Number(score) >= scoreRange[0] && Number(score) <= scoreRange[1]),
      ),
    }),
  ),
});

type Experience = v.InferOutput<typeof experience>;

/** What the customer has said before to the question on this page. */
const saidOn = (page: string, given: Given): readonly string[] =>
  Object.keys(questions[page]?.answers ?? {}).filter((id) => id in given);

const plain = (ids: readonly string[]): Given => Object.fromEntries(ids.map((id) => [id, '']));

/** The same in the answers of the assessment. What doesn't count in his favour stays as he has told it before. */
function answersIn(told: Experience, before: Given): Given {
  const { education, tradingExperience, workExperience, onlineEducation } = told;
  const [qualification = 'AQ_SECONDARY'] = saidOn('200', before);
  const isHigher = questions['230']?.onlyAfter?.includes(qualification);
  const traded = saidOn('300', before).filter((id) => id !== 'IE_NONE');
  return {
    ...(education
      ? { [education.qualification]: '', AQ_FINANCE: education.major }
      : { [qualification]: '', ...(isHigher && { AQ_NEITHER: '' }) }),
    ...(workExperience ? { [workExperience.work]: workExperience.employer } : { E_NONE: '' }),
    ...(tradingExperience
      ? { ...plain(traded), [tradingExperience.product]: '', IE_SIX: '' }
      : plain(traded.length > 0 ? [...traded, 'IE_FEWER'] : ['IE_NONE'])),
    ...(onlineEducation
      ? { CKA_COURSE: `Online course, ${onlineEducation.score} points on ${onlineEducation.assessmentDate}` }
      : { CKA_NO_COURSE: '' }),
  };
}

function keep({ customer, body }: ServiceCall): Reviewed {
  const told = v.parse(experience, body['experience']);
  const given = readAnswers(answersIn(told, assessmentOf(customer).given));
  return { expiryDate: keepAssessment(customer, given), qualifiedFlag: passes(given) };
}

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
    'ebrokerage/getCustomerAccountReview': ({ customer }): Review => {
      const { expiresOn } = assessmentOf(customer);
      return { scoreRange, ...(expiresOn && { expiryDate: expiresOn }) };
    },
    'ebrokerage/updateCustomerAccountReview': keep,
  },
  documents: Object.fromEntries(
    Object.entries(papers).map(([name, [title, ...lines]]) => [
      `/public/securities/${name}.pdf`,
      () => pdfOf(title, lines),
    ]),
  ),
};
