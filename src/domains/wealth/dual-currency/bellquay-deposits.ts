/*
 * Talks to the bank about premium deposits and turns its loosely filled replies into the stricter
 * records of this domain. The reading methods each make one call and map the reply through the
 * helpers below, which parse amounts, fill gaps and leave out entries that lack something
 * essential. Placing a deal takes two steps in order: preprocess returns a controlFlowId, and
 * place sends it on behind a step-up. The service keeps no replies; the only state it reads is the
 * customer profile, which supplies names, currencies and relationship numbers.
 */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { readDecimal, readPositive } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { foremost, isNo, isSet, listedOrNone, numberIn } from '#base/told';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import { relationshipBy } from '../shared/relationships';
import type {
  BellquayAccount,
  BellquayEntry,
  BellquayHolding,
  BellquayRelationship,
  CurrencyPair,
  CustomRate,
  DealWish,
  HoldingsPage,
  HoldingsQuery,
  OfferedRate,
  OwnStrike,
  PairRates,
  PlacedDeal,
  PremiumDepositDetails,
  PreprocessedDeal,
  TenorCode,
  VerifyType,
} from './records';
import { hasUmbrella, tenorIn } from './rules';

@Injectable({ providedIn: 'root' })
export class BellquayDeposits extends ApiBase {
  /**
   * Needed by place alone, the one method that asks the customer for a proof.
   */
  private readonly steps = inject(Steps);

  /** Who may place such deposits, and from which accounts. */
  getEligibility() {
    // Read once per call and used for every relationship, so a profile set later has no part in
    // this answer.
    const profile = this.appStore.getCustomerProfile();
    return this.call('premiumDeposits/eligibility').pipe(
      // Whoever has no relationship for such deposits gets no list of them.
      map(({ details = [], relationshipDetails = [], vcStatus }): BellquayEntry => ({
        relationshipDetails: listed((one) => {
          // With an umbrella account, missing accounts make the entry unusable, and it yields
          // nothing to listed. Without one, having no accounts is in order: the entry passes with
          // an empty list and falls out in the next step, where no relationshipId is found.
          const isOpen = hasUmbrella(one.depositUmbrellaAccountKey?.umbrellaAccountId);
          const accountDetails = one.accountDetails ?? (isOpen ? undefined : []);
          return accountDetails ? [{ ...one, accountDetails }] : [];
        }, relationshipDetails)
          .map((one) => {
            // The number is taken from the accounts, not from the relationship around them. Where
            // no account gives one, the relationship is left out.
            const { relationshipId } = foremost(listed('relationshipId', one.accountDetails)) ?? {};
            return relationshipId ? [relationshipIn(relationshipId, one, details, profile)] : [];
          })
          .flat(),
        vcStatus,
      })),
    );
  }

  /**
   * Tenors whose code is missing or not known to tenorIn are left out, like those without a usable
   * offer. If one of two rates lacks its strike price, the tenor stays with the other; if both do,
   * it goes.
   */
  getRates(pair: CurrencyPair) {
    return this.call('premiumDeposits/rates', { body: pair }).pipe(
      map(({ foreignExchangeRate, tenors }): PairRates => ({
        foreignExchangeRate: readPositive(foreignExchangeRate),
        tenors: listed(({ tenorCode: told, rates = [] }) => {
          const tenorCode = told && tenorIn(told);
          const offers = rates.flatMap(offerIn);
          // Without an offer, nobody could choose anything there.
          return tenorCode && offers.length > 0 ? [{ tenorCode, rates: offers }] : [];
        }, tenors),
      })),
    );
  }

  /** What comes of a strike price, a distance or an interest rate of the customer's own. */
  getCustomRate(wish: CurrencyPair & OwnStrike & { readonly tenorCode: TenorCode }) {
    // Unlike the offers in getRates, an incomplete answer is passed on with its gaps, so the
    // caller has to check for missing values.
    return this.call('premiumDeposits/customRate', { body: wish }).pipe(map(customRateIn));
  }

  /** @param chosen what the customer has read of it before, for what the bank doesn't repeat. */
  preprocess(wish: DealWish, chosen: ChosenTerms) {
    // The controlFlowId must be there, as place has nothing else to refer to the deal by. The
    // terms are the bank's where it tells them, otherwise those of the wish or of what was chosen.
    // A reason without a text shows its code instead.
    return this.call('premiumDeposits/preprocess', { body: wish }).pipe(
      map(({ concentrationReasons = [], ...told }): PreprocessedDeal => ({
        controlFlowId: needed(told.controlFlowId),
        premiumDepositDetails: dealIn(detailsIn(told.premiumDepositDetails ?? {}), wish, chosen),
        rateValidity: numberIn(told.rateValidity),
        riskLevelCode: told.riskLevelCode ?? '',
        concentrationReasons: listed('reasonCode', concentrationReasons).map(
          ({ reasonCode, reasonText = reasonCode }) => ({ reasonCode, reasonText }),
        ),
      })),
    );
  }

  /**
   * Takes only the controlFlowId from the deal, so amounts or terms changed after preprocess would
   * not be sent. The declaration goes out as made in every request, so the customer must have made
   * it before this is called. Nothing is sent here yet: the method returns a plan, whose request
   * follows the step-up.
   */
  place({ controlFlowId }: PreprocessedDeal, concentrationReasonCode?: string): Plan<PlacedDeal> {
    return this.steps
      .given({ controlFlowId, concentrationReasonCode, declarationFlag: true })
      .stepUp('premiumDeposit')
      .request((body) => this.call('premiumDeposits/confirm', { body }), { whereToLook: 'accounts' });
  }

  getHoldingPremiumDeposits(query: HoldingsQuery) {
    return this.call('premiumDeposits/getHoldingPremiumDeposits', { body: query }).pipe(
      map(({ premiumDeposits: told, hasMore }): HoldingsPage => {
        // One holding and no word from the bank gives true, and one holding with a "no" gives
        // false. An empty page gives false even if the bank promises more, so a caller who reads
        // page after page comes to an end.
        const premiumDeposits = listed('accountId', told).map(holdingIn);
        // Where the bank doesn't say, an empty page ends the list.
        return { premiumDeposits, hasMore: premiumDeposits.length > 0 && !isNo(hasMore) };
      }),
    );
  }
}

/**
 * These types are derived from the declared replies, so a change to a call shows up in the helpers
 * when compiling.
 */
type Entry = Reply<'premiumDeposits/eligibility'>;
type ToldRelationship = EntryOf<Entry['relationshipDetails']>;
type ToldAccount = EntryOf<ToldRelationship['accountDetails']>;
type ToldChecks = EntryOf<Entry['details']>['verifyEntries'];
/**
 * Named after the answer for a customer's own rate, but the rates within a tenor are read through
 * it as well.
 */
type ToldOffer = Reply<'premiumDeposits/customRate'>;
type ToldHolding = EntryOf<Reply<'premiumDeposits/getHoldingPremiumDeposits'>['premiumDeposits']>;
type ToldDetails = NonNullable<Reply<'premiumDeposits/preprocess'>['premiumDepositDetails']>;

/**
 * Exactly the three terms for which dealIn can fall back on what the customer saw before.
 */
export type ChosenTerms = Pick<PremiumDepositDetails, 'interestRate' | 'strikePrice' | 'breakEvenRate'>;

/**
 * Puts the deal together from three sources. The currencies are always those of the wish, while
 * the principal and the three chosen terms are the bank's first. The interest amount, the dates
 * and the amounts at maturity have no fallback and may stay missing.
 */
const dealIn = (
  told: ReturnType<typeof detailsIn>,
  { baseCurrencyCode, alternateCurrencyCode, principalAmount }: DealWish,
  chosen: ChosenTerms,
): PremiumDepositDetails => ({
  ...told,
  baseCurrencyCode,
  alternateCurrencyCode,
  principalAmount: told.principalAmount ?? principalAmount,
  interestRate: told.interestRate ?? chosen.interestRate,
  // It decides in which currency he is paid back: without it, there is nothing to confirm.
  strikePrice: needed(told.strikePrice ?? chosen.strikePrice),
  breakEvenRate: told.breakEvenRate ?? chosen.breakEvenRate,
});

function relationshipIn(
  relationshipId: string,
  told: ToldRelationship,
  details: readonly EntryOf<Entry['details']>[],
  profile: CustomerProfile | undefined,
): BellquayRelationship {
  const accounts = listedOrNone('accountId', told.accountDetails);
  // The first account that the profile knows decides. If the bank says '1' and account 'a' belongs
  // to 'R1' in the profile, the result is 'R1'; if no account is known, it stays '1'.
  const [cloakedRelNo = relationshipId] = accounts.flatMap(
    ({ accountId }) => accountBy(profile, accountId)?.cloakedRelNo ?? [],
  );
  const known = relationshipBy(profile, cloakedRelNo);
  // Compared by the bank's own number, since the details don't know the profile's. Without a
  // detail verifyEntries is undefined, whereas a detail without entries gives an empty list, so
  // the two remain distinct.
  const detail = details.find((one) => one.relationshipId === relationshipId);
  return {
    relationshipId,
    cloakedRelNo,
    relationshipTitle: told.relationshipTitle ?? known.accountNames,
    isJoint: told.isJoint ?? known.isJoint,
    verifyEntries: detail && checksIn(detail.verifyEntries),
    umbrellaAccountId: told.depositUmbrellaAccountKey?.umbrellaAccountId,
    accountDetails: accounts.flatMap((one) => accountIn(one, profile)),
  };
}

/**
 * Both the types that are recognised and the ones assumed where none is.
 */
const verifyTypes: readonly VerifyType[] = ['CKA', 'RISK_PROFILE'];

/** Where the bank doesn't say what a check was for, it may be either. */
const checksIn = (told: ToldChecks = []): BellquayRelationship['verifyEntries'] =>
  told.flatMap(({ verifyType: about, successFlag }) => {
    // An entry with only successFlag false becomes two failed ones, 'CKA' and 'RISK_PROFILE'. A
    // type that is not in the list is treated in the same way as a missing one.
    const named = verifyTypes.filter((type) => type === about);
    const types = named.length > 0 ? named : verifyTypes;
    return types.map((verifyType) => ({ verifyType, successFlag: isSet(successFlag) }));
  });

function accountIn(
  { accountId, ...told }: ToldAccount & { readonly accountId: string },
  profile: CustomerProfile | undefined,
): readonly BellquayAccount[] {
  // The bank's currency comes before the profile's, and an account with neither is left out, hence
  // the list as result. The account's name and number come from the profile alone and are empty
  // texts where it doesn't know the account.
  const known = accountBy(profile, accountId);
  const accountCurrencyCode = told.accountCurrencyCode ?? known?.currency;
  if (!accountCurrencyCode) return [];
  return [
    {
      accountId,
      accountCurrencyCode,
      accountName: known?.accountName ?? '',
      displayAccountNumber: known?.accountNumber ?? '',
      availableBalance: readDecimal(told.availableBalance),
      minimumAmount: readDecimal(told.minimumAmount),
      productCode: told.productCode ?? '',
      relationshipType: told.relationshipType ?? '',
    },
  ];
}

/**
 * The empty default lets an answer without option details through, with its three values missing,
 * where reading them would otherwise throw.
 */
const customRateIn = ({ interestRate, currencyOptionDetails: option = {} }: ToldOffer): CustomRate => ({
  interestRate: readDecimal(interestRate),
  currencyOptionDetails: {
    strikePrice: readDecimal(option.strikePrice),
    foreignExchangeChangePercentage: readDecimal(option.foreignExchangeChangePercentage),
    breakEvenRate: readDecimal(option.breakEvenRate),
  },
});

/** Nobody can choose one that doesn't say what it is. */
function offerIn(told: ToldOffer): readonly OfferedRate[] {
  // The interest rate, strike price and distance must all be there. The break-even rate may be
  // missing and is passed on as it is.
  const { interestRate, currencyOptionDetails } = customRateIn(told);
  const { strikePrice, foreignExchangeChangePercentage, breakEvenRate } = currencyOptionDetails;
  if (!interestRate || !strikePrice || !foreignExchangeChangePercentage) return [];
  return [
    {
      interestRate,
      currencyOptionDetails: { strikePrice, foreignExchangeChangePercentage, breakEvenRate },
    },
  ];
}

/**
 * Shared by a checked deal and a holding. The currency pair is left out of the type because each
 * caller adds its own: dealIn from the wish, holdingIn from the reply.
 */
const detailsIn = (told: ToldDetails): Omit<PremiumDepositDetails, keyof CurrencyPair> => ({
  principalAmount: readDecimal(told.principalAmount),
  interestRate: readDecimal(told.interestRate),
  interestAmount: readDecimal(told.interestAmount),
  strikePrice: readDecimal(told.strikePrice),
  breakEvenRate: readDecimal(told.breakEvenRate),
  valueDate: told.valueDate,
  maturityDate: told.maturityDate,
  baseMaturityAmount: readDecimal(told.baseMaturityAmount),
  alternateMaturityAmount: readDecimal(told.alternateMaturityAmount),
});

/**
 * The type asks for an accountId, which listed has made sure of before. Missing currencies,
 * account number and risk level become empty texts, while the references, the status and the
 * accounts for payment may stay undefined.
 */
const holdingIn = ({
  accountId,
  ...told
}: ToldHolding & { readonly accountId: string }): BellquayHolding => ({
  ...detailsIn(told),
  accountId,
  baseCurrencyCode: told.baseCurrencyCode ?? '',
  alternateCurrencyCode: told.alternateCurrencyCode ?? '',
  displayAccountNumber: told.displayAccountNumber ?? '',
  orderReferenceId: told.orderReferenceId,
  statusCode: told.statusCode,
  tenorCode: tenorIn(told.tenorCode),
  riskLevelCode: told.riskLevelCode ?? '',
  sourceAccountId: told.sourceAccountId,
  disposalAccountId: told.disposalAccountId,
});
