/*
 * Joins the page's own texts, the FAQ content and the address into one view object from which the
 * template draws. A QId in the address that matches a question puts its answer on top, while the
 * search is only hidden and not removed, so the typed words stay in place behind it. Those words
 * live in a plain field outside the stream: they choose between the topics and the found questions
 * without a new view being built.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { search } from '../faq';
import { FaqAnswer } from '../parts/faq-answer';
import { HelpPage } from '../parts/help-page';
import { LegalLinks } from '../parts/legal-links';
import { QuestionLinks } from '../parts/question-links';
import { loadTexts } from '../texts';

/**
 * Questions by topic or by words, or the answer to the one that the address names. The search waits behind the
 * answer as the customer has left it.
 */
@Component({
  selector: 'search-faq',
  imports: [AsyncPipe, controls, FaqAnswer, HelpPage, LegalLinks, QuestionLinks],
  template: `
    @if (view$ | async; as view) {
      @let texts = view.texts;
      <help-page [title]="texts.Hdr_SearchFAQ">
        @if (view.SelectedQuestion; as question) {
          <faq-answer [SelectedQuestion]="question" [QuestionsList]="view.QuestionsList" />
        }
        <div [hidden]="view.SelectedQuestion">
          <zorv-textbox
            [labelText]="texts.Lbl_SearchFAQ"
            [value]="text"
            [autoFocus]="!view.SelectedQuestion"
            (onChangeEmitter)="text = $event"
          />
          @if (text.trim()) {
            @let found = search(view.QuestionsList, text);
            <div role="status">
              @if (!found.length) {
                <p class="empty-list">{{ texts.Txt_NoAnswer }}</p>
              }
            </div>
            @if (found.length) {
              <question-links class="card" [questions]="found" />
            } @else {
              <zorv-button [text]="texts.Txt_HelpSupport_GetInTouch" (onTapEmitter)="GetInTouch()" />
            }
          } @else {
            <card-section [title]="texts.Hdr_Topics">
              @for (group of view.groups; track group.GrpId) {
                <details name="topic">
                  <summary list-row><span [markup]="group.label | zorvCommonSuperscript"></span></summary>
                  <question-links [questions]="group.questions" />
                </details>
              }
            </card-section>
          }
        </div>
        <legal-links />
      </help-page>
    }
  `,
  styles: `
    div:not([hidden]) {
      display: grid;
      gap: var(--space-3);
    }

    details + details {
      border-top: var(--hairline) solid var(--line);
    }

    summary {
      font-weight: 600;
    }

    details > question-links {
      padding-left: var(--space-4);
    }
  `,
})
export class SearchFAQ {
  private readonly animation = inject(AnimationService);
  /**
   * combineLatest gives nothing until all three sources have given a value, so the page stays
   * empty until both sets of texts are there. After that a change of the query parameters is
   * enough for a new view. An id that matches no question leaves SelectedQuestion undefined, and
   * the search shows. A group without questions still stands among the topics, with an empty list.
   */
  readonly view$ = combineLatest({
    texts: loadTexts('SearchFAQ200'),
    faq: loadTexts('FAQ'),
    address: inject(ActivatedRoute).queryParamMap,
  }).pipe(
    map(({ texts, faq: { GroupList, QuestionsList }, address }) => ({
      texts,
      QuestionsList,
      SelectedQuestion: QuestionsList.find(({ QId }) => QId === address.get('QId')),
      groups: GroupList.map((group) => ({
        ...group,
        questions: QuestionsList.filter(({ GrpId }) => GrpId === group.GrpId),
      })),
    })),
  );
  /**
   * Templates reach only members of their class, so the imported function is held here.
   */
  readonly search = search;
  /**
   * Spaces alone count as no words: the template trims before it chooses between topics and
   * results, but hands the search the text as typed.
   */
  text = '';

  /**
   * The template offers this only when a search finds nothing.
   */
  GetInTouch(): void {
    this.animation.routingService('forward', 'help/search-faq-200', '../help/get-in-touch-100');
  }
}
