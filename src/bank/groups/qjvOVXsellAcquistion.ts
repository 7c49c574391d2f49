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
  'qjvOVXsellAcquistion/PendingApplicationsForCustomer': pendingApplications,
  'qjvOVXsellAcquistion/ApplicationAdd': applicationAdd,
  'qjvOVXsellAcquistion/ApplicationInquiry': applicationInquiry,
  'qjvOVXsellAcquistion/cancelApplication': applicationCancel,
  'qjvOVXsellAcquistion/ApplicationUpdate': applicationUpdate,
  'qjvOVXsellAcquistion/MyInfoInquiry': myInfoInquiry,
  'qjvOVXsellAcquistion/UploadDocument': documentUpload,
  'qjvOVXsellAcquistion/SubmitDocument': documentSubmit,
  'qjvOVXsellAcquistion/FinalSubmit': finalSubmit,
} as const satisfies ServiceRows;
