import { inject, Injectable } from '@angular/core';
import {
  AsyncSubject,
  catchError,
  defaultIfEmpty,
  map,
  type Observable,
  of,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { during } from '#core/session/during';
import { Road } from '#core/session/road';
import { Steps } from '#core/step-up/steps';
import { type Plan, Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { Activation, type Instance } from './activation';
import type { DigipassEvent } from './digipass-event';
import { holders, PhoneToken } from './phone-token';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** What customers are told of the soft token's errors, by error code. */
    digipassErrorContents: Readonly<Record<string, string | undefined>>;
    /** Why the last set-up has failed, for the summary of the security features. */
    digipassServerError: string;
  }
}

const confirmation = 'setupdigipass/ktro_digipassConfirm';

/** The preliminary call and the customer's typing run side by side; whichever ends last lets it go on. */
interface Registration {
  isCallCompleted?: boolean;
  isPinValidated?: boolean;
  /** What the preliminary call has brought, or why it has failed. */
  prepared?: Instance;
  digipassError?: string;
  /** The unlock code, until it is handed over. */
  pin?: string;
  readonly completion: Submission;
}

/** Registers the soft token in the phone, and sets its clock. */
@Injectable({ providedIn: 'root' })
export class DigipassService {
  private readonly bank = inject(BankService);
  private readonly activation = inject(Activation);
  private readonly phone = inject(BridgeService);
  private readonly token = inject(PhoneToken);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('DigipassService');
  private readonly alerts = new Subject<DigipassEvent>();
  private readonly road = new Road((scope): Registration => ({ completion: new Submission(scope) }));

  readonly digipassAlert: Observable<DigipassEvent> = this.alerts.asObservable();

  /**
   * Starts a registration: the first one, or a new one for who has forgotten the unlock code. One that is still
   * under way ends.
   */
  initiateRegisterCall(): void {
    this.road.end();
    this.store.addCustStore('digipassServerError');
    this.addDigipassErrorJsonInAppStore();
    this.activation
      .begin()
      .pipe(
        tap(() => this.tell('MFAUpdate', 'success')),
        switchMap((begun) => this.activation.prepare(begun)),
        defaultIfEmpty(undefined),
        during(this.road.scope),
      )
      .subscribe({
        next: (prepared) => {
          if (!prepared) return this.tell('registeredPin', 'closed');
          this.registration.isCallCompleted = true;
          this.registration.prepared = prepared;
          if (this.registration.isPinValidated) this.registerUnlockCall();
        },
        error: (error: unknown) => this.FailureCallback(this.explain(error)),
      });
  }

  /** Takes the unlock code that the customer has chosen and confirmed. */
  registerUnlockCode(code: string): void {
    this.registration.isPinValidated = true;
    this.registration.pin = code;
    this.tell('primaryCallCompleted', '', 'false');
    if (this.registration.isCallCompleted) this.registerUnlockCall();
  }

  /** The preliminary call has failed. */
  FailureCallback(message: string): void {
    this.registration.pin = undefined;
    this.registration.digipassError = message;
    this.registration.isCallCompleted = true;
    this.tell('primaryCallCompleted', '', 'true');
    this.moveToConfimationPage(message, 'error');
  }

  /** Tells the outcome, unless the customer is still typing: then it waits for the unlock code. */
  moveToConfimationPage(message: string, status: 'success' | 'error'): void {
    const { isCallCompleted, isPinValidated } = this.registration;
    if (isCallCompleted && isPinValidated) this.tell('registeredPin', status, message);
  }

  /** Hands the unlock code over. After a failed preliminary call there is nothing to register: it tells that failure. */
  registerUnlockCall(): void {
    const { prepared, pin, digipassError = '' } = this.registration;
    this.registration.pin = undefined;
    if (!prepared || !pin) return this.moveToConfimationPage(digipassError, 'error');
    this.registration.completion.send(this.activation.complete(prepared, pin)).subscribe((outcome) => {
      if (outcome.kind === 'refused') return this.moveToConfimationPage(this.explain(outcome.why), 'error');
      if (outcome.kind !== 'done') return this.tell('registeredPin', 'closed');
      this.store.addCustStore('digipass.DpMultiDive', holders.customer);
      this.moveToConfimationPage('', 'success');
    });
  }

  /** The bank first. A token that it may have dropped is of no use in the phone, either. */
  removal(): Plan {
    const forgotten = () => this.token.forget();
    return this.steps.given().form(() => this.bank.step(confirmation, '', { flowType: 'Disable' }), {
      whereToLook: 'settings',
      afterwards: forgotten,
      inDoubt: forgotten,
    });
  }

  /** Sets the token's clock by the bank's, and says whether that has worked. */
  SyncResyncRequest(): Observable<boolean> {
    // Runs at the call, whoever wants to know how it ends.
    const isSet = new AsyncSubject<boolean>();
    this.bank
      .step(confirmation, '', { flowType: 'Resync' })
      .pipe(
        switchMap((reply) => this.phone.performAutoResync(needed(reply.serverTime))),
        tap(() => this.tell('digipassSync', 'success')),
        map(() => true),
        catchError((error: unknown) => {
          this.logger.error('SyncResyncRequest failed', error);
          return of(false);
        }),
      )
      .subscribe(isSet);
    return isSet.asObservable();
  }

  /** Fetches the texts of the soft token's errors, once for each customer. */
  addDigipassErrorJsonInAppStore(): void {
    if (this.store.getCustStore('digipassErrorContents')) return;
    this.bank.step('setupdigipass/ktro_common_noForm', '', {}).subscribe({
      next: ({ content }) => this.store.addCustStore('digipassErrorContents', content),
      error: (error: unknown) => this.logger.error('addDigipassErrorJsonInAppStore()', error),
    });
  }

  private get registration(): Registration {
    return this.road.state;
  }

  private tell(
    serviceName: DigipassEvent['serviceName'],
    serviceStatus: DigipassEvent['serviceStatus'],
    data = '',
  ): void {
    const page = serviceName === 'digipassSync' ? 'regDigipassSync' : 'regDigipass';
    this.alerts.next({ page, serviceName, serviceStatus, data });
  }

  /** What the customer is told of a failed registration; empty when there is nothing special to say. */
  private explain(error: unknown): string {
    this.logger.error('explain()', error);
    if (!(error instanceof CallFailure)) return '';
    return this.store.getCustStore('digipassErrorContents')?.[error.customCode] ?? error.errorMsg;
  }
}
