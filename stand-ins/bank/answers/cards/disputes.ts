/*
 * Lets customers dispute a card purchase by answering questions that branch. Eligibility is told
 * as flags, while asking for the questions and submitting both go through the same check and are
 * refused if the purchase doesn't qualify. Files are uploaded before the submission, which names
 * them by ids that hold within the visit. On submission the questions are built again and the
 * answers are followed one by one along the branches; a dispute is opened only if they reach an
 * end.
 */
import * as v from 'valibot';
import type { Answer, EntryOf } from '#bank/calls';
import { readDay } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { sidesOf } from '#stand-ins/bank/books/books';
import { isDisputed, openDispute } from '#stand-ins/bank/books/disputes';
import type { Dispute, Posting } from '#stand-ins/bank/books/records';
import { readFile } from '#stand-ins/bank/files';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** An answer that leads to no question ends the way. */
type Question = {
  readonly questionId: string;
  readonly questionText: string;
  readonly additonalInfoText?: string;
  readonly answerMandatoryFlag: boolean;
  readonly defaultValue?: string;
} & (
  | {
      readonly answerType: 'O';
      readonly options: readonly { readonly value: string; readonly nextQuestionId: string }[];
    }
  | { readonly answerType: 'D' | 'U'; readonly nextQuestionId: string }
);

const asked = { answerMandatoryFlag: true } as const;
/**
 * Stands where the id of a next question would be. No question has an empty id, so looking up what
 * follows an end finds nothing.
 */
const end = '';

/** The first begins. A day may have to be put right, so it starts as that of the purchase. */
const questionsFor = ({ date }: Posting): readonly Question[] => [
  {
    ...asked,
    questionId: 'reason',
    questionText: 'What is wrong with it?',
    answerType: 'O',
    options: [
      { value: "I didn't make this purchase", nextQuestionId: 'card' },
      { value: "I never got what I've paid for", nextQuestionId: 'due' },
      { value: 'The amount is wrong', nextQuestionId: 'receipt' },
      { value: 'I was charged twice', nextQuestionId: end },
    ],
  },
  {
    ...asked,
    questionId: 'card',
    questionText: 'Where is your card?',
    additonalInfoText: 'If it is not with you, please report it lost, too.',
    answerType: 'O',
    options: [
      { value: 'I have it with me', nextQuestionId: end },
      { value: "I don't know where it is", nextQuestionId: end },
    ],
  },
  {
    ...asked,
    questionId: 'due',
    questionText: 'When should you have got it?',
    additonalInfoText: 'The day that the shop promised.',
    answerType: 'D',
    defaultValue: date,
    nextQuestionId: 'shop',
  },
  {
    ...asked,
    questionId: 'shop',
    questionText: 'Have you talked to the shop?',
    answerType: 'O',
    options: [
      { value: 'Yes', nextQuestionId: 'proof' },
      { value: 'Not yet', nextQuestionId: end },
    ],
  },
  {
    questionId: 'proof',
    questionText: 'Can you show us what was said?',
    additonalInfoText: 'Messages, orders or photos help us. You can go on without them.',
    answerMandatoryFlag: false,
    answerType: 'U',
    nextQuestionId: end,
  },
  {
    ...asked,
    questionId: 'receipt',
    questionText: 'Please show us your receipt',
    additonalInfoText: 'We have to see the right amount.',
    answerType: 'U',
    nextQuestionId: end,
  },
];

/**
 * This checks only the shape. Whether the answers fit the questions is found out step by step in
 * readAnswers.
 */
const submitted = v.object({
  answers: v.array(
    v.object({ questionId: v.string(), answer: v.string(), documentIds: v.array(v.string()) }),
  ),
});
type Given = v.InferOutput<typeof submitted>['answers'][number];

const mostKilobytes = 5 * 1024;
/** The names of a visit's documents, by their ids. */
const documentsOf = remember((_visit: object) => new Map<string, string>());

/**
 * The reference is looked for only among the postings of the card that the request names, on each
 * of its sides. Without a match the result is undefined, which isDisputable accepts and answers
 * with false.
 */
function purchaseIn({ customer: { books }, body }: ServiceCall): Posting | undefined {
  const card = books.account(body['cardId']);
  return sidesOf(card)
    .flatMap((side) => books.postings(side))
    .find(({ reference }) => reference === body['transactionReferenceId']);
}

/** Fees, loans and money that the customer has moved himself are no purchases. */
const isDisputable = (posting: Posting | undefined): posting is Posting =>
  posting?.account.kind === 'card' &&
  posting.amount.lt(0) &&
  posting.description === posting.counterpart &&
  !posting.isPending;

/**
 * The order matters for the message: what is no purchase is refused as such before anyone asks
 * whether it has been disputed.
 */
function disputable(call: ServiceCall): Posting {
  const purchase = purchaseIn(call);
  if (!isDisputable(purchase))
    throw new Refusal(
      'NOT_DISPUTABLE',
      'Only purchases that have been charged to your card can be disputed.',
    );
  if (isDisputed(call.customer.books, purchase))
    throw new Refusal('ALREADY_DISPUTED', 'You have disputed this purchase already.');
  return purchase;
}

function upload({ session: { visit }, body }: ServiceCall) {
  // Called for its check alone, as the result is dropped. It comes first, so a file on which it
  // throws gets no id.
  readFile(body['documentBase64String'], mostKilobytes);
  const documents = documentsOf(visit);
  // The first file of a visit is DOC1, the next DOC2. The size works as a counter because nothing
  // is taken out of the map; if entries were removed, an id could be given twice.
  const documentId = `DOC${documents.size + 1}`;
  documents.set(documentId, String(body['documentName']));
  return { documentId };
}

/** Gives the answer in words, and where it leads. */
function check(question: Question, { answer, documentIds }: Given, documents: ReadonlyMap<string, string>) {
  // Made here but thrown only below. It carries the question, so the caller learns which one lacks
  // a proper answer.
  const incomplete = new Refusal('INCOMPLETE', 'Please answer this question.', { details: question });
  if (question.answerType === 'O') {
    // The answer has to be the wording of an option, letter for letter, since the options have no
    // codes.
    const option = question.options.find(({ value }) => value === answer);
    if (!option) throw incomplete;
    return { said: answer, next: option.nextQuestionId };
  }
  // An id that this visit hasn't been given yields undefined, which is refused below even where
  // the question may be skipped.
  const names = documentIds.map((id) => documents.get(id));
  // A day counts only if reading it gives back the very same text.
  const isDay = readDay(answer, 'YYYY-MM-DD') === answer;
  // For a day this is the day itself, or empty if it can't be read; for an upload it is the names
  // of the files. No files give an empty text, which passes for 'proof' but not for 'receipt',
  // where an answer is mandatory.
  const said = question.answerType === 'D' ? (isDay ? answer : '') : names.join(', ');
  if (names.includes(undefined) || (!said && question.answerMandatoryFlag)) throw incomplete;
  return { said, next: question.nextQuestionId };
}

/** The answers are those of one way through the questions, from the first to an end, and no others. */
function readAnswers(call: ServiceCall, questions: readonly Question[]): Dispute['answers'] {
  const { answers } = v.parse(submitted, call.body);
  // Holds the id of the question that is due. With no answers at all it stays at the first
  // question, and the check after the loop refuses that as incomplete.
  let next: string | undefined = questions[0]?.questionId;
  const read = answers.map((given) => {
    const question = questions.find(({ questionId }) => questionId === next);
    // Each answer must belong to the question that is due. For goods that never came the way is
    // reason, due, shop and, after 'Yes', proof. Leaving out due is refused here, and so is an
    // answer after the end.
    if (!question || question.questionId !== given.questionId)
      throw new Refusal('OFF_THE_WAY', 'This question was not asked.');
    const checked = check(question, given, documentsOf(call.session.visit));
    next = checked.next;
    return { question: question.questionText, answer: checked.said };
  });
  // Every answer given was right, but the last one leads on to a question that has none.
  if (next !== end) throw new Refusal('INCOMPLETE', 'Please answer all questions.');
  return read;
}

/**
 * The list is cut after this many, counted from the start of the books' own order.
 */
const mostRecords = 50;
const statuses = { open: 'OPEN', waits: 'INFORMATION_REQUIRED', closed: 'CLOSED' } as const;

/**
 * A purchase is a negative posting, so its sign is turned: -42.50 is listed as 42.50.
 */
const describe = ({
  reference,
  purchase,
  openedOn,
  status,
}: Dispute): EntryOf<Answer<'disputes/list'>['disputes']> => ({
  disputeReferenceId: reference,
  transactionDescription: purchase.description,
  transactionAmount: decimalText(purchase.amount.neg(), purchase.account.currency),
  currencyCode: purchase.account.currency,
  openedOn,
  status: statuses[status],
});

/** Purchases that customers don't agree with. */
export const disputes: Answers = {
  rules: {
    functionsEligible: { disputeChat: 'vreChat' },
    featureRules: { isCreditCardTxnDisputeEnabled: true },
  },
  markets: {
    HK: { featureRules: { enableDCDispute: true } },
    SG: { functionsEligible: { disputeChat: 'massChat' } },
  },
  ways: [
    { group: 'Cards', label: 'Dispute a transaction', key: 'DISPUTEFAQ', shows: 'Dispute a transaction' },
    { group: 'Cards', label: 'Your disputes', key: 'LUMORA_DISPUTESTATUS', shows: 'Dispute status' },
  ],
  documents: {
    '/public/disputes/en': publicPage(
      'Disputes',
      'We ask the shop, and have an answer for you within 45 days.',
    ),
    '/public/disputes': publicPage('Disputes', 'This page is in the language of your market.'),
  },
  services: {
    'cards/disputeEligibility': (call) => {
      // Nothing is refused here: an unknown reference answers with both flags false.
      const posting = purchaseIn(call);
      return {
        eligibilityFlag: isDisputable(posting),
        duplicateDisputeFlag: posting !== undefined && isDisputed(call.customer.books, posting),
      };
    },
    'disputes/list': ({ customer }) => ({
      disputes: customer.books.disputes.slice(0, mostRecords).map(describe),
    }),
    'disputes/questions': (call) => ({ questions: questionsFor(disputable(call)) }),
    'disputes/uploadDocument': upload,
    'disputes/submit': (call) => {
      const purchase = disputable(call);
      // Has to come before openDispute, so that a refused answer leaves no dispute behind.
      const answers = readAnswers(call, questionsFor(purchase));
      const { reference } = openDispute(call.customer.books, purchase, { answers });
      return { disputeReferenceId: reference };
    },
  },
};
