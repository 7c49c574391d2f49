import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn, holdsWords } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { ChoiceChips } from '#core/controls/choice-chips';
import { controls } from '#core/controls/controls';
import { SearchBox } from '#lumora/primitives/search-box/search-box';
import { AskAboutFunds } from '../../fund-search/public';
import { QuestionList } from '../../shared/question-list';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['eBondsFAQ'];

/** What customers ask of bonds, by subject and by word. */
@Component({
  selector: 'bond-questions',
  imports: [AskAboutFunds, AsyncPipe, ChoiceChips, controls, QuestionList, SearchBox],
  template: `
    @if (texts$ | async; as texts) {
      @let groups = groupsIn(texts);
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <lumora-uiux-v2-search-box
            [placeholder]="texts.Lbl_Search"
            [value]="searchText"
            (valueChange)="searchText = $event"
          />
          <choice-chips
            [label]="texts.Lbl_Categories"
            [values]="titlesIn(texts)"
            [chosen]="[selectedCategory || texts.Txt_All]"
            (choose)="selectedCategory = $event === texts.Txt_All ? '' : $event"
          />
          <p role="status" [class.empty-list]="!groups.length">{{ resultOf(groups, texts) }}</p>
          @for (group of groups; track group.title) {
            <h2>{{ group.title }}</h2>
            <question-list [questions]="group.questions" />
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
  `,
})
export class Questions {
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('eBondsFAQ');
  protected searchText = '';
  protected selectedCategory = '';

  constructor() {
    bondTags().open('questions');
  }

  protected titlesIn({ Txt_All, Categories }: PageTexts): readonly string[] {
    return [Txt_All, ...Categories.map(({ title }) => title)];
  }

  protected groupsIn({ Categories }: PageTexts): PageTexts['Categories'] {
    return Categories.filter(({ title }) => !this.selectedCategory || title === this.selectedCategory)
      .map(({ title, questions }) => ({
        title,
        questions: questions.filter(({ question, answer }) =>
          holdsWords(`${title} ${question} ${answer}`, this.searchText),
        ),
      }))
      .filter(({ questions }) => questions.length > 0);
  }

  protected resultOf(groups: PageTexts['Categories'], texts: PageTexts): string {
    const count = groups.flatMap(({ questions }) => questions).length;
    if (count === 0) return texts.Txt_None;
    return count === 1 ? texts.Txt_Result : fillIn(texts.Txt_Results, { count });
  }
}
