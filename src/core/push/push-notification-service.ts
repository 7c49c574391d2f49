import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable, of } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { type FormReply, rsData, type ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { DeviceService } from '#core/device/device-service';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

/** What the bank says of push messages: whether this phone gets them, and which. */
export interface PushReply extends FormReply {
  readonly pnStatus?: PushStatus;
  readonly alerts?: readonly AlertGroup[];
}

/** "PN_REINSTALL_APP": the phone's registration can't be used any longer. */
type PushStatus = 'PN_ENABLED' | 'PN_DISABLED' | 'PN_REINSTALL_APP';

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

/** Whether the customer wants to hear of the bank's offers, too. */
export interface StaticAlertData {
  readonly okToPushNotification: boolean;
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
  setupOTP(flow?: 'settingsFlow' | 'onBoardFlow'): Plan<PushReply> {
    const deviceToken = this.store.getCustStore('PN.DeviceToken');
    return this.steps
      .given({ flow, deviceToken, deviceType: this.device.getDeviceInfo().deviceType })
      .stepUp('PNSettings_050')
      .form((form) => this.change('enable', form), {
        ...this.endsIn('PN_ENABLED'),
        afterwards: () => defer(() => of(this.noteEnrolled())),
      });
  }

  /** The same outside any flow. */
  enableNotification(): Plan<PushReply> {
    return this.setupOTP();
  }

  /** The key comes from `manageAlertResponse`, as does its field's name. */
  disableNotification(fek: string): Plan<PushReply> {
    return this.steps
      .given(this.keyed(fek))
      .form((form) => this.change('disable', form), this.endsIn('PN_DISABLED'));
  }

  /** The same for the choice of alerts. The reply has them as they are from now on. */
  manageAlerts(fek: string, changes: AlertChanges): Plan<PushReply> {
    return this.steps
      .given({ ...changes, ...this.keyed(fek) })
      .form((form) => this.change('manageAlerts', form), this.endsIn('PN_ENABLED'));
  }

  getStatus(): Observable<PushReply | null> {
    return this.post('status', {});
  }

  analyzeResponse(reply: PushReply | null): PushStatus | 'ERR_WENT_WRONG' {
    const isGranted = reply?.status === 'success' && reply.errorCode === '0000';
    return (isGranted && reply.pnStatus) || 'ERR_WENT_WRONG';
  }

  getStaticAlertData(): Observable<StaticAlertData> {
    return this.controller
      .post<ServiceReply<StaticAlertData>>('pushNotification', 'getStaticAlertData')
      .pipe(map(rsData));
  }

  /** The reply says what holds from now on. */
  postStaticAlertData(okToPushNotification: boolean): Plan<StaticAlertData> {
    return this.steps
      .given({ okToPushNotification })
      .request(
        (wish) =>
          this.controller.post<ServiceReply<StaticAlertData>>(
            'pushNotification',
            'postStaticAlertData',
            wish,
          ),
        { whereToLook: 'settings' },
      );
  }

  private noteEnrolled(): void {
    this.store.addCustStore('IsDeviceAvailableForPSN', true);
    this.store.addCustStore('IsAllowInboxMessageDisplay', true);
    this.store.addCustStore('PN.isPSNEnrolled', 'true');
    this.store.addCustStore('IsNewUserForPSN', false);
  }

  private keyed(fek: string): Fields {
    const { fekName = 'fek' } = this.manageAlertResponse ?? {};
    return { [fekName]: fek };
  }

  private endsIn(status: PushStatus) {
    const expects = (reply: PushReply) => this.analyzeResponse(reply) === status;
    return { whereToLook: 'settings', expects } as const;
  }

  /** A "success" with an error's code is a no all the same. */
  private change(service: string, form: Fields): Observable<PushReply | null> {
    return this.post(service, form).pipe(
      map((reply) => {
        if (reply?.errorCode && reply.errorCode !== '0000') throw new CallFailure(200, JSON.stringify(reply));
        return reply;
      }),
    );
  }

  private post(service: string, form: Fields): Observable<PushReply | null> {
    return this.controller.postFormData<PushReply>('setuppushnotification', service, form);
  }
}
