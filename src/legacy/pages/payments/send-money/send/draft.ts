/** What the customer has chosen so far of the money that he sends, and from what he can choose. */
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import type { Decimal } from '#base/money';
import type { Account } from '#legacy/runtime/profile/profile';
import { type Activity, type Contact, type Letter, road, type Target } from '../road';

export interface SetUp extends FlowReply {
  readonly accounts?: readonly (Account & { readonly nextDayFlag: 'Y' | 'N' })[];
  readonly contactList?: readonly Contact[];
  readonly minLimit?: Decimal;
  readonly maxLimit?: Decimal;
  readonly phoneMaxLimit?: number;
  /** The customer's own. */
  readonly phone?: string;
  readonly deliveryTypes?: readonly {
    readonly deliveryType: string;
    readonly name: string;
    readonly fee: Decimal;
    readonly isNextDay: boolean;
  }[];
  readonly emailMsgList?: readonly (Letter & { readonly MailId: string })[];
  readonly lastDay?: Day;
  /** The planned payment that is changed. */
  readonly edited?: Activity & {
    readonly accountId: string;
    readonly contactId: string;
    readonly speed: string;
  };
}

export interface Message extends Letter {
  /** Where it goes if the money doesn't go by e-mail. */
  readonly emailId?: string;
}

interface Draft {
  setUp: SetUp;
  /** Pays. */
  accountId?: string;
  contact?: Contact;
  target?: Target;
  message?: Message;
}

export const draft = road.keep((): Draft => ({ setUp: { status: 'success', errorCode: '' } }));

export const setUpStep = 'popmoney-setup-screen';

/** The fields of that step. */
export const ids = {
  source: 'from_account_name',
  recipient: 'popmny-to',
  via: 'contacts-email-display',
  amount: 'enter-amount-input',
  date: 'popmny-date',
  speed: 'popmny-delivery-type',
  phone: 'enter-phone-input',
  message: 'popmny-message',
} as const;
