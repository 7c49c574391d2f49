import { getDateString } from '#base/dates';
import { fillIn, holdsWords } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { answersText, questionsText } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The id of the subject with which the questions begin. */
    mutualFundFAQ?: { readonly defaultFilterCategory?: string };
  }
}

interface Road {
  /** The empty text stands for all. */
  readonly subject: string;
  readonly words: string;
}

/** What customers ask about funds, by what it is about. */
export class FundQuestionsFdm extends LumoraProviderBase {
  private readonly text = this.texts(questionsText);
  private readonly answersText = this.texts(answersText);
  private readonly road = this.flow((): Road => ({
    subject: this.lumoraRules.functionsEligible?.mutualFundFAQ?.defaultFilterCategory ?? '',
    words: '',
  }));

  getMutualFundsFAQHeader = (): string =>
    this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.keyfactFlag
      ? this.text.Hdr_Search_Frequently_Header
      : this.text.FAQ_Hdr;

  subjects = () =>
    [{ value: '', name: this.text.Txt_All }, ...this.answersText.Categories].map((subject) => ({
      ...subject,
      checked: subject.value === this.road.state.subject,
    }));

  getFaqByFilterCategory({
    payload: { clickedItem: subject = '' },
  }: Tap<{ readonly clickedItem?: string }>): void {
    this.road.set({ subject });
  }

  search = () => this.road.live(({ words }) => ({ value: words }));

  searchFor({ payload: words }: Tap<string>): void {
    this.road.set({ words });
  }

  private found({ subject, words }: Road) {
    return this.answersText.Questions.filter(
      ({ categoryId, question, answer }) =>
        (!subject || categoryId === subject) && holdsWords(`${question} ${answer}`, words),
    );
  }

  /** Under the names of their subjects, in the market's order. */
  getFAQList = () =>
    this.road.live((state) => {
      const found = [...this.found(state)].sort((one, other) => (one.queryId < other.queryId ? -1 : 1));
      return this.answersText.Categories.map(({ value, name }) => ({
        header: { name },
        items: found.filter(({ categoryId }) => categoryId === value),
      })).filter(({ items }) => items.length);
    });

  formatSearchResultDesc = () =>
    this.road.live((state) =>
      fillIn(this.text.Txt_Found, {
        count: this.found(state).length,
        time: getDateString(new Date(), 'HH:mm, DD MMM YYYY'),
      }),
    );
}
