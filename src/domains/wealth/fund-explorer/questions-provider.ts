import { getDateString } from '#base/dates';
import { fillIn, holdsWords } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { answersText, questionsText } from './texts';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The subject with which the questions begin. */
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

  subjects = () =>
    ['', ...new Set(this.answersText.Questions.map(({ about }) => about))].map((subject) => ({
      name: subject || this.text.Txt_All,
      value: subject,
      checked: subject === this.road.state.subject,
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
      ({ about, question, answer }) =>
        (!subject || about === subject) && holdsWords(`${question} ${answer}`, words),
    );
  }

  getFAQList = () => this.road.live((state) => this.found(state));

  formatSearchResultDesc = () =>
    this.road.live((state) =>
      fillIn(this.text.Txt_Found, {
        count: this.found(state).length,
        time: getDateString(new Date(), 'HH:mm, DD MMM YYYY'),
      }),
    );
}
