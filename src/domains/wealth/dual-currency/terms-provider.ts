/*
 * Feeds the screens for tenor, offered rate and own terms from the state in DealRoad, and writes
 * the customer's taps back there. On the sheets a tap only ticks an option, and a separate apply
 * step copies the tick into the deal. Own terms sit in a single `own` record, checked against the
 * limits of the current tenor's rates, so a new tenor means checking them again. When the road has
 * an own wish, its rate is fetched after a pause in typing and stored in the road too.
 */
import { inject } from '@angular/core';
import { distinctUntilChanged, map, of, startWith, switchMap, tap, timer } from 'rxjs';
import { decimalsOf } from '#base/money';
import { isSame } from '#base/same';
import { fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { BellquayProvider } from './provider-base';
import type { OfferedRate, TenorCode } from './records';
import { DealRoad } from './road';
import { isWithin, offeredTenor, type OwnField, ratesFor, strikeAndDistanceLimit } from './rules';
import * as tags from './tags';
import { appText, formText, setUpText } from './texts';

/** The two ways to an interest rate, which the market's list has as numbers. */
const methods = { offered: '1', own: '2' } as const;

/** The customer may still be typing. */
const pause = 400;

/** For how long a deposit is to be, and for how much interest: at a rate on offer, or on terms of his own. */
export class BellquayTermsFdm extends BellquayProvider {
  private readonly road = inject(DealRoad);
  private readonly text = this.texts(setUpText);
  private readonly appWords = this.texts(appText);
  private readonly formWords = this.texts(formText);

  tenorView = () => this.road.live(({ tenor }) => ({ chosen: this.tenorName(tenor) }));

  tenorOptions = () =>
    this.road.live(({ rates, ticked }) =>
      rates?.tenors.map(({ tenorCode: payload }) => ({
        title: this.tenorName(payload),
        isChosen: payload === ticked?.tenor,
        payload,
      })),
    );

  tickTenor = ({ payload: tenor }: Tap<TenorCode>): void => this.road.tick({ tenor });

  /** Each has rates of its own, and other limits for what the customer has filled in himself. */
  chooseTenor(): void {
    // With nothing ticked, the tenor stays as it was. Applying the same tenor ends here, so the
    // chosen offer and the customer's own figures survive.
    const { tenor: before, ticked, own } = this.road.state;
    const tenor = ticked?.tenor ?? before;
    if (tenor === before) return;
    // The offer goes because it came from the old tenor's rates. The new tenor has to be stored
    // before the next step, since enterOwn reads it from the road to find the limits.
    this.road.change({ tenor, offer: undefined });
    if (own) this.enterOwn(own.field, own.typed);
    // Entering the figure again has built a record without `hasLeft`. Marking it as left makes a
    // figure that no longer fits show its error at once, though the customer hasn't touched the
    // field.
    this.leaveOwn();
  }

  getEbqSetUpRatePriceTitle = () =>
    this.isInApp ? this.appWords.Txt_eBQ_select_rate_and_price : this.formWords.Txt_Select_Your_Settings;

  methodChoices = () =>
    this.road.live(({ method }) =>
      this.appWords.List_BQ_Rate.map(({ value, name }) => ({
        name,
        value: String(value),
        checked: String(value) === methods[method],
      })),
    );

  /** Each way begins empty, and with the shortest time. */
  changeInvestmentMethod({ payload: { clickedItem } }: Tap<Selection>): void {
    // Anything but "2" counts as the offered way. Tapping the way already in use returns below,
    // before the offer and the typed figures are emptied.
    const method = clickedItem === methods.own ? 'own' : 'offered';
    const { method: before, rates } = this.road.state;
    if (method === before) return;
    this.road.change({ method, tenor: offeredTenor(rates, 'WEEK_1'), offer: undefined, own: undefined });
  }

  /**
   * Until the rates are there, neither way shows, whichever is chosen.
   */
  takesOffer = () => this.road.live(({ rates, method }) => rates !== undefined && method === 'offered');
  takesOwn = () => this.road.live(({ rates, method }) => rates !== undefined && method === 'own');

  offerView = () => this.road.live(({ offer }) => ({ chosen: offer && this.interestText(offer) }));

  /**
   * The ticked offer is recognised by identity, not by its figures. It must be the very object
   * that ratesFor gives, as it is when it comes from tickOffer; a copy with equal figures would
   * show as not chosen.
   */
  offerOptions = () =>
    this.road.live(({ rates, tenor, ticked }) =>
      ratesFor(rates, tenor).map((payload) => {
        const { strikePrice, foreignExchangeChangePercentage } = payload.currencyOptionDetails;
        const distance = this.percent(foreignExchangeChangePercentage);
        return {
          title: this.interestText(payload),
          note: fillIn(this.text.Txt_Offer, { strike: this.figure(strikePrice), distance }),
          isChosen: payload === ticked?.offer,
          payload,
        };
      }),
    );

  tickOffer = ({ payload: offer }: Tap<OfferedRate>): void => this.road.tick({ offer });
  hasOffer = () => this.road.live(({ ticked }) => ticked?.offer !== undefined);

  getEbqSetUpInterestRateEvent(): void {
    this.road.change({ offer: this.road.state.ticked?.offer });
  }

  /**
   * The three fields share one `own` record, so only one of them holds text at a time. Typing a
   * strike price after an interest rate replaces the record, and the interest field then shows
   * empty.
   */
  strikeField = () => this.ownField('strikePrice');
  distanceField = () => this.ownField('foreignExchangeChangePercentage');
  interestField = () => this.ownField('interestRate');
  enterInterest = ({ payload }: Tap<string>): void => this.enterOwn('interestRate', payload);
  enterStrike = ({ payload }: Tap<string>): void => this.enterOwn('strikePrice', payload);
  enterDistance = ({ payload }: Tap<string>): void =>
    this.enterOwn('foreignExchangeChangePercentage', payload);

  leaveOwn(): void {
    const { own } = this.road.state;
    if (own) this.road.set({ own: { ...own, hasLeft: true } });
  }

  /** What the bank pays for it, as soon as it is known. */
  ownLines = () =>
    this.road
      .live(() => this.road.ownWish)
      .pipe(
        distinctUntilChanged((one, other) => isSame(one, other)),
        switchMap((wish) =>
          wish
            ? timer(pause).pipe(
                switchMap(() => this.deposits.getCustomRate(wish)),
                dataOr(null),
                startWith(null),
              )
            : of(null),
        ),
        tap((rate) => this.road.set({ customRate: rate ?? undefined })),
        map((rate) => {
          // The rate is null without a wish, during the pause and until the answer comes, and the
          // three lines are returned even then. The step before this one writes to the same road
          // that the wish is read from, so the comparison with isSame is needed: it keeps an
          // unchanged wish from starting another request.
          const { strikePrice, breakEvenRate } = rate?.currencyOptionDetails ?? {};
          return [
            { title: this.text.Lbl_OwnRate, value: this.percent(rate?.interestRate) },
            { title: this.text.Lbl_strikePrice, value: this.figure(strikePrice) },
            { title: this.text.Lbl_BreakEven, value: this.figure(breakEvenRate) },
          ];
        }),
      );

  getSiteCatOnSelectedTabClickAction = ({ clickedItem }: Selection) => {
    const chosen = this.appWords.List_BQ_Rate.find(({ value }) => String(value) === clickedItem);
    return this.isInApp
      ? tags.methodNamed(chosen?.name ?? '')
      : tags.methodTapped(clickedItem === methods.own ? 'own' : 'offered');
  };

  /**
   * Falls back to the current tenor just as chooseTenor does, so the tag names the tenor that
   * applying leads to.
   */
  getSiteCatOnSelectTenorApplyAction = () => {
    const { tenor, ticked } = this.road.state;
    return tags.sheetTaps.tenor(`${this.tenorName(ticked?.tenor ?? tenor)}:Apply`);
  };

  getSiteCatOnSelectIntRateandStrikePriceApplyAction = () => {
    const offer = this.road.state.ticked?.offer;
    return tags.sheetTaps.rate(`${offer ? this.interestText(offer) : ''}:Apply`);
  };

  /**
   * Gives undefined when there are no limits for the current tenor, so there is no field to show.
   * The hint with the limits serves as the error text as well.
   */
  private ownField(field: OwnField) {
    return this.road.live(({ rates, tenor, own }) => {
      const limits = strikeAndDistanceLimit(ratesFor(rates, tenor), field);
      if (!limits) return undefined;
      const [lower, upper] = [this.figure(limits.lower), this.figure(limits.upper)];
      const hint = fillIn(this.text.Txt_Limits, { lower, upper });
      const isMeant = own?.field === field;
      // A missing value means that the typed text didn't fit the limits. It counts as wrong only
      // once the customer has left the field, so he sees no error halfway through a figure.
      const isWrong = isMeant && own.hasLeft && !own.value;
      return fieldView({
        value: isMeant ? own.typed : '',
        hint,
        error: isWrong ? hint : undefined,
        // A yen costs so little that its rate has seven.
        decimals: decimalsOf(limits.lower),
      });
    });
  }

  /**
   * Keeps the text just as typed, so that the field can show it again, but the value only if it is
   * within the limits. The new record has no `hasLeft`, which takes an error away as soon as he
   * types again.
   */
  private enterOwn(field: OwnField, typed: string): void {
    const { rates, tenor, own } = this.road.state;
    // It has been emptied because the other one is filled in.
    if (!typed && own?.field !== field) return;
    const value = this.appUtils.readTyped(typed);
    const fits = isWithin(value, strikeAndDistanceLimit(ratesFor(rates, tenor), field));
    this.road.change({ own: { field, typed, value: fits ? value : undefined } });
  }

  private interestText({ interestRate }: OfferedRate): string {
    return fillIn(this.text.Txt_Interest, { percent: this.percent(interestRate) });
  }
}
