/**
 * What the bank's yes has to bring before it is one. These services also say yes where they have done nothing, or don't
 * know; for all others the yes is enough. The app goes by it in the one place where it calls the bank.
 */
import { isSet } from '#base/told';
import type { Reply, ServiceName } from './calls';

type Proofs = { readonly [Name in ServiceName]?: (data: Reply<Name>) => unknown };

const anyData = () => true;

/** Without this, nobody knows what has become of it. A question has got no answer. */
const unknownWithout: Proofs = {
  'ebrokerage/brokerageEquityOrderConfirmation': anyData,
  'ebrokerage/retrieveCustomerAgreement': anyData,
  'ebrokerage/submitNewOrder': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ebrokerage/submitNewOrderHRT': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ebrokerage/tqnModifyOrderConfirmation': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ebrokerage/tqnModifyOrderConfirmationV2': ({ orderReferenceNumber }) => orderReferenceNumber,
  'ecd/ecdTradeConfirmation': anyData,
  'ecd/getInproccessOrderDetail': anyData,
  'eddaServices/setUpInstruction': ({ mandateId }) => mandateId,
  'moneyPuller/adhocConfirmMPApi': ({ transactionReferenceId }) => transactionReferenceId,
  'moneyPuller/approveConfirmMPApi': ({ transactionDetails }) => transactionDetails?.transactionReferenceId,
  'moneyPuller/moneyPullDirectDebitCall': anyData,
  'mutualFund/getMutualFundDetails': ({ isinCode }) => isinCode,
  'mutualFund/getMutualFundPricingDetails': ({ isinCode }) => isinCode,
  'mutualFund/orderConfirm': (told) =>
    // A flag that isn't set is a word, too.
    [told.oneTimeOrderConfirmationFlag, told.rspOrderConfirmationFlag].some((flag) => flag != null) ||
    Boolean(told.code || told.oneTimeOrderReferenceId || told.rspOrderReferenceId),
  'mutualFund/portfolioOrderConfirm': ({ mutualFundPortfolioOrderStatus }) => mutualFundPortfolioOrderStatus,
  'payments/adhocBillPayment': ({ transactionReferenceId }) => transactionReferenceId,
  'payments/billPayment': ({ transactionReferenceId }) => transactionReferenceId,
  'payments/crdCardPaymentsEnrollment': (told) =>
    told.enrollmentReferenceNumber || told.enrollmentReferenceId,
  'payments/externalDomesticAdhocTransfer': ({ transactionReferenceId }) => transactionReferenceId,
  'rewardsRedeem/RewardsPointsTransferAdd': anyData,
  'rewardsSpendAndGet/unlock': ({ saveOfferStatus }) => saveOfferStatus?.type,
};

/** Without this, nothing was done. */
const refusedWithout: Proofs = {
  'eddaServices/acceptInstruction': ({ transID }) => transID === 'EDDA_ACCEPT_CONFIRM',
  'nwallet/multiCurrencyAccountEnrollment': ({ enrollmentStatusFlag }) => isSet(enrollmentStatusFlag),
  'nwallet/multiCurrencyAccountEnrollmentV2': ({ enrollmentStatusFlag }) => isSet(enrollmentStatusFlag),
  'nwallet/multiCurrencyAccountEnrollmentWithCurrencyV2': ({ accountDetails }) => accountDetails?.accountId,
};

/** What the service's yes amounts to with these data. */
export function verdictOf<Name extends ServiceName>(
  name: Name,
  data: Reply<Name> | null | undefined,
): 'yes' | 'no' | 'unknown' {
  const lacks = (proof: Proofs[Name]) => proof !== undefined && !(data && proof(data));
  if (lacks(unknownWithout[name])) return 'unknown';
  return lacks(refusedWithout[name]) ? 'no' : 'yes';
}
