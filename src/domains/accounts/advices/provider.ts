/*
 * Keeps two pieces of state: the relationships, and the list last loaded with its chosen year and
 * month. Loading stores the whole list and turns to its first year and month. After that the
 * pickers change only the choice, and the rows are filtered from what is held, without another
 * call. A change of year goes through turnTo, which keeps the month within that year.
 */
import { inject } from '@angular/core';
import { type Day, monthOf, showDay } from '#base/days';
import { joined } from '#base/text';
import type { Paper } from '#domains/accounts/statements/public';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import {
  type Advice,
  type AdviceQuery,
  type AdviceRelationship,
  Advices,
  monthsWith,
  yearsWith,
} from './advices';
import { adviceClick, type AdviceType, listView } from './tags';
import { text } from './texts';

interface Listed {
  readonly adviceType: AdviceType;
  readonly title: string;
  /**
   * Undefined until a list is loaded, which is what isListed checks; a loaded list may still be
   * empty.
   */
  readonly advices?: readonly Advice[];
  readonly year?: string;
  /**
   * The month as monthOf gives it, so that it can be compared directly with the month of an
   * advice. It stays undefined when the list is empty.
   */
  readonly month?: Day;
}

const monthName = (month: Day) => showDay(month, 'MMMM');

export class AdviceFdm extends LumoraProviderBase {
  private readonly advices = inject(Advices);
  private readonly text = this.texts(text);
  /**
   * Kept apart from the list, so opening the advices of one relationship does not discard the
   * others.
   */
  private readonly held = this.pageRoad(
    (): { readonly relationships?: readonly AdviceRelationship[] } => ({}),
  );
  private readonly list = this.pageRoad((): Listed => ({ adviceType: 'Bank', title: '' }));

  hasRelationships = () => this.held.has('relationships');
  /**
   * Relationships not yet loaded compare as undefined with 0, so they do not count as none.
   */
  hasNoRelationships = () => this.held.live(({ relationships }) => relationships?.length === 0);
  isListed = () => this.list.has('advices');

  // Which e-advices

  getCardAdvice = () => this.getList({ adviceType: 'CUSTOMER' }, 'Card', this.text.Hdr_Card);
  getBankAdvice = () => this.getList({ adviceType: 'CUSTOMER_BANK' }, 'Bank', this.text.Hdr_Bank);

  getRelationshipDetail() {
    return this.load(this.advices.getRelnGroup(), {
      ok: (relationships) => {
        this.held.begin({ relationships });
        return 'success';
      },
    });
  }

  relationships = () =>
    this.held.live(({ relationships }) =>
      relationships?.map((one) => ({
        title: one.relationshipName,
        note: one.accountNames.join(', '),
        payload: one,
      })),
    );

  /**
   * A relationship is tagged as 'Bank', one of the two types the tags know, while its own name
   * becomes the title of the list.
   */
  getRelationshipAdvice = ({ payload: { relationshipId, relationshipName } }: Tap<AdviceRelationship>) =>
    this.getList({ adviceType: 'RELATIONSHIP', relationshipId }, 'Bank', relationshipName);

  // From which month

  listTitle = () => this.list.state.title;
  /**
   * The month tells whether there are advices, because turnTo finds one whenever the list has a
   * year to offer.
   */
  hasAdvices = () => this.list.live(({ month }) => month !== undefined);
  hasNone = () => this.list.live(({ month }) => month === undefined);

  yearField = () => this.list.live(({ year }) => ({ chosen: year }));
  monthField = () => this.list.live(({ month }) => ({ chosen: month && monthName(month) }));

  years = () =>
    this.list.live(({ advices = [], year }) =>
      yearsWith(advices).map((one) => ({ title: one, isChosen: one === year, payload: one })),
    );

  months = () =>
    this.list.live(({ advices = [], year, month }) =>
      monthsWith(advices, year).map((one) => ({
        title: monthName(one),
        isChosen: one === month,
        payload: one,
      })),
    );

  /**
   * Picking the year already chosen is ignored. Otherwise someone reading May who confirmed the
   * same year would be moved to its latest month.
   */
  chooseYear({ payload: year }: Tap<string>): void {
    if (year !== this.list.state.year) this.turnTo(year);
  }

  chooseMonth({ payload: month }: Tap<Day>): void {
    this.list.set({ month });
  }

  /**
   * Shows the advices of the chosen month alone. An empty account name, not just a missing one,
   * falls back to the general text, and the payload is the advice itself with the type that Paper
   * asks for.
   */
  shown = () =>
    this.list.live(({ advices = [], month }) =>
      advices
        .filter(({ statementDate }) => monthOf(statementDate) === month)
        .map((one) => ({
          title: one.accountName || this.text.Txt_Account,
          note: joined(
            ' · ',
            one.displayNumber,
            showDay(one.statementDate),
            one.statementOnDemandStatus && this.text.Txt_NoDocument,
          ),
          payload: { ...one, stmtType: 'EA' } satisfies Paper,
        })),
    );

  getAdviceSiteCatalyst = () => listView(this.list.state.adviceType);
  getNoticeAdviceActionSiteCatalyst = ({ accountName }: Advice) => adviceClick(accountName);

  /**
   * Loads a list for one of the three kinds; the type and title are kept with it, because the page
   * title and tag are read from the state later.
   */
  private getList(query: AdviceQuery, adviceType: AdviceType, title: string) {
    return this.load(this.advices.getAdviceList(query), {
      ok: (advices) => {
        // Must come before turnTo, which needs the advices in the state to find the months.
        this.list.begin({ adviceType, title, advices });
        this.turnTo(yearsWith(advices)[0]);
        return 'success';
      },
    });
  }

  /**
   * Sets year and month together so they cannot disagree. For an empty list the year is undefined,
   * no months are found and the month becomes undefined too, which hasNone reads as nothing to
   * show.
   */
  private turnTo(year: string | undefined): void {
    this.list.set({ year, month: monthsWith(this.list.need('advices'), year)[0] });
  }
}
