/*
 * Holds the state of one run through the lowering of a limit and answers what the pages ask. All
 * of it lies on the road: begin loads the cards, choose or a single match sets the card,
 * enterLimit adds what is typed, and lower sends the order. The pages' conditions, rows and field
 * are live views of that state. lower and summary take the card from it, so they may be used only
 * after one is set.
 */
import { inject } from '@angular/core';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import { LoansApi } from '#business/api/loans-api';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { canBecome, LimitDecreases, type LowerableCard, type Lowered } from './limit-decreases';
import { text } from './texts';

interface Road {
  /**
   * Made once with the road. lower sends through it, and isLowered and summary read from it
   * afterwards.
   */
  readonly order: Submission<Lowered>;
  /** The card from which the customer has come. */
  readonly cardId?: unknown;
  readonly cards?: readonly LowerableCard[];
  readonly card?: LowerableCard;
  readonly typed?: string;
  /** What is typed, whether or not the limit can become so. */
  readonly limit?: Decimal;
}

export class LimitDecreaseFdm extends LumoraProviderBase {
  private readonly decreases = inject(LimitDecreases);
  private readonly loans = inject(LoansApi);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope) }));

  hasCard = () => this.road.has('card');
  hasLimit = () => this.road.live(({ card, limit }) => Boolean(card && limit && canBecome(limit, card)));
  isLowered = () => this.road.live(({ order }) => order.isDone);

  /** Whoever comes from a card goes straight on with it, also when he begins again. */
  begin({ params }: Entry) {
    // Without a cardId in the params the one already on the road is kept, so this must be read
    // before the road begins anew.
    const { cardId = this.road.state.cardId } = params;
    this.road.begin({ cardId });
    return this.load(this.decreases.lowerableCards(), {
      ok: (all) => {
        // A card that the customer came from but that can't be lowered ends in 'none', even when
        // other cards could be.
        const cards = all.filter(
          (one) => cardId === undefined || isSameAccount(this.profile, one.cardId, cardId),
        );
        const [card, ...others] = cards;
        if (!card) return 'none';
        // Set before the number of cards is judged, since cardRows shows this list when there are
        // several.
        this.road.set({ cards });
        if (others.length > 0) return 'several';
        this.road.set({ card });
        return 'one';
      },
    });
  }

  cardRows = () =>
    this.road.live(({ cards }) =>
      cards?.map((card) => ({
        title: card.cardName,
        note: joined(
          ' · ',
          card.displayCardNumber,
          fillIn(this.text.Txt_Limit, { amount: this.money(card.creditLimit, card) }),
        ),
        imageIcon: 'c-card',
        payload: card,
      })),
    );

  choose({ payload: card }: Tap<LowerableCard>): void {
    // What was typed was meant for the card chosen before, and the bounds of this one may differ.
    this.road.set({ card, typed: undefined, limit: undefined });
  }

  present = () => this.road.live(({ card }) => card && [this.cardLine(), ...this.presentLine()]);

  limitField = () =>
    this.road.live(({ card, typed = '', limit }) => {
      if (!card) return undefined;
      const present = this.money(card.creditLimit, card);
      // With a least limit the hint names both ends of the range, without one just the present
      // limit to stay below.
      const hint = card.leastLimit
        ? fillIn(this.text.Txt_Range, { least: this.money(card.leastLimit, card), present })
        : fillIn(this.text.Txt_Below, { present });
      // An empty field shows no error, though hasLimit is false and the way on stays closed. With
      // a range from 2000 to 10000, typing 1500 gives a limit that canBecome turns down, and the
      // hint is then shown as the error.
      const isPossible = typed === '' || (limit && canBecome(limit, card));
      const error = isPossible ? undefined : hint || this.text.Txt_Owed;
      return fieldView({ value: typed, currency: card.currencyCode, decimals: 0, hint, error });
    });

  enterLimit({ payload: typed }: Tap<string>): void {
    // Both forms are kept: typed goes back into the field as it was entered, while limit is what
    // canBecome judges and lower sends.
    this.road.set({ typed, limit: this.appUtils.readTyped(typed) });
  }

  summary = () => {
    const { order, card } = this.road.state;
    // The bank's word comes first once there is a reply. Before that, or when the reply names no
    // limit, the typed one is shown, and only then does it have to be there.
    const limit = order.reply?.creditLimit ?? this.road.need('limit');
    return [
      this.cardLine(),
      ...this.presentLine(),
      { title: this.text.Lbl_New, value: card && this.money(limit, card) },
    ];
  };

  lower() {
    return this.send(this.decreases.lower(this.road.need('card'), this.road.need('limit')), {
      once: this.road.state.order,
      // He can borrow less on the card now.
      spent: () => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        this.loans.clear('loanEligibility');
      },
      ok: () => 'lowered',
      failed: (why) => {
        // He may have bought something, or changed the limit, elsewhere.
        this.road.lookAgain(this.decreases.lowerableCards(), (cards) => {
          // The chosen card is read when the new list arrives and is matched by id, so it takes on
          // fresh bounds against which hasLimit judges the typed limit again. If the list no
          // longer has it, the old entry stays, because the pages can't do without a card.
          const { card: chosen } = this.road.state;
          return { cards, card: cards.find(({ cardId }) => cardId === chosen?.cardId) ?? chosen };
        });
        return refused(why, this.text);
      },
    });
  }

  private cardLine() {
    const { cardName, displayCardNumber } = this.road.need('card');
    return { title: this.text.Lbl_Card, value: `${cardName} ${displayCardNumber}` };
  }

  private presentLine() {
    const card = this.road.need('card');
    const value = this.money(card.creditLimit, card);
    // A list of one or none, so that present and summary can spread it without leaving a line with
    // no value.
    return value ? [{ title: this.text.Lbl_Present, value }] : [];
  }

  private money(amount: Decimal | undefined, { currencyCode }: LowerableCard): string | undefined {
    // A missing amount stays undefined instead of being formatted, and presentLine relies on that.
    // No decimals, as limits are whole.
    return amount && withCurrency(currencyCode, this.appUtils.formatAmount(amount, 0));
  }
}
