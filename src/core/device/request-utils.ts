import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { SessionService } from '#core/session/session-service';
import { AppStore } from '#core/stores/app-store';
import { type DeviceParameters, PHONE } from './phone';

/** "isThin": the phone was not asked. */
type DeviceAttributes = DeviceParameters | 'isThin';

/** Tells the bank from which phone and which session a request comes, where it wants to know. */
@Injectable({ providedIn: 'root' })
export class RequestUtils {
  private readonly store = inject(AppStore);
  private readonly session = inject(SessionService);
  private readonly phone = inject(PHONE);

  /** For applications, which the bank checks for fraud: the phone's profile is ready before its attributes go. */
  devicePrint(): Observable<string> {
    return this.getCommonAttrObservable().pipe(
      catchError(() => of('isThin' as const)),
      map((attributes) => this.encodeObjectDeviceParams(attributes)),
    );
  }

  private getCommonAttrObservable(): Observable<DeviceAttributes> {
    const { phone } = this;
    const { getIsThick, getIsTMXapplicable } = this.store.getGlobalConfig();
    if (!phone || !getIsThick()) return of('isThin');
    const profiled = getIsTMXapplicable() ? phone.getTMXSessionID() : of(undefined);
    return profiled.pipe(switchMap(() => phone.getCommonAttrObservable()));
  }

  /** Adds the phone's attributes to a form, and gives it back. */
  prepareCommonDeviceAttr(attributes: DeviceAttributes, form: URLSearchParams): URLSearchParams {
    const fields = attributes === 'isThin' ? { isThin: true } : attributes;
    for (const [name, value] of Object.entries(fields)) form.set(name, String(value));
    return form;
  }

  /** Adds what is to know of the session. */
  appendExtraParameters(form: URLSearchParams): URLSearchParams {
    form.set('isHRTLogin', String(this.session.isTouchIdCustomer));
    form.set('sessionInterdictionDone', String(this.store.isSessionOTPAvailable()));
    return form;
  }

  /** Both as one text, for requests that are no forms. */
  encodeObjectDeviceParams(attributes: DeviceAttributes): string {
    const form = this.prepareCommonDeviceAttr(attributes, new URLSearchParams());
    return this.appendExtraParameters(form).toString();
  }
}
