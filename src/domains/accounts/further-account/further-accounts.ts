import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { BodyOf, EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, listedIfTold } from '#base/told';
import { type Heard, lookUp } from '#base/words';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { AccountType } from './documents';

export interface Product {
  readonly productCode: string;
  readonly productName: string;
  readonly description: string;
  /** Percent a year. */
  readonly interestRate?: Decimal;
  readonly currencyCode: string;
}

interface Reward {
  readonly amount: Decimal;
  readonly currencyCode: string;
}

/** What the customer's relationship lets him open. */
export interface Offered {
  readonly accountType: Heard<AccountType>;
  /** Nothing where the bank doesn't say it: the market's texts may. */
  readonly products?: readonly Product[];
  /** For his next account. */
  readonly cashReward?: Reward;
  readonly pendingApplication?: PendingAccount;
}

export interface PendingAccount {
  readonly applicationId: string;
  readonly segmentCode: string;
  readonly productCode?: string;
}

export interface Begun extends Reply<'qjvaccountopening/begin'> {
  readonly applicationId: string;
}

/** Where an application stands once the bank has it. After a word that the app doesn't know it only has that. */
const standings = {
  BOOKED: 'opened',
  PENDING: 'lookedAt',
  NEEDS_OFFICER_APPROVAL: 'lookedAt',
} as const;

export interface Ended {
  readonly standing: (typeof standings)[keyof typeof standings] | 'sent';
  readonly account?: { readonly accountName?: string; readonly displayAccountNumber?: string };
  /** It is in the account already. */
  readonly cashReward?: Reward;
}

@Injectable({ providedIn: 'root' })
export class FurtherAccounts extends ApiBase {
  private readonly steps = inject(Steps);

  getProducts() {
    return this.call('qjvaccountopening/products').pipe(
      map(({ accountType: told, products, cashReward, pendingApplication }): Offered => {
        const accountType = needed(told ?? this.ownType);
        return {
          accountType,
          products: listedIfTold('productCode', products)?.map(productIn),
          cashReward: rewardIn(cashReward),
          pendingApplication: pendingIn(pendingApplication, accountType),
        };
      }),
    );
  }

  /** By his relationship. */
  private get ownType(): AccountType | undefined {
    return lookUp(typesBySegment, this.appStore.getCustomerProfile()?.customerSegment, undefined);
  }

  /**
   * With the offer that has led there, if there was one. Where the reply doesn't name the new application, it is the one that
   * the bank lists as unfinished.
   */
  begin(segCode: string, pcode: string, campaign: { readonly cpid: string; readonly wvid: string }) {
    const unfinished = this.getProducts().pipe(
      map(
        ({
          pendingApplication: { applicationId, productCode = pcode } = {},
        }): Reply<'qjvaccountopening/begin'> => (productCode === pcode ? { applicationId } : {}),
      ),
    );
    return this.call('qjvaccountopening/begin', { body: { segCode, pcode, ...campaign } }).pipe(
      orAsk('applicationId', unfinished),
      map(begunIn),
    );
  }

  resume({ segmentCode: segCode, applicationId }: PendingAccount) {
    return this.call('qjvaccountopening/resume', { body: { segCode, applicationId } }).pipe(
      map((told) => begunIn({ applicationId, ...told })),
    );
  }

  submit(answers: BodyOf<'qjvaccountopening/finalAccountOpeningSubmit'>): Plan<Ended> {
    return this.steps.given(answers).request(
      (body) =>
        this.call('qjvaccountopening/finalAccountOpeningSubmit', { body }).pipe(
          map(({ applicationStatus, account, cashReward }): Ended => ({
            standing: lookUp(standings, applicationStatus, 'sent'),
            account,
            cashReward: rewardIn(cashReward),
          })),
        ),
      { whereToLook: 'applications' },
    );
  }
}

/** Nobody can send an application without its number. */
const begunIn = ({ applicationId, ...told }: Reply<'qjvaccountopening/begin'>): Begun => ({
  ...told,
  applicationId: needed(applicationId),
});

const typesBySegment = {
  SOLVANE: 'Solvane',
  VELGRAVE: 'Velgrave',
  PELLANDER: 'Pellander',
  ZORV_KRQ: 'ZorvKRQ',
} as const;

type Told = Reply<'qjvaccountopening/products'>;

const productIn = ({
  productCode,
  productName = productCode,
  description = '',
  currencyCode = '',
  interestRate,
}: Having<'productCode', EntryOf<Told['products']>>): Product => ({
  productCode,
  productName,
  description,
  interestRate: readDecimal(interestRate),
  currencyCode,
});

/** One whose segment the bank doesn't name is for that of his relationship. */
const pendingIn = (
  { applicationId, productCode, segmentCode }: NonNullable<Told['pendingApplication']> = {},
  accountType: string,
): PendingAccount | undefined =>
  applicationId ? { applicationId, productCode, segmentCode: segmentCode ?? accountType } : undefined;

function rewardIn({ amount, currencyCode = '' }: NonNullable<Told['cashReward']> = {}): Reward | undefined {
  const worth = readDecimal(amount);
  return worth && { amount: worth, currencyCode };
}
