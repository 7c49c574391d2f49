import { type Day, showDay } from '#base/days';
import { showAmount, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import { CallFailure } from '#core/calls/failure';
import { leftAlone, type Quoted, shownIn } from '#business/live-quote';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { currencyNamed } from '../shared/currency-names';
import type { ExchangeQuote, PairRate, ToldPrice } from './records';
import { currencyText, refusalText } from './texts';
import { rateDecimals } from './trades';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly foreignExchange?: {
      /** What orders and alerts are stands above them. */
      readonly showViewOrderPageInfoHeader?: boolean;
      readonly showViewAlertPageInfoHeader?: boolean;
      readonly showViewAlertTab?: boolean;
      /** The market's words for the bank's no have this before its code. */
      readonly errMsgContentIdPrefix?: string;
    };
  }
}

/** How the pages on currencies name them, and what they cost. */
export abstract class CurrencyProvider extends LumoraProviderBase {
  protected readonly words = this.texts(currencyText);
  protected readonly money = this.appUtils.formatCurrencyHelper;
  private readonly refusals = this.texts(refusalText);

  protected nameOf = (code: string): string => currencyNamed(code, this.commonService.getCurrentLocale());

  /** The code, and the name if it has one. */
  protected label(code: string): string {
    const name = this.nameOf(code);
    return joined(' ', code, name !== code && name);
  }

  protected options(codes: readonly string[], chosen?: string) {
    return codes.map((code) => ({
      title: code,
      note: this.nameOf(code),
      payload: code,
      ...(chosen !== undefined && { isChosen: code === chosen }),
    }));
  }

  /** "05 Mar 2027", whatever the language. */
  protected dateOf = (day: Day | undefined): string => showDay(day, 'DD MMM YYYY');

  protected refusal(why: CallFailure) {
    const { errMsgContentIdPrefix: prefix = 'Txt_GwEfx_Error_' } = this.lumoraRules.foreignExchange ?? {};
    const own: unknown = Reflect.get(this.refusals, prefix + why.customCode);
    return refused(why, { [`Err_${why.customCode}`]: own }, this.words.Txt_Failed);
  }

  protected priceOf = ({ priceCurrencyCode, price }: Omit<ToldPrice, 'unitCurrencyCode'>): string =>
    withCurrency(priceCurrencyCode, showAmount(price, this.appUtils.format, rateDecimals));

  protected rateOf = (price: ToldPrice): string =>
    fillIn(this.words.Txt_Rate, { unit: price.unitCurrencyCode, price: this.priceOf(price) });

  /** Beside the rate, for how long it stands, or why there is none. Only for an amount does the bank keep to it. */
  protected rateLine(quoted: Quoted<PairRate>) {
    const rate = shownIn(quoted);
    return { title: rate && this.rateOf(rate), descValue: this.standOf(quoted) };
  }

  private standOf(quoted: Quoted<PairRate>): string {
    const { Txt_RateHeld, Txt_RateNext } = this.words;
    if (quoted.kind === 'held') {
      const { isPromised = false }: Partial<ExchangeQuote> = quoted.quote;
      return fillIn(isPromised ? Txt_RateHeld : Txt_RateNext, { seconds: quoted.secondsLeft });
    }
    if (quoted.kind !== 'failed') return this.words.Txt_RateWaiting;
    if (isTooLittle(quoted)) return this.words.Txt_TooLittle;
    return quoted.why === leftAlone ? this.words.Txt_RateOver : this.words.Txt_RateFailed;
  }
}

/** Asked again for the same amount, the bank would say the same. */
const isTooLittle = ({ why }: { readonly why: unknown }): boolean =>
  why instanceof CallFailure && why.customCode === 'TOO_LITTLE';

/** The customer can ask for another one. */
export const lacksRate = (quoted: Quoted<PairRate>): boolean =>
  quoted.kind === 'failed' && !isTooLittle(quoted);
