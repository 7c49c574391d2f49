import { id, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Applicants find what they have begun. Only who gets the messages of its mobile number hears of it. */
export const applicationRetrieval = {
  /**
   * Sends the code, by the application's reference or by the other two. The answer is the same whether or not the bank
   * knows such an application.
   */
  'applicationRetrieval/requestCode': {
    body: { applicationId: maybe(text), mobileNumber: maybe(text), emailAddress: maybe(text) },
  },

  /** The applications that were found, for whoever has the code. */
  'applicationRetrieval/pendingApplications': {
    body: { code: text },
    reply: {
      /** Opens each of them. */
      controlFlowId: text,
      pendingApplications: [
        {
          applicationId: id,
          startedOn: text,
          /** "PCCD" is a card. */
          products: [{ productCategoryType: text }],
          /** At a branch, where he shows his papers. */
          appointment: { branchName: text, day: text, time: text },
        },
      ],
    },
    refuses: ['WRONG_CODE'],
  },
} as const satisfies ServiceRows;
