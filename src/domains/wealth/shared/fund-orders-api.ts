/*
 * Turns what a customer wants to buy of funds into calls to the bank, and the replies into
 * records. A purchase goes through `preprocess` first, as `buy` needs the controlFlowId and the
 * wish of a reviewed one. What `buy` returns is a plan, which lets the customer read, steps up and
 * then confirms. In both, the presence of a productListing decides which endpoint is called.
 * `LastFundOrder` is told of the wish at the start and of the booked halves after the reply.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import type { Request } from '#bank/calls';
import { ApiBase } from '#business/api/api-base';
import { isRefusal } from '#core/calls/failure';
import { listed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { FundCampaign } from './fund-campaign';
import { boughtIn, boughtPortfolioIn, placedOrderIn, type Priced, reviewIn } from './fund-readers';
import type {
  FundOrderType,
  BoughtFunds,
  FundOrderWish,
  FundPurchase,
  HalfPurchase,
  MonthlyPurchase,
  PortfolioPurchase,
  ReviewedPurchase,
} from './fund-records';
import { eachHalf, halvesOf } from './investment-methods';
import { knownAccounts } from './known-accounts';
import { LastFundOrder } from './last-fund-order';

interface BuyOptions {
  readonly emailAddress?: string;
  readonly read?: () => Observable<object>;
}

/** Orders of funds: their review, the purchase, and what has been ordered so far. */
@Injectable({ providedIn: 'root' })
export class FundOrdersApi extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly lastOrder = inject(LastFundOrder);
  private readonly campaign = inject(FundCampaign);
  private readonly common = inject(CommonService);

  /** What the customer has ordered so far. */
  mfListOfOrders(wish: FundOrderWish) {
    // The wish is spread first, so the fixed number of records and the sorting win over fields of
    // the same name in it.
    const body = {
      ...wish,
      numberOfRecords: 20,
      sortByOrder: 'DSC' as const,
      sortMutualFundOrdersCriteria: 'DSC',
    };
    // An order with neither a reference number nor a fund code nor a fund name gives an empty
    // array instead of a record.
    return this.call('mutualFund/listOfOrders', { body }).pipe(
      map(({ orderDetails, nextStartIndex }) => ({
        orderDetails: listed(
          (order) =>
            (order.orderReferenceNumber ?? order.fundCode ?? order.fundName)
              ? placedOrderIn(order, knownAccounts(this.appStore))
              : [],
          orderDetails,
        ),
        nextStartIndex,
      })),
    );
  }

  /** Changes nothing yet. */
  preprocess(purchase: FundPurchase | PortfolioPurchase): Observable<ReviewedPurchase> {
    const request: Observable<Priced> = isPortfolio(purchase)
      ? this.call('mutualFund/feeUpfront', { body: portfolioOrderFor(purchase, this.common.isKrqFlow) })
      : this.call('mutualFund/orderPreprocess', { body: fundOrderFor(purchase) });
    return request.pipe(map((priced) => reviewIn(priced, purchase)));
  }

  /**
   * @param emailAddress gets the confirmation. Without one, the address that the bank knows does.
   * @param read shows the customer what he has to read first. Without an answer, he has left.
   */
  buy(
    { controlFlowId, wish }: ReviewedPurchase,
    { emailAddress, read = () => of({}) }: BuyOptions = {},
  ): Plan<BoughtFunds> {
    // Noted as soon as `buy` is called, before the bank has answered, so there is a record of the
    // wish even if no reply ever comes.
    this.lastOrder.note(wish);
    // The plan is given no amounts or accounts, only the controlFlowId and the address. The id
    // must therefore belong to the review of this very wish.
    return this.steps
      .given({ controlFlowId, emailAddress })
      .consult(read)
      .stepUp('mutualFund')
      .request(
        (body): Observable<BoughtFunds> =>
          isPortfolio(wish)
            ? this.call('mutualFund/portfolioOrderConfirm', { body }).pipe(
                map(boughtPortfolioIn),
                catchError(nothingBought),
              )
            : this.call('mutualFund/orderConfirm', { body }).pipe(map(boughtIn)),
        {
          whereToLook: 'fundOrders',
          afterwards: (bought) => {
            // Noted again, now by what was booked: with once taken and monthly refused, the wish's
            // once stays and monthly is undefined. After `nothingBought` both are undefined.
            this.lastOrder.note({
              relationshipId: wish.relationshipId,
              ...eachHalf((half) => (bought[half].isTaken ? wish[half] : undefined)),
            });
            // He keeps it where the half that would have had it was not booked.
            const isOfferUsed = halvesOf('both').some((half) => wish[half]?.hasOffer && bought[half].isTaken);
            if (wish.offer && isOfferUsed) this.campaign.updateOffersStatus(wish.offer);
            return of(null);
          },
        },
      );
  }
}

/** The bank has looked at the order, and booked nothing of it: the result says so. */
function nothingBought(why: unknown): Observable<BoughtFunds> {
  // Any other failure is thrown on, and reaches the subscriber as an error. Only the portfolio
  // branch comes through here; a refused order for a single fund stays a failure.
  if (!isRefusal(why) || why.customCode !== 'mutualFundOrderFailed') throw why;
  return of({ ...eachHalf(() => ({ isTaken: false })), references: [] });
}

/**
 * Looks for the key and not its value, so an order for a single fund must not carry a
 * productListing, not even an undefined one.
 */
const isPortfolio = (purchase: FundPurchase | PortfolioPurchase): purchase is PortfolioPurchase =>
  'productListing' in purchase;

/**
 * Shared by both kinds of order, which name the fields of a savings plan alike. Without a payer,
 * the settlement account and its currency are undefined.
 */
const planFor = ({ amount, payer, startDate, endDate }: MonthlyPurchase) => ({
  regularSavingsPlanAmount: amount,
  regularSavingsPlanSettlementAccountId: payer?.accountId,
  regularSavingsPlanCurrencyCode: payer?.currencyCode,
  regularSavingsPlanStartDate: startDate,
  regularSavingsPlanEndDate: endDate,
});

/** Unless it is told, the bank may use up an offer that the customer wants to keep. */
const promotionOf = ({ offer, keepsOffer }: Pick<FundPurchase, 'offer' | 'keepsOffer'>) =>
  keepsOffer
    ? { promoStatusFlag: false }
    : offer && {
        promoStatusFlag: true,
        promoChargePercentage: Number(offer.feePercentage),
        promoCode: offer.promoCode,
      };

/**
 * The fields of a half are spread in only if it is ordered: a savings plan alone leaves no
 * transactionAmount key. What isn't taken out by name, such as the offer, gathers in `promotion`.
 */
const fundOrderFor = ({
  relationshipId,
  fundCode,
  once,
  monthly,
  ...promotion
}: FundPurchase): Request<'mutualFund/orderPreprocess'>['body'] => ({
  relationshipId,
  fundCode,
  ...(once && {
    mutualFundAccountId: once.accountId,
    transactionAmount: once.amount,
    settlementAccountId: once.payer?.accountId,
    currencyCode: once.payer?.currencyCode,
  }),
  ...(monthly && { regularSavingsPlanAccountId: monthly.accountId, ...planFor(monthly) }),
  ...promotionOf(promotion),
});

/**
 * Names the three fields with null, where `promotionOf` would leave them out for want of an offer.
 */
const noPromotion = { promoStatusFlag: null, promoChargePercentage: null, promoCode: null };

function portfolioOrderFor(
  { relationshipId, productListing, once, monthly, ...promotion }: PortfolioPurchase,
  isKrqFlow: boolean,
): Request<'mutualFund/feeUpfront'>['body'] {
  const halfFor = (mutualFundOrderType: FundOrderType, { accountId }: HalfPurchase) => ({
    mutualFundOrderType,
    accountId,
    productListing,
  });
  // One entry for each ordered half, so an order for both has a BUY_AMOUNT entry followed by an
  // RSP_AMOUNT entry. Each carries the whole productListing and its undivided amount; nothing is
  // split among the funds here.
  return {
    relationshipId,
    mutualFundPortfolioOrders: [
      ...(once
        ? [
            {
              ...halfFor('BUY_AMOUNT', once),
              transactionAmount: once.amount,
              settlementAccountId: once.payer?.accountId,
            },
          ]
        : []),
      ...(monthly ? [{ ...halfFor('RSP_AMOUNT', monthly), ...planFor(monthly) }] : []),
    ],
    ...(isKrqFlow && !promotion.offer ? noPromotion : promotionOf(promotion)),
  };
}
