import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { isNo, isSet } from '#base/told';
import type { Heard } from '#base/words';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

/** What the bank says of any card, whoever holds it. */
export interface CardDetails {
  readonly cardId: string;
  readonly cardName: string;
  /** Its last digits, behind a mask. */
  readonly cardNumber: string;
  /** Ends in the card's logo code, which also follows the first "_". */
  readonly cardImageName: string;
  /** "SUPPLEMENTARY": somebody else's, on the customer's account. Only who asks for them is told of these. */
  readonly subCardType: Heard<'CREDIT' | 'SUPPLEMENTARY' | 'DEBIT'>;
  /** Who holds it, where that is somebody else. */
  readonly cardMember?: string;
  /** What somebody else can spend with it, unless that is the account's whole limit. */
  readonly spendingLimit?: { readonly amount: Decimal; readonly currencyCode: string };
  /** As the card screens know it: see `setCardStatus`. */
  readonly cardStatus: string;
  /** "INACTIVE": it waits to be activated. */
  readonly localCardActivationIndicator: Heard<'ACTIVE' | 'INACTIVE'>;
  /** "NEWLY_ONBOARDED_CARD": it takes the place of no other. */
  readonly cardIssueReason?: string;
  /** False: the customer has had no plastic card yet. */
  readonly plasticActivatedFlag?: boolean;
  /** False: it was reported lost, and no other has taken its place. */
  readonly lostStolenReplacedFlag?: boolean;
  /** "REPORT_LOST_STOLEN": the customer can report it, and have it replaced. */
  readonly cardFunctionsAllowed?: readonly { readonly cardFunction?: string }[];
}

type Told = EntryOf<Reply<'manageCard/cardListing'>['cardDetails']>;

/** Where the bank says little of a card, the customer's profile has its name, its number and its logo. */
export const cardDetailsIn = (
  cards: ArrayLike<Told>,
  profile: CustomerProfile | undefined,
): readonly CardDetails[] =>
  listed('cardId', cards).map(({ spendingLimit, ...told }): CardDetails => {
    const known = knownBy(profile, told.cardId);
    const debitCard = profile?.activeZorvCardDetails?.find(
      ({ cloakedZorvCardNo }) => cloakedZorvCardNo === told.cardId,
    );
    const { amount, currencyCode = known.currency } = spendingLimit ?? {};
    const limit = readDecimal(amount);
    return {
      cardName: known.accountName,
      cardNumber: debitCard?.lastFourDigitsOfZorvCardNo ?? known.accountNumber,
      cardImageName: [known.orgCode, known.cardlogo].filter(Boolean).join('_'),
      subCardType: debitCard ? 'DEBIT' : 'CREDIT',
      cardStatus: told.localCardActivationIndicator === 'INACTIVE' ? 'NOC' : '',
      localCardActivationIndicator: 'ACTIVE',
      ...told,
      lostStolenReplacedFlag: !isNo(told.lostStolenReplacedFlag),
      plasticActivatedFlag: isSet(told.plasticActivatedFlag),
      ...(limit && { spendingLimit: { amount: limit, currencyCode } }),
    };
  });
