import { inject } from '@angular/core';
import { combineLatest, defaultIfEmpty, map, type Observable, of, switchMap, take } from 'rxjs';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn, joined } from '#base/text';
import { type Plan, Submission } from '#core/step-up/submission';
import { isCCReportLostReplaceAllowed } from '#domains/cards/manage-cards/public';
import { callUs } from '#business/call-us';
import type { CardDetails } from '#domains/cards/shared/card-details';
import { linesOf, loadNames } from '#domains/servicing/contact-details/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { WidgetService } from '#lumora/shell/widget-service';
import { type CardEntry, nameOf, type Purpose, SelectedCardLimit, sortOut, type SortedCards } from './cards';
import { LostAndReplaceService } from './lost-and-replace-service';
import {
  addressText,
  choiceText,
  deniedText,
  orderedText,
  replaceText,
  reportText,
  unableText,
} from './page-texts';
import type { CardResults, Delivery } from './records';
import { chosenIn } from './road';

interface Visit {
  readonly purpose: Purpose;
  /** Ids of the ticked cards. */
  readonly chosen: readonly string[];
  /** As the bank had them when they were listed. */
  readonly cards?: readonly CardEntry[];
  readonly delivery?: Delivery;
  readonly order: Submission<CardResults>;
  readonly results?: SortedCards;
}

const idsOf = (cards: readonly CardEntry[]) => cards.map(({ cardCloakNumber }) => cardCloakNumber);

/** With who holds it, where that is somebody else. */
const lineOf = (card: CardEntry, ...notes: readonly (string | undefined)[]) => ({
  title: nameOf(card),
  note: [card.details.cardMember, ...notes].filter(Boolean).join('. '),
  imageIcon: 'c-card',
});

/** Of these pages only: a credit card that is on its way can't be reported. One that is in use can be, by a call at least. */
function withPlasticRule(card: CardEntry): CardEntry {
  const { details } = card;
  if (details.subCardType !== 'CREDIT' || isCCReportLostReplaceAllowed(details)) return card;
  const isOnItsWay = details.localCardActivationIndicator === 'INACTIVE';
  return { ...card, hindrance: card.hindrance ?? (isOnItsWay ? 'isOnItsWay' : 'isRestricted') };
}

/** Customers report cards as lost and replace them: their own, and those that others have on their accounts. */
export class ReportlostFdm extends LumoraProviderBase {
  private readonly calls = inject(LostAndReplaceService);
  private readonly widgets = inject(WidgetService);
  private readonly names = loadNames();
  private readonly reportText = this.texts(reportText);
  private readonly choiceText = this.texts(choiceText);
  private readonly addressText = this.texts(addressText);
  private readonly replaceText = this.texts(replaceText);
  private readonly orderedText = this.texts(orderedText);
  private readonly deniedText = this.texts(deniedText);
  private readonly unableText = this.texts(unableText);
  private readonly visit = this.pageRoad((scope): Visit => ({
    purpose: 'report',
    chosen: [],
    order: new Submission(scope),
  }));

  hasCards = () => this.visit.has('cards');
  hasDelivery = () => this.visit.has('delivery');
  hasResults = () => this.visit.has('results');
  hasChosen = () => this.visit.live((state) => chosenIn(state).length > 0);

  getCardsToReport = (entry: Entry) => this.list('report', entry);
  getCardsToReplace = (entry: Entry) => this.list('replace', entry);

  /** The next page lists them anew: it may begin another road, or be found again after another screen. */
  handOver = () => ({ key: 'chosen', args: { cardIds: this.visit.state.chosen } }) as const;

  /** The cards that are handed over start ticked. */
  private list(purpose: Purpose, { params }: Entry) {
    const { cardIds = [] } = params as { readonly cardIds?: readonly string[] };
    this.visit.set({ chosen: cardIds });
    return this.withLoader(this.calls.cardsFor(purpose, true)).pipe(
      map((all) => {
        const named = all.map(this.withName);
        const cards = purpose === 'report' ? named.map(withPlasticRule) : named;
        const chosen = idsOf(chosenIn({ cards, chosen: cardIds }));
        this.visit.begin({ purpose, cards, chosen });
        const hindrance = cards.find(({ cardCloakNumber }) => cardIds.includes(cardCloakNumber))?.hindrance;
        if (chosen.length > 0 || !hindrance) return 'listed' as const;
        return { key: 'unable', args: { reason: this.choiceText[hindrance] } } as const;
      }),
    );
  }

  /** Of somebody else's card, only the bank knows the name and the number, and it may say neither. */
  private withName = (card: CardEntry): CardEntry =>
    nameOf(card).trim()
      ? card
      : { ...card, cardTitle: this.headings[card.details.subCardType] ?? card.cardTitle };

  // The choice

  getCardListSubHeaderTxt = () => this.counted(this.reportText.headerText, this.reportText.headerText_card);
  getCardList400SubHeaderTxt = () => this.counted(this.replaceText.headerText1, this.replaceText.headerText2);

  chosenCards = () => this.visit.live((state) => chosenIn(state).map((card) => lineOf(card)));

  creditCards = () => this.boxes('CREDIT', this.choiceText.Txt_addreportlost_SubHeaderText1);
  supplementaryCards = () => this.boxes('SUPPLEMENTARY', this.choiceText.Txt_addreportlost_SubHeaderText2);
  debitCards = () => this.boxes('DEBIT', this.choiceText.Txt_DebitCards);
  hasNoCards = () => this.visit.live(({ cards }) => cards?.length === 0);

  /** A tap turns the box over, whatever the box says of itself. */
  updateCheckbox200({ payload }: Tap<{ readonly item: unknown }>): void {
    const { chosen } = this.visit.state;
    const { value: id } = payload.item as { readonly value?: string };
    if (id)
      this.visit.set({ chosen: chosen.includes(id) ? chosen.filter((one) => one !== id) : [...chosen, id] });
  }

  canProceed = () =>
    this.visit.live((state) => {
      const { length } = chosenIn(state);
      return length > 0 && length <= SelectedCardLimit;
    });

  limit = () =>
    this.visit.live((state) =>
      chosenIn(state).length > SelectedCardLimit
        ? fillIn(this.choiceText.Txt_Limit, { limit: SelectedCardLimit })
        : undefined,
    );

  /** A card may have got lost on its way, too. */
  needsCall = () =>
    this.visit.live(
      ({ purpose, cards = [] }) =>
        cards.length === 0 ||
        cards.some(
          ({ hindrance }) =>
            hindrance === 'isRestricted' || (purpose === 'report' && hindrance === 'isOnItsWay'),
        ),
    );
  callLine = () => callUs(this.unableText.Txt_Call);

  // The report

  reportLost() {
    const cards = chosenIn(this.visit.state);
    const askConsent = () =>
      this.widgets
        .interdictPage('MIGRATION', { targetPage: 'lvq-pg-lostcards-consent' })
        .pipe(map((answer) => (answer ? idsOf(cards) : [])));
    return this.settle(cards, this.calls.block(cards, askConsent, this.reportText.Txt_WhereToLook));
  }

  /** The customer's own first, then those of others, each kind under its heading. */
  doneCards() {
    const { done = [], notDone = [] } = this.visit.state.results ?? {};
    const outcome = notDone.length > 0 ? this.deniedText.Txt_Done : undefined;
    return Object.entries(this.headings).flatMap(([type, heading]) =>
      done
        .filter(({ details }) => details.subCardType === type)
        .map((card, index) => ({
          sectionTitle: index === 0 ? joined(': ', outcome, heading) : undefined,
          ...lineOf(
            card,
            card.newNumber && fillIn(this.replaceText.Txt_NewNumber, { number: card.newNumber }),
          ),
        })),
    );
  }

  private get headings(): Readonly<Record<CardDetails['subCardType'], string>> {
    return {
      CREDIT: this.replaceText.Txt_reportlost_SubHeaderText1,
      SUPPLEMENTARY: this.replaceText.Txt_reportlost_SubHeaderText2,
      DEBIT: this.choiceText.Txt_DebitCards,
    };
  }

  cardsNotDone = () =>
    this.visit.state.results?.notDone.map(({ card }, index) => ({
      sectionTitle: index === 0 ? this.deniedText.Txt_NotDone : undefined,
      title: nameOf(card),
      note: this.choiceText.isRestricted,
      imageIcon: 'c-warning',
    }));

  // The order

  /** Straight to the address, as if the customer had chosen his cards in the list. */
  goTo400Screen(entry: Entry) {
    return this.getCardsToReplace(entry).pipe(
      switchMap((found) => (found === 'listed' ? this.setDeliveryAddress300() : of(found))),
    );
  }

  /** Whoever doesn't prove himself stays where he is. */
  private setDeliveryAddress300(): Observable<'none' | 'known' | 'left'> {
    const cardIds = idsOf(chosenIn(this.visit.state));
    if (cardIds.length === 0) return of('none');
    return this.withLoader(this.calls.replacementAddressFee(cardIds)).pipe(
      map((delivery) => {
        this.visit.set({ delivery });
        return 'known' as const;
      }),
      defaultIfEmpty('left' as const),
    );
  }

  addresses = () =>
    combineLatest([this.names.pipe(take(1)), this.ordered()]).pipe(
      map(([names, cards]) =>
        cards?.map(({ entry, address, overseas }) => {
          const place = linesOf(address, names).join(', ');
          return {
            title: nameOf(entry),
            note: overseas ? `${place}. ${this.addressText.Txt_Overseas}` : place,
          };
        }),
      ),
    );

  /** Each card shows, whether or not the bank tells what it costs by itself. */
  fees = () =>
    this.ordered().pipe(
      map((cards) =>
        cards?.map(({ entry, fee }) => ({ title: nameOf(entry), ...(fee && { value: this.money(fee) }) })),
      ),
    );

  getReplaceInfo = () =>
    this.visit.live(({ delivery }) => {
      const { Txt_400info: free, Txt_400info1: fee } = this.replaceText;
      if (!delivery) return undefined;
      if (Number(delivery.totalDeliveryCost) === 0) return free;
      return `${fee} ${withCurrency(delivery.currencyCode, delivery.totalDeliveryCost)}`;
    });

  /** Cards that are blocked have stopped working already. */
  whatToExpect = () =>
    this.visit.live((state) => {
      const { Txt_OldCard: old, Txt_NewCard: next } = this.replaceText;
      return chosenIn(state).some(({ isBlocked }) => !isBlocked) ? joined(' ', old, next) : next;
    });

  replaceCards() {
    const plan = this.calls.replace(this.visit.need('delivery'), this.replaceText.Txt_WhereToLook);
    return this.settle(chosenIn(this.visit.state), plan);
  }

  getSuccess500Header = () =>
    fillIn(this.orderedText.Txt_500Succes1, {
      deliveryPeriod: this.visit.need('delivery').deliveryPeriod,
    });

  /** Without a card, there is nothing to go back to on this road. */
  turnBack = () => (chosenIn(this.visit.state).length > 0 ? 'back' : 'leave');

  /** The bank has a word for each card. Where it has helped none, the customer may try again. */
  private settle(cards: readonly CardEntry[], plan: Plan<CardResults>) {
    const { order } = this.visit.state;
    return this.send(plan, {
      once: order,
      ok: (reply) => {
        const results = sortOut(cards, reply);
        if (results.done.length > 0) {
          this.visit.set({ results, chosen: idsOf(results.done) });
          return results.notDone.length > 0 ? 'partly' : 'done';
        }
        order.renew();
        return 'none';
      },
      failed: (why) => refused(why, this.deniedText),
    });
  }

  private boxes(type: CardDetails['subCardType'], sectionTitle: string) {
    return this.visit.live(({ cards = [], chosen }) =>
      cards
        .filter(({ details }) => details.subCardType === type)
        .map((card, index) => ({
          sectionTitle: index === 0 ? sectionTitle : undefined,
          title: nameOf(card),
          descValue: card.hindrance ? this.choiceText[card.hindrance] : card.details.cardMember,
          checkboxInputs: {
            value: card.cardCloakNumber,
            checked: !card.hindrance && chosen.includes(card.cardCloakNumber),
            disabled: card.hindrance !== undefined,
          },
        })),
    );
  }

  private counted(before: string, after: string): Observable<string> {
    return this.visit.live((state) => `${before} ${chosenIn(state).length} ${after}`);
  }

  /** What the bank would send, and where. */
  private ordered() {
    return this.visit.live(({ delivery, cards = [] }) =>
      delivery?.cards.flatMap((card) => {
        const entry = cards.find(({ cardCloakNumber }) => cardCloakNumber === card.cardId);
        return entry ? [{ ...card, entry }] : [];
      }),
    );
  }

  private money(amount: Decimal | undefined): string {
    return this.appUtils.formatCurrencyHelper(this.visit.need('delivery').currencyCode, amount);
  }
}
