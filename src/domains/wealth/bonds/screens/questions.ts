/*
 * Lists questions about bonds in categories, narrowed by a chosen category and by search words.
 * The two choices are plain fields, and the template calls found again whenever it is checked, so
 * changing a field is enough to refresh the list. Whether the customer came by a deep link is
 * noted while the component is being made, and goBack later uses it to choose the way out.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { getDateString, now } from '#base/dates';
import { holdsWords } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { AskAboutFunds } from '../../fund-search/public';
import { BondQuestions } from '../parts/bond-questions';
import { loadTexts, type Texts } from '../texts';
import { categoriesOf, type QuestionCategory, questionsIn } from '../questions';
import { steps } from '../road';
import { bondTags } from '../tags';

/** What customers ask of bonds, by subject and by word. */
@Component({
  selector: 'bond-questions',
  imports: [AskAboutFunds, AsyncPipe, BondQuestions, ChoiceChips, controls, SearchBox],
  template: `
    @if (texts$ | async; as texts) {
      @let categories = found(texts);
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="goBack()" />
        <main class="page-body">
          <lumora-uiux-v2-search-box
            [placeholder]="texts.Lbl_Search"
            [value]="searchText"
            (valueChange)="searchEvent($event)"
          />
          <choice-chips
            [label]="texts.Lbl_Categories"
            [values]="titlesIn(texts)"
            [chosen]="[selectedCategory || texts.Txt_All]"
            (choose)="selectedCategory = $event === texts.Txt_All ? '' : $event"
          />
          <div role="status" [class.empty-list]="!categories.length">
            @if (categories.length) {
              <p>{{ categories.length }} {{ texts.Txt_eBondsFAQ_searchresult }}</p>
              <small
                >{{ texts.Txt_eBondsFAQ_LastUpdatedAt }} {{ getDateString(searchedAt, 'HH:mm') }}
                {{ texts.Txt_eBondsFAQ_On }} {{ getDateString(searchedAt, 'DD MMM YYYY') }}</small
              >
            } @else {
              {{ texts.Txt_None }}
            }
          </div>
          @for (category of categories; track category.categoryId) {
            <h2>{{ category.categoryTitle }}</h2>
            <bond-question-list [questions]="category.questions" />
          }
          <ask-about-funds />
        </main>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }

    small {
      color: var(--ink-soft);
    }
  `,
})
export class Questions {
  private readonly animation = inject(AnimationService);
  private readonly deeplink = inject(DeeplinkService);
  private readonly wayBack = inject(WayBack);
  /**
   * Field initializers run before the constructor's body, so the answer is kept here before the
   * selection is cleared there. It must also stay below deeplink, which it reads.
   */
  private readonly isLinked = this.deeplink.isRequestedDeeplink('EBONDSFAQ');
  protected readonly texts$ = loadTexts('eBondsFAQ');
  protected readonly getDateString = getDateString;
  protected searchText = '';
  /**
   * The time shown with the results. It starts when the page is made and moves with each change of
   * the search text, but not with a change of category.
   */
  protected searchedAt = now();
  /**
   * Holds a category's title rather than its id, because the chips work with titles. Empty means
   * no restriction: the template turns the chip with Txt_All into an empty text and back.
   */
  protected selectedCategory = '';

  constructor() {
    bondTags().open('questions');
    // Clears the request once it has been noted; goBack relies on isLinked, not on the service.
    if (this.isLinked) this.deeplink.clearSelection();
  }

  /** Whoever comes from outside goes on to bonds. */
  protected goBack(): void {
    // Whoever followed a deep link is sent to the introduction instead of back along the road.
    if (this.isLinked) this.animation.returnTo(steps.introduction);
    else this.wayBack.leave();
  }

  protected titlesIn(texts: Texts['eBondsFAQ']): readonly string[] {
    // Built from all questions, not from those found, so the chips stay put while a search
    // shortens the list.
    return [texts.Txt_All, ...categoriesOf(questionsIn(texts)).map(({ categoryTitle }) => categoryTitle)];
  }

  protected searchEvent(text: string): void {
    this.searchText = text;
    this.searchedAt = now();
  }

  /** By any word of a question, its answer or its category. */
  protected found(texts: Texts['eBondsFAQ']): readonly QuestionCategory[] {
    // Both conditions have to hold, and without a chosen category the first lets everything pass.
    // Title, question and answer are joined with spaces so that the last word of one doesn't run
    // into the first word of the next.
    const questions = questionsIn(texts).filter(
      ({ categoryTitle, queryTxt, qnswerTxt }) =>
        (!this.selectedCategory || categoryTitle === this.selectedCategory) &&
        holdsWords(
          [categoryTitle, ...Object.values(queryTxt), ...Object.values(qnswerTxt)].join(' '),
          this.searchText,
        ),
    );
    // Grouping comes after filtering, so the categories are made only from questions that passed.
    return categoriesOf(questions);
  }
}
