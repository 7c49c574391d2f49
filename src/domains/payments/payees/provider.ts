/*
 * Loads the customer's payees page by page and answers what the list and the sheet show.
 * Everything lives in one `Found` state on the page road: loading adds payees, typing sets the
 * keyword, and a tap sets the payee. The list, the search bar and the "no payee" text are derived
 * from that state. The sheet's methods need a chosen payee, so `choose` has to come first.
 */
import { inject } from '@angular/core';
import { needed } from '#core/calls/reply';
import { MarketLinks } from '#core/market/market-links';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Payee, type PayeeList, PayeesApi, searchPayees, sortedPayeeList } from './payees';
import { text } from './texts';

interface Found {
  /** All that have been loaded so far. */
  readonly payees: readonly Payee[];
  /** The bank hasn't listed them. */
  readonly areUntold?: boolean;
  /**
   * Where the next page begins. Without it there is nothing more to load.
   */
  readonly nextStartIndex?: string;
  readonly keyword: string;
  /** Whose sheet shows. */
  readonly payee?: Payee;
}

/** The customer looks up whom he pays. */
export class ManagePayeeFdm extends LumoraProviderBase {
  private readonly api = inject(PayeesApi);
  private readonly market = inject(MarketLinks);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Found => ({ payees: [], keyword: '' }));

  getPayeeList() {
    return this.load(this.api.apiManagePayeeList(), {
      ok: (page) => {
        // Comes before `add`, which puts its page in front of the payees already in the state. A
        // missing list is marked here, since below it becomes an empty one.
        this.road.begin({ areUntold: !page.payeeList });
        this.add(page.payeeList ?? [], page.nextStartIndex);
        return 'payees';
      },
      failed: () => 'error',
    });
  }

  getMorePayeeList() {
    const { nextStartIndex } = this.road.state;
    if (!nextStartIndex) return undefined;
    return this.load(this.api.apiManagePayeeList(nextStartIndex), {
      // Say two taps both ask from index "20". The first reply moves the state on to "40", so the
      // second no longer matches and its payees aren't added twice.
      ok: (page) => {
        // A second tap asks for the same page.
        if (this.road.state.nextStartIndex === nextStartIndex)
          this.add(needed(page.payeeList), page.nextStartIndex);
      },
    });
  }

  hasMore = () => this.road.has('nextStartIndex');

  payees = () =>
    this.road.live((state) =>
      found(state).map((payee) => ({
        title: payee.payeeNickname,
        note: payee.displayAccountNumber,
        imageIcon: icons[payee.paymentTypeCode] ?? 'c-profile',
        payload: payee,
      })),
    );

  search = () => this.road.live(({ keyword }) => ({ value: keyword }));

  searchPayeeByKeyword({ payload: keyword }: Tap<string>): void {
    this.road.set({ keyword });
  }

  /**
   * True for an untold list, an empty one and a search without a match; `noPayeeText` tells them
   * apart.
   */
  noPayeeList = () => this.road.live((state) => found(state).length === 0);

  noPayeeText = () =>
    this.road.live(({ payees, nextStartIndex, areUntold }) => {
      // Asked first, because an untold list is empty too and would pass for a customer without
      // payees.
      if (areUntold) return this.text.Hdr_Unavailable;
      if (payees.length === 0) return this.text.Txt_NoPayee;
      // The search sees only the pages loaded so far, so while more remain it can't say that the
      // payee doesn't exist.
      return nextStartIndex ? this.text.Txt_NotAmongThese : this.text.Txt_NotFound;
    });

  choose({ payload: payee }: Tap<Payee>): void {
    this.road.set({ payee });
  }

  hasPayee = () => this.road.has('payee');
  payeeName = () => this.road.need('payee').payeeNickname;

  details() {
    const { payeeName, paymentType, bankName, accountNumber, isActive } = this.road.need('payee');
    return [
      { title: this.text.Lbl_Name, value: payeeName },
      { title: this.text.Lbl_Type, value: paymentType },
      ...(bankName ? [{ title: this.text.Lbl_Bank, value: bankName }] : []),
      { title: this.text.Lbl_Number, value: accountNumber },
      ...(isActive ? [] : [{ title: this.text.Lbl_Status, value: this.text.Txt_Inactive }]),
    ];
  }

  /** Where the market has the pages for it. */
  waysToPay() {
    const { payeeId, paymentTypeCode, isActive } = this.road.need('payee');
    // Only an active payee of this type, in a market with the link, can be paid here. He also
    // needs an id, as that is all the payment receives.
    const canPay = isActive && paymentTypeCode === 'EXTERNAL_DOMESTIC' && this.paysOtherBanks();
    return canPay && payeeId ? [{ title: this.text.Btn_Pay, imageIcon: 'c-transfer', payload: payeeId }] : [];
  }

  paysOtherBanks = (): boolean => this.market.has('LUMORA_NEWPAYEE');

  /** The new page comes first. */
  private add(payeeList: NonNullable<PayeeList['payeeList']>, nextStartIndex?: string): void {
    // Each page is sorted by itself: with Rent and Water loaded, a page of Gym and Car gives Car,
    // Gym, Rent, Water.
    const payees = [...sortedPayeeList(payeeList, this.text), ...this.road.state.payees];
    this.road.set({ payees, nextStartIndex });
  }
}

const found = ({ payees, keyword }: Found) => searchPayees(payees, keyword);

const icons: Readonly<Partial<Record<string, string>>> = {
  EXTERNAL_DOMESTIC: 'c-bank',
  OVERSEAS: 'c-globe',
  BILL: 'c-bill',
  PROXY: 'c-phone',
  TOP_UP: 'c-mobile',
  CARD: 'c-card',
};
