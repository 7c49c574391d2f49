/** What the customer has chosen so far of the money that he sends, and from what he can choose. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { Account } from '#legacy/runtime/profile/profile';
import { type Activity, type Contact, type Message, road, type Target } from '../road';

export type Told = StepReply<'popmoneyquick/ktro_common_noForm', ''>;

type Payer = Account & Pick<EntryOf<Told['accounts']>, 'nextDayFlag'>;

export type SetUp = Omit<Told, 'accounts'> & { readonly accounts?: readonly Payer[] };

/** A planned payment that is changed. */
export interface Edited extends Activity {
  readonly accountId?: string;
  readonly contactId?: string;
  readonly speed?: string;
}

interface Draft {
  setUp: SetUp;
  edited?: Edited;
  /** Pays. */
  accountId?: string;
  contact?: Contact;
  target?: Target;
  message?: Message;
}

export const draft = road.keep((): Draft => ({ setUp: {} }));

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
