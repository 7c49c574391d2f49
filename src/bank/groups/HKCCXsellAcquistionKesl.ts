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
  'HKCCXsellAcquistionKesl/PendingApplicationsForCustomer': pendingApplications,
  'HKCCXsellAcquistionKesl/ApplicationAdd': applicationAdd,
  'HKCCXsellAcquistionKesl/ApplicationInquiry': applicationInquiry,
  'HKCCXsellAcquistionKesl/ApplicationCancel': applicationCancel,
  'HKCCXsellAcquistionKesl/ApplicationUpdate': applicationUpdate,
  'HKCCXsellAcquistionKesl/MyInfoInquiry': myInfoInquiry,
  'HKCCXsellAcquistionKesl/UploadDocument': documentUpload,
  'HKCCXsellAcquistionKesl/SubmitDocument': documentSubmit,
  'HKCCXsellAcquistionKesl/FinalSubmit': finalSubmit,
} as const satisfies ServiceRows;
