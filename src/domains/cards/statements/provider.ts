import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { session } from '#base/session';
import { onlyOne } from '#base/told';
import { CardManageService } from '#business/cards/card-manage-service';
import { type Card, currencyShown, type Statement } from '#business/cards/records';
import { StatementService } from '#business/cards/statement-service';
import { AppService } from '#core/app/app-service';
import { isSameAccount } from '#core/stores/customer-profile';
import { type EStatement, EStatementService, yearsOf } from '#domains/accounts/statements/public';
import { CardPaymentApiService } from '#domains/payments/pay-to-card/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { listText } from './page-texts';
import { type CardStatement, offersConversion, offersPayment } from './statement';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** False: nobody who has looked at statements is asked how he likes the app. */
    lvqStatementNPSSupport: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface StatementRules {
    /** Who reads his statements in the app only finds them year by year. Markets know the rule by either name. */
    enableEStatementEmea?: boolean;
    enableEStatementEmea_M8?: boolean;
    lvqStatementErrNPSEnabled?: boolean;
  }
}

interface Held {
  readonly cards?: readonly Card[];
  /** How the customer has come, and which card he has chosen since. */
  readonly asked: Entry['params'];
}

interface Visit {
  readonly card?: Card;
  readonly canPay?: boolean;
  /** The latest first. */
  readonly statements?: readonly EStatement[];
  /** What the latest of them come to. */
  readonly figures?: readonly Statement[];
  readonly year?: string;
}

/** Milliseconds until the customer is asked how he likes the app. */
const pause = 1000;

/** The statements of a credit card. */
export class StatementFdm extends LumoraProviderBase {
  private readonly cards = inject(CardManageService);
  private readonly documents = inject(EStatementService);
  private readonly summaries = inject(StatementService);
  private readonly payments = inject(CardPaymentApiService);
  private readonly app = inject(AppService);
  private readonly text = this.texts(listText);
  private readonly held = this.pageRoad((): Held => ({ asked: {} }));
  private readonly visit = this.pageRoad((): Visit => ({}));
  /** The card that showed last: whoever comes back from a screen of the container finds it again. */
  private latest?: string;

  /** Whoever comes from a card, or has only one, is not asked which. */
  findCards({ params: asked }: Entry) {
    const { cardId, statementLvqV2Enable } = asked;
    this.held.begin({ asked });
    return this.withLoader(this.cards.apiCardListing()).pipe(
      switchMap(({ cardDetails: cards }) => {
        this.held.set({ cards });
        const named = cards.find((card) => isSameAccount(this.profile, card.encodedCardNumber, cardId));
        const { encodedCardNumber } = (cardId ? named : onlyOne(cards)) ?? {};
        return encodedCardNumber
          ? this.listOf(encodedCardNumber, statementLvqV2Enable === true)
          : of('cards' as const);
      }),
    );
  }

  tryAgain = () => ({ key: 'again', args: this.held.state.asked }) as const;

  hasCards = () => this.held.live(({ cards = [] }) => cards.length > 0);
  hasNoCards = () => this.held.live(({ cards }) => cards?.length === 0);

  cardRows = () =>
    this.held.live(({ cards = [] }) =>
      cards.map(({ cardName, cardNumber, encodedCardNumber }) => ({
        title: cardName,
        note: cardNumber,
        imageIcon: 'c-card',
        payload: encodedCardNumber,
      })),
    );

  getNextPageId = ({ payload: cardId }: Tap<string>) => this.listOf(cardId, false);

  /** After a reload nobody knows which card it was. */
  getPastStatements({ params: { cardId = this.latest } }: Entry): Observable<'shown' | 'none'> {
    if (typeof cardId !== 'string') return of('none');
    this.visit.begin();
    this.held.set({ asked: { ...this.held.state.asked, cardId } });
    const found = this.cards
      .chooseCard(cardId)
      .pipe(switchMap((card) => (card ? this.takeStatements(card) : of('none' as const))));
    return this.withLoader(found);
  }

  card = () => this.visit.live(({ card }) => card && { title: card.cardName, descValue: card.cardNumber });

  hasStatements = () => this.visit.live(({ statements = [] }) => statements.length > 0);
  hasNoStatements = () => this.visit.live(({ statements }) => statements?.length === 0);

  chosenYear = () => this.visit.live(({ year }) => ({ chosen: year }));

  years = () =>
    this.visit.live(({ statements = [], year: chosen }) =>
      yearsOf(statements).map(({ year }) => ({ title: year, isChosen: year === chosen, payload: year })),
    );

  selectedCheckbox({ payload: year }: Tap<string>): void {
    this.visit.set({ year });
  }

  statementsOfYear = () => this.visit.live((visit) => this.rowsOf(visit, visit.year));

  /** Under their years. */
  allStatements = () =>
    this.visit.live((visit) =>
      yearsOf(visit.statements ?? []).flatMap(({ year }) =>
        this.rowsOf(visit, year).map((row, index) => ({
          ...row,
          sectionTitle: index === 0 ? year : undefined,
        })),
      ),
    );

  /** On the way out. */
  callNPS(): void {
    const { statement } = this.appStore.getGlobalConfig().functionsEligible;
    const isAsked = this.commonService.getFeatureRuleByKey('lvqStatementNPSSupport', true);
    if (isAsked && statement?.lvqStatementErrNPSEnabled)
      session.scope.after(pause, () => this.app.invokeAppRating('STATEMENTS'));
  }

  /** In the currency in which the customer looks at the card, as all that they lead to shows it. */
  private takeStatements(card: Card): Observable<'shown'> {
    const { encodedCardNumber: cardId } = card;
    return forkJoin({
      canPay: this.canPay(card),
      listed: this.documents.getStatements(cardId),
      // The papers are there without them.
      figures: this.summaries.getStatements(cardId, currencyShown(card)).pipe(catchError(() => of([]))),
    }).pipe(
      map(({ listed: { statements }, ...known }) => {
        this.latest = cardId;
        this.visit.set({ ...known, card, statements, year: yearsOf(statements)[0]?.year });
        return 'shown';
      }),
    );
  }

  private rowsOf({ card, canPay = false, statements = [], figures = [] }: Visit, year?: string) {
    const { months = [] } = yearsOf(statements).find((one) => one.year === year) ?? {};
    return months.map((paper) => {
      const summary = figures.find(({ statementDate }) => statementDate === paper.statementDate);
      const payload: CardStatement = {
        cardId: card?.encodedCardNumber ?? '',
        paper,
        summary,
        canConvert:
          card !== undefined &&
          summary !== undefined &&
          summary === figures[0] &&
          offersConversion(card, summary, this.appStore.getGlobalConfig().functionsEligible),
        canPay,
      };
      return {
        title: showDay(paper.statementDate, 'D MMMM'),
        note: paper.statementOnDemandStatus && this.text.Txt_NoDocument,
        value: summary && this.appUtils.formatCurrencyHelper(summary.currencyCode, summary.statementBalance),
        payload,
      };
    });
  }

  /** A screen of the container leads to the years in every market. */
  private listOf(cardId: string, cameFromScreen: boolean) {
    return (cameFromScreen ? of(true) : this.readsByYear()).pipe(
      map((isByYear) => {
        const key = isByYear ? 'cardsStatementsYearSelection' : 'cardsStatementsNonYearSelection';
        return { key, args: { cardId } } as const;
      }),
    );
  }

  private readsByYear(): Observable<boolean> {
    const { statement = {} } = this.appStore.getGlobalConfig().functionsEligible;
    if (!statement.enableEStatementEmea && !statement.enableEStatementEmea_M8) return of(false);
    return this.withLoader(this.documents.isStatementEnabled()).pipe(
      map((isStatementEnabled) => isStatementEnabled === 'true'),
      // The other list has them all, too.
      catchError(() => of(false)),
    );
  }

  private canPay(card: Card): Observable<boolean> {
    const { functionsEligible } = this.appStore.getGlobalConfig();
    const known = this.appStore.getCustStore('CardPaymentDestAccounts');
    const payable: Observable<readonly { readonly cardId: string }[]> = known
      ? of(known)
      : this.payments.loadCards();
    return payable.pipe(
      // Who can't be told pays in another way.
      catchError(() => of([])),
      map((cards) => offersPayment(card, functionsEligible, cards)),
    );
  }
}
