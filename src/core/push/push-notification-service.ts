import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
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

interface AlertGroup {
  readonly alertInfo: readonly Alert[];
}

export interface Alert {
  readonly id: string;
  readonly isSubscribed: boolean;
  /** The alert comes for amounts from `defaultAmount` only. */
  readonly isAmountApplicable: boolean;
  readonly defaultAmount?: string;
}

/** Whether the customer wants to hear of the bank's offers, too. */
interface StaticAlertData {
  readonly okToPushNotification: boolean;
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

  /** Asks for a one-time code, then has the phone get push messages. */
  setupOTP(flow?: 'settingsFlow' | 'onBoardFlow'): Plan<PushReply> {
    const deviceToken = this.store.getCustStore('PN.DeviceToken');
    return this.steps
      .given({ flow, deviceToken, deviceType: this.device.getDeviceInfo().deviceType })
      .stepUp('PNSettings_050')
      .form((form) => this.post('enable', form), this.endsIn('PN_ENABLED'));
  }

  /** The same outside any flow. */
  enableNotification(): Plan<PushReply> {
    return this.setupOTP();
  }

  /** The key comes from `manageAlertResponse`, as does its field's name. */
  disableNotification(fek: string): Plan<PushReply> {
    const { fekName = 'fek' } = this.manageAlertResponse ?? {};
    return this.steps
      .given({ [fekName]: fek })
      .form((form) => this.post('disable', form), this.endsIn('PN_DISABLED'));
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

  private endsIn(status: PushStatus) {
    const expects = (reply: PushReply) => this.analyzeResponse(reply) === status;
    return { whereToLook: 'settings', expects } as const;
  }

  private post(service: string, form: Fields): Observable<PushReply | null> {
    return this.controller.postFormData<PushReply>('setuppushnotification', service, form);
  }
}
