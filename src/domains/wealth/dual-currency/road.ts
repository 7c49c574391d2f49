import { inject, Injectable } from '@angular/core';
import type { Decimal } from '#base/money';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Heard } from '#base/words';
import type { VcStatus } from '../shared/special-assessments';
import { BellquayDeposits, type ChosenTerms } from './bellquay-deposits';
import type {
  BellquayAccount,
  BellquayRelationship,
  ConcentrationReason,
  CustomRate,
  OfferedRate,
  OwnStrike,
  PairRates,
  PlacedDeal,
  PreprocessedDeal,
  TenorCode,
} from './records';
import type { OwnField } from './rules';

/** The customer's own strike price, its distance or its interest: where he fills in one, the others are empty. */
interface OwnTerms {
  readonly field: OwnField;
  readonly typed: string;
  /** What is typed, while the bank offers it. */
  readonly value?: Decimal;
  readonly hasLeft?: boolean;
}

/** What has a sheet of its own. */
type Ticks = Partial<Pick<Road, 'account' | 'tenor' | 'offer' | 'disposal' | 'reason'>>;

interface Road {
  readonly order: Submission<PlacedDeal>;
  /** Those that may place deposits, ... */
  readonly relationships: readonly BellquayRelationship[];
  /** ... or one that can't yet. */
  readonly hindered?: BellquayRelationship;
  readonly vcStatus?: Heard<VcStatus>;
  readonly account?: BellquayAccount;
  readonly typed?: string;
  readonly amount?: Decimal;
  readonly hasLeftAmount: boolean;
  /** The amount for which he has chosen all that follows. */
  readonly settled?: Decimal;
  readonly alternate?: string;
  readonly rates?: PairRates;
  readonly tenor: TenorCode;
  /** He takes one of the rates on offer, or goes by a strike price of his own. */
  readonly method: 'offered' | 'own';
  readonly offer?: OfferedRate;
  readonly own?: OwnTerms;
  /** What comes of them, by the bank's word. */
  readonly customRate?: CustomRate;
  readonly disposal?: BellquayAccount;
  /** What the bank makes of just this deposit, ... */
  readonly reviewed?: PreprocessedDeal;
  /** ... and until when, where it says so. */
  readonly endsAt?: number;
  readonly reason?: ConcentrationReason;
  /** The two declarations before the order. */
  readonly hasRead: boolean;
  readonly hasDecided: boolean;
  readonly isSummaryShown: boolean;
  /** What he has ticked on a sheet. It counts once he applies it. */
  readonly ticked?: Ticks;
}

/** One deposit, from the choice of the account to its result. */
@Injectable({ providedIn: 'root' })
export class DealRoad extends PageRoad<Road> {
  private readonly deposits = inject(BellquayDeposits);

  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      relationships: [],
      hasLeftAmount: false,
      tenor: 'WEEK_1',
      method: 'offered',
      hasRead: false,
      hasDecided: false,
      isSummaryShown: false,
    }));
  }

  /** The bank has to look at any other deposit anew, and the customer has to agree to it anew. */
  change(change: Partial<Road>): void {
    this.set({ reviewed: undefined, reason: undefined, hasRead: false, hasDecided: false, ...change });
  }

  /** He has spent some of his money elsewhere. The form says how much is left. */
  countAnew(): void {
    this.lookAgain(this.deposits.getEligibility(), ({ relationshipDetails }) => {
      const all = relationshipDetails.flatMap(({ accountDetails }) => accountDetails);
      const renewed = (one: BellquayAccount) =>
        all.find(({ accountId }) => accountId === one.accountId) ?? one;
      const { relationships, account, disposal } = this.state;
      return {
        relationships: relationships.map((one) => ({
          ...one,
          accountDetails: one.accountDetails.map(renewed),
        })),
        account: account && renewed(account),
        disposal: disposal && renewed(disposal),
      };
    });
  }

  /** On a sheet. */
  tick(ticked: Ticks): void {
    this.set({ ticked: { ...this.state.ticked, ...ticked } });
  }

  private get pair() {
    const { account, alternate } = this.state;
    return (
      account &&
      alternate && { baseCurrencyCode: account.accountCurrencyCode, alternateCurrencyCode: alternate }
    );
  }

  private get ownStrike(): OwnStrike | undefined {
    const { own } = this.state;
    return own?.value && ({ [own.field]: own.value } as OwnStrike);
  }

  /** For which the bank is to say what it pays. */
  get ownWish() {
    const { pair, ownStrike } = this;
    return pair && ownStrike ? { ...pair, tenorCode: this.state.tenor, ...ownStrike } : undefined;
  }

  private get strike(): OwnStrike | undefined {
    const { method, offer } = this.state;
    if (method === 'own') return this.ownStrike;
    return offer && { strikePrice: offer.currencyOptionDetails.strikePrice };
  }

  /** What he has chosen, or what the bank gives for his own terms. */
  get chosenTerms(): ChosenTerms {
    const { method, offer, customRate } = this.state;
    const rate = method === 'own' ? customRate : offer;
    return { interestRate: rate?.interestRate, ...rate?.currencyOptionDetails, ...this.strike };
  }

  /** The deposit, once he has chosen all of it. */
  get wish() {
    const { pair, strike } = this;
    const { account, amount, disposal, tenor: tenorCode } = this.state;
    if (!pair || !strike || !account || !amount || !disposal) return undefined;
    return {
      ...pair,
      ...strike,
      tenorCode,
      principalAmount: amount,
      accountId: account.accountId,
      disposalAccountId: disposal.accountId,
    };
  }
}
