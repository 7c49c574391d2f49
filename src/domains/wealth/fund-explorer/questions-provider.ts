import { getDateString, now } from '#base/dates';
import { fillIn, holdsWords } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { keepRoads } from '#lumora/providers/visit';
import { questionsShown } from './tags';
import { answersText, type ListedQuestion, type QuestionGroup, questionsText } from './texts';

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
  /** Whose answer shows beside the list. */
  readonly question?: ListedQuestion;
}

/** What customers ask about funds, by what it is about. */
export class FundQuestionsFdm extends LumoraProviderBase {
  private readonly text = this.texts(questionsText);
  private readonly answersText = this.texts(answersText);
  private readonly road = this.pageRoad((): Road => ({
    subject: this.lumoraRules.functionsEligible?.mutualFundFAQ?.defaultFilterCategory ?? '',
    words: '',
  }));

  /** Where customers read the key facts before they order, each answer shows by itself. */
  initializeMFFAQ() {
    return this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.keyfactFlag
      ? ('LUMORA_MUTUALFUND_FAQ_V1_QUESTION' as const)
      : ('LUMORA_MUTUALFUND_FAQ_SHOWN' as const);
  }

  /** Many ask in the middle of an order: back from where they call us, they find it again. */
  keepOrders = (): void => keepRoads();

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
  getFAQListWesl = () =>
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
        time: getDateString(now(), 'HH:mm, DD MMM YYYY'),
      }),
    );

  // With the answer beside the list

  getFAQList = () =>
    this.groups.flatMap(({ title: { value: sectionTitle }, list }) =>
      list.map((question, place) => ({
        sectionTitle: place === 0 ? sectionTitle : undefined,
        title: question.title,
        payload: question,
      })),
    );

  /** The market's own, or else those that all others have. */
  private get groups(): readonly QuestionGroup[] {
    const own = this.text.list.flatMap(({ list }) => list);
    if (own.length > 0) return own;
    return this.answersText.Categories.map(({ value: subject, name: value }) => ({
      title: { value },
      list: this.found({ subject, words: '' }).map(({ question: title, answer }) => ({
        title,
        Txt_Search_Frequently_Ques_Text: answer,
      })),
    }));
  }

  chooseQuestion({ payload: question }: Tap<ListedQuestion>): void {
    this.road.set({ question });
  }

  hasQuestion = () => this.road.has('question');
  question = (): string => this.road.need('question').title;
  getFAQRightAnswer = (): string => this.road.need('question').Txt_Search_Frequently_Ques_Text;

  // What the bank's analytics hear

  getSiteCatalystMfFaq = () => questionsShown(this.commonService.countryCode);
}
