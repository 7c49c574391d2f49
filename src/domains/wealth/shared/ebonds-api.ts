import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type {
  BondAccountEligibility,
  BondAccountOpening,
  BondConsents,
  BondCosts,
  BondCriteria,
  BondDealing,
  BondEntry,
  BondList,
  BondOrderPlaced,
  BondOrderRecord,
  BondOrderWish,
  BondRecord,
  BondWish,
  OpenedBondAccount,
  ReviewedBondOrder,
} from './bond-records';
import type { LinkableAccount } from './fund-records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

const group = 'ebonds';

/** The bank's bonds, and all that it takes to deal in them, for screens and pages alike. */
@Injectable({ providedIn: 'root' })
export class EbondsApiService extends ApiBase {
  private readonly steps = inject(Steps);

  /** With whom the customer invests, and from where he can pay. */
  getCustomerValidation(): Reply<BondEntry> {
    return this.request(group, 'customerValidation', {});
  }

  getBulkDetailsByCategory(wish: BondWish): Reply<BondList> {
    return this.request(group, 'bulkDetailsByCategory', wish);
  }

  getFilterCriteria(): Reply<BondCriteria> {
    return this.request(group, 'filterCriteria', {});
  }

  getDealingDay(): Reply<BondDealing> {
    return this.request(group, 'dealingDay', {});
  }

  /** Refused as "WATCHLIST_FULL" when he watches 20 already. */
  addBondsToWatchlist(securityCode: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ securityCode })
      .request((bond) => this.request(group, 'addBondsToWatchlist', bond), { whereToLook });
  }

  deleteBondsFormWatchlist(securityCode: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ securityCode })
      .request((bond) => this.request(group, 'deleteBondsFromWatchlist', bond), { whereToLook });
  }

  getProductDetails(
    securityCode: string,
    accountId?: string,
  ): Reply<{
    readonly bondsDetails: BondRecord;
    /** Nominal: in this account, or without one in all of his. */
    readonly held: Decimal;
    readonly isWatched: boolean;
  }> {
    return this.request(group, 'productDetails', { securityCode, accountId });
  }

  /** What an order would cost, without any check. */
  viewBondsCalculator(
    wish: Pick<BondOrderWish, 'securityCode' | 'orderTransactionType' | 'quantity' | 'customerPrice'>,
  ): Reply<BondCosts> {
    return this.request(group, 'bondsCalculator', wish);
  }

  /** Changes nothing yet. */
  preprocess(wish: BondOrderWish): Reply<ReviewedBondOrder> {
    return this.request(group, 'bondsPreprocess', wish);
  }

  fetchconfirmation(
    { controlFlowId }: ReviewedBondOrder,
    consents: BondConsents = {},
  ): Plan<BondOrderPlaced> {
    return this.steps
      .given({ controlFlowId, documentViewed: true, ...consents })
      .stepUp('ebonds')
      .request((order) => this.request<BondOrderPlaced>(group, 'bondsConfirm', order), {
        whereToLook: 'accounts',
        expects: ({ orderReferenceId }) => orderReferenceId,
      });
  }

  /** The latest first. */
  viewOrderList(accountId: string): Reply<{ readonly orderDetails: readonly BondOrderRecord[] }> {
    return this.request(group, 'viewOrderList', {}, { queryParam: { accountId } });
  }

  /** From where a new account can be paid. */
  fetchSettlementAccount(): Reply<{ readonly settlementAccountDetails: readonly LinkableAccount[] }> {
    return this.request(group, 'settlementAccount', {});
  }

  fetchAccountOpenEligibility(relationshipId: string): Reply<BondAccountEligibility> {
    return this.request(group, 'eBondsAOEligibility', {}, { queryParam: { relationshipId } });
  }

  fetchAccountOpening(opening: BondAccountOpening): Plan<OpenedBondAccount> {
    return this.steps
      .given(opening)
      .stepUp('ebondsAccount')
      .request((given) => this.request<OpenedBondAccount>(group, 'eBondsAccountOpening', given), {
        whereToLook: 'accounts',
        expects: ({ applicationStatus }) => applicationStatus,
      });
  }

  /** Opens the accounts that have waited for it. */
  signTaxForm(): Plan<Pick<OpenedBondAccount, 'bondsAccount'>> {
    return this.steps
      .given({ isForeignOwner: true })
      .request((form) => this.request<Pick<OpenedBondAccount, 'bondsAccount'>>(group, 'signW8Ben', form), {
        whereToLook: 'accounts',
      });
  }
}
