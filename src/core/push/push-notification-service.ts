import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, switchMap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { type FormReply, rsData, type ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { DeviceService } from '#core/device/device-service';
import { Lasts } from '#core/session/lasts';
import { StepUp } from '#core/step-up/step-up';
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
  private readonly stepUp = inject(StepUp);
  private readonly store = inject(AppStore);
  private readonly device = inject(DeviceService);

  /** The reply with which the push settings open. */
  @Lasts('session') manageAlertResponse?: PushReply = undefined;

  /**
   * Asks for a one-time code, then has the phone get push messages. Completes without a reply when the customer
   * leaves the challenge.
   */
  setupOTP(flow: 'settingsFlow' | 'onBoardFlow'): Observable<PushReply | null> {
    return this.stepUp.begin({ group: 'authentication', screen: 'PNSettings_050' }).pipe(
      filter((isPassed) => isPassed),
      switchMap(() => this.enrol({ flow })),
    );
  }

  enableNotification(): Observable<PushReply | null> {
    return this.enrol({});
  }

  /** The key comes from `manageAlertResponse`, as does its field's name. */
  disableNotification(fek: string): Observable<PushReply | null> {
    const { fekName = 'fek' } = this.manageAlertResponse ?? {};
    return this.post('disable', { [fekName]: fek });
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

  /** Delivers what holds from now on. */
  postStaticAlertData(okToPushNotification: boolean): Observable<StaticAlertData> {
    return this.controller
      .post<ServiceReply<StaticAlertData>>('pushNotification', 'postStaticAlertData', {
        okToPushNotification,
      })
      .pipe(map(rsData));
  }

  private enrol(fields: Fields): Observable<PushReply | null> {
    return this.post('enable', {
      ...fields,
      deviceToken: this.store.getCustStore('PN.DeviceToken'),
      deviceType: this.device.getDeviceInfo().deviceType,
    });
  }

  private post(service: string, form: Fields): Observable<PushReply | null> {
    return this.controller.postFormData<PushReply>('setuppushnotification', service, form);
  }
}
