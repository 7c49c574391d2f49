import type { Answers } from '#stand-ins/bank/answer';
import { partnersOf, waitingFor } from '#stand-ins/bank/books/approvals';
import { notYours } from '#stand-ins/bank/books/books';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/** What waits for the customer's yes, and the companies that have it. */
export const approvals: Answers = {
  services: {
    'transactionCorner/getTransactionsV2': ({ customer, body }) => {
      if (body['isNewRequest'] !== 'true') throw new Refusal('BAD_REQUEST', 'There is no such list.');
      return {
        linkedDocumentDetails: waitingFor(customer).map((one) => ({
          productReference: 'MF',
          transaction: {
            transactionDescription: one.description,
            transactionPostingStatus: 'PENDING',
            transactionAmount: one.amount,
            transactionExpirationTimeStamp: one.until,
          },
          orderDetails: { orderReferenceNumber: one.reference, orderTimeStamp: one.preparedOn },
          sourceAccount: { displayAccountNumber: masked(one.account), currencyCode: one.account.currency },
          customer: { customerName: customer.name },
          documentDetails: [
            {
              documentDescription: one.document,
              documentViewStatus: one.isRead ? 'VIEWED' : 'NOT_VIEWED',
            },
          ],
        })),
      };
    },
    'transactionCorner/getDocumentV2': async ({ customer, query }) => {
      const found = waitingFor(customer).find(
        ({ reference }) => reference === query.get('orderReferenceNumber'),
      );
      if (!found) throw notYours();
      found.isRead = true;
      const file = await pdfOf(found.document, [found.description]).arrayBuffer();
      return { pdfBinary: Buffer.from(file).toString('base64') };
    },
    'openBanking/authorizedPartners': ({ customer }) =>
      [...partnersOf(customer)].map(([consumerClientId, { name, consentId, since }]) => ({
        consumerClientId,
        consumerName: name,
        consentId,
        consentDate: since,
      })),
    'openBanking/RevokeCustomerAgreementConsentAuthorizedPartner': ({ customer, body }) => {
      if (!partnersOf(customer).delete(String(body['consumerClientId'])))
        throw new Refusal('NO_CONSENT', 'This company has no consent of yours.');
      return {};
    },
  },
};
