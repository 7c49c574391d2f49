/** One visit to the service that sends money to people: its flow at the bank, and what the bank has said of it. */

import type { EntryOf, StepReply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { joined } from '#base/text';
import { foremost, isSet, listedOrNone } from '#base/told';
import { wordAmong } from '#base/words';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

export const page = 'kettro-activity';

/** One road leads over five pages of the bank's flows. */
type FlowPage =
  | 'initPopFullService'
  | 'getPopScheduledFromDetails'
  | 'popVerifyOnHold'
  | 'popmoneyquick'
  | 'popManageContacts';

type Activities = StepReply<'initPopFullService/ktro_popmoney_activity', 'getPopPayments'>;
type ListedActivity = EntryOf<Activities['activities']>;

const types = ['sent', 'scheduled'] as const;
export type ActivityType = (typeof types)[number];

/** Money that was sent, or is about to be. */
export interface Activity extends Omit<
  ListedActivity,
  'activityId' | 'activityType' | 'amountToDisplay' | 'deliveryTarget' | 'emailInfo'
> {
  readonly activityId: string;
  readonly activityType?: ActivityType;
  readonly amountToDisplay?: Decimal;
  readonly deliveryTarget?: Target;
  readonly emailInfo?: Message;
}

export interface Target {
  readonly type: 'email' | 'account';
  readonly value: string;
}

interface Letter {
  readonly MailSubject: string;
  readonly MailMsg: string;
}

export interface Message extends Letter {
  /** Where it goes if the money doesn't go by e-mail. */
  readonly emailId?: string;
}

/** What the bank says of a payment. */
function activityIn(told: ListedActivity): Activity {
  const { activityId = '', activityType, amountToDisplay, deliveryTarget, emailInfo, ...others } = told;
  // Any other word says nothing.
  const kind = wordAmong(types, activityType);
  const { type, value } = deliveryTarget ?? {};
  const { MailSubject = '', MailMsg = '', emailId } = emailInfo ?? {};
  return {
    ...others,
    activityId,
    ...(kind && { activityType: kind }),
    amountToDisplay: readDecimal(amountToDisplay),
    ...(value && { deliveryTarget: { type: type === 'account' ? 'account' : 'email', value } }),
    ...(emailInfo && { emailInfo: { MailSubject, MailMsg, emailId } }),
  };
}

export const activitiesIn = ({ activities }: Activities): readonly Activity[] =>
  listedOrNone('activityId', activities).map(activityIn);

/** A payment that is known already: what the bank says of it now counts, and the rest stays. */
export function renewedBy({ activities }: Activities, known: Activity): Activity {
  const told = foremost(activities);
  if (!told) return known;
  const { amountToDisplay = known.amountToDisplay, ...now } = activityIn(told);
  const paymentInfo = { ...known.paymentInfo, ...told.paymentInfo };
  return { ...known, ...now, amountToDisplay, paymentInfo, activityId: known.activityId };
}

/** Asks for a planned payment, which the bank then knows for the one that the customer looks at. */
export const detailsOf = ({ activityId }: Activity) =>
  bankStep('getPopScheduledFromDetails/ktro_popmoney_showScheduledDetails', 'scheduledPopPaymentDetails', {
    activityId,
  });

export const typeOf = ({ activityType }: Activity): ActivityType =>
  activityType === 'scheduled' ? 'scheduled' : 'sent';

export interface Contact {
  readonly contactId: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly nickName: string;
  readonly addresses: readonly string[];
  /** By which the bank knows each of them. */
  readonly addressKeys: readonly string[];
  readonly accounts: readonly ContactAccount[];
  readonly isDeletable: boolean;
}

export interface ContactAccount {
  readonly accountNumber: string;
  readonly routingNumber: string;
  readonly accountType: string;
}

export type Contacts = StepReply<'popManageContacts/ktro_popmoney_saveContact', 'saveContact'>;
type ContactList = EntryOf<Contacts['activities']>['contactList'];

export const contactsIn = (listed: ContactList): readonly Contact[] =>
  listedOrNone('contactId', listed).map(({ contactId, emailList, accountList, isDeletable, ...names }) => ({
    contactId,
    firstName: names.firstName ?? '',
    lastName: names.lastName ?? '',
    nickName: names.nickName ?? '',
    addresses: listedOrNone('emailId', emailList).map(({ emailId }) => emailId),
    addressKeys: listedOrNone('emailId', emailList).map(({ emailId, emailKey = emailId }) => emailKey),
    accounts: listedOrNone('accountNumber', accountList).map(
      ({ accountNumber, routingNumber = '', accountType = '' }) => ({
        accountNumber,
        routingNumber,
        accountType,
      }),
    ),
    // The bank refuses where he can't be.
    isDeletable: isSet(isDeletable) !== false,
  }));

/** How the bank knows the customer there. */
export type Membership = StepReply<'initPopFullService/ktro_common_noForm', ''>;

interface State {
  readonly flow: FormFlow<FlowPage>;
  membership: Membership;
  /** What the list shows, or is to show next. */
  previousSelection: ActivityType;
  activities: readonly Activity[];
}

export const road = new Road<State>([page], (scope) => ({
  flow: new FormFlow<FlowPage>('initPopFullService', scope),
  membership: {},
  previousSelection: 'sent',
  activities: [],
}));

export const isOnHold = (status = road.state.membership.popHoldStatus): boolean =>
  status === 'transactionHold' || status === 'restrictiveHold';

/** One may have nothing but a nickname, or an address. */
export const fullName = ({ firstName, lastName, nickName, addresses: [address] }: Contact): string =>
  joined(' ', firstName, lastName) || nickName || (address ?? '');
