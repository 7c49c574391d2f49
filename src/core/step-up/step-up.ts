import { inject, Injectable } from '@angular/core';
import { delay, map, Observable, of, type Subscriber, type Subscription, switchMap, timer } from 'rxjs';
import { isSame } from '#base/same';
import { session } from '#base/session';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { CallFailure, isRefusal } from '#core/calls/failure';
import { ErrorNotices } from '#core/market/error-notices';
import { during } from '#core/session/during';
import { Lasts } from '#core/session/lasts';
import { holders, PhoneToken } from '#core/soft-token/phone-token';
import { AppStore } from '#core/stores/app-store';
import { type Challenge, challengeIn, type CodeWay } from './challenge';
import { MessageCode } from './message-code';
import { type Notification, NotificationService } from './notification-service';
import { notifications } from './notifications';
import { pause } from './pause';
import { Proofs } from './proofs';

/** A service group and a screen or operation: the bank has a rule for the pair. */
interface ProtectedOperation {
  readonly group: string;
  readonly screen: string;
  /** The kind of payment, where the rule depends on it. */
  readonly transactionKind?: string;
}

interface Asker {
  readonly caller: Subscriber<boolean>;
  readonly operation: ProtectedOperation;
  /** Its page says itself what has become of it after too many wrong codes. */
  readonly hearsOfLoss: boolean;
}

/** What an open challenge has to tell the customer. */
type StepUpNews = 'refused' | 'sentAgain' | 'notSent';

/** Milliseconds for which the sheet stays after the keypad's "back". */
const farewell = 1000;

/** The bank doesn't let the customer prove who he is, and has been sent nothing else. */
export class StepUpDenied extends CallFailure {}

/** Too many codes were wrong, or the bank has nothing pending any longer. */
const challengeOver = 'CHALLENGE_OVER';

/**
 * The one challenge that is pending. It begins with the question to the bank and ends once: passed, refused by
 * the bank, or left by the customer. With the session it goes without a word. The sheets draw it as it
 * stands here.
 */
@Injectable({ providedIn: 'root' })
export class StepUp {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly bus = inject(NotificationService);
  private readonly phone = inject(BridgeService);
  private readonly message = inject(MessageCode);
  private readonly notices = inject(ErrorNotices);
  private readonly token = inject(PhoneToken);
  @Lasts('session') private asker?: Asker = undefined;
  /** What was asked for last: the sheet still says so on its way out. */
  @Lasts('session') private operation?: ProtectedOperation = undefined;
  /** Waits while the customer gets a new unlock code, which takes a challenge of its own. */
  @Lasts('session') private aside?: Asker = undefined;
  /** What is under way. It stops with the challenge, so that an answer that comes later changes nothing. */
  @Lasts('session') private work?: Subscription = undefined;

  /** Nothing while none shows: before the bank has said what it wants, and after the end. */
  @Lasts('session') challenge?: Challenge = undefined;
  /** A code is on its way, or the customer is: the sheet takes no input. */
  @Lasts('session') isBusy = false;
  /** What the customer has typed so far. */
  @Lasts('session') entry = '';
  @Lasts('session') news?: StepUpNews = undefined;
  /** The bank may have taken a code without our hearing of it. Then it has nothing pending any longer. */
  @Lasts('session') private isInDoubt = false;

  constructor() {
    inject(Proofs).left.subscribe(() => this.leave());
  }

  /** Which operation the customer proves himself for, as the bank knows it. */
  get screen(): string {
    return this.operation?.screen ?? '';
  }

  get group(): string {
    return this.operation?.group ?? '';
  }

  /** He answers a challenge, or gets a new unlock code for it. Nothing may cover the page meanwhile. */
  get isWithCustomer(): boolean {
    return Boolean(this.challenge ?? this.aside);
  }

  /**
   * True: passed, or the bank wants nothing. False: the customer has left, or has been told that his codes were
   * wrong once too often. Fails when the bank refuses or can't be asked. A challenge that is still pending gives way to
   * one for something else, and one that nobody waits for any longer ends: both as if the customer had left.
   *
   * @param hearsOfLoss: after too many wrong codes it fails, too, and the customer is not told by the way.
   */
  begin(operation: ProtectedOperation, hearsOfLoss = false): Observable<boolean> {
    return new Observable((caller) => {
      const asker = { caller, operation, hearsOfLoss };
      if (!this.takeOver(asker)) {
        this.leave();
        this.ask(asker);
      }
      return () => {
        if (this.aside?.caller === caller) this.aside = undefined;
        if (this.asker?.caller === caller) this.leave();
      };
    });
  }

  /** Goes on once the customer has proved who he is. Who leaves that stays where he is, and a refusal is told. */
  afterProof(screen: string, goOn: () => void): void {
    this.begin({ group: 'authentication', screen }).subscribe({
      next: (isPassed) => {
        if (isPassed) goOn();
      },
      error: (failure: CallFailure) => this.notices.notifyError(failure),
    });
  }

  /** The second of two quick taps: the bank has been asked, and sends one code. False: the new one needs its own. */
  private takeOver({ caller, operation }: Asker): boolean {
    const { asker: before } = this;
    if (!before || this.isBusy || !isSame(operation, before.operation)) return false;
    this.asker = { ...before, caller };
    tell(before.caller, false);
    return true;
  }

  /** The pending challenge makes room for another. Its caller waits on until `takeUp`. */
  putAside(): void {
    if (!this.asker) return;
    this.aside = this.asker;
    this.asker = undefined;
    this.work?.unsubscribe();
    this.show(undefined);
  }

  /** The bank, which keeps one challenge only, is asked anew; or the customer has left this one, too. */
  takeUp(isWanted: boolean): void {
    const { aside } = this;
    if (!aside) return;
    this.aside = undefined;
    this.leave();
    if (isWanted) return this.ask(aside);
    this.asker = aside;
    this.leave();
  }

  type(entry: string): void {
    this.entry = entry;
    this.news = undefined;
  }

  /** Sends a code, or an empty one to confirm. Until the bank has answered, no other is taken. */
  answer(code: Observable<string>, option?: string): void {
    const reply = code.pipe(
      delay(pause),
      switchMap((text) => {
        const body = { id: this.challenge?.id ?? '', code: text, option };
        return this.bank.call('interdiction/answer', { body });
      }),
    );
    this.wait(reply, () => this.pass(), 'refused');
  }

  /** Lets the customer get the code in another way, or a new one in the same. */
  change(way: CodeWay): void {
    this.wait(
      this.changed(this.challenge?.id ?? '', way),
      (challenge) => {
        const isAgain = challenge?.type === this.challenge?.type;
        this.take(challenge);
        if (isAgain) this.news = 'sentAgain';
      },
      'notSent',
    );
  }

  private changed(id: string, way: CodeWay): Observable<Challenge | undefined> {
    return this.bank.call('interdiction/change', { body: { id, way } }).pipe(map(challengeIn));
  }

  /** In a phone without his soft token the customer begins with the code by message, where the bank takes that, too. */
  private inReach(challenge: Challenge | undefined): Observable<Challenge | undefined> {
    if (challenge?.type !== 'DIGIPASS' || !challenge.alternatives.includes('OTP')) return of(challenge);
    return this.token
      .findHolder()
      .pipe(
        switchMap((holder) =>
          holder === holders.customer ? of(challenge) : this.changed(challenge.id, 'OTP'),
        ),
      );
  }

  /** The customer goes: whatever has not been sent yet never is. */
  leave(): void {
    this.end(notifications.mfaClosed, (caller) => tell(caller, false));
  }

  /** The customer goes by the keypad, where the sheet goes a little later. */
  leaveSoon(): void {
    this.work?.unsubscribe();
    this.isBusy = true;
    this.work = timer(farewell)
      .pipe(during(session.scope))
      .subscribe(() => this.leave());
  }

  private ask(asker: Asker, news?: StepUpNews): void {
    this.asker = asker;
    this.operation = asker.operation;
    this.work = this.bank
      .call('interdiction/start', { body: this.operation })
      .pipe(
        map(challengeIn),
        switchMap((challenge) => this.inReach(challenge)),
      )
      .subscribe({
        next: (challenge) => {
          this.take(challenge);
          if (challenge?.type === 'OTP') this.news = news;
        },
        error: (error) => this.fail(error),
      });
  }

  private wait<Answer>(
    answer: Observable<Answer>,
    next: (answer: Answer) => void,
    trouble: StepUpNews,
  ): void {
    if (!this.challenge || this.isBusy) return;
    this.isBusy = true;
    this.news = undefined;
    this.work = answer.pipe(during(session.scope)).subscribe({
      next,
      error: (error: unknown) => {
        const refusal = isRefusal(error) ? error : undefined;
        if (refusal?.customCode === challengeOver) {
          if (this.isInDoubt && this.asker) return this.ask(this.asker, 'sentAgain');
          return this.asker?.hearsOfLoss ? this.fail(error) : this.lose();
        }
        // There is nobody left to try.
        if (refusal?.status === 401) return this.fail(error);
        // The phone refuses a wrong unlock code by itself, before the bank hears of anything.
        this.isInDoubt = error instanceof CallFailure && !refusal;
        this.isBusy = false;
        this.type('');
        // Who hears that a good code is wrong asks for another one.
        this.news = this.isInDoubt ? 'notSent' : trouble;
      },
    });
  }

  private take(challenge: Challenge | undefined): void {
    if (!challenge) return this.pass();
    this.show(challenge);
    this.bus.notify(notifications.mfaStarted);
    if (challenge.type === 'HRT') this.bus.notify(notifications.hrtWaits);
  }

  private show(challenge: Challenge | undefined): void {
    this.challenge = challenge;
    if (challenge?.type === 'OTP') this.message.expect();
    else this.message.forget();
    this.isInDoubt = false;
    this.isBusy = false;
    this.type('');
  }

  private pass(): void {
    if (this.challenge?.type === 'OTP') {
      this.store.addCustStore('isSessionOTPAvailable', true);
      this.phone.sessionInterdictionDone();
    }
    if (this.challenge?.type === 'HRT') {
      this.bus.notify(notifications.hrtCompleted);
      this.phone.hrtDone();
    }
    this.end(notifications.mfaPassed, (caller) => tell(caller, true));
  }

  /** No further code can pass. The customer reads why, before a page that he has not come into leads him back. */
  private lose(): void {
    this.notices.notifyError({ about: 'Codes' });
    this.end(notifications.mfaFailed, (caller) => tell(caller, false));
  }

  private fail(error: unknown): void {
    const why = isRefusal(error) ? new StepUpDenied(error.status, error.body, error) : error;
    this.end(notifications.mfaFailed, (caller) => caller.error(why));
  }

  private end(news: Notification, tellCaller: (caller: Subscriber<boolean>) => void): void {
    const { asker } = this;
    if (!asker) return;
    this.asker = undefined;
    this.work?.unsubscribe();
    this.show(undefined);
    this.bus.notify(news);
    tellCaller(asker.caller);
  }
}

function tell(caller: Subscriber<boolean>, isPassed: boolean): void {
  caller.next(isPassed);
  caller.complete();
}
