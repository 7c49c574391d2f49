import { inject } from '@angular/core';
import { showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { DeviceService } from '#core/device/device-service';
import type { Tap } from '#lumora/providers/calls';
import { CurrencyProvider } from './currency-provider';
import { CurrencyTrades } from './currency-trades';
import type { RateEnquiry, RateList } from './records';
import { enquiryText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** On Android, the way back from the rates leads to the phone's own menu for investors. */
    enable_ktref_fxrates_back_handle: boolean;
    /** Where customers go on from the list of rates: to more of them in the browser, else to an exchange. */
    'ktrefresh-fxrates': { readonly isenabled?: boolean; readonly makeConversion?: boolean };
  }
}

interface Road {
  readonly enquiry: RateEnquiry;
  readonly list?: RateList;
  /** Why there is no other one, in the bank's words. */
  readonly error?: string;
}

/** All exchange rates of the bank, in a currency and for a kind of exchange that the customer chooses. */
export class FxRatesFdm extends CurrencyProvider {
  private readonly trades = inject(CurrencyTrades);
  private readonly device = inject(DeviceService);
  private readonly text = this.texts(enquiryText);
  private readonly road = this.pageRoad((): Road => ({
    enquiry: { baseCurrency: this.appUtils.getLocalCurrency() },
  }));

  begin() {
    this.road.begin();
    return this.ask(this.road.state.enquiry, 'shown');
  }

  /** The list stands until the next one is there. */
  private ask<const Shown extends string>(enquiry: RateEnquiry, shown: Shown) {
    return this.load(this.trades.getRates(enquiry), {
      ok: (list) => {
        this.road.set({ enquiry, list });
        return shown;
      },
      failed: ({ errorMsg: error }) => {
        this.road.set({ error });
        return 'refused';
      },
    });
  }

  errorText = () => this.road.state.error || this.text.Lbl_fxRate_error_service;

  isOpen = () => this.road.has('list');

  baseCurrency = () => this.road.live(({ enquiry }) => ({ chosen: enquiry.baseCurrency }));
  instrument = () => this.road.live(({ enquiry, list }) => ({ chosen: this.kindIn(enquiry, list) }));

  rates = () =>
    this.road.live(({ list }) =>
      list?.rates.map(({ currencyCode, buyRate, sellRate }) => ({
        title: this.label(currencyCode),
        note: fillIn(this.text.Txt_Rate, {
          buy: showAmount(buyRate, this.appUtils.format),
          sell: showAmount(sellRate, this.appUtils.format),
        }),
      })),
    );

  baseOptions = () => {
    const { enquiry, list } = this.road.state;
    const codes = [enquiry.baseCurrency, ...(list?.rates ?? []).map(({ currencyCode }) => currencyCode)];
    return this.options(codes.sort(), enquiry.baseCurrency);
  };

  getInstrumentList = () => {
    const { enquiry, list } = this.road.state;
    return list?.instruments.map((title) => ({
      title,
      payload: title,
      isChosen: title === this.kindIn(enquiry, list),
    }));
  };

  /** His own choice holds over what the bank says of its reply. */
  private kindIn = ({ instrumentType }: RateEnquiry, list?: RateList) =>
    instrumentType ?? list?.selectedInstType;

  onSelectBaseCurrency = ({ payload: baseCurrency }: Tap<string>) =>
    this.ask({ ...this.road.state.enquiry, baseCurrency }, 'selectcurrency');

  chooseInstrument = ({ payload: instrumentType }: Tap<string>) =>
    this.ask({ ...this.road.state.enquiry, instrumentType }, 'shown');

  private get next() {
    return this.rule('ktrefresh-fxrates') || {};
  }

  leadsToBrowser = (): boolean => this.next.isenabled === true;
  leadsToExchange = (): boolean => !this.leadsToBrowser() && this.next.makeConversion === true;

  backButtonClickedToNativePageFXRates() {
    const isAndroid = this.device.getDeviceInfo().device === 'android';
    return isAndroid && this.rule('enable_ktref_fxrates_back_handle') ? 'InvestmentMenu' : 'success';
  }

  openMoreRates(): void {
    this.commonService.openInBrowser(this.text.FX_URL_To_Open);
  }
}
