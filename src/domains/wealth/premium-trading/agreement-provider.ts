/*
 * Decides whether a client still has to read agreements, shows their texts and sends his consent.
 * What he has to read and when he agreed lie in the state of PremiumAgreements, while
 * PremiumClient keeps the fact that he has agreed. initWatchlists fills that state first;
 * acceptOnlineTrading then either leads on to the market data or calls agree, which sends one
 * consent for both. Only its success sets agreedAt, from which the confirmation takes its date and
 * time.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import { getDateString, now } from '#base/dates';
import { zoneAt } from '../shared/consent-time';
import { PremiumAgreements } from './agreements';
import { PremiumClient } from './client';
import { PremiumProvider } from './premium-provider';
import { PremiumTrades } from './premium-trades';
import { agreementText, consentGivenText, marketDataText } from './texts';

/** Premium clients read the agreements, and agree to them. */
export class TqnAgreementFdm extends PremiumProvider {
  private readonly trades = inject(PremiumTrades);
  private readonly client = inject(PremiumClient);
  private readonly road = inject(PremiumAgreements);
  private readonly agreement = this.texts(agreementText);
  private readonly marketData = this.texts(marketDataText);
  private readonly given = this.texts(consentGivenText);

  /** Watchlists show the exchanges' prices, too. */
  initWatchlists() {
    if (!this.client.isAtHome || !this.rule('isPhase1DWatchlistFeature')) return of('notReleased' as const);
    // Set ahead of the check, because goOn reads it after the consent; without it he would be led
    // to an order.
    this.road.set({ isForWatchlists: true });
    return this.ask(this.road.checkTradeConsentStatusWESL());
  }

  isAgreeing = () => this.road.has('agreements');

  onlineTradingAgreement = () => this.paragraphs(this.agreement.Paragraphs);
  marketDataAgreement = () => this.paragraphs(this.marketData.Paragraphs);

  private paragraphs = (texts: readonly string[]) => texts.map((textValue) => ({ textValue }));

  /** He reads the second agreement next, where he has not agreed to it yet. */
  acceptOnlineTrading() {
    // Needs the agreements that the check has stored. With marketData false he gets the outcome
    // 'marketData' and nothing is sent yet; with true his consent goes out at once.
    if (!this.road.need('agreements').marketData) return of('marketData' as const);
    return this.agree();
  }

  openNyseAgreement(): void {
    this.openPdf({
      docTitle: this.marketData.Lbl_NYSESubsriberAgreement_text,
      docUrl: this.marketData.Url_NYSESubscriberAgreement,
    });
  }

  openNasdaqAgreement(): void {
    this.openPdf({
      docTitle: this.marketData.Lbl_NASDAQSubsriberAgreement_text,
      docUrl: this.marketData.Url_NASDAQSubscriberAgreement,
    });
  }

  agree() {
    return this.send(this.trades.updateConsentStatusWESL(), {
      once: this.road.state.agreeing,
      // The client's flag and mustRenew belong together: checkTradeConsentStatusWESL answers
      // 'ready' without reading the bank's status only if he has agreed and needs no renewal. Were
      // mustRenew left true, he would be asked again.
      ok: () => {
        this.client.agree();
        this.road.set({ agreedAt: now(), mustRenew: false });
        return 'agreed';
      },
      failed: (why) => this.fail(why),
    });
  }

  hasAgreed = () => this.road.has('agreedAt');
  goOn = () => (this.road.state.isForWatchlists ? 'watchlists' : 'order');

  getTradeUpdateConsentContent = () => {
    const time = this.road.need('agreedAt');
    return [
      this.given.Txt_ConsentSuccess_Desc,
      getDateString(time, 'DD MMM YYYY'),
      getDateString(time, 'HH:mm:ss'),
      zoneAt(time),
    ].join(' ');
  };
}
