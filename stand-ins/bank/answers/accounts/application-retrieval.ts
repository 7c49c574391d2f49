import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall, Visitor } from '#stand-ins/bank/answer';
import { appointmentOf, type Prospect, prospects } from '#stand-ins/bank/books/prospects';
import { isSent } from '#stand-ins/bank/code-by-message';
import { countGuesses } from '#stand-ins/bank/guesses';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

type Call = ServiceCall<Visitor>;

/** Whose phone has got a code in this visit. Nobody's, where the bank knows no such application. */
const asked = remember((_visit: object): { found: readonly Prospect[] } => ({ found: [] }));
const guess = countGuesses();

const wrongCode = () => new Refusal('WRONG_CODE', 'This is not the code.');
const tooManyCodes = () => new Refusal('TOO_MANY_CODES', 'You have tried too often. Please call us.');

const digitsOf = (number: unknown) => String(number).replace(/\D/g, '');

function belongsTo({ body }: Call, { applicationId, contact }: Prospect): boolean {
  if (contact.mobile === '') return false;
  if ('applicationId' in body) return applicationId === body['applicationId'];
  const isSameAddress = contact.email.toLowerCase() === String(body['emailAddress']).toLowerCase();
  return isSameAddress && digitsOf(body['mobileNumber']) === `852${contact.mobile}`;
}

/** A stranger learns nothing: the answer is always the same. */
function requestCode(call: Call) {
  const found = prospects(call).filter((prospect) => belongsTo(call, prospect));
  Object.assign(asked(call.session.visit), { found });
  return {};
}

/** They open with one key from now on, and with no older one. */
function retrieve({ session, body }: Call): Answer<'applicationRetrieval/pendingApplications'> {
  const question = asked(session.visit);
  const isRight = question.found.length > 0 && isSent(String(body['code']));
  guess(session.visit, isRight, { wrong: wrongCode(), blocked: tooManyCodes() });
  // Who has sent his application still looks up when a branch expects him.
  const pending = question.found.filter(
    ({ status, appointment }) => status === 'DRAFT' || (appointment && status !== 'CANCELLED'),
  );
  question.found = [];
  const controlFlowId = crypto.randomUUID();
  for (const prospect of pending) prospect.controlFlowId = controlFlowId;
  return {
    controlFlowId,
    pendingApplications: pending.map((prospect) => ({
      applicationId: prospect.applicationId,
      startedOn: prospect.startedOn,
      products: [
        { productCategoryType: 'CASA' },
        ...(prospect.productType === 'bundle' ? [{ productCategoryType: 'PCCD' }] : []),
      ],
      appointment: appointmentOf(prospect),
    })),
  };
}

/** Visitors find the applications that they have left pending. */
export const applicationRetrieval: Answers = {
  markets: { HK: { featureRules: { isApplicationRetrievalFlowSupported: true } } },
  ways: [
    {
      group: 'Getting started',
      label: 'Continue an application',
      key: 'LUMORA_RESUMEAPPLICATION',
      shows: 'Continue your application',
      markets: ['HK'],
      visitor: 'only',
    },
  ],
  visitors: {
    services: {
      'applicationRetrieval/requestCode': requestCode,
      'applicationRetrieval/pendingApplications': retrieve,
    },
  },
};
