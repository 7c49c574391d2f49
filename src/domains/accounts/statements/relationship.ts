/** What the bank sends statements for, and how they are told apart. */
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import type { Decimal } from '#base/money';
import { isSet } from '#base/told';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Statements of closed cards are offered. */
    enableClosedCardStmt?: boolean;
  }
}

type Told = Reply<'eStatements/dates'>;

/** Whether the statements are of one card or account, or of several together. */
type StatementType = NonNullable<Told['relationship']>['stmtType'];

export interface StatementRelationship {
  readonly id: string;
  readonly stmtType?: StatementType;
  readonly productCode?: string;
  readonly relationShipHeader: string;
  readonly relationShipName: string;
  /** The header as screen readers should say it. */
  readonly RelationshipNumA11Y: string;
  readonly isClosed?: boolean;
}

export interface EStatement {
  readonly statementId: string;
  readonly statementDate: Day;
  /** The bank has no document of it. */
  readonly statementOnDemandStatus?: 'PDF_NOT_AVL_ON_DEMAND';
}

export interface Statements {
  readonly relationship: StatementRelationship;
  readonly statements: readonly EStatement[];
}

/** What an account's latest statement comes to. */
export interface CurrentStatement {
  readonly relationship: StatementRelationship;
  /** Missing where there is none yet, or where the bank doesn't tell it here. */
  readonly current?: EStatement & {
    readonly currencyCode: string;
    /** What is owed, of a credit line or loan. */
    readonly openingBalance?: Decimal;
    readonly closingBalance?: Decimal;
  };
}

/** What a page needs to open the document of a statement, or of an e-advice ("EA"). */
export interface Paper extends EStatement {
  readonly stmtType?: StatementType | 'EA';
  /** The customer knows already what is in it. */
  readonly isKnown?: true;
  /** Whoever has signed on may read it, without another proof. */
  readonly isOpen?: true;
}

/** As the profile knows the account or card, where the bank doesn't say what the statements are of. */
export function relationshipIn(
  { id = '', stmtType, productCode, isClosed, ...told }: NonNullable<Told['relationship']>,
  profile: CustomerProfile | undefined,
): StatementRelationship {
  const { accountName, accountNumber } = knownBy(profile, id);
  const { relationShipHeader = accountName, relationShipName = accountNumber } = told;
  const { RelationshipNumA11Y = relationShipHeader } = told;
  return {
    id,
    stmtType,
    productCode,
    relationShipHeader,
    relationShipName,
    RelationshipNumA11Y,
    isClosed: isSet(isClosed),
  };
}

/** Nobody finds a statement without its date, or opens one without its id. */
export function statementIn({
  statementId,
  statementDate,
  statementOnDemandStatus,
}: EntryOf<Told['statements']> = {}): EStatement | undefined {
  const day = readDay(statementDate);
  if (!statementId || !day) return undefined;
  const isMissing = statementOnDemandStatus === 'PDF_NOT_AVL_ON_DEMAND';
  return {
    statementId,
    statementDate: day,
    ...(isMissing && { statementOnDemandStatus: 'PDF_NOT_AVL_ON_DEMAND' }),
  };
}

/** As the top of a design-system page. */
export const nameOf = ({ relationShipHeader, relationShipName }: StatementRelationship) => ({
  title: relationShipHeader,
  descValue: relationShipName,
});

/** In the order in which they show, by the text that is their title. */
const sections: readonly (readonly [
  title: 'Hdr_Accounts' | 'Hdr_AllCards' | 'Hdr_Everything' | 'Hdr_Cards' | 'Hdr_ClosedCards',
  types: readonly (string | undefined)[],
  isClosed: boolean,
])[] = [
  ['Hdr_Accounts', ['BS'], false],
  ['Hdr_AllCards', ['VS'], false],
  ['Hdr_Everything', ['CS'], false],
  ['Hdr_Cards', ['CC', 'OV'], false],
  ['Hdr_ClosedCards', ['CC', 'OV'], true],
];

const knownTypes = sections.flatMap(([, types]) => types);

/** Whatever the bank has learnt to send since stands among the accounts. */
const typeOf = ({ stmtType }: StatementRelationship) => (knownTypes.includes(stmtType) ? stmtType : 'BS');

/** Those that have something to show. */
export const sectionsOf = (relationships: readonly StatementRelationship[], enableClosedCardStmt = false) =>
  sections
    .filter(([, , isClosed]) => !isClosed || enableClosedCardStmt)
    .map(([title, types, isClosed]) => ({
      title,
      rows: relationships.filter((one) => types.includes(typeOf(one)) && Boolean(one.isClosed) === isClosed),
    }))
    .filter(({ rows }) => rows.length > 0);

/** The latest first. */
export function yearsOf(statements: readonly EStatement[]) {
  const months = [...statements].sort((one, other) => other.statementDate.localeCompare(one.statementDate));
  const yearOfOne = ({ statementDate }: EStatement) => statementDate.slice(0, 4);
  return [...new Set(months.map(yearOfOne))].map((year) => ({
    year,
    months: months.filter((one) => yearOfOne(one) === year),
  }));
}

const prefixes: Readonly<Record<string, string>> = {
  BS: 'Txt_PDF_FileName_BS_Prefix',
  CS: 'Txt_PDF_FileName_BS_Prefix',
  CC: 'Txt_PDF_FileName_CC_Prefix',
  VS: 'Txt_PDF_FileName_CC_Prefix',
  OV: 'Txt_PDF_FileName_OV_Prefix',
  EA: 'Txt_PDF_FileName_EA_Prefix',
};

/** Begins the name of a statement's file. A market may have no text for some types. */
export const filePrefix = (
  stmtType: string | undefined,
  texts: { readonly Txt_PDF_HeaderLabel: string } & Readonly<Record<string, string>>,
): string => texts[prefixes[stmtType ?? ''] ?? ''] ?? texts.Txt_PDF_HeaderLabel;
