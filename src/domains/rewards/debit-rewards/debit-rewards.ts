/** What debit cards earn in points, and the bonus programmes in which they earn more. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    debitRewards?: {
      /** The app has words of its own for earnings and for what points have been given for. */
      readonly rwdJSONContentSupported?: boolean;
    };
  }
}

export interface DebitCard {
  readonly cardId: string;
  readonly organization: string;
  readonly logo: string;
  readonly displayCardNumber: string;
  readonly displayBonusProgramEligibleFlag: boolean;
  readonly balancePoints: number;
  /** So many points become money at once, in one text as the bank writes it. */
  readonly pointsToCash: { readonly points: number; readonly amount: string };
}

export interface BonusProgram {
  readonly bonusProgramCode: string;
  readonly bonusProgramDescription: string;
  /** The last day on which it holds. */
  readonly bonusProgramEndDate: Day;
}

/** The programmes that the card can join, and how many of them. */
export interface NewBonusProgram {
  readonly bonusPrograms: readonly BonusProgram[];
  readonly maxAllowedCategories: number;
}

interface BonusProgramsReply {
  readonly currentMonthTotalPointBalance: number;
  readonly lastMonthTotalPointBalance: number;
  readonly activeBonusPrograms?: readonly BonusProgram[];
  readonly inactiveBonusPrograms?: readonly BonusProgram[];
  /** For some cards it is the bare list, of which each can be joined. */
  readonly newBonusProgram?: NewBonusProgram | readonly BonusProgram[];
}

export type BonusProgramsData = ReturnType<typeof bonusProgramsData>;

export function bonusProgramsData({ newBonusProgram = [], ...reply }: BonusProgramsReply) {
  const { activeBonusPrograms = [], inactiveBonusPrograms = [] } = reply;
  const added: NewBonusProgram =
    'bonusPrograms' in newBonusProgram
      ? newBonusProgram
      : { bonusPrograms: newBonusProgram, maxAllowedCategories: newBonusProgram.length };
  return { ...reply, activeBonusPrograms, inactiveBonusPrograms, newBonusProgram: added };
}

interface Movement {
  readonly transactionReferenceId: string;
  readonly transactionDate: Day;
}

export interface Earning extends Movement {
  readonly transactionDescription: string;
  /** How many times the usual points. */
  readonly bonusMultiplier: number;
  readonly earnedPoints: number;
}

export interface Redemption extends Movement {
  readonly itemCode: string;
  readonly itemName: string;
  readonly redeemedPoints: number;
}

interface Addition {
  readonly cardId: string;
  readonly bonusProgramCodes: readonly string[];
}

@Injectable({ providedIn: 'root' })
export class DebitRewardsApiService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  /** Those that pay in shops. */
  apiCardListing(): Observable<readonly DebitCard[]> {
    return this.ask<{ readonly cards: readonly DebitCard[] }>('cardListing').pipe(map(({ cards }) => cards));
  }

  apiBonusPrograms(cardId: string): Observable<BonusProgramsData> {
    return this.ask<BonusProgramsReply>('bonusPrograms', { cardId }).pipe(map(bonusProgramsData));
  }

  /** The latest first. */
  apiPointsHistory(cardId: string) {
    return this.ask<{ readonly earnings: readonly Earning[]; readonly redemptions: readonly Redemption[] }>(
      'pointsHistory',
      { cardId },
    );
  }

  addBonusPrograms(addition: Addition, text: string): Plan<unknown> {
    return this.steps
      .given(addition)
      .request(
        (sent) => this.bank.post<ServiceReply<unknown>>('debitRewards', 'addBonusPrograms', { ...sent }),
        { whereToLook: { text } },
      );
  }

  private ask<Data>(operation: string, body: object = {}): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('debitRewards', operation, body).pipe(map(rsData));
  }
}
