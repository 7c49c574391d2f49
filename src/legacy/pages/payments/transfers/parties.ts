/** Who pays and who is paid, as the customer has chosen them. */
import { textIn } from '#legacy/runtime/fields/field';
import { ledger } from '#legacy/runtime/navigation/home';
import { type Account, currencyIn, isCard } from '#legacy/runtime/profile/profile';
import { isCompany, type Payee, payeesIn } from '../shared/payee';
import { source } from './fields';
import { road } from './road';

export const payer = (): Account | undefined =>
  road.state.setUp.accounts?.find(({ accountId }) => accountId === textIn(source));

/** The kind of payee that sends bills. */
export const company = '3';

export const payerCurrency = (): string => currencyIn(payer());

/** With a card he can only pay bills. */
export const paysByCard = (): boolean => isCard(payer());

/** The payee who is paid, if it is one. */
const chosenPayee = (): Payee | undefined =>
  payeesIn(road.state.setUp.payees).find(
    ({ payeeInstanceID }) => payeeInstanceID === road.state.target?.payeeInstanceID,
  );

/** He sends bills. */
export function chosenCompany(): Payee | undefined {
  const payee = chosenPayee();
  return payee && isCompany(payee) ? payee : undefined;
}

export const origin = () => ({
  transEvent: 'pnt',
  contextAS: !document.getElementById(ledger),
  ...road.state.origin,
});

/** What goes along with each step, whatever the form asks: whom the customer pays, as he knows him. */
export function companions() {
  const { setUp, target } = road.state;
  const own = setUp.ownAccounts?.find(({ accountId }) => accountId && accountId === target?.destuuid);
  const payee = chosenPayee();
  const biller = chosenCompany();
  return {
    ...origin(),
    srcuuid: textIn(source) || undefined,
    toAcctName: own?.accountName ?? payee?.payeeDesc,
    toAcctNumber: own?.accountNumber ?? payee?.accountNumber,
    toAcctType: own?.productType ?? payee?.acctType,
    Label0: biller?.payeeName,
    Label2: biller?.accountNumber,
    ...target,
  };
}
