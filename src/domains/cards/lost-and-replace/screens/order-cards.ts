/*
 * Shows where the chosen replacement cards go and what they cost, then places the order. Loading
 * first makes sure that the visit has the listed cards, then gets the delivery terms for those
 * chosen and joins the two into one order for the template. The delivery is kept in the visit, so
 * it can be used again for the same cards, and dropping it there is how a refusal forces a fresh
 * look. After sending, the sorted results go into the visit for the result screen, while an
 * unknown outcome leads back to the list.
 */
import { AsyncPipe, Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, EMPTY, forkJoin, map, type Observable, of, switchMap, tap, throwIfEmpty } from 'rxjs';
import { isSame } from '#base/same';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { contactDetailsPage, linesOf, loadNames } from '#domains/servicing/contact-details/public';
import { Callers } from '../callers';
import { type CardEntry, isTransitCard, migrates, nameOf, sortOut } from '../cards';
import { LostAndReplaceService } from '../lost-and-replace-service';
import { CardName } from '../parts/card-name';
import type { Delivery, Migration } from '../records';
import { afterList, chosenIn, roads, steps } from '../road';
import { type Content, loadTexts } from '../texts';

/**
 * What one load yields for the template, with each delivery line already matched to its card.
 */
interface Order {
  readonly delivery: Delivery;
  /**
   * The delivery knows cards by id only, and the entry adds what the page needs for the name, the
   * notes and the blocked state.
   */
  readonly cards: readonly (Delivery['cards'][number] & { readonly entry: CardEntry })[];
  readonly migrations: readonly Migration[];
}

/** What holds for some cards only: a key of the texts, and for which. */
const notes: readonly (readonly [
  keyof Content['ReplaceCard_400']['notes'],
  (card: Order['cards'][number], migrations: readonly Migration[]) => boolean,
])[] = [
  ['transit', ({ entry }) => isTransitCard(entry)],
  ['Lbl_ReportLostVisaMigrationDesc', ({ entry }, migrations) => migrates(entry, migrations)],
  ['Txt_ReplaceCardUnableToDeliverDesc4', ({ overseas }) => overseas],
];

/** The last look at an order of new cards: where they go, and what they cost. */
@Component({
  selector: 'order-cards',
  imports: [AsyncPipe, CardName, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="goBack()" />
        <main class="page-body">
          @if (order.value; as order) {
            <h2>
              {{ order.cards.length }}
              {{ order.cards.length === 1 ? texts.Lbl_ReplaceCardsnoDesc3 : texts.Lbl_ReplaceCardsnoDesc }}
              {{ texts.Lbl_ReplaceCardsnoDesc2 }}
            </h2>
            <div class="card">
              @for (card of order.cards; track card.cardId) {
                <details open>
                  <summary list-row>
                    <card-name [card]="card.entry" />
                    <span class="visually-hidden when-open">{{ texts.Lbl_ReplaceCard_ChevronUp }}</span>
                    <span class="visually-hidden when-shut">{{ texts.Lbl_ReplaceCard_ChevronDown }}</span>
                  </summary>
                  <div class="about">
                    <address>
                      @for (line of linesOf(card.address, texts.names); track $index) {
                        <div>{{ line }}</div>
                      }
                    </address>
                    @for (note of notesOn(card, order.migrations); track note) {
                      <p>{{ texts.notes[note] }}</p>
                    }
                  </div>
                </details>
              }
            </div>
            <div class="links">
              <button type="button" class="link" [disabled]="isBusy" (click)="isLeaving = true">
                {{ texts.Err_ReplaceCardLeaveNowDesc1 }}
              </button>
              <button type="button" class="link" [disabled]="isBusy" (click)="goMoreCardSelection()">
                {{ texts.Lbl_AddorRemoveCards }}
              </button>
            </div>
            <card-section [title]="texts.Lbl_ReplaceCardCostHdr.toUpperCase()">
              @if (isFree(order)) {
                <p>{{ texts.Txt_ReplacementCardWeHaveWaivedYourFee }}</p>
              } @else {
                @for (card of order.cards; track card.cardId) {
                  <zorv-label-value
                    [labelValue]="nameOf(card.entry)"
                    [contentValue]="utils.formatCurrencyHelper(order.delivery.currencyCode, card.fee)"
                  />
                }
                <zorv-label-value
                  [labelValue]="texts.Lbl_Total"
                  [contentValue]="
                    utils.formatCurrencyHelper(order.delivery.currencyCode, order.delivery.totalDeliveryCost)
                  "
                />
              }
            </card-section>
            <p>{{ texts.Txt_ReplaceCardUnableToDeliverDesc1 }}</p>
            <p>
              @if (stopsAnyOf(order)) {
                {{ texts.Txt_OldCard }}
              }
              {{ texts.Txt_ReplaceCardFooterDesc1 }}
            </p>
          } @else {
            <loading-state [of]="order" [failure]="texts.Txt_UnableToLoad" />
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Lbl_ReplacetCardListReplaceNow"
            [disabled]="!order.value"
            [spinnerBtn]="isBusy"
            (onTapEmitter)="replaceCard(texts)"
          />
        </div>
        <question-sheet
          [status]="isLeaving"
          [title]="texts.Hdr_WrongAddress"
          [text]="texts.Txt_WrongAddress"
          [yesText]="texts.Btn_ChangeAddress"
          [noText]="texts.Btn_Stay"
          (yes)="openWrongAddress()"
          (no)="isLeaving = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    details:not(:first-child) {
      border-top: var(--hairline) solid var(--line);
    }

    [open] .when-shut,
    :not([open]) > summary .when-open {
      display: none;
    }

    .about {
      display: grid;
      gap: var(--space-3);
      padding: 0 0 var(--space-4) calc(3rem + var(--space-3));
    }

    address {
      color: var(--ink-soft);
      font-style: normal;
    }

    .links {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--space-4);
    }
  `,
})
export class ReplaceCard400Component {
  private readonly service = inject(LostAndReplaceService);
  private readonly animation = inject(AnimationService);
  private readonly callers = inject(Callers);
  private readonly wayBack = inject(WayBack);
  private readonly state = roads.replace.state;
  /**
   * Read once, from the history entry that opened this screen. It is null or lacks the mark when
   * the customer didn't come through the list's button.
   */
  private readonly entry = inject(Location).getState() as Partial<typeof afterList> | null;

  protected readonly utils = inject(AppUtils);
  /**
   * The page waits for both: combineLatest emits nothing until the texts and the names are there,
   * so the address lines can rely on the names.
   */
  protected readonly texts$ = combineLatest([loadTexts('ReplaceCard_400'), loadNames()]).pipe(
    map(([texts, names]) => ({ ...texts, names })),
  );
  protected readonly linesOf = linesOf;
  protected readonly nameOf = nameOf;
  /**
   * Its again method runs the whole preparation once more, which replaceCard relies on after a
   * refusal.
   */
  protected readonly order = new Loading(() => this.perpareCardsDisplay());
  protected isLeaving = false;
  protected error = '';

  /**
   * Read from the shared order at each check. While it is true, the links that lead to the list or
   * to the address change are disabled, so the choice stays put during an order.
   */
  protected get isBusy(): boolean {
    return this.state.order.isBusy;
  }

  /**
   * Goes by the total alone. At zero the waiver text takes the place of all fee rows, the single
   * cards' included.
   */
  protected isFree({ delivery }: Order): boolean {
    return Number(delivery.totalDeliveryCost) === 0;
  }

  /** Not those that are blocked already. */
  protected stopsAnyOf({ cards }: Order): boolean {
    // One card that still works is enough to show the text about old cards.
    return cards.some(({ entry }) => !entry.isBlocked);
  }

  /**
   * Keeps the order of the table above. A transit card that goes abroad and doesn't migrate gets
   * "transit" and then "Txt_ReplaceCardUnableToDeliverDesc4". The template tracks notes by these
   * keys, so a key should stand in the table only once.
   */
  protected notesOn(card: Order['cards'][number], migrations: readonly Migration[]) {
    return notes.filter(([, holds]) => holds(card, migrations)).map(([note]) => note);
  }

  /**
   * A plain step back is right only after the list. Otherwise the entry behind belongs to another
   * flow, and the caller decides where to go.
   */
  protected goBack(): void {
    if (this.entry?.isAfterList) this.animation.routingService('backward', '', '');
    else this.callers.exitFlow(this.state.caller);
  }

  /**
   * Leaves the visit's choice alone, so the same cards are still ticked in the list. Replacing the
   * history entry keeps this review from lying behind the list.
   */
  protected goMoreCardSelection(): void {
    this.animation.routingService('backward', '', steps.replace.choose, { replaceUrl: true });
  }

  /**
   * The caller and the ids are taken at the tap, and the callback works with these, not with what
   * the visit holds when it runs.
   */
  protected openWrongAddress(): void {
    const { caller, chosen } = this.state;
    this.wayBack.leadOn(contactDetailsPage, () => this.callers.leave(caller, chosen));
  }

  /**
   * Sends the delivery that is on the screen, so the customer orders the terms he has seen. Before
   * the order has loaded, a tap does nothing.
   */
  protected replaceCard({ Err_NotOrdered, Txt_WhereToLook }: Content['ReplaceCard_400']): void {
    const { delivery } = this.order.value ?? {};
    if (!delivery) return;
    // Taken before sending and used to sort the reply, so that a choice changed in the meantime
    // can't alter whose results these are.
    const cards = chosenIn(this.state);
    this.error = '';
    // After a refusal there is something new to look at, before it is ordered.
    if (!this.state.delivery) return this.order.again();
    this.state.order.send(this.service.replace(delivery, Txt_WhereToLook)).subscribe((outcome) => {
      // A refusal with a status drops the stored delivery, although the page still shows it, and
      // the next tap loads new terms instead of ordering. One whose status is null keeps the
      // delivery, and the next tap sends the same order again.
      if (outcome.kind === 'refused') {
        this.error = Err_NotOrdered;
        // The bank may know it no longer: whoever comes again gets a new one.
        if (outcome.why.status !== null) this.state.delivery = undefined;
      }
      if (outcome.kind === 'done') {
        // Has to be stored before leaving, as the route carries nothing but the address.
        this.state.results = sortOut(cards, outcome.reply);
        this.animation.routingService('forward', '', steps.replace.result, { replaceUrl: true });
      }
      // The list says for which a new card is on its way by now.
      if (outcome.kind === 'unknown') this.goMoreCardSelection();
    });
  }

  /**
   * Runs for the first load and for each retry. It goes from the listed cards to the chosen ones
   * and then to their delivery, and each step needs the one before.
   */
  private perpareCardsDisplay(): Observable<Order> {
    const { state } = this;
    // The cards are there already after the list. Somebody who was sent straight here has none in
    // his visit yet, so they are fetched and stored.
    const listed = state.cards
      ? of(state.cards)
      : this.service.cardsFor('replace').pipe(tap((cards) => (state.cards = cards)));
    return listed.pipe(
      switchMap(() => {
        // Worked out only now, because chosenIn filters the cards of the visit. Before they are
        // stored it would find nothing, whatever ids were handed over.
        const entries = chosenIn(state);
        if (entries.length > 0) return this.getDeliveryAddress(entries);
        // The list says why these cards can't be replaced.
        this.animation.routingService('forward', '', steps.replace.choose, { replaceUrl: true });
        // Ends without an order, since the customer is already on his way to the list.
        return EMPTY;
      }),
    );
  }

  /** The customer proves himself once for the same cards. */
  private getDeliveryAddress(entries: readonly CardEntry[]): Observable<Order> {
    // Delivery terms are reused only while they cover the same ids. If they were given for "a" and
    // "b" and "b" has been unticked since, the bank is asked again for "a" alone.
    const { state } = this;
    const ids = entries.map(({ cardCloakNumber }) => cardCloakNumber);
    const known = state.delivery?.cards.map(({ cardId }) => cardId);
    // Both answers are needed, and forkJoin emits once, when both have completed. It would end
    // silently if one of them were empty, so throwIfEmpty turns missing terms into a failure that
    // the loading state can show.
    return forkJoin({
      migrations: this.service.isCardVISAMigrationEnabled(),
      delivery:
        state.delivery && isSame(known, ids)
          ? of(state.delivery)
          : this.service.replacementAddressFee(ids).pipe(
              throwIfEmpty(),
              tap((delivery) => (state.delivery = delivery)),
            ),
    }).pipe(
      map(({ delivery, migrations }) => {
        // Follows the order of the bank's delivery lines. A line whose id matches no chosen card
        // yields an empty array, which flatMap drops, so each remaining line has an entry.
        const cards = delivery.cards.flatMap((card) => {
          const entry = entries.find(({ cardCloakNumber }) => cardCloakNumber === card.cardId);
          return entry ? [{ ...card, entry }] : [];
        });
        // The delivery is passed on whole, because replaceCard hands this same object to the
        // service.
        return { delivery, migrations, cards };
      }),
    );
  }
}
