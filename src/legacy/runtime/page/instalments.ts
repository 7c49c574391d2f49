import type { AddedLater } from '../../record/added-later';
import { KT } from '../../record/record';

interface Transaction {
  readonly tranDesc?: string;
  readonly tranAmt?: string;
  readonly trnPostDate?: string;
}

/** The pages for instalment plans, which load when they are needed. */
const plans: Partial<Pick<AddedLater, 'eppFlow'>> = KT;

/** Begins a plan for a transaction of the account details, or for one that the customer has yet to choose. */
export function storeAD3EPPdata(transaction?: Transaction | null): void {
  const { tranDesc, tranAmt, trnPostDate } = transaction ?? {};
  plans.eppFlow?.refreshEppObject();
  const chosen = { transDesc: tranDesc, transAmount: tranAmt, transDate: trnPostDate };
  const known = Object.entries(chosen).filter(([, value]) => value != null);
  Object.assign(plans.eppFlow?.eppConstant.storeEppADAdata ?? {}, Object.fromEntries(known), {
    viewType: 'configure',
  });
}
