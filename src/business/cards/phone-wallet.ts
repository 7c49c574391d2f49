import { inject, Injectable } from '@angular/core';
import { catchError, filter, type Observable, of, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { CommonService } from '#core/market/common-service';
import { StepUp } from '#core/step-up/step-up';
import type { Cover } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** What customers do with their cards goes to the bank's newer fraud analysis. */
    isTransmitEnabledForApplePay: boolean;
    /** The phone's wallet takes debit cards. */
    isapplePayDCenabled: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    applepayDC?: { readonly isVqzrtTransmit?: boolean };
  }
}

const event = { eventType: 'ACTIVATE_CARD', userDefinedEventType: 'WJQ_CARD_APPLEPAY' };

interface WalletCard {
  readonly cardName: string;
  readonly lastFourDigits: string;
}

/** The wallet with which the phone pays in shops. */
@Injectable({ providedIn: 'root' })
export class PhoneWallet {
  private readonly bank = inject(BankService);
  private readonly bridge = inject(BridgeService);
  private readonly stepUp = inject(StepUp);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  /** Debit cards are to be offered to it: the market and the phone both allow that. */
  takesDebitCards(): Observable<boolean> {
    if (!this.common.getFeatureRuleByKey('isapplePayDCenabled')) return of(false);
    // Nor are they where the phone can't say.
    return this.bridge.isAppleWalletDcEnabledInStaticRule().pipe(catchError(() => of(false)));
  }

  /** Whether it holds a card with these last digits. Fails where the phone has no wallet. */
  has(lastFourDigits: string): Observable<boolean> {
    return this.bridge.isCardInWallet(lastFourDigits);
  }

  /**
   * The bank looks for signs of fraud and checks the wallet's code before the phone takes the card; `cover` shows that
   * wait. No answer: the customer has closed the step-up. False: he has refused on the phone's own sheet.
   */
  add(card: WalletCard, screen: string, cover: Cover): Observable<boolean> {
    return this.stepUp.begin({ group: 'authentication', screen }).pipe(
      filter(Boolean),
      switchMap(() => cover(this.analyse().pipe(switchMap(() => this.checkCode(card))))),
      switchMap(() => this.bridge.addCardToWallet(card)),
    );
  }

  private analyse() {
    const { functionsEligible } = this.store.getGlobalConfig().getLumoraRules();
    const isTransmitted =
      functionsEligible?.applepayDC?.isVqzrtTransmit === true ||
      this.common.getFeatureRuleByKey('isTransmitEnabledForApplePay');
    return isTransmitted
      ? this.bank.call('fraudAnalysis/transmit', { body: event })
      : this.bank.call('fraudAnalysis/inquire', { body: { FraudAnalysisInquiryRequest: event } });
  }

  private checkCode({ lastFourDigits }: WalletCard) {
    return this.bridge
      .getWalletCode(lastFourDigits)
      .pipe(
        switchMap((rqParam) => this.bank.step('applepayDCOtpValidation/ktro_common_noForm', '', { rqParam })),
      );
  }
}
