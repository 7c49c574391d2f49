import { Injectable } from '@angular/core';
import type { Decimal } from '#base/money';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { SettlementAccount } from '../shared/fund-records';
import type { FundHolding, SellPreconfirmation, SoldFund } from '../shared/fund-sales';
import type { Refusal } from '../shared/fund-tags';
import type { SwitchedFund, SwitchPreconfirmation, SwitchTarget } from './fund-switches';

interface Road {
  readonly sale: Submission<SoldFund>;
  readonly change: Submission<SwitchedFund>;
  readonly holdings?: readonly FundHolding[];
  readonly holding?: FundHolding;
  /** Units as they stand in the field. */
  readonly typed?: string;
  /** What is typed, while so much can go. */
  readonly units?: Decimal;
  /** Those that can get the money of a sale. */
  readonly accounts?: readonly SettlementAccount[];
  readonly account?: SettlementAccount;
  /** What the bank makes of just these units, and this account. */
  readonly sellPreconfirmation?: SellPreconfirmation;
  readonly targets?: readonly SwitchTarget[];
  readonly target?: SwitchTarget;
  readonly switchPreconfirmation?: SwitchPreconfirmation;
  /** Below the result of a switch. */
  readonly showsSummary?: boolean;
  /** Why the last order couldn't go on. */
  readonly refusal?: Refusal;
}

/** What the pages on held funds share. */
@Injectable({ providedIn: 'root' })
export class HeldFundsRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({ sale: new Submission(scope), change: new Submission(scope) }));
  }
}
