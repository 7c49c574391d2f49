/*
 * Runs the two entry forms, in which a customer converts part of a card's statement or ticks
 * purchases. The judging methods decide whether an explanation comes first; the start methods load
 * the card with what it can convert and fill the shared `EppRoad`. From then on the views read the
 * road through `live`, while typing and ticking write back to it. `conversion` is the outcome of
 * both forms: it is set only while the input is acceptable, and `canConvert` rests on it. A start
 * method must have run before amounts or purchases are handled, since these need the card.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { map, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { type Decimal, decimalsOf } from '#base/money';
import { session } from '#base/session';
import { fillIn, joined } from '#base/text';
import { CardManageService } from '#business/cards/card-manage-service';
import type { CardTransaction, Statement } from '#business/cards/records';
import { BridgeService } from '#core/bridge/bridge-service';
import {
  conversionOf,
  EppBookingService,
  instalmentRules,
  isLocked,
  isTooLittle,
  leastTotal,
  limitsOf,
  mostOf,
  partOf,
  toggled,
} from '#domains/lending/card-instalments/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type PickerOption } from '#lumora/providers/views';
import { EppRoad, nameOf } from './road';
import { text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who is about to convert a statement reads first what that means. */
    enableEduForSEPP: boolean;
    /** Who is about to convert purchases reads first what that means. */
    enableEduForTEPP: boolean;
    /** Purchases are converted in design-system pages; else in the container's screens. */
    teppLVQ: { readonly enabled: boolean };
    /** These pages convert purchases that are not settled yet, too. */
    pendingTransactionEpp: { readonly enabled: boolean };
  }
}

/** What a customer converts into a plan of instalments: what a card's statement asks for, or purchases. */
export class EppEntryFdm extends LumoraProviderBase {
  private readonly bookings = inject(EppBookingService);
  private readonly cards = inject(CardManageService);
  private readonly phone = inject(BridgeService);
  private readonly rules = instalmentRules();
  private readonly text = this.texts(text);
  private readonly road = inject(EppRoad);

  /**
   * The link's parameters are kept in the road before the outcome is returned, because
   * `getStarted` has to hand them to the form after the explanation. Without that, the form would
   * no longer know which card was named.
   */
  judgeSEppEntryPage({ params: args }: Entry) {
    if (args['entryPoint'] === 'payToCard' || args['payload']) this.startPntStatementEpp();
    this.road.set({ asked: args });
    return { key: this.rule('enableEduForSEPP') ? 'education' : 'LVQSTATEMENT', args } as const;
  }

  getStarted = () => ({ key: 'started', args: this.road.state.asked }) as const;

  /** Until the page is drawn, the phone shows a picture of its own payment, from which the customer comes. */
  private startPntStatementEpp(): void {
    // Waits a second before covering the web view. The empty error handler keeps a failing
    // screenshot from surfacing as an unhandled error; the page goes on without it.
    session.scope.after(1000, () => {
      this.phone.setWebViewAsFullScreen(true);
      this.phone.showScreenshotWithLoader(false).subscribe({ error: () => {} });
    });
  }

  /**
   * With the rule off or missing, the outcome is a bare key without arguments. `asked` must
   * therefore be set first, as `namedCard` reads the card from there.
   */
  judgeTEppEntryPage({ params: args }: Entry) {
    const { enabled: hasPages = false } = this.rule('teppLVQ') || {};
    this.road.set({ asked: args });
    if (!hasPages) return 'goR47' as const;
    return { key: this.rule('enableEduForTEPP') ? 'education' : 'LVQMULTIEPP', args } as const;
  }

  namedCard = () => ({ cardId: cardIn(this.road.state.asked ?? {}) });

  startSEPPBooking({ params }: Entry) {
    return this.load(this.bookings.findConvertibleStatement(cardIn(params)), {
      ok: ({ card, statement }) => {
        // No card means one of two things: a link named a card that wasn't found, or none was
        // named and the customer has none to choose.
        if (!card) return cardIn(params) ? 'elsewhere' : 'noCard';
        if (!statement) return 'none';
        // Must come before `enterAmount`, which needs both card and statement from the road.
        this.road.begin({ asked: params, card, statement });
        const { most } = limitsOf(statement);
        // The field starts with the highest amount that can be converted, passed through the same
        // method as typing, so the conversion is ready at once. Without an upper limit it starts
        // empty.
        this.enterAmount({ payload: most ? this.appUtils.amountDecoratorHelperWithoutDecimal(most) : '' });
        return 'shown';
      },
      failed: () => 'unavailable',
    });
  }

  startmultiEPPBooking({ params }: Entry) {
    return this.load(this.purchasesOn(cardIn(params)), {
      ok: ({ card, transactions }) => {
        // Has to be checked first: without a card there are no `transactions`, and reading the
        // lists below would fail.
        if (!card) return cardIn(params) ? 'elsewhere' : 'noCard';
        const { enabled: convertsPending } = this.rule('pendingTransactionEpp') || {};
        const settled = transactions.eppTxnList;
        // With the rule off, pending purchases are dropped here, so the chips stay hidden and a
        // card with nothing but pending purchases ends at 'none'.
        const pending = (convertsPending && transactions.pendingTxnList) || [];
        if (settled.length === 0 && pending.length === 0) return 'none';
        // Opens on the list that has something in it: with no settled purchases and two pending
        // ones, the pending list shows first.
        this.road.begin({ asked: params, card, settled, pending, showsPending: settled.length === 0 });
        return 'shown';
      },
      failed: () => 'unavailable',
    });
  }

  /** Nothing is found where the customer has no card, or not the one that a link names. */
  private purchasesOn(cardId: string | undefined) {
    return this.cards
      .chooseCard(cardId)
      .pipe(
        switchMap((card) =>
          card
            ? this.bookings
                .getConvertibleTransactions(card.encodedCardNumber)
                .pipe(map((transactions) => ({ card, transactions })))
            : of({ card, transactions: undefined }),
        ),
      );
  }

  /** It is another one that has purchases to convert, perhaps. */
  hasOtherCards = () => this.cards.cards.length > 1;

  // A statement

  statementName = () =>
    this.road.live(
      ({ card, statement }) =>
        card &&
        statement &&
        fillIn(this.text.Txt_Statement, { card: nameOf(card), day: showDay(statement.statementDate) }),
    );

  /**
   * The hint doubles as the error. With limits of 500 and 3000, typing 200 leaves no conversion,
   * so the range appears as an error; an empty field shows the range only as a hint.
   */
  amountField = () =>
    this.road.live(({ statement, typed, conversion }) => {
      if (!statement) return undefined;
      const { least, most } = limitsOf(statement);
      const money = (amount: Decimal) => this.appUtils.formatCurrencyHelper(statement.currencyCode, amount);
      const hint = most
        ? fillIn(this.text.Txt_Between, { least: money(least), most: money(most) })
        : fillIn(this.text.Txt_AtLeast, { least: money(least) });
      // The amount is held against the limits once more, so a conversion that no longer fits the
      // statement in the road shows as an error.
      const error = !typed || (conversion && isPartOf(statement, conversion.loanAmount)) ? undefined : hint;
      return fieldView({ value: typed, currency: statement.currencyCode, decimals: 0, hint, error });
    });

  /**
   * What was typed is stored even if it is unusable, so the field keeps it and can show the error.
   * The conversion is cleared in the same step; an earlier valid amount can't linger behind a
   * wrong one.
   */
  enterAmount({ payload: typed }: Tap<string>): void {
    const [card, statement] = [this.road.need('card'), this.road.need('statement')];
    const amount = this.appUtils.readTyped(typed);
    // Only whole amounts within the limits fit: 150.5 is turned down for its decimals, whatever
    // the limits are.
    const fits = amount !== undefined && decimalsOf(amount) === 0 && isPartOf(statement, amount);
    this.road.set({
      typed,
      conversion: fits ? partOf(statement, card.encodedCardNumber, amount) : undefined,
    });
  }

  // Purchases

  howToChoose = () =>
    this.road.live(({ card, settled, showsPending }) => {
      if (showsPending) return this.text.Txt_Pending;
      return (
        card && fillIn(this.text.Txt_Settled, { count: mostOf(settled, this.rules), card: nameOf(card) })
      );
    });

  hasPending = () => this.road.live(({ pending }) => pending.length > 0);

  offerTypeList = () =>
    this.road.live(({ showsPending }) => [
      { name: this.text.Tab_Settled, value: 'settled', checked: !showsPending },
      { name: this.text.Tab_Pending, value: 'pending', checked: showsPending },
    ]);

  /**
   * Switching lists drops every tick and the conversion, so settled and pending purchases never
   * end up in one plan.
   */
  updateSelectedEPPTab({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ showsPending: clickedItem === 'pending' });
    this.select([]);
  }

  /**
   * Ticks are compared by object identity, and the payload is the very object from the road's
   * list; a copy would never show as ticked. Locking applies to settled purchases only, since a
   * tap on a pending one replaces the earlier choice.
   */
  purchaseOptions = () =>
    this.road.live(({ settled, pending, showsPending, selected }) =>
      (showsPending ? pending : settled).map((one): PickerOption & Tap<CardTransaction> => ({
        title: one.transactionDescription,
        note: joined(
          ', ',
          showDay(one.transactionDate),
          one.transactionCategory === 'partner' && this.text.Txt_Partner,
        ),
        value: this.appUtils.formatCurrencyHelper(one.currencyCode, one.transactionAmount),
        isTicked: selected.includes(one),
        isDisabled: !showsPending && isLocked(one, selected, this.rules.noOfTxns),
        payload: one,
      })),
    );

  /** What is pending gets a plan of its own. */
  togglePurchase({ payload: one }: Tap<CardTransaction>): void {
    const { selected, showsPending } = this.road.state;
    // For pending purchases the earlier choice is kept only if the tapped one is part of it. With
    // A ticked, tapping B starts from an empty list, while tapping A starts from [A], so it can be
    // unticked.
    this.select(showsPending ? toggled(one, selected.includes(one) ? selected : []) : toggled(one, selected));
  }

  /**
   * Sets ticks and conversion together. A selection that is empty or too small stays visible but
   * has no conversion, which keeps the button disabled.
   */
  private select(selected: readonly CardTransaction[]): void {
    const conversion = conversionOf(this.road.need('card').encodedCardNumber, selected);
    const isEnough = selected.length > 0 && !isTooLittle(conversion, this.rules);
    this.road.set({ selected, conversion: isEnough ? conversion : undefined });
  }

  total = () =>
    this.road.live(({ card, selected, conversion }) => {
      if (!card || selected.length === 0) return this.text.Txt_NothingChosen;
      // Worked out afresh from the ticks, because the road holds no conversion while the total is
      // too small, and the message has to name that total beside the least one.
      const { loanAmount, currencyCode } = conversionOf(card.encodedCardNumber, selected);
      const money = this.appUtils.formatCurrencyHelper;
      return conversion
        ? fillIn(this.text.Txt_Total, { total: money(currencyCode, loanAmount) })
        : fillIn(this.text.Txt_TooLittle, {
            total: money(currencyCode, loanAmount),
            least: money(this.rules.currencyCode, leastTotal(this.rules)),
          });
    });

  /**
   * Besides a conversion, the number of its purchases must equal the number ticked: one made from
   * two purchases doesn't count while three are ticked. For a statement the amount must also still
   * lie within the limits.
   */
  canConvert = () =>
    this.road.live(
      ({ statement, conversion, selected }) =>
        conversion !== undefined &&
        conversion.transactions.length === selected.length &&
        (!statement || isPartOf(statement, conversion.loanAmount)),
    );
}

/** After the bank's no less of the statement may be left than he wanted to convert. */
function isPartOf(statement: Statement, amount: Decimal): boolean {
  const { least, most } = limitsOf(statement);
  // Both limits are inclusive: with 500 and 3000, both of these pass, while 499 and 3001 don't. If
  // `most` is falsy, only the lower limit counts. Big compares decimals exactly.
  return new Big(amount).gte(least) && (!most || new Big(amount).lte(most));
}

/** Links call it by one name or the other. Where he has looked at what to pay on a card, it stands beside that. */
function cardIn({ payload, ...params }: Entry['params']): string | undefined {
  // Parameters beside the payload override those of the same name inside it, and `cardnum` goes
  // before `cardId` wherever it stands. So `cardId` '9' with a payload holding `cardnum` '8' gives
  // '8', and a payload with only `cardId` '7' gives '7'.
  const { cardId, cardnum = cardId } = { ...(payload as Entry['params'] | undefined), ...params };
  // Anything but a string counts as no card named, so a missing card then leads to 'noCard', not
  // 'elsewhere'.
  return typeof cardnum === 'string' ? cardnum : undefined;
}
