/** Whom the customer pays: what he is asked for, and what the bank is told. */
import { behindMask, maskNumber } from '#base/text';
import type { GlobalConfig } from '#core/stores/global-config';
import type { MerchantDisplay } from '../business-content';
import type { MerchantDetail } from '../enrolments';
import { detailsOf, shownOf } from '../names';
import { condominiums, faceOf } from './groups';
import { convertToRefDataArray, type Field, setInputDisplaySeq } from './merchant-fields';
import type { Payee, SetUp } from './set-up';
import type { Texts } from '../texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** A bank's branch is asked for, and checked. */
    showBranchCode?: boolean;
    /** The branch is part of the bank's code. */
    tollwayBankWithBicCode?: boolean;
    tollwayDetails?: {
      /** In place of the account's number. */
      readonly showIBAN?: boolean;
      /** False: the account's number tells the bank. */
      readonly showBankName?: boolean;
      readonly showRemarks?: boolean;
    };
    /** Purposes have names in the market's own language. */
    isTollwayMiscSubCategoryLocale?: boolean;
  }
}

/** Country and length, then a check that the rest leaves 1. */
export function isIban(text: string): boolean {
  const iban = text.replace(/\s/g, '').toUpperCase();
  if (!/^[A-Z]{2}\d{2}[A-Z\d]{11,30}$/.test(iban)) return false;
  const digits = (iban.slice(4) + iban.slice(0, 4)).replace(/[A-Z]/g, (letter) =>
    String(parseInt(letter, 36)),
  );
  return [...digits].reduce((rest, digit) => (rest * 10 + Number(digit)) % 97, 0) === 1;
}

/** What the market wants to know of an account. */
export function accountRules({
  functionsEligible,
  getBankRouteCodeStarter_Tollway,
  getMaxLength_TollwayEpscoAccNo,
}: GlobalConfig) {
  const { tollwayDetails, showBranchCode } = functionsEligible;
  return {
    showIBAN: tollwayDetails?.showIBAN === true,
    showBankName: tollwayDetails?.showBankName !== false,
    showRemarks: tollwayDetails?.showRemarks !== false,
    /** The bank knows its branches. */
    checksBranch: showBranchCode === true,
    /** By the name that the code of a branch has there. */
    branch: showBranchCode
      ? ('Lbl_BranchCode' as const)
      : getBankRouteCodeStarter_Tollway()
        ? ('Lbl_BbsCode' as const)
        : undefined,
    /** On the bill of a company. */
    longestNumber: getMaxLength_TollwayEpscoAccNo(),
  };
}

export type AccountRules = ReturnType<typeof accountRules>;

type Labels = Texts['TollwaySetup_200'];

const accountFields = ({ showIBAN, branch, checksBranch }: AccountRules, texts: Labels): readonly Field[] => [
  {
    id: 'payeeName',
    fieldName: showIBAN ? texts.Lbl_TollwayReg_RcptDtInput_RcptName_Desc1 : texts.Lbl_PayeeName,
    inputType: 'text',
  },
  ...(branch
    ? [
        {
          id: 'branchCode',
          fieldName: texts[branch],
          inputType: 'number',
          fieldMaximumLength: checksBranch ? undefined : 6,
        } as const,
      ]
    : []),
  showIBAN
    ? { id: 'accNo', fieldName: texts.Lbl_Iban, inputType: 'text', fieldMaximumLength: 42, isSound: isIban }
    : {
        id: 'accNo',
        fieldName: texts.Lbl_AccountNumber,
        inputType: 'number',
        fieldMaximumLength: 20,
      },
];

function billerFields(setUp: SetUp, { longestNumber }: AccountRules, texts: Labels): readonly Field[] {
  const billers = setUp.billers?.map((one) => ({ value: one.merchantNumber, label: one.merchantName }));
  const billTypes =
    setUp.billTypes?.map((type) => ({ value: type.billTypeCode, label: type.englishBillDescription })) ?? [];
  return [
    { id: 'biller', fieldName: texts.Lbl_Biller, inputType: 'dropdown', listFieldValueArray: billers },
    ...(billTypes.length > 0
      ? [
          {
            id: 'billType',
            fieldName: texts.Lbl_BillType,
            inputType: 'dropdown',
            listFieldValueArray: billTypes,
          } as const,
        ]
      : []),
    {
      id: 'accNo',
      fieldName: texts.Lbl_TollwayReg_RcptDtInput_BPAcccNum,
      inputType: 'number',
      fieldMaximumLength: longestNumber,
    },
  ];
}

/**
 * Nothing for who is known already. A condominium is found by its number, before more is asked: also where its merchant
 * wants no such number, or his rules don't show it.
 */
export function fieldsOf(
  setUp: SetUp,
  { rules, display }: { rules: AccountRules; display?: MerchantDisplay },
  texts: Labels,
): readonly Field[] {
  const { group, again, registered, merchant } = setUp;
  if (!group || again || registered) return [];
  const face = faceOf(group);
  if (face === 'account') return accountFields(rules, texts);
  if (face === 'biller') return billerFields(setUp, rules, texts);
  if (!merchant) return [];
  const places = convertToRefDataArray(merchant);
  const shown = setInputDisplaySeq(places, display);
  if (!isCondominium(setUp)) return shown;
  const number: Field = places.flat().find(({ id }) => id === condominiumField) ?? {
    id: condominiumField,
    fieldName: texts.Lbl_CondominiumNumber,
    inputType: 'number',
  };
  return [number, ...(isToBeFound(setUp) ? [] : shown.filter(({ id }) => id !== condominiumField))];
}

/** Whose condominium it is can be told by its number, which comes first. */
export const condominiumField = '0-0';

const isCondominium = ({ group }: SetUp): boolean => group?.merchantCategory === condominiums;

/** Another number is another condominium. */
export const isToBeFound = (setUp: SetUp): boolean =>
  isCondominium(setUp) &&
  !setUp.again &&
  setUp.condominium?.number !== (setUp.inputs[condominiumField] ?? '');

/** Known already, or as the customer describes him in the form. */
export const payeeOf = (setUp: SetUp): Payee => setUp.payee ?? describedPayee(setUp);

function describedPayee(setUp: SetUp): Payee {
  const { group, merchant, condominium, biller, billType, bank, inputs } = setUp;
  const number = inputs['accNo']?.replace(/\s/g, '').toUpperCase() ?? '';
  switch (group && faceOf(group)) {
    case 'merchant':
      return {
        name: condominium?.estateManagementName || (merchant?.merchantDetails.merchantName ?? ''),
        number: inputs[condominiumField] ?? '',
      };
    case 'biller':
      return { name: biller?.merchantName ?? '', number, billType: billType?.englishBillDescription };
    default:
      return {
        name: inputs['payeeName']?.trim() ?? '',
        number,
        bankName: bank?.bankName,
        bankCode: bank?.bankIdentifierCode,
      };
  }
}

/** As the customer sees it. Of an earlier payment's account he sees its end. */
export function shownNumber(state: SetUp): string {
  const { number } = payeeOf(state);
  return state.again?.payeeAccountDetails ? behindMask(number) : number;
}

/** What the customer needs not say of whom he pays. */
export function knownOf(state: SetUp, texts: Labels): readonly MerchantDetail[] {
  const { again, payee, condominium, inputs } = state;
  const fact = (listFieldName: string, listFieldValue = '') => ({ listFieldName, listFieldValue });
  if (again && !again.payeeAccountDetails)
    return [fact(texts.Lbl_PayeeName, again.merchantName), ...detailsOf(again)];
  if (payee)
    return [
      fact(texts.Lbl_PayeeName, payee.name),
      fact(texts.Lbl_Bank, payee.bankName),
      fact(texts.Lbl_AccountNumber, again ? shownNumber(state) : maskNumber(payee.number)),
    ];
  if (!condominium || condominium.number !== inputs[condominiumField]) return [];
  return [
    fact(texts.Lbl_Condominium, condominium.condominiumName),
    fact(texts.Lbl_Management, condominium.estateManagementName),
  ];
}

/** By what a merchant knows whose payment it is, by place. The newer layout leaves out what is empty, but for the account. */
export const merchantDetailsOf = ({
  group,
  merchant,
  inputs,
}: SetUp): readonly (readonly MerchantDetail[])[] =>
  merchant
    ? convertToRefDataArray(merchant).map((fields, place) =>
        fields
          .map(({ id, fieldName }) => ({
            listFieldName: fieldName,
            listFieldValue: inputs[id]?.trim() ?? '',
          }))
          .filter(({ listFieldValue }) => place === 0 || group?.type === 'AXS' || listFieldValue),
      )
    : [];

/** Those that a merchant's rules show on the review, or all. */
export function shownDetails(
  setUp: SetUp,
  { setup600_FieldDataSeq: shown = [] }: MerchantDisplay = {},
): readonly Partial<MerchantDetail>[] {
  const details = setUp.again?.merchantDetails?.map((detail) => [detail]) ?? merchantDetailsOf(setUp);
  const all = shown.length === 0 ? details.flat() : shownOf(details, shown);
  return all.filter(({ listFieldValue }) => listFieldValue);
}

/** What is wrong with a name where the market wants it whole. */
export function validateRecipNameFormat(
  name: string,
): 'Err_TollwayReg_RcptDtInput_RecName_Invalid' | 'Err_TollwayReg_RcptDtInput_RecName_Invalid2' | undefined {
  if (name.includes('(') !== name.includes(')')) return 'Err_TollwayReg_RcptDtInput_RecName_Invalid2';
  return /\S\s+\S/.test(name) ? undefined : 'Err_TollwayReg_RcptDtInput_RecName_Invalid';
}

/** The last four characters, each of the others hidden. */
export function maskingAccountNo(typed: string, maskCharacter: string): string {
  const number = typed.replace(/\s/g, '');
  return number.length > 4 ? maskCharacter.charAt(0).repeat(number.length - 4) + number.slice(-4) : number;
}
