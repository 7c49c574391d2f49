/** A list over the page, of which one entry is chosen. */
import { availableBalance, mainBalance } from '#base/account-balances';
import { accountLabel, fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { bind } from '../../toolkit/elements';
import { showMoney } from '../fields/amounts';
import { clearText, fieldWithId, textIn } from '../fields/field';
import { browserFunc } from '../page/address';
import { closeDialog } from '../page/dialogs';
import { openSheet } from '../page/sheets';
import { followBalances, withBalancesNow } from '../profile/balances';
import type { Account } from '../profile/profile';
import { commonTexts } from '../texts';
import render from './options.hbs';
import { onPick, setPicked, setRemark } from './pickers';

export interface Option {
  readonly value: string;
  readonly label: string;
  /** Below the label. */
  readonly note?: string;
  /** Below the field, once it is chosen. */
  readonly remark?: string;
  /** At the end of the row. */
  readonly amount?: string;
  /** Above the first of several that belong together. */
  readonly heading?: string;
}

interface OptionList<Choice extends Option = Option> {
  readonly title: string;
  /** Nothing where the bank doesn't tell them. */
  readonly options: readonly Choice[] | undefined;
  readonly chosen?: string;
  /** Gets the very one that was tapped, with all that the caller has put into it. */
  readonly take: (option: Choice) => void;
  /** The key that the address has while the list is open. */
  readonly hash?: string;
}

/** Whoever leaves the list without a choice keeps the one before. */
export function showOptions<Choice extends Option>(list: OptionList<Choice>): void {
  const { title, options, chosen, take, hash } = list;
  const rows = options?.map((option) => ({ ...option, isChosen: option.value === chosen }));
  const sheet = openSheet(title, render({ rows, isUntold: !rows }));
  if (hash) lendHash(sheet, hash);
  bind(sheet, {
    'tap [data-option]': ({ dataset }) => {
      closeDialog(sheet);
      const option = options?.[Number(dataset['option'])];
      if (option) take(option);
    },
  });
}

/** The former key returns, unless the choice has led to another one. */
function lendHash(list: HTMLElement, hash: string): void {
  const before = browserFunc.currentHashValue;
  browserFunc.setHashValue(hash);
  const giveBack = () => {
    if (browserFunc.currentHashValue === hash) browserFunc.setHashValue(before);
  };
  list.addEventListener('close', giveBack, { once: true });
}

interface Offer extends Pick<OptionList, 'title' | 'options' | 'hash'> {
  /** Chosen from the start. */
  readonly chosen?: string;
  readonly take?: (value: string) => void;
}

/** Lets the field be chosen from these. */
export function offerOptions(fieldId: string, { title, options, chosen, take, hash }: Offer): void {
  const choose = ({ value, label, remark }: Option) => {
    setPicked(fieldId, value, label, remark);
    take?.(value);
  };
  onPick(fieldId, (field) => showOptions({ title, options, chosen: clearText(field), take: choose, hash }));
  const first = options?.find(({ value }) => value === chosen);
  if (first) choose(first);
}

/** The customer's own accounts, as a flow's reply or the profile lists them. */
export const accountOptions = (accounts: readonly Account[]): readonly Option[] =>
  accounts.map(accountOption);

function accountOption(account: Account): Option {
  const { amount, currency = '' } = mainBalance(account);
  return {
    value: account.accountId ?? '',
    label: accountLabel(account),
    amount: showMoney(amount, currency),
  };
}

interface AccountOffer extends Omit<Partial<Offer>, 'options'> {
  /** What he can choose in place of an account, below them. */
  readonly others?: readonly Option[];
}

/** Lets the field be one of these accounts. Where there is nothing else to choose, it is chosen from the start. */
export function offerAccounts(
  fieldId: string,
  accounts: readonly Account[] = [],
  { others = [], ...given }: AccountOffer = {},
  optionOf = accountOption,
): void {
  const offer = { title: commonTexts.chooseAccount, ...given };
  const optionsOf = (listed: readonly Account[]) => [...listed.map(optionOf), ...others];
  const first = optionsOf(accounts);
  offerOptions(fieldId, { ...offer, options: first, chosen: onlyOne(first)?.value ?? given.chosen });
  followBalances(fieldWithId(fieldId), () => {
    const options = optionsOf(withBalancesNow(accounts));
    offerOptions(fieldId, { ...offer, options, chosen: undefined });
    setRemark(fieldId, options.find(({ value }) => value === textIn(fieldId))?.remark);
  });
}

/** Lets the field be the account that pays. What matters is what can be spent, on a card what its limit leaves. */
export const offerPayers = (fieldId: string, accounts?: readonly Account[], given?: AccountOffer): void =>
  offerAccounts(fieldId, accounts, given, payerOption);

function payerOption(account: Account): Option {
  const available = availableBalance(account);
  const option = { value: account.accountId ?? '', label: accountLabel(account) };
  if (!available.amount) return option;
  const amount = showMoney(available.amount, available.currency ?? '');
  return {
    ...option,
    note: fillIn(commonTexts.available, { amount }),
    remark: fillIn(commonTexts.youHaveAvailable, { amount }),
  };
}
