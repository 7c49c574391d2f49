/** One visit to the service that sends money to people: its flow at the bank, and what the bank has said of it. */
import type { Day } from '#base/days';
import type { FlowReply } from '#base/flow';
import type { Decimal } from '#base/money';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

export const page = 'kettro-activity';

/** Money that was sent, or is about to be. */
export interface Activity {
  readonly activityId: string;
  readonly activityType: ActivityType;
  readonly recipientFirstLastName: string;
  readonly amountToDisplay: Decimal;
  readonly currency: string;
  /** Pays. */
  readonly accountName: string;
  readonly paymentInfo?: {
    readonly date?: Day;
    readonly arrivesOn?: Day;
    readonly deliveryType?: string;
    readonly phone?: string;
  };
  readonly deliveryTarget?: Target;
  readonly emailInfo?: Letter & { readonly emailId: string };
  readonly isEditable: boolean;
}

export type ActivityType = 'sent' | 'scheduled';

export interface Target {
  readonly type: 'email' | 'account';
  readonly value: string;
}

export interface Letter {
  readonly MailSubject: string;
  readonly MailMsg: string;
}

export interface Activities extends FlowReply {
  readonly activities?: readonly Activity[];
}

export interface Contact {
  readonly contactId: string;
  readonly firstName: string;
  readonly lastName: string;
  readonly nickName: string;
  readonly emailList: readonly { readonly emailKey: string; readonly emailId: string }[];
  readonly accountList?: readonly ContactAccount[];
  readonly isDeletable: boolean;
}

export interface ContactAccount {
  readonly accountNumber: string;
  readonly routingNumber: string;
  readonly accountType: string;
}

export interface Contacts extends FlowReply {
  readonly popMoneyHoldStatus?: string;
  readonly activities?: readonly { readonly contactList: readonly Contact[] }[];
  /** Who has just been saved. */
  readonly contactId?: string;
}

/** How the bank knows the customer there. */
export interface Membership extends FlowReply {
  /** "transactionHold" and "restrictiveHold" keep him from sending. */
  readonly popHoldStatus?: string;
  /** Of who has joined. */
  readonly userPhonesList?: readonly { readonly phoneId: string; readonly phone: string }[];
  readonly popOtpDisclaimer?: string;
  /** Of who has yet to join. */
  readonly emailId?: string;
  readonly phone?: string;
}

interface State {
  readonly flow: FormFlow<'initPopFullService'>;
  membership: Membership;
  /** What the list shows, or is to show next. */
  previousSelection: ActivityType;
  activities: readonly Activity[];
}

export const road = new Road<State>([page], (scope) => ({
  flow: new FormFlow('initPopFullService', scope),
  membership: { status: 'success', errorCode: '' },
  previousSelection: 'sent',
  activities: [],
}));

export const isOnHold = (status = road.state.membership.popHoldStatus): boolean =>
  status === 'transactionHold' || status === 'restrictiveHold';

export const fullName = ({ firstName, lastName }: Contact): string => `${firstName} ${lastName}`;
