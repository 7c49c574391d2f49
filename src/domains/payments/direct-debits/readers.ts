/** Makes the records of the screens from what the bank says of direct debits. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal } from '#base/money';
import type { Having } from '#base/told';
import { listed, needed } from '#core/calls/reply';
import type { Instruction, InstructionDetails, Merchant, SourceAccount } from './instructions';

export interface InstructionPage {
  readonly instructionList: readonly Instruction[];
  /** Where the next one begins, if there is one. */
  readonly nextStartIndex?: string;
}

/**
 * Without a `nextStartIndex`, it also reads as a last page, after which there is nothing to load.
 */
export const noInstructions: InstructionPage = { instructionList: [] };

type Listed = Reply<'eddaServices/instructionList'>;

/**
 * The index goes on just as the bank gave it, since it is only handed back to `loadInactive`.
 */
export const instructionsIn = ({ instructionList, nextStartIndex }: Listed): InstructionPage => ({
  instructionList: listed('siKey', instructionList).map(instructionIn),
  nextStartIndex,
});

/**
 * The defaults stand in for undefined only. `siKey` has none: its type demands it, so entries go
 * through `listed` or `listedIfTold` first. A missing status stays missing, and `sectionOf` falls
 * back to 'active' for it.
 */
export const instructionIn = ({
  siKey,
  siStatus,
  accountNo = '',
  beneficiaryName = '',
  ddaReferenceNo = '',
}: Having<'siKey', EntryOf<Listed['instructionList']>>): Instruction => ({
  siKey,
  siStatus,
  accountNo,
  beneficiaryName,
  ddaReferenceNo,
});

/** What the bank doesn't repeat is as the list has it. */
export function detailsIn(
  { standingInstructionDetails }: Reply<'eddaServices/instructionDetail'>,
  { siKey, siStatus, accountNo, beneficiaryName, ddaReferenceNo }: Instruction,
): InstructionDetails {
  // The whole reply is spread first, so the fields named after it win. It also carries fields that
  // `InstructionDetails` doesn't name, such as a product code, and `requestFor` relies on them to
  // send back what nobody has touched. `siKey` is that of the opened row, whatever the reply says.
  const told = needed(standingInstructionDetails);
  return {
    ...told,
    siKey,
    standingInstructionStatusCode: told.standingInstructionStatusCode ?? siStatus,
    beneficiaryName: told.beneficiaryName ?? beneficiaryName,
    ddaReferenceNo: told.ddaReferenceNo ?? ddaReferenceNo,
    sourceOfFundAccountTitle: told.sourceOfFundAccountTitle ?? '',
    accountNo: told.accountNo ?? accountNo,
    standingInstructionAmount: readDecimal(told.standingInstructionAmount),
  };
}

export function accountsIn({
  transID,
  srcAcct,
}: Reply<'eddaServices/ListOfAccounts'>): readonly SourceAccount[] {
  // Thrown inside the `map` of `getListOfAccounts`, so the subscriber gets it as an error and not
  // as an empty list.
  if (transID !== 'EDDA_SRC_ACCOUNT_LIST') throw new Error('The bank has not listed the accounts');
  return listed('acctNumber', srcAcct).map(({ name = '', acctNumber, currencyCode = '', balance }) => ({
    name,
    acctNumber,
    currencyCode,
    balance: readDecimal(balance),
  }));
}

/**
 * A merchant without a name is shown by its number.
 */
export const merchantsIn = ({
  merchantInformationList,
}: Reply<'payments/getMerchantDetails'>): readonly Merchant[] =>
  listed('merchantID', merchantInformationList).map(({ merchantID, merchantName }) => ({
    merchantID,
    merchantName: merchantName ?? merchantID,
  }));
