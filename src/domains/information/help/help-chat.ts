import { isSet } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { LoggerService } from '#core/analytics/loggers';
import { Lasts } from '#core/session/lasts';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** The customer has accepted the terms of the chat. */
    'chatWithUs-tncAcceptance': boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    talvaneChatWithUs?: {
      /** The terms of the chat must be accepted first. */
      readonly talvaneChatTncEligible?: boolean;
    };
  }
}

/**
 * The two chats with the bank: on the phone, and in the legacy pages. They begin with a step-up, once in a session;
 * the streams tell whether the customer has got to the chat.
 */
@Injectable({ providedIn: 'root' })
export class HelpChat {
  private readonly stepUp = inject(StepUp);
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly bridge = inject(BridgeService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly app = inject(AppService);
  private readonly common = inject(CommonService);
  private readonly utils = inject(AppUtils);
  private readonly logger = inject(LoggerService).prettyLogger('HelpChat');
  @Lasts('session') private isProven = false;

  /** The chat is the phone's, as are the ratings of its store. */
  get isOnPhone(): boolean {
    return !this.common.appSource.endsWith('_BROWSER');
  }

  /** The legacy page that holds the chat. Nothing where the market has none, or the web view. */
  get echat(): string | undefined {
    return this.ktHelper.hasLegacyPages ? this.store.getGlobalConfig().coToggleConst['echat'] : undefined;
  }

  get isOffered(): boolean {
    return this.isOnPhone || this.echat !== undefined;
  }

  get needsTerms(): boolean {
    const { talvaneChatWithUs } = this.store.getGlobalConfig().functionsEligible;
    return (
      Boolean(talvaneChatWithUs?.talvaneChatTncEligible) &&
      !this.store.getCustStore('chatWithUs-tncAcceptance')
    );
  }

  acceptTerms(): void {
    this.store.addCustStore('chatWithUs-tncAcceptance', true);
  }

  /** With whoever looks after the customer, or else with the bank's service. Answers once he has left the chat. */
  callSessionLevelMFA(): Observable<boolean> {
    return this.open(() =>
      this.bank.call('liveChat/begin').pipe(
        switchMap(({ token, talvaneSupported }) => {
          const { countryCode } = this.common;
          const request = { token: needed(token), countryCode, locale: this.common.getCurrentLocale() };
          return isSet(talvaneSupported)
            ? this.bridge.openTalvaneWithTokenAndCallBack(request)
            : this.bridge.showChatBotWithTokenAndCallBack(request);
        }),
      ),
    );
  }

  navigateToKT(key: string): Observable<boolean> {
    return this.open(() => {
      this.app.openLegacyPage(key);
      return of(undefined);
    });
  }

  private open(chat: () => Observable<unknown>): Observable<boolean> {
    return this.prove().pipe(
      switchMap((isPassed) => (isPassed ? chat().pipe(map(() => true)) : of(false))),
      catchError((error: unknown) => {
        this.logger.error('open()', error);
        this.utils.notifyError(error instanceof CallFailure ? error : {});
        return of(false);
      }),
    );
  }

  private prove(): Observable<boolean> {
    if (this.isProven) return of(true);
    return this.stepUp
      .begin({ group: 'authentication', screen: 'eChatHelpSupport' })
      .pipe(tap((isPassed) => (this.isProven = isPassed)));
  }
}
