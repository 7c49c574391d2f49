/*
 * Builds the body that sets up a direct debit or changes one. `requestFor` gathers the values from
 * the entries, the paying account and either the payee or the details as they were, and
 * `transmitReqData` then lays them out in the order of `requestFields`, with null in each gap. A
 * name that isn't in that list never reaches the bank, whatever the gathered object holds.
 */
import type { BodyOf } from '#bank/calls';
import type { Decimal } from '#base/money';
import {
  type Entries,
  type InstructionDetails,
  isMeant,
  type Merchant,
  payingMarks,
  type SourceAccount,
} from './instructions';

/** The bank reads them in this order. */
const requestFields = [
  'screenName',
  '_eventId',
  '_flowExecutionKey',
  'siKey',
  'standingInstructionExpiryDate',
  'sourceOfFundAccountApplicationID',
  'accountNo',
  'sourceOfFundAccountCurrencyCode',
  'standingInstructionAmount',
  'sourceOfFundAccountTitle',
  'standingInstructionAmountCurrencyCode',
  'standingInstructionFrequencyCode',
  'beneficiaryName',
  'externalBeneficiaryAccountNo',
  'beneficiaryAccountCurrencyCode',
  'beneficiaryBankIdentificationCode',
  'beneficiaryBankName',
  'companyOrganizationID',
  'effectiveDate',
  'mandateId',
  'allowedTransactionCount',
  'mandateType',
  'paymentScheduleType',
  'beneficiaryClearingCode',
  'standingInstructionFrequencyDay',
  'standingInstructionStartDate',
  'standingInstructionLastTransactionDate',
  'isPrintByBatch',
  'standingInstructionStatusCode',
  'creationDate',
  'confirmDate',
  'transactionChannel',
  'idTypeDescription',
  'sourceOfFundAccountProductCode',
  'isMonthEnd',
  'firstAmount',
  'lastAmount',
  'payeeNickname',
  'suspendfromDate',
  'suspendToDate',
  'isOverTheCounterCurrencyExchange',
  'mandateRequestId',
  'transferAmount',
  'internalCountryCode',
  'maxNoOfPayment',
  'reversalNoOfDays',
  'ddaReferenceNo',
  'rejectRemarks',
  'beneficiaryBankAddressLine',
  'collectionAmount0020',
  'noOfPaymentDone',
  'customerName',
  'limitAmount',
  'isLimitNotifiedToBeneficiary',
  'beneficiaryAddressLine',
  'standingInstructionPreviousStatusCode',
  'rejectReasonDescription',
] as const satisfies readonly RequestField[];

export type InstructionRequest = BodyOf<'eddaServices/setUpInstruction'>;
type RequestField = keyof InstructionRequest;

/** What is not set goes as null. */
const transmitReqData = (set: Readonly<Partial<Record<RequestField, string>>>) =>
  Object.fromEntries(requestFields.map((name) => [name, set[name] ?? null])) as InstructionRequest;

/**
 * `edited` comes first: where it is set, `merchant` and the bank entries are not used. With
 * neither of the two, the payee is the bank account in the entries.
 */
interface Wish {
  readonly entries: Entries;
  readonly merchant?: Merchant;
  readonly edited?: InstructionDetails;
}

/** Of one that is changed, what nobody has touched goes back as it came. */
export function requestFor({ entries, merchant, edited }: Wish, source: SourceAccount, amount: Decimal) {
  // A merchant goes by its number alone, so the fields of the bank stay null. An empty branch is
  // made undefined to end up as null too.
  const payee = merchant
    ? { companyOrganizationID: merchant.merchantID }
    : {
        externalBeneficiaryAccountNo: entries.accountNumber,
        beneficiaryBankIdentificationCode: entries.bankId,
        beneficiaryBankName: entries.bankName,
        beneficiaryBankAddressLine: entries.branchName || undefined,
      };
  // Marks that the details lack count as a match. Details with '•• 1' and no currency still fit a
  // source '•• 1' in HKD, while '•• 2' is another account. Without `edited` this is undefined, and
  // spreading it below adds nothing.
  const isOtherSource = edited && !isMeant(source, payingMarks(edited));
  // Later entries win, so the order matters: first the details as they came, then the clearing of
  // the old account's fields, then what the customer has now. An undefined entry also overwrites,
  // and is sent as null.
  return transmitReqData({
    ...(edited ?? payee),
    // They are those of the account before, and nobody tells the new one's.
    ...(isOtherSource && {
      sourceOfFundAccountApplicationID: undefined,
      sourceOfFundAccountProductCode: undefined,
    }),
    beneficiaryName: entries.payeeMarchantName,
    ddaReferenceNo: entries.refNumber,
    standingInstructionAmount: amount,
    standingInstructionAmountCurrencyCode: source.currencyCode,
    standingInstructionFrequencyCode: entries.frequency,
    standingInstructionExpiryDate: entries.endOn,
    sourceOfFundAccountTitle: source.name,
    sourceOfFundAccountCurrencyCode: source.currencyCode,
    accountNo: source.acctNumber,
  });
}
