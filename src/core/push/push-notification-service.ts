import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of } from 'rxjs';
import type { EntryOf, StepReply } from '#bank/calls';
import { type FlowKey, type FormReply, isRefused } from '#base/flow';
import { readDecimal } from '#base/money';
import { type Having, isSet, isYes, listedIfTold } from '#base/told';
import { AppController } from '#core/calls/app-controller';
import { BankService } from '#core/calls/bank-service';
import { DeviceService } from '#core/device/device-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

/** What the bank says of push messages: whether this phone gets them, and which. */
export interface PushReply extends FormReply {
  readonly pnStatus?: PushState['pnStatus'];
  readonly alerts?: readonly AlertGroup[];
}

type PushState = StepReply<'setuppushnotification/manageAlerts', ''>;

export interface AlertGroup {
  /** What they are about: bank accounts, or credit cards. */
  readonly alertGroup: 'BK' | 'CC';
  readonly alertInfo: readonly Alert[];
}

export interface Alert {
  readonly id: string;
  readonly name: string;
  readonly description: string;
  readonly isSubscribed: boolean;
  /** The alert comes for amounts from `defaultAmount` only. */
  readonly isAmountApplicable: boolean;
  readonly defaultAmount?: string;
}

/** Alerts that were switched on or off, each list a text in the bank's notation. */
export interface AlertChanges {
  readonly addedAlerts: string;
  readonly removedbkgroupAlerts: string;
  readonly removedccgroupAlerts: string;
}

declare module '#core/stores/values' {
  interface CustomerValues {
    /** This phone's registration is good. */
    IsDeviceAvailableForPSN: boolean;
    /** The phone may show what it has received. */
    IsAllowInboxMessageDisplay: boolean;
    'PN.isPSNEnrolled': 'true' | 'false';
    IsNewUserForPSN: boolean;
  }
}

/** The bank's push messages to this phone. */
@Injectable({ providedIn: 'root' })
export class PushNotificationService {
  private readonly bank = inject(BankService);
  private readonly controller = inject(AppController);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);
  private readonly device = inject(DeviceService);

  /** The reply with which the push settings open. */
  @Lasts('session') manageAlertResponse?: PushReply = undefined;

  /** Without a token, or the customer's leave, messages come nowhere. */
  get reachesPhone(): boolean {
    return (
      this.store.getCustStore('PN.settingStatus') !== 'false' &&
      Boolean(this.store.getCustStore('PN.DeviceToken'))
    );
  }

  /** Asks for a one-time code, then has the phone get push messages. */
  setupOTP(flow?: 'settingsFlow' | 'onBoardFlow'): Plan {
    const deviceToken = this.store.getCustStore('PN.DeviceToken') ?? '';
    return this.steps
      .given({ flow, deviceToken, deviceType: this.device.getDeviceInfo().deviceType })
      .stepUp('PNSettings_050')
      .form((form) => this.bank.step('setuppushnotification/enableNotification', '', form), {
        whereToLook: 'settings',
        afterwards: () => defer(() => of(this.noteEnrolled())),
      });
  }

  /** Has the phone get push messages outside any flow. */
  enableNotification(): Plan {
    return this.setupOTP();
  }

  /** The key comes from `manageAlertResponse`, as does its field's name. */
  disableNotification(fek: string): Plan {
    return this.steps
      .given(this.keyed(fek))
      .form((key) => this.bank.step('setuppushnotification/disableNotification', '', {}, key), {
        whereToLook: 'settings',
        afterwards: () => defer(() => of(this.store.addCustStore('PN.isPSNEnrolled', 'false'))),
      });
  }

  /** Saves the customer's choice of alerts, with the key from `manageAlertResponse`. */
  manageAlerts(fek: string, changes: AlertChanges): Plan {
    return this.steps
      .given({ ...changes, key: this.keyed(fek) })
      .form(({ key, ...alerts }) => this.bank.step('setuppushnotification/saveAlerts', '', alerts, key), {
        whereToLook: 'settings',
      });
  }

  getStatus(): Observable<PushReply | null> {
    return this.controller
      .step('setuppushnotification/manageAlerts', '', {})
      .pipe(map((reply) => reply && { ...reply, alerts: listedIfTold(groupIn, reply.alerts) }));
  }

  /**
   * Where the bank doesn't say whether messages come, the customer's last change does, or that he gets some alert. Without
   * any he can turn them on.
   */
  analyzeResponse(reply: PushReply | null) {
    if (!reply || isRefused(reply)) return 'ERR_WENT_WRONG';
    if (reply.pnStatus) return reply.pnStatus;
    if (!reply.alerts) return 'ERR_WENT_WRONG';
    const getsAlerts = reply.alerts.some(({ alertInfo }) => alertInfo.some((one) => one.isSubscribed));
    const isOn = isSet(this.store.getCustStore('PN.isPSNEnrolled')) ?? getsAlerts;
    return isOn ? 'PN_ENABLED' : 'PN_DISABLED';
  }

  /** Whether the customer wants to hear of the bank's offers, too, if the bank says it. */
  getStaticAlertData(): Observable<boolean | undefined> {
    return this.bank
      .call('staticAlert/getStaticAlertData')
      .pipe(map((reply) => isSet(reply.okToPushNotification)));
  }

  postStaticAlertData(okToPushNotification: boolean): Plan {
    return this.steps
      .given({ okToPushNotification })
      .request((body) => this.bank.call('staticAlert/postStaticAlertData', { body }), {
        whereToLook: 'settings',
      });
  }

  private noteEnrolled(): void {
    this.store.addCustStore('IsDeviceAvailableForPSN', true);
    this.store.addCustStore('IsAllowInboxMessageDisplay', true);
    this.store.addCustStore('PN.isPSNEnrolled', 'true');
    this.store.addCustStore('IsNewUserForPSN', false);
  }

  private keyed(fek: string): FlowKey {
    const { fekName = 'fek' } = this.manageAlertResponse ?? {};
    return { fek, fekName };
  }
}

type Group = NonNullable<PushState['alerts']>[number];
type GroupAlert = EntryOf<Group['alertInfo']>;

/** Where the bank doesn't say which group is which, the cards' comes second. */
function groupIn({ alertGroup, alertInfo }: Group, place: number): AlertGroup | readonly [] {
  const alerts = listedIfTold('id', alertInfo);
  if (!alerts) return [];
  return {
    alertGroup: (alertGroup ? alertGroup === 'CC' : place === 1) ? 'CC' : 'BK',
    alertInfo: alerts.map(alertIn),
  };
}

function alertIn({ id, name = id, description = '', ...alert }: Having<'id', GroupAlert>): Alert {
  const defaultAmount = readDecimal(alert.defaultAmount);
  return {
    id,
    name,
    description,
    isSubscribed: isYes(alert.isSubscribed),
    isAmountApplicable: isSet(alert.isAmountApplicable) ?? defaultAmount !== undefined,
    defaultAmount,
  };
}
