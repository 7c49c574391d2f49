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

/** Applications for a credit line. */
export const qjvOVXsellAcquistion = {
  /** What the customer has begun or sent. Whoever has left an application unfinished is led back to it. */
  'qjvOVXsellAcquistion/PendingApplicationsForCustomer': pendingApplications,
  /** Begins an application. In its place the reply may name one that the customer has begun. */
  'qjvOVXsellAcquistion/ApplicationAdd': applicationAdd,
  /** An application as it stands, for whoever takes it up again. */
  'qjvOVXsellAcquistion/ApplicationInquiry': applicationInquiry,
  /** Ends an unfinished application, so that the customer can begin anew. */
  'qjvOVXsellAcquistion/cancelApplication': applicationCancel,
  /** Saves what the customer has told of his work and his income, and the limit that he wants. */
  'qjvOVXsellAcquistion/ApplicationUpdate': applicationUpdate,
  /** Fills the application in with what MyInfo tells, by the code of the customer's consent. */
  'qjvOVXsellAcquistion/MyInfoInquiry': myInfoInquiry,
  /** Takes one document, such as a proof of income. */
  'qjvOVXsellAcquistion/UploadDocument': documentUpload,
  /** Says that no more documents come. */
  'qjvOVXsellAcquistion/SubmitDocument': documentSubmit,
  /** Hands in the application. The bank may decide on it at once. */
  'qjvOVXsellAcquistion/FinalSubmit': finalSubmit,
} as const satisfies ServiceRows;
