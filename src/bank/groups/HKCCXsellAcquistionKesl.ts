import {
  applicationAdd,
  applicationCancel,
  applicationInquiry,
  applicationUpdate,
  documentSubmit,
  documentUpload,
  finalSubmit,
  myInfoInquiry,
  pendingApplications,
} from '../records/credit-application';
import type { ServiceRows } from '../rows';

/** Applications for a credit card. */
export const HKCCXsellAcquistionKesl = {
  /** What the customer has begun or sent. Whoever has left an application unfinished is led back to it. */
  'HKCCXsellAcquistionKesl/PendingApplicationsForCustomer': pendingApplications,
  /** Begins an application. In its place the reply may name one that the customer has begun. */
  'HKCCXsellAcquistionKesl/ApplicationAdd': applicationAdd,
  /** An application as it stands, for whoever takes it up again. */
  'HKCCXsellAcquistionKesl/ApplicationInquiry': applicationInquiry,
  /** Ends an unfinished application, so that the customer can begin anew. */
  'HKCCXsellAcquistionKesl/ApplicationCancel': applicationCancel,
  /** Saves what the customer has told of his work and his income. */
  'HKCCXsellAcquistionKesl/ApplicationUpdate': applicationUpdate,
  /** Fills the application in with what MyInfo tells, by the code of the customer's consent. */
  'HKCCXsellAcquistionKesl/MyInfoInquiry': myInfoInquiry,
  /** Takes one document, such as a proof of income. */
  'HKCCXsellAcquistionKesl/UploadDocument': documentUpload,
  /** Says that no more documents come. */
  'HKCCXsellAcquistionKesl/SubmitDocument': documentSubmit,
  /** Hands in the application. The bank may decide on it at once. */
  'HKCCXsellAcquistionKesl/FinalSubmit': finalSubmit,
} as const satisfies ServiceRows;
