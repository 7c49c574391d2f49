/*
 * Takes in files that a customer uploads and records them under a document type as one dated entry
 * with a reference. Files come in through the upload call, and the submit call then names them by
 * id. Each submission has to match either a proof that is due or a topic open to this customer,
 * and that match also decides how many files it may hold. The entry is written last, so a refused
 * submission leaves no trace in the customer's sent documents.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { claimFiles, takeFile } from '#stand-ins/bank/arrived-files';
import { referenceFrom } from '#stand-ins/bank/books/books';
import type { Customer } from '#stand-ins/bank/books/customers';
import { depositsOf, isProofDue, proofs, sentBy } from '#stand-ins/bank/books/sent-documents';
import { Refusal } from '#stand-ins/bank/refusal';

interface KnownTopic {
  readonly documentTypeId: string;
  readonly serviceRequestType: string;
  readonly isAboutDeposits: boolean;
}

const topic = (documentTypeId: string, serviceRequestType: string, isAboutDeposits = false): KnownTopic => ({
  documentTypeId,
  serviceRequestType,
  isAboutDeposits,
});

const topics = [
  topic('12001', 'ADDRESS_PROOF'),
  topic('12007', 'SIGNATURE_CHANGE', true),
  topic('12008', 'POWER_OF_ATTORNEY', true),
  topic('12009', 'ORIGIN_OF_FUNDS', true),
  topic('12010', 'TIME_DEPOSIT', true),
  topic('12011', 'REQUESTED_DOCUMENTS'),
];

const mostFiles = 5;

/**
 * Topics about deposits drop out for a customer who has none: 12007 to 12010 then disappear, while
 * 12001 and 12011 stay. The list sent to the app and the check at submission both come from here,
 * so they cannot disagree.
 */
const topicsFor = (customer: Customer): readonly KnownTopic[] =>
  topics.filter(({ isAboutDeposits }) => !isAboutDeposits || depositsOf(customer).length > 0);

const documents = {
  documentTypeId: v.string(),
  docIds: v.pipe(v.array(v.string()), v.nonEmpty()),
};
/**
 * A body has both a request type and accounts, or neither. With only one of them it fails both
 * shapes, because strict objects refuse unknown keys. That is why looking for accountIds is enough
 * to tell the two apart later.
 */
const submission = v.union([
  v.strictObject({
    ...documents,
    serviceRequestType: v.string(),
    accountIds: v.pipe(v.array(v.string()), v.nonEmpty()),
  }),
  v.strictObject(documents),
]);
type Submission = v.InferOutput<typeof submission>;

/** How many files there may be. */
function checkSubject(call: ServiceCall, sent: Submission): number {
  const { customer } = call;
  const most = proofs[sent.documentTypeId];
  // A due proof comes without accounts and has its own limit on files. The same document type sent
  // with accounts goes on to the topic check below instead.
  if (most !== undefined && !('accountIds' in sent) && isProofDue(call)) return most;
  const asked = topicsFor(customer).find(({ documentTypeId }) => documentTypeId === sent.documentTypeId);
  // The two types must belong together: 12001 with SIGNATURE_CHANGE is refused. So is anything
  // without accounts that did not pass as a due proof above.
  if (!asked || !('accountIds' in sent) || sent.serviceRequestType !== asked.serviceRequestType)
    throw new Refusal('NOT_ASKED', 'We have what we need of these documents, or no longer ask for them.');
  const accounts = sent.accountIds.map(customer.books.account);
  // One account outside the customer's deposits refuses the whole submission. The comparison is by
  // identity, so the lookup must return the very objects that depositsOf lists.
  if (asked.isAboutDeposits && accounts.some((account) => !depositsOf(customer).includes(account)))
    throw new Refusal('WRONG_ACCOUNT', 'These documents are not about such an account.');
  return mostFiles;
}

function submit(call: ServiceCall) {
  const { customer } = call;
  const sent = v.parse(submission, call.body);
  // The subject is checked while the arguments are worked out, so a refusal there comes before any
  // file is claimed.
  const { length: documentCount } = claimFiles(call, sent.docIds, checkSubject(call, sent));
  const referenceId = referenceFrom('D', customer.books.newId());
  const { documentTypeId } = sent;
  // The newest entry goes to the front. The list is changed in place, so sentBy has to hand out
  // the stored list and not a copy.
  sentBy(customer).unshift({ referenceId, documentTypeId, sentOn: today(), documentCount });
  return { referenceId };
}

/** Customers send the documents that the bank asks for. */
export const documentUpload: Answers = {
  rules: {
    texts: {
      postlogin: {
        DocUpload_100: {
          Txt_Done: 'We will look at them in 2 to 3 days, and get in touch with you if we need more.',
        },
      },
    },
  },
  markets: { SG: { featureRules: { isDocUploadTopicMappingEnabled: true } } },
  ways: [
    {
      group: 'Services',
      label: 'Send us documents',
      key: 'LUMORA_DOCUMENTUPLOAD',
      shows: 'Send us documents',
    },
    {
      group: 'Services',
      label: 'Prove your identity',
      key: 'LUMORA_TRAILINGDOCUMENT',
      shows: 'Proof of identity',
      countries: ['SG'],
    },
  ],
  services: {
    'documentUpload/topicRetrieval': ({ customer }) =>
      topicsFor(customer).map(({ documentTypeId, serviceRequestType }) => ({
        documentTypeId,
        serviceRequestType,
      })),
    'documentUpload/standing': (call) => ({ sent: sentBy(call.customer), isProofDue: isProofDue(call) }),
    'documentUpload/upload': (call) => {
      takeFile(call);
      return {};
    },
    'documentUpload/submit': submit,
  },
};
