import { inject, Injectable } from '@angular/core';
import { proposed } from '#base/told';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import { allIn, barrierFor, payersFor, type Plan } from './plan';
import type {
  BookedDeposit,
  DebitAccount,
  DepositOffer,
  DepositOverview,
  DepositRecord,
  DepositRelationship,
  Simulation,
} from './records';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers with several relationships say for which of them a deposit is. */
    isTimeDepositRelationSelectorEnabled: boolean;
  }
}

/** What happens when the deposit is due. */
export type Renewal = 'everyTime' | 'oneTime';

interface Road extends Plan {
  readonly order: Submission<BookedDeposit>;
  readonly overview?: DepositOverview;
  /** Whose accounts pay, and get the money back. */
  readonly relationship?: DepositRelationship;
  /** Why there are no rates for the account or the currency that was proposed: he can choose another. */
  readonly whyNoRates?: string;
  /** The account that he has ticked on a sheet. It counts once he confirms it. */
  readonly ticked?: DebitAccount;
  /** Its currency would change the rates: he has not said yet whether he wants that. */
  readonly newPayer?: DebitAccount;
  /** The amount as he has typed it, and whether he has left its field. */
  readonly typed?: string;
  readonly hasLeft: boolean;
  readonly offers?: readonly DepositOffer[];
  readonly shownOffer?: DepositOffer;
  readonly simulation?: Simulation;
  readonly renewal?: Renewal;
  readonly payOutTo?: DebitAccount;
  readonly hasAgreed: boolean;
  /** The one that he manages. */
  readonly deposit?: DepositRecord;
}

/** A new deposit from its plan to its result, or what a customer does with one that he has. */
@Injectable({ providedIn: 'root' })
export class DepositRoad extends PageRoad<Road> {
  private readonly appUtils = inject(AppUtils);
  private readonly common = inject(CommonService);

  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      fundType: 'EXISTING_FUND',
      hasLeft: false,
      hasAgreed: false,
    }));
  }

  /** Begins a booking. */
  book() {
    const { overview } = this.state;
    this.begin({ overview });
    const { relationshipDetails } = this.need('overview');
    if (!relationshipDetails) return 'LUMORA_KTREFRESH_TIME_DEPOSIT_ERROR' as const;
    const barrier = barrierFor(relationshipDetails.flatMap(({ accountDetails }) => accountDetails));
    if (barrier) return barrier;
    const canChoose = this.common.getFeatureRuleByKey('isTimeDepositRelationSelectorEnabled');
    if (relationshipDetails.length > 1 && canChoose)
      return 'LUMORA_KTREFRESH_TIME_DEPOSIT_BOOKING_LIST' as const;
    this.choose(allIn(relationshipDetails));
    return 'plan' as const;
  }

  /** Whatever was planned for another relationship goes: its accounts can't pay here. */
  choose(relationship: DepositRelationship): void {
    const depositCurrency = this.appUtils.getLocalCurrency();
    const payer = this.payerFor(depositCurrency, relationship);
    this.begin({ overview: this.state.overview, relationship, depositCurrency, payer });
  }

  /** Who pays until the customer chooses another account. */
  payerFor(currency: string, relationship = this.state.relationship): DebitAccount | undefined {
    const isInCurrency = ({ accountCurrencyCode }: DebitAccount) => accountCurrencyCode === currency;
    return proposed(this.payersFor(currency, relationship), isInCurrency);
  }

  /** With his accounts as they stand now. */
  renewed(overview: DepositOverview): Partial<Road> {
    const { relationship: before, payer } = this.state;
    const { relationshipDetails = [] } = overview;
    const relationship =
      relationshipDetails.find(({ relationshipId }) => relationshipId === before?.relationshipId) ??
      allIn(relationshipDetails);
    const isPayer = ({ accountId }: DebitAccount) => accountId === payer?.accountId;
    return { overview, relationship, payer: relationship.accountDetails.find(isPayer) ?? payer };
  }

  /** What happens at maturity is chosen, and the terms are agreed to, for one review only. */
  clearReview(): void {
    this.set({ renewal: undefined, payOutTo: undefined, hasAgreed: false });
  }

  payersFor(currency = '', relationship = this.state.relationship): readonly DebitAccount[] {
    return payersFor(relationship?.accountDetails ?? [], currency, this.appUtils.getLocalCurrency());
  }
}
