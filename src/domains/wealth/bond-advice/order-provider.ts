/*
 * Feeds the screens of one advised order: its terms and costs, the warnings that the customer has
 * to answer, and the changes he can make. The road holds the state, and the views are worked out
 * from it. Changes gather in the road's edit, which beginEdit has to fill before the choices, the
 * calendar or getOrderEditApply can use it. Applying and resetting both go through change, which
 * either puts the bank's new summary in place of the old one or records why it was refused.
 */
import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { type Day, today } from '#base/days';
import { accountLabel, fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { BondPapers } from '../bond-detail/public';
import { showBondDay } from '../shared/bond-days';
import { calendarOf } from '../shared/calendar-options';
import { BondOrdersApi } from '../shared/bond-orders-api';
import { changesOf, isEdited, nextCaution } from './advice';
import { AdvisedBonds } from './advised-bonds';
import { AdvisedOrderProvider } from './order-provider-base';
import { ReadBonds } from './read-bonds';
import type { AdvisedTerms } from './records';
import type { Edit, WatchingType } from './road';
import * as tags from './tags';
import { bondText, adviceText, cautionText, editText, refusalText } from './texts';
import { type Answer, answerTo, cautionIn, documentsMissing, refusalIn, type Told } from './told';

/**
 * Whatever isn't DAY counts as GTD.
 */
const typeIn = ({ clickedItem }: Selection): WatchingType => (clickedItem === 'DAY' ? 'DAY' : 'GTD');

/** One of the orders: what the customer can change of it, and of what he is warned. */
export class EBondsOrderFdm extends AdvisedOrderProvider {
  private readonly advised = inject(AdvisedBonds);
  private readonly orders = inject(BondOrdersApi);
  private readonly papers = inject(BondPapers);
  private readonly read = inject(ReadBonds);
  private readonly adviceText = this.texts(adviceText);
  private readonly editText = this.texts(editText);
  private readonly cautionTexts = this.texts(cautionText);
  private readonly refusalText = this.texts(refusalText);
  private readonly bondText = this.texts(bondText);
  private readonly money = this.appUtils.formatCurrencyHelper;

  // The order

  /**
   * What there is to read of its bond may stand elsewhere than at the bank. Whoever sells it takes no new risk, and does
   * without where it can't be had.
   */
  getDrupalDocument() {
    const { order } = this.road;
    if (!order) return 'lost' as const;
    return this.withLoader(this.papers.documentsOf(order.bond)).pipe(
      map((documents) => {
        // Set only on success: after a failure the road keeps the documents that it had. A sale
        // goes on all the same, since it counts as read whatever that list holds.
        this.road.set({ documents });
        return 'getDrupalDocumentSuccess' as const;
      }),
      catchError(() =>
        of(
          order.transactionType === 'SELL'
            ? ('getDrupalDocumentSuccess' as const)
            : ('getDrupalDocumentFailed' as const),
        ),
      ),
    );
  }

  missingDocuments = () => documentsMissing(this.refusalText);

  isOpen = () => this.road.live(() => this.road.order !== undefined);

  getBondOrderEditHeader = () =>
    this.bySide({
      BUY: this.text.Hdr_eBondsDS_BuyOrderDetails,
      SELL: this.text.Hdr_eBondsDS_SellOrderDetails,
      OTHER: this.text.Hdr_OtherOrder,
    });

  /** Unless he only sells, he sees at once whether there is still something to read. */
  getOrderEdit001 = () =>
    this.road.live(() => {
      const { order } = this.road;
      if (!order) return undefined;
      const { securityName: title, issuerName: descValue } = order.bond;
      const { Txt_eBondsProductDetails_VIEWED: read, Txt_eBondsProductDetails_REVIEW_REQUIRED: unread } =
        this.bondText;
      // A sale counts as read without anything having been opened, so it bears no tag rather than
      // a misleading one.
      return {
        title,
        descValue,
        titleTagTop: order.transactionType === 'SELL' ? undefined : this.hasReadAll ? read : unread,
        titleTagTopVariation: this.hasReadAll ? 'tag-positive' : 'tag-info',
      };
    });

  orderLines = () =>
    this.road.live(() => {
      const { order } = this.road;
      if (!order) return undefined;
      const { account, settlementAccount, settlementAmount, bond, advised } = order;
      // Only the terms that differ from the adviser's suggestion bear a note. If just the quantity
      // has changed, its line notes the advised quantity, and those of price and day note nothing.
      const changed = changesOf(order, advised);
      const terms = (['quantity', 'customerPrice', 'goodTillDate'] as const).map((term) => ({
        title: this.text[`Lbl_${term}`],
        value: this.termOf(order, term),
        note: changed.includes(term)
          ? fillIn(this.text.Txt_Advised, { value: this.termOf(advised, term) })
          : undefined,
      }));
      // The amount that the account pays or gets is shown only where its currency isn't that of
      // the bond, and then in the account's currency. Otherwise the line bears just the account's
      // label.
      const isInOtherCurrency = settlementAccount.currencyCode !== bond.securityCurrencyCode;
      return [
        ...terms,
        ...this.costLines(order),
        {
          title: this.bySide({
            BUY: this.text.Lbl_PaidFrom,
            SELL: this.text.Lbl_PaidInto,
            OTHER: this.text.Lbl_PaidBy,
          }),
          value:
            isInOtherCurrency && settlementAmount
              ? this.money(settlementAccount.currencyCode, settlementAmount)
              : undefined,
          note: accountLabel(settlementAccount),
        },
        { title: this.text.Lbl_Account, note: accountLabel(account) },
      ];
    });

  isEdited = () => this.road.live(() => this.road.order !== undefined && isEdited(this.road.order));

  /**
   * Sends no terms, only which order is meant, along with the orders at hand.
   */
  resetOrderLevel() {
    return this.change(
      this.advised.editResetDSorder(
        { transactionReferenceId: this.reference },
        this.road.state.summary?.orders,
      ),
    );
  }

  // What he has to know of it

  hasRead = () => this.road.live(() => this.hasReadAll);

  /**
   * True as well while no order is chosen, because hasReadAll is false then.
   */
  hasToRead = () => this.road.live(() => !this.hasReadAll);

  /** He has looked at the order. What the bank warns him of comes one after the other. */
  review() {
    // Without a caution this accepts nothing. It only gives the order an entry in heeded, be it an
    // empty list, which tells it from an order never looked at. A later change of the order drops
    // the entry again, by the road's renew.
    this.heed();
    return this.caution ? 'warn' : 'success';
  }

  isWarned = () => this.road.live(() => this.caution !== undefined);

  cautionTitle = () => this.cautionWords?.title ?? '';

  cautionText = () => this.cautionWords?.text;

  /**
   * Undefined as soon as no caution is left. The title then becomes an empty text, while the text
   * stays undefined.
   */
  private get cautionWords(): Told | undefined {
    return this.caution && cautionIn(this.caution, this.cautionTexts);
  }

  asksToAgree = () => this.asksFor('Agree');

  asksToAcknowledge = () => this.asksFor('Ack');

  asksToProceed = () => this.asksFor('Proceed');

  /**
   * While a caution stands, exactly one of the three questions is true, as answerTo gives one
   * answer for each. Without a caution, none is.
   */
  private asksFor(answer: Answer) {
    return this.road.live(() => this.caution !== undefined && answerTo(this.caution) === answer);
  }

  checkWarningFlag() {
    // The order of these steps matters: the caution on show is stored first, and the getter then
    // finds the next one. With two cautions open, the first call stores one and returns 'warn' for
    // the other, and the second call returns 'success'.
    this.heed(this.caution);
    return this.caution ? 'warn' : 'success';
  }

  private heed(caution?: NonNullable<ReturnType<typeof nextCaution>>): void {
    const { orderId } = this.road.known;
    const { heeded } = this.road.state;
    // Builds a new list and leaves the entries of other orders alone. If an order has heard A,
    // then heeding B gives A and B, and heeding nothing leaves A, so looking at the order again
    // loses no answer.
    const heard = [...(heeded[orderId] ?? []), ...(caution ? [caution] : [])];
    this.road.set({ heeded: { ...heeded, [orderId]: heard } });
  }

  /**
   * Worked out anew at each reading, so it moves on as soon as heed has stored an answer.
   */
  private get caution() {
    const { order, state } = this.road;
    return order && nextCaution(order, state.heeded);
  }

  private get hasReadAll(): boolean {
    const { order, state } = this.road;
    return order !== undefined && this.read.hasReadAll(order, state.documents);
  }

  // His changes

  /** What the bank takes differs for purchases and sales. */
  canEdit = () => this.road.live(() => this.road.order?.transactionType !== undefined);

  beginEdit() {
    const { order } = this.road;
    if (!order?.transactionType) return 'lost' as const;
    const { quantity, customerPrice, goodTillDate } = order;
    // The edit is set only once the days have come, because termsIn and the calendar choose from
    // them. Until then isEditing finds no edit.
    return this.withLoader(this.orders.getDaysToWait(today(), goodTillDate)).pipe(
      map((days) => {
        // A last day of today or before makes it an order for the day, and a later one an order
        // until a date. On 10 May, 10 May gives DAY and 12 May gives GTD. Without a last day the
        // type stays open.
        const isForDay = goodTillDate && goodTillDate <= today();
        const watchingType = goodTillDate ? (isForDay ? 'DAY' : 'GTD') : undefined;
        this.road.set({ edit: { quantity, customerPrice, goodTillDate, watchingType, days } });
        return 'ready' as const;
      }),
    );
  }

  isEditing = () => this.road.has('edit');

  amountView = () =>
    this.road.live(({ edit }) => ({ chosen: edit && this.termOf(this.termsIn(edit), 'quantity') }));

  priceView = () =>
    this.road.live(({ edit }) => ({ chosen: edit && this.termOf(this.termsIn(edit), 'customerPrice') }));

  watchingTypes = () =>
    this.road.live(({ edit }) =>
      (['DAY', 'GTD'] as const).map((type) => ({
        name: this.editText[`Lbl_${type}`],
        value: type,
        checked: type === edit?.watchingType,
      })),
    );

  /**
   * Leaves the chosen day in the edit as it is, so whoever goes from GTD to DAY and back finds his
   * later day again. Which day fits the type is for termsIn to say.
   */
  chooseWatchingType({ payload }: Tap<Selection>): void {
    this.road.set({ edit: { ...this.road.need('edit'), watchingType: typeIn(payload) } });
  }

  waitsLonger = () => this.road.live(({ edit }) => edit?.watchingType === 'GTD');

  /**
   * Shows the day as termsIn settles it, which is the one that applying sends. It can differ from
   * the day that stands in the edit.
   */
  goodTillView = () =>
    this.road.live(({ edit }) => ({ chosen: edit && this.termOf(this.termsIn(edit), 'goodTillDate') }));

  getShowCalendar = () => {
    const edit = this.road.need('edit');
    const { goodTillDate: value } = this.termsIn(edit);
    const { rangeMinDate: firstDay, rangeMaxDate: lastDay, disableDates } = calendarOf(edit.days, value);
    return {
      title: this.editText.Txt_eBondsEdit_Good_till,
      value,
      firstDay,
      lastDay,
      closedDays: disableDates,
    };
  };

  chooseGoodTill({ payload: goodTillDate }: Tap<Day>): void {
    // The day settles the type, too, so that the two can't contradict each other: today gives DAY,
    // a later day GTD.
    const watchingType = goodTillDate > today() ? 'GTD' : 'DAY';
    this.road.set({ edit: { ...this.road.need('edit'), goodTillDate, watchingType } });
  }

  /**
   * Measured against the order as it stands, not against the adviser's suggestion as in
   * orderLines. Whoever puts the old values back has changed nothing.
   */
  isChanged = () =>
    this.road.live(({ edit }) =>
      Boolean(edit && this.road.order && changesOf(this.termsIn(edit), this.road.order).length > 0),
    );

  /**
   * Sends all the terms, also those that he has left alone.
   */
  getOrderEditApply() {
    const terms = this.termsIn(this.road.need('edit'));
    return this.change(
      this.advised.editDSorder(
        { ...terms, transactionReferenceId: this.reference },
        this.road.state.summary?.orders,
      ),
    );
  }

  private change(request: ReturnType<AdvisedBonds['editDSorder']>) {
    // Taken before the request goes out, so the answer belongs to the order that was sent, even if
    // another is chosen by the time it comes.
    const { orderId } = this.road.known;
    return this.send(request, {
      whereToLook: { text: this.adviceText.Txt_WhereToLook },
      ok: (summary) => {
        // With the id, only this order loses the warnings already accepted; those of the others
        // stay. The agreement to the terms has to be given again in any case.
        this.road.renew(summary, orderId);
        return 'success';
      },
      // Where no reason is known, the words for a failed edit stand in for the general ones. A
      // failed reset says the same.
      failed: (why) =>
        this.road.refuse(why, refusalIn(why, this.refusalText, this.cautionTexts, this.editText.Err_Edit)),
    });
  }

  private termOf(terms: AdvisedTerms, term: keyof AdvisedTerms): string {
    if (term === 'goodTillDate') return showBondDay(terms.goodTillDate);
    return term === 'quantity' ? this.inCurrency(terms.quantity) : this.priceIn(terms.customerPrice);
  }

  /**
   * Settles the last day by the type. Say today is 10 May and the days are 10, 11 and 14 May. With
   * 11 May in the edit, GTD keeps it and DAY gives 10 May, the first. With 10 May in the edit, DAY
   * keeps it and GTD gives 14 May, the last. This takes the days to be in ascending order.
   */
  private termsIn({ quantity, customerPrice, goodTillDate, watchingType, days }: Edit): AdvisedTerms {
    const isForDay = goodTillDate && goodTillDate <= today();
    const firstDay = isForDay ? goodTillDate : (days[0] ?? goodTillDate);
    // Without a type there is no jump to the last possible day: an order for which the bank has
    // named no day goes back without one.
    const lastDay =
      goodTillDate && !isForDay ? goodTillDate : ((watchingType && days.at(-1)) ?? goodTillDate);
    return { quantity, customerPrice, goodTillDate: watchingType === 'DAY' ? firstDay : lastDay };
  }

  // What the analytics hear

  getOrderDetailsEditBtn = () => tags.editTapped(this.side, this.text.Btn_eBondsDS_EditDetails);

  /**
   * Reads the type from the tap itself, so the report doesn't depend on whether the edit has been
   * updated yet.
   */
  getEditOrder350OrderWatchingTypeItems = (picked: Selection) =>
    tags.watchingTypeChosen(`${this.editText[`Lbl_${typeIn(picked)}`]}:${this.editText.Txt_eBondsEdit_Done}`);

  /**
   * The reference of the talk and the id of the order, joined by a bar: R1 and 7 make R1|7.
   */
  private get reference(): string {
    return `${this.road.need('reference')}|${this.road.known.orderId}`;
  }
}
