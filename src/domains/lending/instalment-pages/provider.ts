import { inject } from '@angular/core';
import Big from 'big.js';
import { forkJoin, map, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { type BankAmount, type Decimal, decimalsOf, isPositive } from '#base/money';
import { session } from '#base/session';
import { fillIn, fillInName, joined } from '#base/text';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card, CardTransaction, Statement } from '#business/cards/records';
import { FeatureLinks } from '#business/feature-links';
import { BridgeService } from '#core/bridge/bridge-service';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import {
  type Booking,
  type Conversion,
  conversionOf,
  EppBookingService,
  type EppPlan,
  figuresOf,
  FurtherOffers,
  instalmentRules,
  isLocked,
  isTooLittle,
  keptAmong,
  leastTotal,
  limitsOf,
  longestOf,
  mostOf,
  partOf,
  type Review,
  type ScheduleRow,
  toggled,
} from '#domains/lending/card-instalments/public';
import type { HeaderView } from '#lumora/engine/views';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, type PickerOption, refused } from '#lumora/providers/views';
import type { LoanOffer } from '#lumora/widgets/choices/tandrill/tandrill';
import { Agreements } from '../shared/agreements';
import { replied } from './replied';
import { planChosen, reviewShown } from './tags';
import { figureText, keyFactsText, offerText, text } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Who is about to convert a statement reads first what that means. */
    enableEduForSEPP: boolean;
    /** Who is about to convert purchases reads first what that means. */
    enableEduForTEPP: boolean;
    /** Purchases are converted in design-system pages; else in the container's screens. */
    teppLVQ: { readonly enabled: boolean };
    /** Whoever has booked a plan can convert what is left of his statement in design-system pages, too. */
    seppLVQ: { readonly enabled: boolean };
    /** These pages convert purchases that are not settled yet, too. */
    pendingTransactionEpp: { readonly enabled: boolean };
  }
}

interface Road {
  readonly order: Submission<Booking>;
  /** With what he has come: a link names the card. */
  readonly asked?: Entry['params'];
  readonly card?: Card;
  readonly statement?: Statement;
  /** How much of the statement is to be converted. */
  readonly typed?: string;
  readonly settled: readonly CardTransaction[];
  readonly pending: readonly CardTransaction[];
  readonly showsPending: boolean;
  readonly selected: readonly CardTransaction[];
  /** What plans can be had for. */
  readonly conversion?: Conversion;
  readonly plans?: readonly EppPlan[];
  readonly plan?: EppPlan;
  /** He wants to know what the figures of the plans mean. */
  readonly asksForMeaning?: boolean;
  readonly schedule?: readonly ScheduleRow[];
  readonly review?: Review;
  readonly hasAgreed?: true;
  readonly booked?: Booking;
}

type FurtherOffer = 'statement' | 'loan';

const instalments = 'LUMORA_INSTALMENTS';
const cashLoan = 'LUMORA_CASHLOAN';

/** Converts what a card's statement asks for, or purchases, into a plan of instalments. */
export class EppEntryFdm extends LumoraProviderBase {
  private readonly bookings = inject(EppBookingService);
  private readonly cards = inject(CardManageService);
  private readonly features = inject(FeatureLinks);
  private readonly phone = inject(BridgeService);
  private readonly agreements = inject(Agreements);
  private readonly further = inject(FurtherOffers);
  private readonly rules = instalmentRules();
  private readonly text = this.texts(text);
  private readonly keyFactsText = this.texts(keyFactsText);
  private readonly figures = this.texts(figureText);
  private readonly offers = this.texts(offerText);
  private readonly road = this.flow((scope): Road => ({
    order: new Submission(scope),
    settled: [],
    pending: [],
    showsPending: false,
    selected: [],
  }));

  canConvert = () => this.road.has('conversion');
  hasPlans = () => this.road.has('plans');
  hasPlan = () => this.road.has('plan');
  hasSchedule = () => this.road.has('schedule');
  hasReview = () => this.road.has('review');
  isBooked = () => this.road.has('booked');

  // Where it begins

  judgeSEppEntryPage({ params: args }: Entry) {
    if (args['entryPoint'] === 'payToCard' || args['payload']) this.startPntStatementEpp();
    this.road.set({ asked: args });
    return { key: this.rule('enableEduForSEPP') ? 'education' : 'LVQSTATEMENT', args } as const;
  }

  getStarted = () => ({ key: 'started', args: this.road.state.asked }) as const;

  /** Until the page is drawn, the phone shows a picture of its own payment, from which the customer comes. */
  private startPntStatementEpp(): void {
    session.scope.after(1000, () => {
      this.phone.setWebViewAsFullScreen(true);
      this.phone.showScreenshotWithLoader(false).subscribe({ error: () => {} });
    });
  }

  judgeTEppEntryPage({ params: args }: Entry) {
    const { enabled: hasPages = false } = this.rule('teppLVQ') || {};
    this.road.set({ asked: args });
    if (!hasPages) return 'goR47' as const;
    return { key: this.rule('enableEduForTEPP') ? 'education' : 'LVQMULTIEPP', args } as const;
  }

  namedCard = () => ({ cardId: cardIn(this.road.state.asked ?? {}) });

  startSEPPBooking({ params }: Entry) {
    return this.load(replied(this.bookings.findConvertibleStatement(cardIn(params))), {
      ok: ({ card, statement }) => {
        if (!card) return cardIn(params) ? 'elsewhere' : 'noCard';
        if (!statement) return 'none';
        this.road.begin({ asked: params, card, statement });
        const { most } = limitsOf(statement);
        this.enterAmount({ payload: most ? this.appUtils.amountDecoratorHelperWithoutDecimal(most) : '' });
        return 'shown';
      },
      failed: () => 'unavailable',
    });
  }

  startmultiEPPBooking({ params }: Entry) {
    return this.load(replied(this.purchasesOn(cardIn(params))), {
      ok: ({ card, transactions }) => {
        if (!card) return cardIn(params) ? 'elsewhere' : 'noCard';
        const { enabled: convertsPending } = this.rule('pendingTransactionEpp') || {};
        const settled = transactions?.eppTxnList ?? [];
        const pending = (convertsPending && transactions?.pendingTxnList) || [];
        if (settled.length === 0 && pending.length === 0) return 'none';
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

  amountField = () =>
    this.road.live(({ statement, typed, conversion }) => {
      if (!statement) return undefined;
      const { least, most } = limitsOf(statement);
      const money = (amount: Decimal) => this.appUtils.formatCurrencyHelper(statement.currencyCode, amount);
      const hint = most
        ? fillIn(this.text.Txt_Between, { least: money(least), most: money(most) })
        : fillIn(this.text.Txt_AtLeast, { least: money(least) });
      const error = !typed || conversion ? undefined : hint;
      return fieldView({ value: typed, currency: statement.currencyCode, decimals: 0, hint, error });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const [card, statement] = [this.road.need('card'), this.road.need('statement')];
    const amount = this.appUtils.readTyped(typed);
    const { least, most } = limitsOf(statement);
    const fits =
      amount !== undefined &&
      decimalsOf(amount) === 0 &&
      new Big(amount).gte(least) &&
      (!most || new Big(amount).lte(most));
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

  updateSelectedEPPTab({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ showsPending: clickedItem === 'pending' });
    this.select([]);
  }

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
    this.select(showsPending ? toggled(one, selected.includes(one) ? selected : []) : toggled(one, selected));
  }

  private select(selected: readonly CardTransaction[]): void {
    const conversion = conversionOf(this.road.need('card').encodedCardNumber, selected);
    const isEnough = selected.length > 0 && !isTooLittle(conversion, this.rules);
    this.road.set({ selected, conversion: isEnough ? conversion : undefined });
  }

  total = () =>
    this.road.live(({ card, selected, conversion }) => {
      if (!card || selected.length === 0) return this.text.Txt_NothingChosen;
      const { loanAmount, currencyCode } = conversionOf(card.encodedCardNumber, selected);
      const money = this.appUtils.formatCurrencyHelper;
      return conversion
        ? fillIn(this.text.Txt_Total, { total: money(currencyCode, loanAmount) })
        : fillIn(this.text.Txt_TooLittle, {
            total: money(currencyCode, loanAmount),
            least: money(this.rules.currencyCode, leastTotal(this.rules)),
          });
    });

  // The plan

  explainsInterest = () => this.rules.explainsInterest;

  /** The plan that was chosen before stays chosen, at its new price. */
  searchPlans() {
    const found = this.bookings.getEasyPaymentPlans(this.road.need('conversion'));
    return this.load(replied(found.pipe(map((answer) => ({ plans: answer?.eppOffers })))), {
      ok: ({ plans }) => {
        if (!plans) return this.withoutPlans(this.text.Txt_PlansUnavailable);
        if (plans.length === 0) return this.withoutPlans(this.text.Txt_NoPlans);
        const { plan } = this.road.state;
        const usual = this.rules.eppDefaultSelectMaxTenor ? longestOf(plans) : undefined;
        this.road.set({ plans, plan: plan ? keptAmong(plans, plan) : usual, asksForMeaning: false });
        return 'plans';
      },
    });
  }

  private withoutPlans = (reason: string) => ({ key: 'refused', args: { reason } }) as const;

  planOptions = () =>
    this.road.live(({ plans = [], plan }) => ({
      options: plans.map((one): LoanOffer => ({
        title: this.months(one),
        text: fillIn(this.feeOf(one) ? this.text.Txt_PlanWithFee : this.text.Txt_Plan, {
          instalment: this.money(one.installmentAmount),
          interest: this.money(one.totalInterestAmount),
          fee: this.feeOf(one),
        }),
        value: String(one.selectedRepaymentPlanIndex),
      })),
      selectedTxn: plan && String(plan.selectedRepaymentPlanIndex),
    }));

  getLumoraHeaderToolTipText = () =>
    this.road.live(({ asksForMeaning = false }): HeaderView => ({
      headerTooltip: { showTooltip: asksForMeaning, content: this.text.Txt_Meaning },
    }));

  openTooltip(): void {
    this.road.set({ asksForMeaning: true });
  }

  closeTooltip(): void {
    this.road.set({ asksForMeaning: false });
  }

  chooseTEPPInstallment({ payload: { value } }: Tap<{ readonly value: string }>): void {
    const plan = this.road.state.plans?.find((one) => String(one.selectedRepaymentPlanIndex) === value);
    this.road.set({ plan });
  }

  fetchRepaymentSchedule() {
    const of = { conversion: this.road.need('conversion'), plan: this.road.need('plan') };
    return this.load(replied(this.bookings.getRepaymentSchedule(of)), {
      ok: (schedule) => {
        this.road.set({ schedule });
        return 'schedule';
      },
      failed: (why) => this.refuse(why),
    });
  }

  scheduleRows = () =>
    this.road.state.schedule?.map((one): Line => ({
      title: showDay(one.installmentDate),
      value: this.money(one.installmentAmount),
      note: fillIn(this.text.Txt_Instalment, { interest: this.money(one.installmentInterestAmount) }),
    }));

  // What is booked

  reviewPlan() {
    const conversion = this.road.need('conversion');
    const plan = this.road.need('plan');
    const asked = forkJoin({
      rates: this.bookings.getRates(conversion, plan),
      review: this.bookings.review(conversion, plan),
    });
    return this.load(replied(asked), {
      ok: ({ rates, review }) => {
        this.road.set({ plan: { ...plan, ...rates }, review, hasAgreed: undefined });
        return 'review';
      },
      failed: (why) => this.refuse(why),
    });
  }

  summary = (): readonly Line[] => {
    const { isStatement, statementDate, transactions, loanAmount } = this.road.need('conversion');
    const plan = this.road.need('plan');
    const card = this.road.need('card');
    const write = {
      amount: (amount: BankAmount) => this.money(amount),
      rate: (rate: string, isAsAmount = false) =>
        isAsAmount ? this.appUtils.formatAmount(rate) : this.appUtils.amountFormatter(rate),
    };
    return [
      { title: this.text.Lbl_Card, value: nameOf(card) },
      ...(isStatement
        ? [
            {
              title: statementDate
                ? fillInName(this.text.Lbl_Statement, { day: showDay(statementDate) })
                : this.text.Lbl_Amount,
              value: this.money(loanAmount),
            },
          ]
        : transactions.map((one) => ({
            title: one.transactionDescription,
            value: this.money(one.transactionAmount),
          }))),
      { title: this.text.Lbl_Tenor, value: this.months(plan) },
      { title: this.text.Lbl_Instalment, value: this.money(plan.installmentAmount) },
      ...figuresOf(plan, 'review', this.rules, this.figures, write).map(({ label, ...figure }) => ({
        title: label,
        ...figure,
      })),
    ];
  };

  takesAgreement = () => this.road.live(({ review }) => Boolean(review?.userAgreement));

  agreement = () =>
    this.road.live(({ hasAgreed = false }) => ({
      text: this.text.Txt_Agree,
      checkboxInputs: { checked: hasAgreed },
    }));

  agree({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.road.set({ hasAgreed: checked || undefined });
  }

  canBook = () =>
    this.road.live(
      ({ review, hasAgreed = false }) => Boolean(review) && (!review?.userAgreement || hasAgreed),
    );

  openAgreement(): void {
    this.agreements.show(this.road.need('review').userAgreement ?? '', this.text);
  }

  openTerms(): void {
    const { Txt_TC_desc_link_EPP: docTitle, Txt_kftc_Pdf_Name_EPP: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl });
  }

  /** Shops that pay the interest have terms of their own. */
  isPromotion = () =>
    this.road.live(
      ({ conversion }) =>
        conversion?.transactions.some(({ transactionCategory }) => transactionCategory === 'partner') ===
        true,
    );

  openPromotionTerms(): void {
    const { Txt_kftc_TCHrd_EPP: docTitle, Txt_kftc_Promo_Pdf_Name_EPP: docUrl } = this.keyFactsText;
    this.openPdf({ docTitle, docUrl });
  }

  submitEpp() {
    const { cardId } = this.road.need('conversion');
    const renew = () => {
      this.bookings.forget();
      this.appStore.addCustStore('nboRefreshRequired', true);
    };
    return this.send(this.bookings.booking(cardId, this.road.need('review'), this.text.Txt_WhereToLook), {
      once: this.road.state.order,
      ok: (booked) => {
        renew();
        this.road.set({ booked });
        return 'booked';
      },
      failed: (why) => this.refuse(why),
      unknown: () => {
        renew();
        return 'unknown';
      },
    });
  }

  bookedMessage = () =>
    fillIn(this.road.need('conversion').isPending ? this.text.Txt_BookedPending : this.text.Txt_Booked, {
      amount: this.money(this.road.need('conversion').loanAmount),
      count: this.road.need('plan').tenor,
      instalment: this.money(
        this.road.need('booked').installmentAmount ?? this.road.need('plan').installmentAmount,
      ),
    });

  recordTEPPBookingPage400PageLoad = () => reviewShown(this.road.need('conversion'));
  recordTEPPBookingPage400Action1 = () =>
    planChosen(this.road.need('conversion'), this.road.need('plan').tenor);

  hasInstalments = async () => (await this.features.offered([instalments])).size > 0;

  openInstalments = () => this.features.open(instalments);

  // What else the bank offers on the card

  furtherOffers = () => {
    const { cardId } = this.road.need('conversion');
    const money = this.appUtils.formatCurrencyHelper;
    const { enabled: takesStatements = false } = this.rule('seppLVQ') || {};
    return this.further.on(cardId).pipe(
      map(({ fromStatement, loan }) => {
        const rows: (Line & Tap<FurtherOffer>)[] = [];
        if (fromStatement && takesStatements)
          rows.push({
            title: this.offers.Lbl_Statement,
            note: fillIn(this.text.Txt_From, {
              amount: money(fromStatement.currencyCode, fromStatement.fromAmount),
            }),
            imageIcon: 'c-statement',
            payload: 'statement',
          });
        if (loan)
          rows.push({
            title: this.offers.Lbl_Loan,
            note: fillIn(this.text.Txt_Loan, {
              most: money(loan.currencyCode, loan.most),
              amount: money(loan.currencyCode, loan.instalment),
            }),
            imageIcon: 'c-cash',
            payload: 'loan',
          });
        return rows.map((row, index) => ({
          ...row,
          sectionTitle: index === 0 ? this.offers.Hdr_Offers : undefined,
        }));
      }),
    );
  };

  takeOffer = ({ payload: offer }: Tap<FurtherOffer>) => offer;

  openLoan = () => this.features.open(cashLoan, this.cardInHand());

  cardInHand = () => ({ cardId: this.road.state.card?.encodedCardNumber });

  private months({ tenor: count }: EppPlan): string {
    return fillIn(this.text.Txt_Months, { count });
  }

  /** Some plans say only which share it is. Nothing for one without a fee. */
  private feeOf({
    oneTimeProcessingFeeIndicator: form,
    oneTimeProcessingFeeAmount: fee,
    oneTimeProcessingFeePercentage: share,
  }: EppPlan): string | undefined {
    if (form !== 'NOT_APPLICABLE' && isPositive(fee)) return this.money(fee);
    if (form !== 'PERCENTAGE' || !share || !isPositive(share)) return undefined;
    return this.appUtils.formatAmount(share, decimalsOf(share)) + this.figures.Lbl_EPPBkOneTimeFeePercent;
  }

  private refuse(why: CallFailure) {
    return refused(why, this.text, this.text.Txt_Refused);
  }

  private money(amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(this.road.need('conversion').currencyCode, amount);
  }
}

/** Links call it by one name or the other. Where he has looked at what to pay on a card, it stands beside that. */
function cardIn({ payload, ...params }: Entry['params']): string | undefined {
  const { cardId, cardnum = cardId } = { ...(payload as Entry['params'] | undefined), ...params };
  return typeof cardnum === 'string' ? cardnum : undefined;
}

const nameOf = ({ cardName, cardNumber }: Card) => `${cardName} ${cardNumber}`;
