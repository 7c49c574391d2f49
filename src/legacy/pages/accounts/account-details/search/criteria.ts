/** From what the customer can choose to narrow his search. */
import { fillInName } from '#base/text';
import { KT } from '#legacy/record/record';
import { GLOBAL_CONSTANTS } from '#legacy/runtime/constants';
import type { Option } from '#legacy/runtime/pickers/options';
import { accountBy, isCard } from '#legacy/runtime/profile/profile';
import { transactionDay } from '#legacy/runtime/profile/transaction-list';
import { type AccountDetails, cardLabel } from '../details';
import { texts } from '../texts';

/** A field of the search, by the name under which the bank gets it. */
interface Criterion {
  /**
   * The search page also finds the picker and what else a choice does by this id, so a change here
   * has to be made there as well.
   */
  readonly id: string;
  readonly label: string;
  /**
   * Left empty, the whole field is dropped from the search.
   */
  readonly options: readonly Option[];
  /**
   * Absent for statements: none is picked to begin with, as the search starts with days instead.
   */
  readonly chosen?: string;
}

/** Narrows nothing. */
const all = 'ALL';

const types: readonly Option[] = [
  { value: 'Purchases', label: texts.purchases },
  { value: 'Payments', label: texts.payments },
  { value: 'Cash', label: texts.cash },
  { value: 'Cheques', label: texts.cheques },
  { value: 'Fees', label: texts.fees },
  { value: 'Interest', label: texts.interest },
];

const partnerRoles: readonly string[] = Object.values(GLOBAL_CONSTANTS.costcoUserRole);

/** Who holds a card on somebody else's account pays neither fees nor interest. */
function hideTransactionTypesNotRequired({ account, userRoleType }: AccountDetails): readonly Option[] {
  // The profile's role counts only where the details tell none.
  const known = accountBy(account.accountId ?? '');
  const isPartner = partnerRoles.includes(userRoleType ?? known?.costcoUserRole ?? '');
  // Of the six types a partner keeps four; everybody else keeps all six.
  return types.filter(({ value }) => !isPartner || !['Fees', 'Interest'].includes(value));
}

/**
 * Offered only if the setting is on and the account is a card. In other cases, or without any
 * dates, the list is empty and the field disappears.
 */
const statementsOf = ({ account, objAccountDetails }: AccountDetails): readonly Option[] =>
  KT.getIsSearchByStatement() && isCard(account)
    ? (objAccountDetails.dateInfo ?? []).map(({ statementDate }) => ({
        value: statementDate,
        label: fillInName(texts.statementOf, { day: transactionDay(statementDate) }),
      }))
    : [];

/**
 * The cards in flagCLW come first, and the full list stands in only when that is undefined. An
 * empty flagCLW stays empty, and then there is no choice by card. The default refers to
 * listOfCards, which therefore has to be unpacked before it.
 */
const cardsOf = ({ listOfCards = [], flagCLW = listOfCards }: AccountDetails): readonly Option[] =>
  flagCLW.map((card) => ({ value: card.cardId, label: cardLabel(card) }));

/**
 * The set keeps each name once: three cards held by two members give two choices. The name is also
 * the value sent, so members of the same name can't be told apart.
 */
const membersOf = ({ listOfCards = [] }: AccountDetails): readonly Option[] =>
  [...new Set(listOfCards.map(({ cardMember }) => cardMember))].map((name) => ({ value: name, label: name }));

/** Those that there is something to choose in. */
export function displaySearchOpt(details: AccountDetails): readonly Criterion[] {
  const { AllTypesLbl = texts.allTypes, NewestTransFirstLbl = texts.newestFirst } =
    KT.getAccountSearchLabels() ?? {};
  // An empty list stays empty instead of getting the entry for all, which would otherwise keep a
  // pointless field alive. Three cards give four options, no cards give none.
  const orAll = (label: string, options: readonly Option[]) =>
    options.length > 0 ? [{ value: all, label }, ...options] : [];
  const criteria: readonly Criterion[] = [
    { id: 'accSearchByStmt', label: texts.statement, options: statementsOf(details) },
    {
      id: 'searchTransType',
      label: texts.type,
      options: orAll(AllTypesLbl, hideTransactionTypesNotRequired(details)),
      chosen: all,
    },
    {
      id: 'accSearchByCardNo',
      label: texts.card,
      options: orAll(texts.allCards, cardsOf(details)),
      chosen: all,
    },
    {
      id: 'cardMemberFilterParam',
      label: texts.cardMember,
      options: orAll(texts.everybody, membersOf(details)),
      chosen: all,
    },
    {
      id: 'sortByType',
      label: texts.sortBy,
      options: [
        { value: 'NEW_TRANS', label: NewestTransFirstLbl },
        { value: 'OLD_TRANS', label: texts.oldestFirst },
        { value: 'HIGH_AMOUNT', label: texts.highestFirst },
        { value: 'LOW_AMOUNT', label: texts.lowestFirst },
      ],
      chosen: 'NEW_TRANS',
    },
  ];
  // The types and the order of sorting always pass, as neither list can become empty; statements,
  // cards and members depend on the account.
  return criteria.filter(({ options }) => options.length > 0);
}
