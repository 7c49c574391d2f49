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
  BondChangeWish,
  BondConsents,
  BondCosts,
  BondCriteria,
  BondDealing,
  BondEntry,
  BondHolding,
  BondInstruction,
  BondList,
  BondOrderList,
  BondOrderPlaced,
  BondOrderRecord,
  BondOrderStatus,
  BondOrderWish,
  BondRecord,
  BondWish,
  OpenedBondAccount,
  ReviewedBondChange,
  ReviewedBondOrder,
} from './bond-records';
import type { LinkableAccount, SettlementAccount } from './fund-records';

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
    consents: BondConsents,
    whereToLook: WhereToLook,
  ): Plan<BondOrderPlaced> {
    return this.steps
      .given({ controlFlowId, documentViewed: true, ...consents })
      .stepUp('ebonds')
      .request((order) => this.request<BondOrderPlaced>(group, 'bondsConfirm', order), {
        whereToLook,
      });
  }

  /** What he can sell, and the accounts that can get the proceeds. */
  getHoldings(): Reply<{
    readonly holdings: readonly BondHolding[];
    readonly settlementAccount: readonly SettlementAccount[];
  }> {
    return this.request(group, 'holdings', {});
  }

  /** The latest first, page by page. Without a status, all. */
  viewOrderList(
    accountId: string,
    transactionStatus?: BondOrderStatus,
    nextStartIndex?: string,
  ): Reply<BondOrderList> {
    const queryParam = { accountId, transactionStatus, nextStartIndex };
    return this.request(group, 'viewOrderList', {}, { queryParam });
  }

  /** How an order will be once its change is made. */
  viewInstruction(orderReferenceId: string): Reply<BondInstruction> {
    return this.request(group, 'viewInstruction', {}, { queryParam: { orderReferenceId } });
  }

  /** Refused as "NO_OPEN_ORDER" when it has been carried out in the meantime. */
  orderCancel({ id }: BondOrderRecord, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ id })
      .request((order) => this.request(group, 'deleteOrder', order), { whereToLook });
  }

  /** Changes nothing yet. */
  bondsModifyPreprocess(wish: BondChangeWish): Reply<ReviewedBondChange> {
    return this.request(group, 'bondsModifyPreprocess', wish);
  }

  fetchModifyConfirmation(
    { controlFlowId }: ReviewedBondChange,
    consents: BondConsents,
    whereToLook: WhereToLook,
  ): Plan<BondOrderPlaced> {
    return this.steps
      .given({ controlFlowId, ...consents })
      .stepUp('ebonds')
      .request((change) => this.request<BondOrderPlaced>(group, 'bondsModifyConfirm', change), {
        whereToLook,
      });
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
      });
  }

  /** Opens the accounts that have waited for it. */
  signTaxForm(whereToLook: WhereToLook = 'accounts'): Plan<Pick<OpenedBondAccount, 'bondsAccount'>> {
    return this.steps
      .given({ isForeignOwner: true })
      .request((form) => this.request<Pick<OpenedBondAccount, 'bondsAccount'>>(group, 'signW8Ben', form), {
        whereToLook,
      });
  }
}
