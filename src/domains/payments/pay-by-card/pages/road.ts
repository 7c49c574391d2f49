import { Injectable } from '@angular/core';
import type { Bank } from '../../shared/banks';
import type { SelectOption } from '#core/controls/custom-select';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Line } from '#lumora/providers/views';
import type { BusinessContent } from '../business-content';
import type { PurposeTab } from '../set-up/groups';
import type { SetUp } from '../set-up/set-up';
import type { AxsMerchant, Fees, Instalment, PayingCard, RegisteredPayee } from '../records';

/** The field for which the customer chooses from a list, and what is on it. */
export interface Picking {
  readonly id: string;
  readonly label: string;
  readonly options: readonly SelectOption[];
}

/** What the bank has taken, whatever has become of the form since. */
interface Confirmed {
  readonly reference: string;
  readonly lines: readonly Line[];
  /** The bank has checked it, too. */
  readonly isSettled: boolean;
}

/** One payment by card, from page to page. */
interface Road extends Readonly<SetUp> {
  /** Of the purposes. */
  readonly ActivePOPTab?: PurposeTab;
  readonly content?: BusinessContent;
  readonly merchants: readonly AxsMerchant[];
  /** Whom the customer has paid before, as far as they are loaded. */
  readonly payees: readonly RegisteredPayee[];
  /** The bank was asked for them, and has not said. */
  readonly lacksPayees: boolean;
  readonly nextStartIndex?: string;
  /** Fields that he has been in: only there does he want to hear what is wrong. */
  readonly left: readonly string[];
  /** What the bank, or the market's rules, have against a field. */
  readonly faults: Readonly<Record<string, string>>;
  readonly banks?: readonly Bank[];
  readonly picking?: Picking;
  /** Of the bank's warning. The customer wants to pay all the same. */
  readonly payeeValidationId?: string;
  /** The amount as it stands in the field. */
  readonly typed?: string;
  readonly cards?: readonly PayingCard[];
  readonly fees?: Fees;
  /** The bank was asked for them, and has not said. */
  readonly lacksFees: boolean;
  /** Who wants to pay none wants that on other days, too. */
  readonly paysNoFee: boolean;
  readonly instalments?: readonly Instalment[];
  readonly hasAgreed: boolean;
  readonly confirmed?: Confirmed;
}

/** What the customer has said so far, for all providers of its pages. */
@Injectable({ providedIn: 'root' })
export class PayByCardRoad extends PageRoad<Road> {
  constructor() {
    super((scope) => ({
      merchants: [],
      payees: [],
      left: [],
      faults: {},
      inputs: {},
      lacksFees: false,
      lacksPayees: false,
      paysNoFee: false,
      hasAgreed: false,
      savesPayee: false,
      payment: new Submission(scope),
    }));
  }
}
