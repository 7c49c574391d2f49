/*
 * Holds the answers on investing on the road shared with the other securities pages. ask stores
 * the open question, from which the title and the options are derived, and the two setters write
 * answers back under it. The questions, their completeness and the analytics are all read from
 * those same answers.
 */
import { toggled } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { SecuritiesProvider } from './provider-base';
import { isAnswered, NEITHER, questionsFor, titlesOf } from './questions';
import type { Question } from './securities-accounts';
import * as tags from './tags';
import { investorText } from './texts';

/** What the customer knows of investing, and what he wants of it, where a few questions are enough for the bank. */
export class SecuritiesInvestorFdm extends SecuritiesProvider {
  private readonly investorText = this.texts(investorText);

  investorQuestions = () =>
    this.road.live(({ answers }) =>
      questionsFor(answers).map((question) => ({
        dropdownTitle: this.investorText[`Lbl_${question}`],
        dropdownValue: titlesOf(question, answers, this.investorText),
        dropdownIcon: 'c-chevron-down',
        kvPayload: question,
      })),
    );

  /**
   * The question must be stored before the sheet opens, as its entry check and title depend on it.
   * Only "product" takes several answers.
   */
  ask(_: unknown, asking: Question) {
    this.road.set({ asking });
    return asking === 'product' ? 'several' : 'one';
  }

  isAsking = () => this.road.has('asking');
  question = () => this.investorText[`Lbl_${this.road.need('asking')}`];

  /**
   * The name of the flag follows the kind of sheet: isTicked for several answers, isChosen for
   * one. A question without answers leaves it undefined.
   */
  options = () =>
    this.road.live(({ asking, answers }) =>
      asking
        ? this.investorText.fields[asking].options.map(({ key: payload, title }) => ({
            title,
            [asking === 'product' ? 'isTicked' : 'isChosen']: answers[asking]?.includes(payload),
            payload,
          }))
        : [],
    );

  setSelectedOption({ payload }: Tap<string>): void {
    // Even a single answer is kept as a list, so that all questions can be read alike.
    this.road.set({ answers: { ...this.road.state.answers, [this.road.need('asking')]: [payload] } });
  }

  setIconOrButtonMutlipleSelectedOption({ payload }: Tap<string>): void {
    const { answers } = this.road.state;
    const others = (answers.product ?? []).filter((key) => key !== NEITHER);
    // NEITHER excludes the rest. With A and B ticked, tapping NEITHER leaves it alone; tapping A
    // then leaves just A. A second tap on NEITHER keeps it ticked.
    const product = payload === NEITHER ? [NEITHER] : toggled(others, payload);
    this.road.set({ answers: { ...answers, product } });
  }

  validatePage3 = () => this.road.live(({ answers }) => isAnswered(answers));

  // What the analytics hear

  getMoreInfo = () => tags.investorShown(this.commonService.isKrqFlow);
  /**
   * The product titles are joined by "|" for customers from the phone and by "," for others.
   */
  getUserInfoNext = () =>
    this.isFromPhone
      ? tags.fromPhone.products(this.titlesOf('product', '|'))
      : tags.investorTaken(
          this.titlesOf('invest_obj'),
          this.titlesOf('invest_exp'),
          this.titlesOf('product', ','),
        );

  private titlesOf(question: Question, between?: string): string {
    return titlesOf(question, this.road.state.answers, this.investorText, between);
  }
}
