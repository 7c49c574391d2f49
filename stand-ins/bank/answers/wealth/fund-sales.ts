/*
 * Lists the fund units an investor can sell, and sells them in two steps. The request names
 * accounts and a fund by id; saleIn turns these into a Sale made of objects from the books.
 * Preprocess checks that sale, works out what it brings and keeps it in reviewed under a
 * controlFlowId. Confirm takes the kept sale back from reviewed and books it, so a preprocess has
 * to come first.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, plainDecimal } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import {
  checkSale,
  dealLater,
  erodesMargin,
  type Sale,
  saleWaits,
  sellableUnits,
  sellFund,
} from '#stand-ins/bank/books/fund-orders';
import { allClasses, cutOffTime, fundOf } from '#stand-ins/bank/books/funds';
import { priceOf } from '#stand-ins/bank/books/prices';
import { orders } from '#stand-ins/bank/orders';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';

/**
 * Pairs each investment account with each fund class, so a fund held in two accounts gives two
 * rows.
 */
const holdings = ({ customer: { books } }: Call): Answer<'mutualFund/getFundHoldings'>['holdings'] =>
  books.accounts('investment').flatMap((account) =>
    allClasses.flatMap((fund) => {
      const units = sellableUnits(books, account, fund);
      // The empty array vanishes in flatMap, so a fund with nothing left to sell has no row and
      // unitHeld is above zero.
      if (units.lte(0)) return [];
      return {
        mfAccountId: account.id,
        displayAccountNumber: masked(account),
        fundCode: fund.code,
        fundName: fund.name,
        fundAssetTypeCode: fund.type,
        currencyCode: fund.currency,
        productRiskLevel: String(fund.risk),
        unitHeld: units.toFixed(),
        minimumUnitsForRedemption: fund.minimumUnits.toFixed(),
        latestPrice: fund.price.toFixed(),
        netAssetValueAmount: fund.price.toFixed(),
        netAssetValueDate: today(),
        customerCutOffTime: cutOffTime,
        ...(fund.paidAtOnce &&
          !fund.waits && {
            redemptionThresholdAmount: decimalText(fund.paidAtOnce, fund.currency),
          }),
      };
    }),
  );

const sent = v.object({
  mfAccountId: v.string(),
  fundCode: v.string(),
  settlementAccountId: v.string(),
  unitsToRedeem: v.string(),
});

function saleIn(call: ServiceCall): Sale {
  const wish = v.parse(sent, call.body);
  const fund = fundOf(wish.fundCode);
  // The money may go to an account in the fund’s currency or in that of the market. For a USD fund
  // in an HKD market, USD and HKD accounts stay in the list and a EUR account drops out, so oneOf
  // can’t pick it below.
  const payees = settlementAccounts(call).filter(({ currency }) =>
    [fund.currency, call.market.currency].includes(currency),
  );
  return {
    fund,
    account: oneOf(call.customer.books.accounts('investment'), wish.mfAccountId),
    units: plainDecimal(wish.unitsToRedeem, 4),
    cash: oneOf(payees, wish.settlementAccountId),
  };
}

const reviewed = orders<Sale>();

function preprocess(call: ServiceCall): Answer<'mutualFund/sellPreprocess'> {
  const sale = saleIn(call);
  // Comes before review, so a sale that makes checkSale throw never gets a controlFlowId.
  checkSale(call.customer.books, sale);
  const { fund, units, cash } = sale;
  // The credit is priced and written in the currency of the chosen cash account, which may differ
  // from the fund’s.
  return {
    controlFlowId: reviewed.review(call, sale),
    orderDate: today(),
    orderApplicableInNextCycleFlag: saleWaits(sale),
    marginErosionAlertFlag: erodesMargin(call.customer.books, sale),
    totalCreditAmount: decimalText(priceOf(fund.code, units, cash.currency), cash.currency),
  };
}

const confirm = (call: ServiceCall): Answer<'mutualFund/sellConfirm'> =>
  reviewed.confirm(call, (sale) => {
    // The sale is the one kept at review; the body of the confirming call isn’t parsed again for
    // units or accounts.
    const { reference: orderReferenceId } = sellFund(call.customer.books, sale);
    dealLater(call.customer);
    return { orderReferenceId };
  });

/** Investors sell what they hold of funds. */
export const fundSales: Answers = {
  services: {
    'mutualFund/getFundHoldings': (call) => ({ holdings: holdings(call) }),
    'mutualFund/sellPreprocess': preprocess,
    'mutualFund/sellConfirm': protect('authentication/mutualFundSell', confirm),
  },
};
