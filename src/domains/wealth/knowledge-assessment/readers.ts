/*
 * Turns the bank's questionnaire into the questions that the screens work with, and the answered
 * questions back into what the bank takes. On the way in, questionsIn gives each entry a page by
 * its category, by the entries read before it and by the business, and sorts the result by page.
 * On the way out, answersTo keeps only the questions that the customer's answers lead to. Jobs and
 * work are reshaped on the way in, so the none, whole and details that are set there must be
 * undone on the way out.
 */
import type { BodyOf, EntryOf, Reply } from '#bank/calls';
import { type Having, isYes, listedOrNone } from '#base/told';
import { type Answer, askedIn, chosenIn, type Question } from './questions';

type Received = EntryOf<Reply<'cka/customerKnowledgeAssessmentInquiry'>['questionaire']>;
type Sent = BodyOf<'cka/customerKnowledgeAssessmentPreprocess'>['questionaire'][number];

/** Degrees that can have been about finance. */
const higherDegrees = ['AQ_DIPLOMA', 'AQ_UNIVERSITYANDABOVE'];
/**
 * The part of the work answer that holds text and not a choice. It has to be kept out of the tick
 * boxes and shown as a text box.
 */
const workDetails = 'E_WORKEXPERIENCE_DETAILS';

/** In the order of their pages. The VZQ business asks all its customers the same. */
export function questionsIn(questionaire: ArrayLike<Received> | undefined, isVZQ: boolean) {
  // Grows while the entries are read, because questionIn looks at it to tell a first entry of a
  // category from a second. The order of the bank's entries therefore decides their pages.
  const questions: Question[] = [];
  for (const received of listedOrNone('questionCategory', questionaire)) {
    const question = questionIn(received.questionCategory, received, questions, isVZQ);
    // Each page holds one question. A category that is not known gives none, and of two entries
    // for the same page the first stays.
    if (question && !questions.some(({ page }) => page === question.page)) questions.push(question);
  }
  // Sorts the list made here, not what the bank sent. Pages are text, so they are compared as
  // numbers.
  return questions.sort((one, other) => Number(one.page) - Number(other.page));
}

function questionIn(
  questionCategory: string,
  { answerDetails }: Received,
  earlier: readonly Question[],
  isVZQ: boolean,
): Question | undefined {
  const given = listedOrNone('answerId', answerDetails);
  const answers = given.map(answerIn);
  const one = { isMultiple: false, answerDetails: answers };
  const several = { isMultiple: true, answerDetails: answers };
  switch (questionCategory) {
    case 'ACADEMIC_QUALIFICATION': {
      // What he has studied comes second. The VZQ business may ask it alone: it wants names.
      const isAboutSubjects =
        earlier.some(({ page }) => page === '200') ||
        (isVZQ && answers.some(({ subAnswers }) => subAnswers.length > 0));
      // Two academic entries become 200 and 230. A single one from the VZQ business whose answers
      // have sub-answers goes straight to 230.
      if (!isAboutSubjects) return { page: '200', questionCategory, ...one };
      // Spreading false adds nothing, so for the VZQ business onlyAfter is missing and everybody
      // is asked.
      return { page: '230', questionCategory, ...several, ...(!isVZQ && { onlyAfter: higherDegrees }) };
    }
    case 'EMPLOYMENT':
      return {
        page: '260',
        questionCategory,
        isMultiple: true,
        ...(isVZQ ? workIn(given) : jobsIn(answers)),
      };
    case 'INVESTMENT_EXPERIENCE': {
      // The first entry asks about products, the second about what the customer did with them.
      // Finding page 300 among the earlier ones tells the two apart.
      const products = earlier.find(({ page }) => page === '300');
      if (!products) return { page: '300', questionCategory, ...several };
      // Any product at all leads to the second question: with IE_INVESTMENTFUNDS as the only
      // product, page 330 is asked once that one is ticked.
      const onlyAfter = products.answerDetails.map(({ answerId }) => answerId);
      // For the VZQ business the second entry is left out, which keeps page 330 free for the
      // knowledge question below.
      return isVZQ ? undefined : { page: '330', questionCategory, ...one, onlyAfter };
    }
    case 'CUSTOMER_KNOWLEDGE_ASSESSMENT':
      return { page: isVZQ ? '330' : '360', questionCategory, ...one };
    default:
      return undefined;
  }
}

type ReceivedAnswer = Having<'answerId', EntryOf<Received['answerDetails']>>;

/**
 * Fills in empty text where the bank sends none, so that later code can trim remarks and test them
 * without asking whether they exist.
 */
const answerIn = ({ answerId, answerText = '', selectedFlag, subAnswers }: ReceivedAnswer): Answer => ({
  answerId,
  answerText,
  selectedFlag: isYes(selectedFlag),
  subAnswers: listedOrNone('answerId', subAnswers).map((more) => ({
    answerId: more.answerId,
    answerText: more.answerText ?? '',
    remarks: more.remarks ?? '',
  })),
});

/** The last answer says that none of the others is true. Nobody has to choose it. */
const jobsIn = (answers: readonly Answer[]) => ({
  answerDetails: answers.slice(0, -1),
  none: answers.at(-1)?.answerId,
});

/** The first answer asks the question, and has in it what can be chosen. */
function workIn([whole]: readonly ReceivedAnswer[]) {
  // The parts of the one answer become the choices. E_EXPERIENCE with E_SALES, E_ADVICE and
  // E_WORKEXPERIENCE_DETAILS gives two tick boxes, and the third part becomes details. The parts
  // lose their own sub-answers, so no text box opens below them.
  const parts = listedOrNone('answerId', whole?.subAnswers);
  return {
    answerDetails: parts
      .filter(({ answerId }) => answerId !== workDetails)
      .map((part) => answerIn({ ...part, subAnswers: [] })),
    whole: whole && answerIn(whole),
    details: whole && answerIn(whole).subAnswers.find(({ answerId }) => answerId === workDetails),
  };
}

/** As the bank takes them. */
export const answersTo = (questions: readonly Question[]): readonly Sent[] =>
  askedIn(questions).map((question) => ({
    questionCategory: question.questionCategory,
    answerDetails: question.whole ? [workOf(question, question.whole.answerId)] : answersOf(question),
  }));

/**
 * Tells every answer of the question, chosen or not, each with its flag. The texts that the
 * screens show are left out.
 */
function answersOf(question: Question): Sent['answerDetails'] {
  const { answerDetails, none } = question;
  // What the customer wrote below an answer that he then unticked stays in the question, so that
  // it is there if he ticks it again, but the bank gets it empty.
  const answers = answerDetails.map(({ answerId, selectedFlag, subAnswers }) => ({
    answerId,
    selectedFlag,
    subAnswers: subAnswers.map((more) => ({
      answerId: more.answerId,
      remarks: selectedFlag ? more.remarks.trim() : '',
    })),
  }));
  // Only the job question has a none. It is worked out here and not stored: no job ticked selects
  // it, and one ticked job is enough to unselect it.
  if (!none) return answers;
  return [...answers, { answerId: none, selectedFlag: chosenIn(question).length === 0, subAnswers: [] }];
}

/**
 * Puts the work question back into the single answer that the bank knows, with the parts first and
 * the written details last. That answer counts as selected as soon as one part is.
 */
function workOf(question: Question, answerId: string): Sent['answerDetails'][number] {
  const { answerDetails, details } = question;
  const parts = answerDetails.map((part) => ({ answerId: part.answerId, selectedFlag: part.selectedFlag }));
  const remarks = details && { answerId: details.answerId, remarks: details.remarks.trim() };
  return {
    answerId,
    selectedFlag: chosenIn(question).length > 0,
    subAnswers: remarks ? [...parts, remarks] : parts,
  };
}
