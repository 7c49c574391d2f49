/*
 * Carries one application for a temporary limit increase from the choice of a card to the bank's
 * decision. The state lives in a single road: syncFieldsForTCLI begins it, take puts a card in,
 * and the choose and enter methods add the rest. The has and is checks tell the pages how far the
 * customer has come. submitDetails builds the application from the road and stores the decision
 * that the result pages read. Methods that use need count on their value being there, so they rely
 * on the pages' entry guards.
 */
import { DOCUMENT, inject } from '@angular/core';
import Big from 'big.js';
import { addDays, type Day, showDay, today } from '#base/days';
import { type BankAmount, currencyDecimals, type Decimal, readDecimal, withCurrency } from '#base/money';
import { settings } from '#base/settings';
import { fillIn, joined } from '#base/text';
import { LoansApi } from '#business/api/loans-api';
import { BridgeService } from '#core/bridge/bridge-service';
import { isRefusal } from '#core/calls/failure';
import { PHONE } from '#core/device/phone';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, fieldView, refused } from '#lumora/providers/views';
import { nextClick } from './tags';
import {
  canGrowBy,
  type Decision,
  firstDays,
  isOpen,
  lastDays,
  type Period,
  type RaisableCard,
  type RaiseOffer,
  type Reason,
  type ReasonField,
  TemporaryLimits,
} from './temporary-limits';
import { numberText, resultText, text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The phone dials the bank's number by itself. */
    enableTcliPhoneNumber: boolean;
  }
}

/**
 * An optional field that is missing means that its step is still to be done, and the guards test
 * for just that. A step is therefore undone by setting its field to undefined.
 */
interface Road {
  readonly order: Submission<Decision>;
  /** The card from which the customer has come. */
  readonly cardId?: unknown;
  /** The bank can't raise that one's limit. */
  readonly isElsewhere?: boolean;
  readonly offer?: RaiseOffer;
  readonly card?: RaisableCard;
  readonly fromDate?: Day;
  readonly toDate?: Day;
  readonly reason?: Reason;
  /** In the further fields, by their names. */
  readonly details: Readonly<Record<string, Reason | undefined>>;
  /** The field whose options show. */
  readonly choosing?: ReasonField;
  readonly typed?: string;
  /** What is typed, while the limit can grow by it. */
  readonly loanAmount?: Decimal;
  /**
   * True or absent, but not false, because canReview asks only whether it is there. agree keeps to
   * this by storing undefined when the box is unticked.
   */
  readonly hasAgreed?: true;
  readonly decision?: Decision;
}

/** A card's limit is raised for a while: when and why, by how much, and the bank's word. */
export class TcliFdm extends LumoraProviderBase {
  private readonly limits = inject(TemporaryLimits);
  private readonly loans = inject(LoansApi);
  private readonly bridge = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;
  private readonly document = inject(DOCUMENT);
  private readonly text = this.texts(text);
  private readonly resultText = this.texts(resultText);
  private readonly numberText = this.texts(numberText);
  /**
   * Every road starts with a Submission of its own, which submitDetails passes as once, so the
   * order belongs to this one application and not to the provider.
   */
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope), details: {} }));

  hasCard = () => this.road.has('card');
  hasFirstDay = () => this.road.has('card', 'fromDate');
  /**
   * An empty list of reasons stands in for the reason, and a start-only reason stands in for the
   * last day. So where the bank offers no reasons, both days are needed; with a start-only reason
   * the first day is enough. Each further field needs a choice too, and an offer without such
   * fields passes.
   */
  hasPeriodAndReason = () =>
    this.road.live(
      ({ offer, card, fromDate, toDate, reason, details }) =>
        card !== undefined &&
        fromDate !== undefined &&
        (reason !== undefined || offer?.reasons.length === 0) &&
        (toDate !== undefined || reason?.isStartOnly === true) &&
        this.furtherFields.every(({ fieldName }) => details[fieldName] !== undefined),
    );
  /**
   * Also true while no reason is chosen, so the last day is asked for until a start-only reason
   * makes it needless.
   */
  needsLastDay = () => this.road.live(({ reason }) => !reason?.isStartOnly);
  canReview = () => this.road.has('loanAmount', 'hasAgreed');
  isDecided = () => this.road.has('decision');

  /** With the card that the link has named. The next link may name none. */
  again = () => ({ key: 'start', args: { cardId: this.road.state.cardId } }) as const;

  /** Whoever comes from a card goes straight on with it. */
  syncFieldsForTCLI({ params: { cardId } }: Entry) {
    // Begun before the cards are loaded, so that answers from an earlier road are gone even if
    // loading fails, and again still knows the cardId.
    this.road.begin({ cardId });
    const show = (offer: RaiseOffer) => {
      if (offer.cards.length === 0) return 'none';
      this.road.set({ offer });
      // Without a cardId every card passes. Three cards then give 'several', and a single open one
      // gives 'one'. A cardId that fits no card leaves this list empty: isElsewhere becomes true,
      // and the whole offer shows under Txt_Elsewhere.
      const named = offer.cards.filter(
        (one) => cardId === undefined || isSameAccount(this.profile, one.cardId, cardId),
      );
      const [card, ...others] = named;
      this.road.set({ isElsewhere: !card });
      // A single card that isn't open goes to the list as well. Its state can show there, and a
      // tap leads to the state sheet instead of the form.
      if (!card || others.length > 0 || !isOpen(card)) return 'several';
      this.take(card);
      return 'one';
    };
    return this.load(this.limits.raisableCards(), {
      ok: show,
      // After a refusal the cards from ownCards go through the same choice, so 'none', 'one' or
      // 'several' can still come of it. Any other failure ends in 'error'.
      failed: (why) => (isRefusal(why) ? show(this.limits.ownCards()) : 'error'),
    });
  }

  cardsText = () =>
    this.road.live(({ isElsewhere }) => (isElsewhere ? this.text.Txt_Elsewhere : this.text.Txt_Cards));

  cardRows = () =>
    this.road.state.offer?.cards.map((card) => ({
      title: card.cardName,
      value: card.creditLimit && this.money(card.creditLimit, card),
      note: joined(' · ', card.displayCardNumber, this.stateOf(card)),
      imageIcon: 'c-card',
      payload: card,
    }));

  choose({ payload: card }: Tap<RaisableCard>) {
    // Taken before the check, because the sheet for a closed card reads it from the road too.
    this.take(card);
    return isOpen(card) ? 'open' : 'closed';
  }

  stateTitle = () => (this.road.need('card').raise ? this.text.Hdr_Raised : this.text.Hdr_InProgress);
  stateNote = () => {
    const { raise } = this.road.need('card');
    return raise ? this.whenOver(raise) : this.text.Txt_InProgress;
  };

  cardLines = () => this.road.live(({ card }) => card && [this.cardLine(), ...this.presentLine()]);

  /**
   * Without a raise only the card's own line is left. The new limit is skipped when the raise
   * doesn't name one, while its period shows either way.
   */
  raiseLines = () => {
    const { raise, ...card } = this.road.need('card');
    return [
      this.cardLine(),
      ...(raise
        ? [
            ...(raise.creditLimit
              ? [{ title: this.text.Lbl_NewLimit, value: this.money(raise.creditLimit, card) }]
              : []),
            { title: this.text.Lbl_Period, value: this.wordsFor(raise) },
          ]
        : []),
    ];
  };

  // When, and why

  firstDay = () => this.road.live(({ fromDate }) => ({ chosen: this.dayOr(fromDate) }));
  lastDay = () => this.road.live(({ toDate }) => ({ chosen: this.dayOr(toDate) }));
  /** Where the bank names no reasons, it doesn't ask for one. */
  getReasonFields = () =>
    this.road.live(({ offer, reason }) =>
      offer?.reasons.length === 0 ? undefined : { chosen: reason?.label ?? this.text.Txt_Choose },
    );

  firstDays = () =>
    this.road.live(
      ({ offer, fromDate }) => offer && { title: this.text.Lbl_From, value: fromDate, ...firstDays(offer) },
    );

  lastDays = () =>
    this.road.live(({ offer, fromDate, toDate }) =>
      offer && fromDate !== undefined
        ? { title: this.text.Lbl_To, value: toDate, ...lastDays(fromDate, offer) }
        : undefined,
    );

  /** A last day that is out of reach from there is to be chosen anew. */
  chooseFirstDay({ payload: fromDate }: Tap<Day>): void {
    const { toDate } = this.road.state;
    const { firstDay, lastDay } = lastDays(fromDate, this.road.need('offer'));
    // Both ends count as within reach. If the new first day allows 5 to 30 June, a last day of 30
    // June stays and 1 July is dropped.
    const isInReach = toDate && toDate >= firstDay && toDate <= lastDay;
    this.road.set({ fromDate, toDate: isInReach ? toDate : undefined });
  }

  chooseLastDay({ payload: toDate }: Tap<Day>): void {
    this.road.set({ toDate });
  }

  reasonOptions = () =>
    this.road.state.offer?.reasons.map((reason) => ({
      title: reason.label,
      isChosen: reason.value === this.road.state.reason?.value,
      payload: reason,
    }));

  chooseReason({ payload: reason }: Tap<Reason>): void {
    // The last day's row disappears with a start-only reason, so a day chosen earlier has to go
    // too; otherwise it would still be sent and shown in the period. Other reasons leave toDate as
    // it is.
    this.road.set({ reason, ...(reason.isStartOnly && { toDate: undefined }) });
  }

  furtherRows = () =>
    this.road.live(({ details }) =>
      this.furtherFields.map(({ fieldName, title }) => ({
        dropdownTitle: title,
        dropdownValue: details[fieldName]?.label ?? this.text.Txt_Choose,
        kvPayload: fieldName,
      })),
    );

  /**
   * The name is the kvPayload that furtherRows gave the row. One that fits no field stores
   * undefined, and the guard of the detail sheet then starts over.
   */
  navigateToEditPage(_: unknown, name: string): void {
    this.road.set({ choosing: this.furtherFields.find(({ fieldName }) => fieldName === name) });
  }

  isChoosing = () => this.road.has('choosing');
  fieldTitle = () => this.road.need('choosing').title;

  fieldOptions = () => {
    const { fieldName, options } = this.road.need('choosing');
    const chosen = this.road.state.details[fieldName];
    return options.map((one) => ({ title: one.label, isChosen: one.value === chosen?.value, payload: one }));
  };

  chooseDetail({ payload: detail }: Tap<Reason>): void {
    const { fieldName } = this.road.need('choosing');
    // The other fields' choices are copied along, so a new choice replaces only the one for this
    // field.
    this.road.set({ details: { ...this.road.state.details, [fieldName]: detail } });
  }

  /**
   * Empty while there is no offer, so the checks and rows built on it need no case of their own.
   */
  private get furtherFields(): readonly ReasonField[] {
    return this.road.state.offer?.uiInputDetails ?? [];
  }

  // By how much

  amountField = () =>
    this.road.live(({ card, typed = '', loanAmount }) => {
      if (!card) return undefined;
      const least = this.money(card.leastIncrease, card);
      const hint = card.mostIncrease
        ? fillIn(this.text.Txt_Range, { least, most: this.money(card.mostIncrease, card) })
        : fillIn(this.text.Txt_Least, { least });
      // An empty field shows the hint but no error. Once something is typed that gives no possible
      // amount, the same hint is shown as the error.
      const error = typed === '' || loanAmount ? undefined : hint;
      return fieldView({ value: typed, currency: card.currencyCode, decimals: 0, hint, error });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    const isPossible = amount !== undefined && canGrowBy(amount, this.road.need('card'));
    // The text is kept even when it can't be used, so the field goes on showing what was typed.
    // The amount is cleared in that case; otherwise an earlier, possible one would stay behind and
    // canReview would still hold.
    this.road.set({ typed, loanAmount: isPossible ? amount : undefined });
  }

  terms = () => this.road.live(({ hasAgreed = false }) => consentView(this.text.Txt_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    this.road.set({ hasAgreed: checked || undefined });
  }

  /**
   * With 30 June as the last day the note names 1 July, because whenOver adds a day. The period
   * needs a first day, which take has set along with the card.
   */
  afterwards = () => this.whenOver(this.period);

  summary = () => {
    const card = this.road.need('card');
    const loanAmount = this.road.need('loanAmount');
    const { reason } = this.road.state;
    return [
      this.cardLine(),
      { title: this.text.Lbl_Increase, value: this.money(loanAmount, card) },
      ...this.newLimitLine(loanAmount, card.creditLimit),
      { title: this.text.Lbl_Period, value: this.wordsFor(this.period) },
      ...(reason ? [{ title: this.text.Lbl_Reason, value: reason.label }] : []),
      ...this.furtherFields.map(({ fieldName, title }) => ({
        title,
        value: this.road.state.details[fieldName]?.label,
      })),
    ];
  };

  submitDetails() {
    const { cardId } = this.road.need('card');
    // The last day goes out as the customer left it, undefined if he chose none. The one that
    // period works out serves only the texts and the click tag. A further field without a choice
    // would be sent as an empty string.
    const application = {
      cardId,
      loanAmount: this.road.need('loanAmount'),
      fromDate: this.road.need('fromDate'),
      toDate: this.road.state.toDate,
      reason: this.road.state.reason?.value,
      details: Object.fromEntries(
        this.furtherFields.map(({ fieldName }) => [
          fieldName,
          this.road.state.details[fieldName]?.value ?? '',
        ]),
      ),
      isTncAccepted: this.road.state.hasAgreed === true,
    };
    const { Txt_WhereToLook, Txt_LookAtLimit } = this.text;
    const whereToLook = this.road.state.offer?.isUntold ? Txt_LookAtLimit : Txt_WhereToLook;
    return this.send(this.limits.applicationAdd(application, whereToLook), {
      once: this.road.state.order,
      // What the bank would lend him changes with the limit.
      spent: () => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        this.loans.clear('loanEligibility');
      },
      ok: (decision) => {
        // Stored before the status is returned, because that status opens a result page whose
        // guard is isDecided and whose lines read the decision.
        this.road.set({ decision });
        this.limits.alertsNotifications(decision);
        return decision.applicationStatus;
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // What has come of it

  resultMessage = () => {
    const amount = this.money(this.road.need('decision').loanAmount, this.road.need('card'));
    return fillIn(this.resultText.Txt_TCLIBkResultDesc1, { amount });
  };

  sendFinalTotal = () => {
    const card = this.road.need('card');
    // The card's own limit steps in only when the decision leaves the current one out. With a card
    // limit of 5000 and 2000 granted the new limit is 7000; if the decision names 6000 as the
    // current limit, it is 8000.
    const { loanAmount, currentCreditLimitAmount = card.creditLimit } = this.road.need('decision');
    return [
      this.cardLine(),
      ...this.newLimitLine(loanAmount, currentCreditLimitAmount),
      { title: this.text.Lbl_Period, value: this.wordsFor(this.period) },
    ];
  };

  /** With the same days and reason. */
  askForLess(): void {
    // The road stays the same, so the order has to be renewed for the next amount to count as an
    // application of its own. The consent isn't cleared and holds for the new amount as well.
    this.road.state.order.renew();
    this.road.set({ typed: undefined, loanAmount: undefined, decision: undefined });
  }

  canCall = () => this.phoneNumber !== '';

  openPhoneCall(): void {
    // Dialling through the bridge takes both a phone and the rule. If either is missing, the
    // number is opened as a tel: address.
    if (this.hasPhone && this.rule('enableTcliPhoneNumber')) this.bridge.dialFromNative(this.phoneNumber);
    else this.document.location.assign(`tel:${this.phoneNumber}`);
  }

  siteCatalystTCLNextBtnClickedInPage100V2 = () => {
    const { reason } = this.road.state;
    return nextClick(this.wordsFor(this.period), reason?.label ?? '');
  };

  private get phoneNumber(): string {
    // An empty text falls back to the customer service number too, which ?? would not do. Spaces
    // are then removed, so '12 34 56' becomes '123456'.
    const number = this.numberText.Txt_TCLIBkPhoneNumber || settings.links.customerService;
    return number.replaceAll(' ', '');
  }

  /** Nothing while nobody knows the last day. */
  private whenOver = ({ toDate }: Pick<Period, 'toDate'>) =>
    toDate && fillIn(this.text.Txt_Afterwards, { day: showDay(addDays(toDate, 1)) });

  /** Where the customer names no last day, it is the last one that the bank allows. */
  private get period(): Period {
    const fromDate = this.road.need('fromDate');
    const { toDate, offer } = this.road.state;
    // A chosen last day comes first. Without one, the last allowed day is worked out only if the
    // offer has a maxDays other than zero; otherwise the end stays open, and wordsFor names just
    // the start.
    return { fromDate, toDate: toDate ?? (offer?.maxDays ? lastDays(fromDate, offer).lastDay : undefined) };
  }

  /** Each card has its own range, so nothing that was typed for another one is kept, nor what he has agreed to there. */
  private take(card: RaisableCard): void {
    // A first day chosen earlier outlasts a change of card, and today is used when there is none.
    // From here on a card on the road comes with a first day, so the form opens with one filled
    // in.
    const { fromDate = today() } = this.road.state;
    this.road.set({ card, fromDate, typed: undefined, loanAmount: undefined, hasAgreed: undefined });
  }

  private stateOf({ raise, isUnderReview }: RaisableCard): string | undefined {
    // A review comes before a raise, so a card that has both is shown as under review.
    if (isUnderReview) return this.text.Txt_UnderReview;
    return raise && (fillIn(this.text.Txt_Raised, { period: this.wordsFor(raise) }) || this.text.Hdr_Raised);
  }

  private cardLine() {
    const { cardName, displayCardNumber } = this.road.need('card');
    return { title: this.text.Lbl_Card, value: `${cardName} ${displayCardNumber}` };
  }

  private presentLine() {
    const card = this.road.need('card');
    return card.creditLimit
      ? [{ title: this.text.Lbl_Present, value: this.money(card.creditLimit, card) }]
      : [];
  }

  /** Nothing where the bank doesn't say to what the amount is added. */
  private newLimitLine(loanAmount: Decimal, limit: Decimal | undefined) {
    if (!limit) return [];
    // Big adds the decimals exactly: 0.1 and 0.2 make 0.3, where plain numbers would give
    // 0.30000000000000004.
    const total = new Big(limit).plus(loanAmount);
    return [{ title: this.text.Lbl_NewLimit, value: this.money(total, this.road.need('card')) }];
  }

  private wordsFor({ fromDate, toDate }: Partial<Period>): string {
    const from = showDay(fromDate);
    return toDate
      ? fillIn(this.resultText.Txt_TCLIBkIncreasePeriodDesc2, { from, to: showDay(toDate) })
      : fillIn(this.text.Txt_FromOnly, { from });
  }

  private dayOr = (day: Day | undefined) => (day ? showDay(day) : this.text.Txt_Choose);

  /** Most limits are whole amounts. */
  private money(amount: BankAmount, { currencyCode }: Pick<RaisableCard, 'currencyCode'>): string {
    const told = readDecimal(amount);
    // 5000.00 counts as whole and shows no decimals, while 5000.50 gets as many as its currency
    // has. An amount that can't be read counts as not whole, so it is formatted with the
    // currency's decimals too.
    const isWhole = told !== undefined && new Big(told).mod(1).eq(0);
    const decimals = isWhole ? 0 : currencyDecimals(currencyCode);
    return withCurrency(currencyCode, this.appUtils.formatAmount(amount, decimals));
  }
}
