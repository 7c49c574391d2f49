/*
 * Serves a questionnaire on special care, held separately for investment and insurance. The check
 * lists questions with the finding so far, the update turns the chosen answers into an assessment,
 * and the confirmation writes the customer's agreement and chosen support onto it. The three meet
 * only in the assessment kept for a customer and subject, so an update has to come before a
 * confirmation.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import {
  assess,
  assessmentFor,
  careQuestions,
  kindsOfSupport,
  type Subject,
  vcStatusOf,
} from '#stand-ins/bank/books/investor-status';
import { Refusal } from '#stand-ins/bank/refusal';

const subjects: readonly Subject[] = ['investment', 'insurance'];

/**
 * Sequence numbers are text and count from 1, so the first answer is "1". `update` relies on this
 * when it turns them back into places.
 */
const question = (questionId: string, questionText: string, answers: readonly string[]) => ({
  questionId,
  questionText,
  responseDetails: answers.map((responseText, place) => ({
    responseSequenceNumber: String(place + 1),
    responseText,
    checked: false,
  })),
});

/**
 * Before the first assessment there is no `expiryDate`, while the result code is still asked for.
 */
const findingFor = ({ customer }: ServiceCall, subject: Subject) => ({
  vcResultCode: vcStatusOf(customer, subject),
  expiryDate: assessmentFor(customer, subject)?.expiresOn,
});

const describe = (call: ServiceCall, subject: Subject) => ({
  subject,
  ...findingFor(call, subject),
  questionDetails: [
    ...careQuestions[subject].map(({ id, text, answers }) =>
      question(
        id,
        text,
        answers.map((one) => one.text),
      ),
    ),
    question('AGREEMENT', 'Do you agree with this result?', ['Yes', 'No']),
  ],
});

const subject = v.picklist(subjects);
const given = v.object({
  subject,
  responses: v.array(v.object({ questionId: v.string(), responseSequenceNumber: v.string() })),
});
const confirmation = v.object({
  subject,
  agreedFlag: v.boolean(),
  supportId: v.optional(v.picklist(Object.keys(kindsOfSupport))),
});

function update(call: ServiceCall): Answer<'vulnerablecustomer/updateVCAQuestionnaire'> {
  const { subject, responses } = v.parse(given, call.body);
  // Answer "2" becomes place 1, as places count from 0. If a question comes twice, its last answer
  // wins, because `Object.fromEntries` overwrites the earlier one.
  const places = responses.map(({ questionId, responseSequenceNumber }) => [
    questionId,
    Number(responseSequenceNumber) - 1,
  ]);
  assess(call.customer, subject, Object.fromEntries(places) as Record<string, number>);
  return findingFor(call, subject);
}

function confirm({ customer, body }: ServiceCall): object {
  const { subject, agreedFlag, supportId: support } = v.parse(confirmation, body);
  const assessment = assessmentFor(customer, subject);
  if (!assessment) throw new Refusal('NOT_ASSESSED', 'There is no result yet.');
  // Changes the assessment in place. A confirmation without `supportId` sets `support` to
  // undefined, and so clears an earlier choice.
  Object.assign(assessment, { isDisputed: !agreedFlag, support });
  return {};
}

/** Customers find out whether they need special care when they decide on money. */
export const vulnerableCustomer: Answers = {
  ways: [{ group: 'Wealth', label: 'Special care', key: 'LUMORA_SPECIALCARE', shows: 'Special care' }],
  services: {
    'vulnerablecustomer/checkVCAQuestionnaire': (call) => ({
      assessments: subjects.map((subject) => describe(call, subject)),
      supportDetails: Object.entries(kindsOfSupport).map(([supportId, supportText]) => ({
        supportId,
        supportText,
      })),
    }),
    'vulnerablecustomer/updateVCAQuestionnaire': update,
    'vulnerablecustomer/confirmVCAResult': confirm,
  },
};
