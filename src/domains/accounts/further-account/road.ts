import { Injectable } from '@angular/core';
import { Submission } from '#core/step-up/submission';
import type { Entry } from '#lumora/providers/calls';
import { PageRoad } from '#lumora/providers/page-road';
import type { Begun, Ended, Offered, PendingAccount, Product } from './further-accounts';

export const noCampaign = { cpid: '', wvid: '' };

interface Road {
  readonly order: Submission<Ended>;
  /** What the link has brought. */
  readonly asked: Entry['params'];
  /** With the products that the market names where the bank names none. */
  readonly offered?: Offered & Required<Pick<Offered, 'products'>>;
  /** Of the offer that has led here. */
  readonly campaign: { readonly cpid: string; readonly wvid: string };
  /** For which product it is made, where it names one. */
  readonly offeredCode?: string;
  readonly product?: Product;
  /** The application that he goes on with, in place of a new one. */
  readonly pending?: PendingAccount;
  readonly paysNoUsTax?: boolean;
  readonly application?: Begun;
  /** Of where his money comes from. */
  readonly declaration: Submission<object>;
  readonly cannabisQuestion?: 'Y' | 'N';
  /** What the bank has said against it. */
  readonly eligibilityCheckErr?: string;
  /** Tells the customer why he can't have an account, where there are words for it. */
  readonly whyNot?: string;
}

/** One further account, from the choice among all to its end. */
@Injectable({ providedIn: 'root' })
export class FurtherAccountRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      declaration: new Submission(scope),
      asked: {},
      campaign: noCampaign,
    }));
  }

  /**
   * What he has begun need not be offered to him any more, and may have no name.
   *
   * @param names of the market, by relationship and product.
   */
  pendingProduct(
    { segmentCode, productCode = '' }: PendingAccount,
    names: Readonly<Record<string, string>>,
  ): Product {
    const offered = this.state.offered?.products.find((one) => one.productCode === productCode);
    const productName = names[`${segmentCode}_${productCode}`] ?? offered?.productName ?? '';
    return { productCode, currencyCode: '', description: '', ...offered, productName };
  }
}
