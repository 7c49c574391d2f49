/*
 * Lists the cards for reporting or replacing and keeps the customer's ticks in the road's shared
 * visit, where the review screen finds them. The purpose in the route's data selects the road, the
 * texts and the next address, so one component serves both roads. Loaded cards are written into
 * the visit, and the ticks are read back through chosenIn, which needs both the cards and the ids.
 * If an order ends with an unknown outcome, the screen begins a new visit and loads the list
 * again.
 */
import { AsyncPipe } from '@angular/common';
import { afterNextRender, Component, type DoCheck, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { tap } from 'rxjs';
import { joined } from '#base/text';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { Callers } from '../callers';
import { type CardEntry, type Purpose, SelectedCardLimit } from '../cards';
import { LostAndReplaceService } from '../lost-and-replace-service';
import { CardList } from '../parts/card-list';
import { afterList, beginAgain, chosenIn, roads, steps } from '../road';
import { type Content, loadTexts } from '../texts';

type Texts = Content['ReportLost_200'] | Content['ReplaceCard_100'];

const pages = { report: 'ReportLost_200', replace: 'ReplaceCard_100' } as const;

/** Which cards are missing, or needed anew. */
@Component({
  selector: 'choose-cards',
  imports: [AsyncPipe, CardList, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="callers.exitFlow(state.caller)" />
        <main class="page-body">
          @if (cards.value; as all) {
            <p>{{ texts.Txt_Page }}</p>
            @for (section of sectionsOf(all); track section.title) {
              <card-section [title]="texts[section.title]">
                <cardlist
                  [cardListData]="section.cards"
                  [chosen]="chosen"
                  [notes]="notesOn(section.cards, texts.hindrances)"
                  (cardSelectEmitter)="state.chosen = $event"
                />
              </card-section>
            } @empty {
              <p class="empty-list" role="status">{{ texts.Txt_None }}</p>
            }
            @if (needsCall(all)) {
              <call-us [text]="texts.Txt_Call" />
            }
            @if (chosen.length >= limit) {
              <notice-box [text]="limitText(texts)" />
            }
          } @else {
            <loading-state [of]="cards" [failure]="texts.Txt_UnableToLoad" />
            @if (cards.hasFailed) {
              <call-us [text]="texts.Txt_Call" />
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="nextText(texts)"
            [disabled]="!chosen.length"
            (onTapEmitter)="selectionDone()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class ChooseCards implements DoCheck {
  private readonly service = inject(LostAndReplaceService);
  private readonly animation = inject(AnimationService);
  /**
   * The route has to provide "report" or "replace" here, as the cast checks nothing. It also has
   * to stand above the fields that use it, because initializers run from top to bottom.
   */
  private readonly purpose = inject(ActivatedRoute).snapshot.data['purpose'] as Purpose;
  protected readonly callers = inject(Callers);

  protected readonly texts$ = loadTexts(pages[this.purpose]);
  protected readonly limit = SelectedCardLimit;
  /**
   * The visit is looked up when the answer arrives, not when the request starts, so the cards land
   * in the one that is current by then.
   */
  protected readonly cards = new Loading(() =>
    this.service.cardsFor(this.purpose).pipe(tap((cards) => (this.state.cards = cards))),
  );

  /**
   * The service is injected here because the callback runs later, outside the injection context.
   */
  constructor() {
    const app = inject(AppService);
    afterNextRender(() => app.screenLoaded().subscribe());
  }

  /**
   * A getter rather than a field, because beginAgain can put another visit in place while this
   * screen is open.
   */
  protected get state() {
    return roads[this.purpose].state;
  }

  /** He has come back while the bank was busy, and its answer was lost: the list has to say what has happened. */
  ngDoCheck(): void {
    // This runs with every change detection, so it has to return at once in the usual case.
    if (this.state.order.outcome?.kind !== 'unknown') return;
    // Comes before the reload, so that the fresh cards are stored in the new visit. The caller is
    // carried over, which keeps the way out of the list the same.
    beginAgain(this.purpose);
    this.cards.again();
  }

  /**
   * Empty until the list has loaded. Ids of hindered or unlisted cards drop out: with "a" and "b"
   * ticked and "b" hindered, only "a" counts for the button and the limit. The ids follow the
   * order of the list, not of the taps.
   */
  protected get chosen(): readonly string[] {
    return this.cards.value ? chosenIn(this.state).map(({ cardCloakNumber }) => cardCloakNumber) : [];
  }

  /** Debit cards first, unless none of them can be chosen. */
  protected sectionsOf(all: readonly CardEntry[]) {
    const sections = [
      { title: 'Txt_DebitCardHeading', cards: all.filter(({ isDebitCard }) => isDebitCard) },
      { title: 'Txt_CreditCardHeading', cards: all.filter(({ isDebitCard }) => !isDebitCard) },
    ] as const;
    // Also false when there are no debit cards at all. The order doesn't matter then, as the empty
    // section is dropped below.
    const canChooseDebitCard = sections[0].cards.some(({ hindrance }) => !hindrance);
    // Copied first, because reverse changes an array in place and the sections are read-only.
    const inOrder = canChooseDebitCard ? sections : [...sections].reverse();
    // Without any cards this leaves no section, and the template shows its text for an empty list.
    return inOrder.filter(({ cards }) => cards.length > 0);
  }

  /** The rest can be chosen here, or needs no help. */
  protected needsCall = (all: readonly CardEntry[]): boolean =>
    all.length === 0 || all.some(({ hindrance }) => hindrance === 'isRestricted');

  /**
   * The notice appears as soon as the limit is reached, not only when it is exceeded.
   */
  protected limitText(texts: Texts): string {
    return joined(
      ' ',
      texts.Err_ReportLostCardListMaxCardSelDesc11,
      String(SelectedCardLimit),
      texts.Err_ReportLostCardListMaxCardSelDesc12,
      texts.Err_ReportLostCardListMaxCardSelDesc13,
    );
  }

  /**
   * The two pages name this text differently. Testing for the key also tells the compiler which of
   * them it has.
   */
  protected nextText(texts: Texts): string {
    return 'Btn_Next' in texts ? texts.Btn_Next : texts.Txt_ReplaceCard_Next;
  }

  /**
   * Keys the notes by card id. The hindrance itself is the key of its text, so a new kind of
   * hindrance needs a text of the same name, or its note is undefined.
   */
  protected notesOn(cards: readonly CardEntry[], texts: Readonly<Record<string, string>>) {
    return Object.fromEntries(
      cards.map(({ cardCloakNumber, hindrance = '' }) => [cardCloakNumber, texts[hindrance]]),
    );
  }

  /**
   * The ticks are in the visit already, so only the mark in the history state goes along. The
   * review uses it to decide whether its back button returns to this list or leaves for the
   * caller.
   */
  protected selectionDone(): void {
    this.animation.routingService('forward', '', steps[this.purpose].review, { state: afterList });
  }
}
