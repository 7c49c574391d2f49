/*
 * Runs the flow in which points pay for travel purchases, from the proposed card to the receipt,
 * and shapes its state into views and outcomes for the screens. getSelectedCardId opens it: it
 * loads the cards and, through turnTo, the purchases of one of them; chooseCard goes through
 * turnTo again. Ticks and edited amounts are written to the road as parts, and the views read them
 * back from there. pay sends those parts under the order, whose reply then tells the receipt
 * methods which of them failed. The two methods for an offer stand apart and leave this state
 * alone.
 */
import { inject } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import { settings } from '#base/settings';
import { fillIn, joined } from '#base/text';
import { proposed } from '#base/told';
import { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { click } from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import type { Entry } from '#lumora/widgets/core/event-types';
import { earnedWord } from '../shared/currencies';
import { earnedFigures, earnedWordsOf } from '../shared/earned-words';
import { type RewardCard, RewardCards } from '../shared/reward-cards';
import { earnedText, offerText, paidText, travelText } from './page-texts';
import { PayWithPointsService, type PointsReceipt } from './pay-with-points-service';
import {
  amountOf,
  balanceAfter,
  cheaperWhole,
  type Choice,
  choiceOn,
  isOpen,
  isPayable,
  isTooDear,
  leastPartOf,
  offerFor,
  type PaidPart,
  partOf,
  paymentOf,
  pointsOf,
  type Purchase,
  toggled,
  withAmount,
} from './payment';
import { travelPage } from './tags';
import { inUnits } from './units';

/**
 * Extends the balance and parts of a Choice with what the flow gathers on its way. Optional fields
 * are missing until their step has filled them, and the methods below take that absence as a sign
 * of how far the customer is.
 */
interface Paying extends Choice {
  /**
   * One submission for the whole flow: pay sends under it, and isPaid, chooseAgain and partsThat
   * read its result.
   */
  readonly order: Submission<PointsReceipt>;
  readonly cards?: readonly RewardCard[];
  readonly card?: RewardCard;
  /**
   * Missing means not loaded yet, while an empty list means loaded with nothing to pay; hasNothing
   * depends on the difference.
   */
  readonly transactions?: readonly Purchase[];
  /** Of which the customer changes the amount, as he has typed it. */
  readonly edited?: Purchase;
  /**
   * Kept as text, not as an amount, so that half-typed or unreadable input stays in the field
   * while amountField judges it.
   */
  readonly typed: string;
  /** He has closed the word on how to pay other purchases. */
  readonly hasReadTip?: true;
}

/** Points that pay for travelling, and the offer to pay with points. */
export class PayWithPointsFdm extends LumoraProviderBase {
  private readonly service = inject(PayWithPointsService);
  private readonly rewardCards = inject(RewardCards);
  private readonly words = this.texts(travelText);
  private readonly paidWords = this.texts(paidText);
  private readonly inWords = earnedWordsOf(this.texts(earnedText));
  private readonly figure = earnedFigures();
  private readonly offerWords = this.texts(offerText);
  /**
   * The starting state holds just the fields that aren't optional, so views can count parts and
   * read the balance before a card is known.
   */
  private readonly road = this.pageRoad((scope): Paying => ({
    order: new Submission(scope),
    balance: 0,
    parts: [],
    typed: '',
  }));

  hasTransactions = () => this.road.has('transactions');
  hasChosen = () => this.road.live(({ parts }) => parts.length > 0);
  isEditing = () => this.road.has('edited');
  isPaid = () => this.road.live(({ order }) => order.isDone);

  /** The card that he has chosen before, else his first. */
  getSelectedCardId() {
    // Comes before getCards, so that the cards are asked for after the renewal.
    this.rewardCards.renew();
    return this.withLoader(
      this.rewardCards.getCards().pipe(
        switchMap((all) => {
          // No list at all counts as a failed call, unlike a list without a fitting card, which
          // ends in 'noCard'.
          if (!all) throw new CallFailure(null, '');
          const cards = this.travelCards(all);
          // Looked up among all cards, then matched by identity among those that pay for travel.
          // This works because travelCards filters the same objects and doesn't copy them.
          const chosen = this.rewardCards.getPriorityCardDetails(all);
          const card = proposed(cards, (one) => one === chosen);
          // Of the former state just hasReadTip is handed on, so a tip once closed doesn't come
          // back when the flow starts anew. It has to be set before turnTo, which adds the card
          // and its purchases.
          this.road.begin({ cards, hasReadTip: this.road.state.hasReadTip });
          return card ? this.turnTo(card) : of('noCard' as const);
        }),
      ),
    );
  }

  cardField = () => this.road.live(({ card }) => ({ chosen: card && `${card.title} ${card.number}` }));

  /**
   * The card itself travels as payload and comes back in chooseCard. isChosen compares by
   * identity, so the card on the road has to be one of these objects.
   */
  cardOptions = () =>
    this.road.state.cards?.map((card) => ({
      title: `${card.title} ${card.number}`,
      value: this.count(card.balance, card),
      isChosen: card === this.road.state.card,
      payload: card,
    }));

  chooseCard({ payload: card }: Tap<RewardCard>) {
    // Remembered in the shared RewardCards before the purchases load, so the choice stands even if
    // that call fails.
    this.rewardCards.choose(card);
    return this.withLoader(this.turnTo(card));
  }

  introduction = () => fillIn(this.text.Txt_ChooseJourneys, { count: this.service.terms.most });

  /** The points that are left for another purchase. */
  available = () =>
    this.road.live(({ balance, parts }) => [
      { title: this.text.Lbl_Available, value: this.count(balanceAfter({ balance, parts })) },
    ]);

  /**
   * Builds the tick list in the order of state.transactions. selectTransaction finds a purchase by
   * its index in that list, so neither filter nor sort here alone.
   */
  transactionOptions() {
    return this.road.live((state) => {
      const { terms } = this.service;
      // With a limit of 5 and 5 parts chosen this is true, and no box is disabled: a sixth can
      // still be tapped, and selectTransaction answers 'limit'.
      const isFull = state.parts.length >= terms.most;
      return {
        options: state.transactions?.map((one) => {
          const checked = partOf(one, state) !== undefined;
          // One too many is answered by a word about the limit.
          const disabled = !isFull && !isOpen(one, state, terms);
          return {
            title: one.transactionDescription,
            value: this.money(one, one.transactionAmount),
            desc: joined(
              ' · ',
              one.transactionDateFormatted,
              this.count(paymentOf(one, one.transactionAmount)?.points),
            ),
            checkboxInputs: { checked, disabled },
          };
        }),
      };
    });
  }

  hasNothing = () => this.road.live(({ transactions }) => transactions?.length === 0);

  /**
   * Turns a tapped row into a new set of parts and says whether the word about the limit is due.
   * An index without a purchase changes nothing and counts as 'chosen'.
   */
  selectTransaction({ payload: { index } }: Tap<Entry>) {
    const { state } = this.road;
    const transaction = state.transactions?.[index];
    if (!transaction) return 'chosen';
    const { terms } = this.service;
    // Worked out before the parts are set, as it asks about the state before the tap. With a limit
    // of 5 and 5 chosen, tapping a sixth is one too many, while tapping one of the five takes it
    // away and isn't.
    const isOneTooMany = !partOf(transaction, state) && state.parts.length >= terms.most;
    // Where it stays as it was, this takes the tick back.
    this.road.set({ parts: toggled(transaction, state, terms) });
    return isOneTooMany ? 'limit' : 'chosen';
  }

  chosenParts = () =>
    this.road.live(({ parts }) =>
      parts.map((part, index) => ({
        sectionTitle: index === 0 ? this.text.Hdr_Chosen : undefined,
        title: part.transaction.transactionDescription,
        note: joined(
          ', ',
          this.money(part.transaction, part.transaction.transactionAmount),
          part.transaction.transactionDateFormatted,
        ),
        value: this.money(part.transaction, part.amount),
        payload: part,
      })),
    );

  /**
   * Puts the purchase and its present amount on the road, from which amountField, canSave and
   * saveAmount work. The parts stay untouched until saveAmount.
   */
  handleEditAmountLinkInTransactionList({ payload: part }: Tap<PaidPart>): void {
    this.road.set({ edited: part.transaction, typed: this.written(part.amount) });
  }

  editedName = () => this.road.need('edited').transactionDescription;

  /**
   * Judges the typed text afresh on each reading. A payable amount gets a hint with its price in
   * points; anything else gets an error that says either that the points don't reach or which
   * range is allowed.
   */
  amountField() {
    return this.road.live((state) => {
      const { edited: one, typed: value } = state;
      if (!one) return undefined;
      const { terms } = this.service;
      const amount = this.appUtils.readTyped(value);
      const currency = one.currencyCode;
      if (isPayable(amount, one, state, terms)) {
        const { rewardCategoryCode: code } = this.road.need('card');
        const word = this.text[`Txt_PWPMultiTxnSel_Txn${earnedWord(code)}`];
        const part = joined(
          ' ',
          this.text.Txt_PWPMultiTxnSelEditBottomSheetWith,
          this.figure(paymentOf(one, amount)?.points, code),
          word,
        );
        // Set when paying the whole purchase takes fewer points than this part would; the hint
        // then names both prices.
        const all = cheaperWhole(one, amount);
        const whole = all && joined(' ', this.figure(all.points, code), word);
        const hint = whole ? fillIn(this.text.Txt_WholeTakesLess, { part, whole }) : part;
        return fieldView({ value, currency, hint });
      }
      const least = this.money(one, leastPartOf(one, terms).toFixed() as Decimal);
      // Where nothing can be offered, the range ends at 0 and so no amount counts as a part below
      // it.
      const offered = offerFor(one, state, terms)?.amount ?? ('0' as Decimal);
      // Amounts are text, so they are compared as numbers: as text '90' would come after '100'.
      // Unreadable input isn't a part and gets the range error.
      const isPart = amount !== undefined && Number(amount) < Number(offered);
      // With 80 offered, a typed 50 that costs too many points gives the error about points, while
      // 90 gives the range.
      const error =
        isPart && isTooDear(amount, one, state)
          ? this.text.Err_JourneyTooDear
          : fillIn(this.text.Err_Range, { least, most: this.money(one, offered) });
      return fieldView({ value, currency, error });
    });
  }

  handleAmountChangeInEditBoxBottomSheet({ payload: typed }: Tap<string>): void {
    this.road.set({ typed });
  }

  /**
   * Asks the same question as amountField, so saving is possible exactly when the field shows a
   * hint and no error.
   */
  canSave = () =>
    this.road.live((state) => {
      const { edited, typed } = state;
      return !!edited && isPayable(this.appUtils.readTyped(typed), edited, state, this.service.terms);
    });

  /**
   * Checks just that there is a purchase and a readable amount. Whether the amount is payable is
   * for canSave to ask beforehand.
   */
  saveAmount(): void {
    const { state } = this.road;
    const amount = this.appUtils.readTyped(state.typed);
    if (state.edited && amount) this.road.set({ parts: withAmount(state.edited, amount, state) });
  }

  summary = () =>
    this.road.live(({ parts, balance, card }) => [
      { title: this.text.Lbl_Card, value: card && `${card.title} ${card.number}` },
      { title: this.text.Lbl_Credited, value: this.sum(parts) },
      { title: this.text.Lbl_Cost, value: this.count(pointsOf(parts)) },
      { title: this.text.Lbl_Left, value: this.count(balanceAfter({ balance, parts })) },
    ]);

  pay() {
    const card = this.road.need('card');
    // Takes the whole state as the choice to pay. The same order goes along on every attempt,
    // which ties a repeated tap to one submission.
    return this.send(this.service.payment(card.cardId, this.road.state), {
      once: this.road.state.order,
      // An accepted call may still hold purchases that weren't paid; one reference in
      // failedTransactions is enough for 'partly'.
      ok: ({ failedTransactions }) => (failedTransactions.length > 0 ? 'partly' : 'paid'),
      failed: (why) => refused(why, this.text),
    });
  }

  /** What he has chosen is still there, unless the bank has said why it can't be paid so. */
  chooseAgain() {
    return this.road.state.order.refusal?.errorMsg ? 'anew' : 'same';
  }

  getSuccessPageHeader = () =>
    this.text[`Hdr_PWPConf_SingleSuccess_${earnedWord(this.road.state.card?.rewardCategoryCode)}`];

  /**
   * Counts just the parts that went through. The balance on the road is still the one from before
   * the payment, so the paid parts are taken into account here.
   */
  receiptLines() {
    const paid = this.partsThat(false);
    const { balance } = this.road.state;
    return [
      { title: this.text.Lbl_Credited, value: this.sum(paid) },
      { title: this.text.Lbl_Used, value: this.count(pointsOf(paid)) },
      { title: this.text.Lbl_Balance, value: this.count(balanceAfter({ balance, parts: paid })) },
    ];
  }

  /** "2 out of 5 journeys could not be paid." */
  getPartialHeader = () =>
    joined(
      ' ',
      String(this.partsThat(true).length),
      this.text.Hdr_PWPConf_PartialSuccess_OutOf,
      String(this.road.state.parts.length),
      this.text.Hdr_PWPConf_PartialSuccess_txns,
      this.text.Hdr_PWPConfPartialSuccess_Unsuccessful,
      this.text.Err_PWPConfPartialFailed_Desc1,
    );

  getPartialDetails = () =>
    this.partsThat(true).map(({ transaction }, index) => ({
      sectionTitle: index === 0 ? this.text.Hdr_Failed : undefined,
      title: transaction.transactionDescription,
      note: transaction.transactionDateFormatted,
      value: this.money(transaction, transaction.transactionAmount),
    }));

  /** The way to all other purchases, with a word on what it is. */
  getPayWithPointsListTooltip = () =>
    this.road.live(({ card, hasReadTip }) => ({
      text: this.text[`Txt_PWPMultiTxnSelBAUEntryBtn_${earnedWord(card?.rewardCategoryCode)}`],
      icon: 'c-rewards',
      tooltipConfig: {
        btnTextTooltip: {
          showTooltip: !hasReadTip,
          content: this.text.Txt_PWPMultiTxnSel_Tooltip_Top_Points,
        },
      },
    }));

  closeTooltip(): void {
    this.road.set({ hasReadTip: true });
  }

  /** For the screen with all other purchases of the card. */
  cardInView = () => ({ cardId: this.road.state.card?.cardId });

  /**
   * The number of chosen purchases goes into both texts: with two parts the action reads '2
   * Selected:Edit Amount:Next'.
   */
  getNextPageActionSiteCatalyst() {
    const { length } = this.road.state.parts;
    return click(travelPage(this.text.Hdr_PWPMultiTxnSelTWP), `${length}:Selected:Edit Amount:Next`, {
      pageEvent: '{{country}} MobileApp|Lumora|Travel With Points_e:interaction-click',
      action: `${length} Selected:Edit Amount:Next`,
    });
  }

  /** From an offer, to the screen with the purchases of the card that the customer goes by. */
  setNboPwpLinkout() {
    // Answers just whether there is a card to go on with; the card itself stays with RewardCards.
    this.rewardCards.renew();
    return this.withLoader(this.rewardCards.getCard()).pipe(
      map((card) => (card ? ('found' as const) : ('missing' as const))),
    );
  }

  getNBOPWPDrawerErrorContent = () => [
    {
      title: this.offerWords.Lbl_Phone,
      value: this.offerWords.Txt_NBOPWPErrorPhoneNumber || settings.links.customerService,
    },
    { title: this.offerWords.Txt_NBOPWPErrorSubDesc, value: showDay(today(), 'DD/MM/YYYY') },
  ];

  /**
   * Where both sets share a key, the word from paidWords wins. The units follow the card on the
   * road, so the words change as soon as another card is set.
   */
  private get text() {
    return inUnits({ ...this.words, ...this.paidWords }, this.road.state.card?.rewardCategoryCode);
  }

  /**
   * Sets card, purchases, balance and parts in one go once the purchases are there. Until then the
   * former card stays in view with its own list, so parts never sit beside the purchases of
   * another card.
   */
  private turnTo(card: RewardCard): Observable<'ready'> {
    return this.service.selectAndCreditEligibleTransactions(card, true).pipe(
      map((transactions) => {
        this.road.set({ card, transactions, ...choiceOn(card) });
        return 'ready';
      }),
    );
  }

  /** In the order of the profile. */
  private travelCards(cards: readonly RewardCard[]): readonly RewardCard[] {
    // Walking the accounts first gives their order. A card missing from the profile drops out,
    // even if it pays for travel.
    return accountsIn(this.profile, categories.cards).flatMap(({ cloakedAccountNo }) =>
      cards.filter(({ cardId, paysForTravel }) => paysForTravel && cardId === cloakedAccountNo),
    );
  }

  /**
   * Splits the parts by the reply to the order. If the reply names B out of A, B and C, true gives
   * B and false gives A and C. Before there is a reply nothing counts as failed, so false gives
   * all parts.
   */
  private partsThat(hasFailed: boolean): readonly PaidPart[] {
    const { parts, order } = this.road.state;
    const { failedTransactions = [] } = order.reply ?? {};
    return parts.filter(
      ({ transaction }) => failedTransactions.includes(transaction.transactionReferenceId) === hasFailed,
    );
  }

  /**
   * The default card is read at each call, so the unit follows the card in view unless the caller
   * names another.
   */
  private count(count: number | undefined, card = this.road.state.card): string {
    return this.inWords(count, card?.rewardCategoryCode);
  }

  private money({ currencyCode }: Purchase, amount: Decimal): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }

  /**
   * The first part lends its currency to the whole sum, so the parts have to share one. Without
   * parts the currency is undefined.
   */
  private sum(parts: readonly PaidPart[]): string {
    return this.appUtils.formatCurrencyHelper(parts[0]?.transaction.currencyCode, amountOf(parts));
  }

  /**
   * Whole amounts go into the field without decimals: '120' is formatted with 0, while '120.50'
   * leaves the digits to formatAmount.
   */
  private written(amount: Decimal): string {
    return this.appUtils.formatAmount(amount, amount.includes('.') ? undefined : 0);
  }
}
