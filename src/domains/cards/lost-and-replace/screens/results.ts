/*
 * Shows how a report of lost cards or an order of new ones ended, card by card. The purpose in the
 * route's data picks the road whose state holds the results, and also which texts are loaded and
 * how the cards are grouped. Both sets of texts are brought into one shape, so the template
 * needn't know the purpose. Nothing is drawn until they have arrived. From here the customer
 * either leaves the flow or, with cards that were done, goes on to order new ones.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, map, type Observable } from 'rxjs';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { Callers } from '../callers';
import type { CardEntry, Purpose } from '../cards';
import { CardList } from '../parts/card-list';
import { roads, steps } from '../road';
import { type Content, forCount, loadTexts, type Numbered } from '../texts';

/** A card that was blocked before gets another in its place. Any other was damaged. */
const sections = {
  report: [{ title: 'blocked', holds: () => true }],
  replace: [
    { title: 'replaceOnly', holds: ({ isBlocked }: CardEntry) => isBlocked },
    { title: 'damaged', holds: ({ isBlocked }: CardEntry) => !isBlocked },
  ],
} as const;

interface Texts {
  readonly Hdr_Done: Numbered;
  readonly Hdr_Partial: string;
  readonly Txt_Done: string;
  readonly Txt_NewNumber: string;
  readonly Hdr_Failed: string;
  /** Of so many cards, out of all that were chosen. */
  readonly failure: (count: number, total: number) => string;
  /** What has become of the cards in each. */
  readonly sections: Readonly<Record<string, string>>;
  /** Why a card was not helped, by the bank's code. */
  readonly reasons: Readonly<Record<string, string>> & { readonly notSent: string; readonly unknown: string };
  /** Where there is something left to do for those that were. */
  readonly Btn_Next?: string;
  readonly Txt_Call: Numbered;
  readonly Btn_Done: string;
}

/**
 * Takes the page's own texts and one button label from another page. The two texts picked out by
 * name go into the failure sentence and are left out of the rest.
 */
const ofReport = ([
  { Txt_ReportLostFailedToBlockDesc, Txt_Failed, ...texts },
  { Lbl_ReportLostCardBlocked: Btn_Next },
]: readonly [Content['ReportLost_900'], Content['ReportLost_400']]): Texts => ({
  ...texts,
  Btn_Next,
  // The total plays no part here: the wording depends only on whether one card failed or several.
  failure: (count) => joined(' ', Txt_ReportLostFailedToBlockDesc, forCount(Txt_Failed, count)),
});

/**
 * There is a single heading for success, so it stands for one card and for several alike.
 */
const ofOrder = (texts: Content['ReplaceCard_500']): Texts => ({
  ...texts,
  Hdr_Done: {
    one: texts.Txt_ReplaceCardConfSuccessHeading1,
    several: texts.Txt_ReplaceCardConfSuccessHeading1,
  },
  // With 2 of 2 failed the sentence names no numbers. With 1 of 3 failed it is put together around
  // "1" and "3". The template passes the same number twice when nothing was done, which leads to
  // the first form.
  failure: (count, total) =>
    count === total
      ? joined(
          ' ',
          texts.Txt_ReplaceCardConfFailedCards,
          texts.Txt_ReplaceCardConfNumOfCards3,
          texts.Txt_ReplaceCardConfFailedDesc22,
        )
      : joined(
          ' ',
          texts.Txt_ReplaceCardConfFailedCards,
          String(count),
          texts.Txt_ReplaceCardConfNumOfCards2,
          String(total),
          texts.Txt_ReplaceCardConfNumOfCards,
        ),
});

/** What has become of each card that the customer had chosen. */
@Component({
  selector: 'card-results',
  imports: [AsyncPipe, CardList, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (done.length) {
            <result-message
              [title]="notDone.length ? texts.Hdr_Partial : forCount(texts.Hdr_Done, done.length)"
              [text]="texts.Txt_Done"
              [hasFailed]="isInDanger"
            />
          } @else {
            <result-message
              [title]="texts.Hdr_Failed"
              [text]="texts.failure(notDone.length, notDone.length)"
              [hasFailed]="true"
            />
          }
          @for (section of sections; track section.title) {
            <card-section [title]="texts.sections[section.title] ?? ''">
              <cardlist [cardListData]="section.cards" [notes]="newNumbers(texts)" />
            </card-section>
          }
          @if (notDone.length) {
            @if (done.length) {
              <notice-box kind="bad" [text]="texts.failure(notDone.length, notDone.length + done.length)" />
            }
            <call-us [text]="forCount(texts.Txt_Call, notDone.length)" />
            <cardlist class="card" [cardListData]="failed" [notes]="reasons(texts.reasons)" />
          }
        </main>
        <div class="page-actions">
          @if (done.length && texts.Btn_Next) {
            <zorv-button [text]="texts.Btn_Next" (onTapEmitter)="goReplaceCardFlow()" />
            <button type="button" class="button button-quiet" (click)="leave()">{{ texts.Btn_Done }}</button>
          } @else {
            <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="leave()" />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class Results {
  private readonly animation = inject(AnimationService);
  private readonly callers = inject(Callers);
  /**
   * The cast checks nothing: the route must carry a purpose that is a key of both roads and
   * sections. The fields below build on this one in order, so it has to stay above them.
   */
  private readonly purpose = inject(ActivatedRoute).snapshot.data['purpose'] as Purpose;
  private readonly state = roads[this.purpose].state;

  /**
   * The report needs the texts of two pages, and combineLatest holds back until both are there.
   */
  protected readonly texts$: Observable<Texts> =
    this.purpose === 'report'
      ? combineLatest([loadTexts('ReportLost_900'), loadTexts('ReportLost_400')]).pipe(map(ofReport))
      : loadTexts('ReplaceCard_500').pipe(map(ofOrder));
  protected readonly forCount = forCount;
  /**
   * Read once, when the component is made. Without results both lists are empty, and the template
   * takes its branch for nothing done.
   */
  protected readonly done = this.state.results?.done ?? [];
  protected readonly notDone = this.state.results?.notDone ?? [];
  /** A card that may be in the wrong hands can still be used. */
  protected readonly isInDanger = this.purpose === 'report' && this.notDone.length > 0;
  protected readonly failed = this.notDone.map(({ card }) => card);
  /**
   * Groups without cards drop out, so no title stands over an empty list. When two cards are
   * replaced and both were blocked before, only replaceOnly remains.
   */
  protected readonly sections = sections[this.purpose]
    .map(({ title, holds }) => ({ title, cards: this.done.filter(holds) }))
    .filter(({ cards }) => cards.length > 0);

  /**
   * Notes by cardCloakNumber, for the list to look up. A card without a new number gets no
   * sentence.
   */
  protected newNumbers({ Txt_NewNumber }: Texts) {
    return Object.fromEntries(
      this.done.map(({ cardCloakNumber, newNumber: number }) => [
        cardCloakNumber,
        number && fillIn(Txt_NewNumber, { number }),
      ]),
    );
  }

  /**
   * No code at all gives notSent, a code with a text of its own gives that text, and any other
   * code gives unknown.
   */
  protected reasons(texts: Texts['reasons']) {
    return Object.fromEntries(
      this.notDone.map(({ card, code }) => [
        card.cardCloakNumber,
        code ? (texts[code] ?? texts.unknown) : texts.notSent,
      ]),
    );
  }

  /** The way back stays the same from there. */
  protected goReplaceCardFlow(): void {
    // Only the cards that were done go along. Those that failed stay behind.
    const ids = this.done.map(({ cardCloakNumber }) => cardCloakNumber);
    this.callers.leave(this.state.caller, ids);
    this.animation.routingService('forward', '', steps.replace.review, { replaceUrl: true });
  }

  protected leave(): void {
    this.callers.exitFlow(this.state.caller);
  }
}
