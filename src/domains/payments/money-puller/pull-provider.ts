/*
 * Takes a pull of money from the choice of a payer to the sent order. A registered `payer` and a
 * `payor` found by number share the same pages, and the methods branch on which of them the road
 * holds; where both are there, `payor` goes first. All that is chosen or typed lives on the road,
 * so the live views follow each change. A typed amount gets there as `amount` only while it can be
 * pulled, and both the summary and the order are made from that.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { catchError, map, of, switchMap } from 'rxjs';
import { type Decimal, readDecimal } from '#base/money';
import { fillIn, holdsWords } from '#base/text';
import { BridgeService } from '#core/bridge/bridge-service';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line } from '#lumora/providers/views';
import { type PhoneContact, phoneContactsIn } from '../shared/contacts';
import { isAmount } from '../shared/typed';
import { RecapProvider } from './recap-provider';
import { type Proxy, proxyTypes } from './records';

/** Gets money from a registered payer, or from whoever is found by a number. */
export class MoneyPullerFdm extends RecapProvider {
  private readonly phone = inject(BridgeService);

  isBegun = () => this.road.has('payers');
  isComing = () => this.road.has('accounts');
  isAdhoc = () => this.road.has('payor');
  hasAmount = () => this.road.has('amount', 'account');

  /** Nothing that was chosen or typed for another payer stays. */
  startProxy(): void {
    this.road.begin({ payers: this.road.state.payers });
  }

  proxyTypes = () =>
    this.road.live(({ proxyType }) =>
      proxyTypes.map((value) => ({
        name: this.text.amount[`Txt_${value}`],
        value,
        checked: value === proxyType,
      })),
    );

  tapProxyType({ payload: { clickedItem } }: Tap<Selection>): void {
    const proxyType = proxyTypes.find((one) => one === clickedItem);
    // A value that is not among the types changes nothing. A new type drops the number and its
    // error, since an entry for 'MOBILE' means nothing under 'NRIC'.
    if (proxyType) this.road.set({ proxyType, proxyId: undefined, proxyError: undefined });
  }

  proxyField = () =>
    this.road.live(({ proxyType, proxyId, proxyError }) =>
      fieldView({ value: proxyId, hint: this.text.amount[`Txt_${proxyType}_Hint`], error: proxyError }),
    );

  enterProxy({ payload: proxyId }: Tap<string>): void {
    this.road.set({ proxyId, proxyError: undefined });
  }

  hasProxy = () => this.road.live(({ proxyId }) => Boolean(proxyId?.trim()));

  searchContacts({ payload: sought }: Tap<string>): void {
    this.road.set({ sought });
  }

  /**
   * Clears what was sought before, so that an earlier search doesn't narrow the contacts.
   */
  beginSearch = (): void => this.searchContacts({ payload: '' });

  /** Whoever doesn't let the app see them has none. Some phones know thousands. */
  contacts = () =>
    this.phone.getContacts().pipe(
      map(phoneContactsIn),
      catchError(() => of([])),
      switchMap((all) =>
        this.road.live(({ sought, proxyId }) =>
          all
            .filter(({ name, number }) => number && holdsWords(`${name} ${number}`, sought))
            .slice(0, 50)
            .map((contact) => ({
              title: contact.name || contact.number,
              // Who has no name goes by the number already.
              note: contact.name && contact.number,
              isChosen: contact.number === proxyId,
              payload: contact,
            })),
        ),
      ),
    );

  /** The payer is found at once, or the field says why not. */
  chooseContact({ payload: { number: proxyId } }: Tap<PhoneContact>) {
    // The type goes on the road with the number, whatever type was chosen before. If nobody is
    // found, the field then shows this number next to the reason.
    this.road.set({ proxyType: 'MOBILE', proxyId, proxyError: undefined });
    return this.payorBy({ proxyType: 'MOBILE', proxyId });
  }

  verifyProxy() {
    const { proxyType } = this.road.state;
    // Sent without the spaces around it. An entry of spaces alone would leave nothing here, which
    // is why hasProxy trims before it says yes.
    return this.payorBy({ proxyType, proxyId: this.road.need('proxyId').trim() });
  }

  /**
   * Both ways to look for a payer end here, so the pages get the same two results from either:
   * 'redirectToAmountPage' with `payor` on the road, or 'notFound' with the reason in
   * `proxyError`.
   */
  private payorBy({ proxyType, proxyId }: Proxy) {
    return this.load(this.api.verifyProxy({ proxyType, proxyId }), {
      ok: (payor) => {
        // What was typed for another payer goes.
        this.road.begin({ payers: this.road.state.payers, proxyType, proxyId, payor });
        return 'redirectToAmountPage';
      },
      failed: (why) => {
        // Set, not begun anew: the number stays in the field so that it can be corrected.
        this.road.set({ proxyError: this.reasonFor(why) });
        return 'notFound';
      },
    });
  }

  openAmount() {
    const { payer, payor } = this.road.state;
    // Without a payer of either kind there is nobody to pull from, so the accounts aren't even
    // asked for.
    return payer || payor ? this.getSourceAccounts() : ('start' as const);
  }

  formatPayerBankDetails = (): readonly Line[] => {
    const { payer, payor } = this.road.state;
    if (payor)
      return [
        { title: this.text.amount.Lbl_MoneyPuller_From, value: payor.payorName },
        { title: this.text.amount[`Txt_${payor.proxyType}`], value: payor.proxyId },
      ];
    // Reached only without a `payor`, the same order of precedence as in btnAction. The lines
    // therefore name the one the order goes to.
    const { bankName, displayAccountNumber } = payer ?? this.road.need('payer');
    return [{ title: this.text.amount.Lbl_MoneyPuller_From, value: `${bankName} ${displayAccountNumber}` }];
  };

  amountField = () =>
    this.road.live(({ typed }) => {
      const { currency, maxAmount } = this;
      const { Txt_MoneyPuller_200_Most, Err_MoneyPuller_200_TooMuch } = this.text.amount;
      // Without a limit there are no words about it, and the field gets neither this hint nor this
      // error.
      const withMost = (words: string) =>
        maxAmount && fillIn(words, { amount: this.money(currency, maxAmount) });
      // What can't be read counts as 0 here and so isn't called too much; enterAmount still leaves
      // it without an amount. Big compares the decimals exactly, which floating point numbers
      // would not do.
      const isTooMuch = maxAmount && new Big(this.appUtils.readTyped(typed) ?? 0).gt(maxAmount);
      return fieldView({
        value: typed,
        currency,
        hint: withMost(Txt_MoneyPuller_200_Most),
        error: isTooMuch ? withMost(Err_MoneyPuller_200_TooMuch) : undefined,
      });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const read = this.appUtils.readTyped(typed);
    // The typed text stays as it is, but `amount` is overwritten each time. With a limit of 1000,
    // typing 500 and then 5000 leaves `typed` at 5000 and `amount` undefined, so the earlier 500
    // can't be sent by mistake.
    this.road.set({ typed, amount: read && this.canPull(read) ? read : undefined });
  }

  /** Once the money is here, there is more in the account: the receipt doesn't say how much. */
  summary = (): readonly Line[] => [...this.pullLines(), ...this.balanceLines(), this.dateLine()];

  private pullLines(): readonly Line[] {
    return [
      {
        title: this.text.recap.Txt_MoneyPuller_600_currencyCode,
        value: this.money(this.currency, this.road.need('amount')),
      },
      ...this.formatPayerBankDetails(),
      this.accountLine(this.text.recap.Txt_MoneyPuller_600_RequestTo),
    ];
  }

  /**
   * A registered payer needs no declarations. For a `payor` the button waits until isDeclared
   * holds.
   */
  enableConfirmButton = () => this.road.live(({ payor }) => !payor || this.isDeclared);

  btnAction() {
    const { order, payor } = this.road.state;
    const [account, amount] = [this.road.need('account'), this.road.need('amount')];
    const pull = { creditTransferAmount: amount, accountId: account.id };
    const { declared } = this;
    // The two calls identify the payer differently: by proxy type and number along with the
    // declarations, or by the registration alone. The amount and the receiving account are the
    // same for both.
    const plan = payor
      ? this.api.adhocConfirmMPApi({
          ...pull,
          proxyType: payor.proxyType,
          proxyId: payor.proxyId,
          ...declared,
        })
      : this.api.moneyPullDirectDebitCall({
          ...pull,
          registrationReferenceId: this.road.need('payer').registrationReferenceId,
        });
    // Made before the order is sent, from the same state, so the receipt shows what was ordered
    // even if the road changes while the answer is awaited.
    const lines = [
      ...this.pullLines(),
      this.dateLine(),
      ...(payor ? this.setReferenceRowData(declared) : []),
    ];
    return this.send(plan, {
      once: order,
      ok: ({ transactionReferenceId: value }) => {
        // A missing reference is no failure: the receipt then just lacks that line.
        this.road.set({ done: value ? [...lines, { title: this.text.result.Lbl_Reference, value }] : lines });
        return 'MPTransactionSucess';
      },
      failed: (why) => this.refuse(why),
    });
  }

  private canPull(amount: Decimal): boolean {
    const { currency, maxAmount } = this;
    // The limit itself is allowed: with 1000, an amount of 1000 passes and 1000.01 doesn't.
    // Without a limit only isAmount decides, by the market's currency.
    return isAmount(amount, currency) && (!maxAmount || new Big(amount).lte(maxAmount));
  }

  /** Other banks pay in the market's money, whatever the account here has. */
  private get currency(): string {
    return this.appUtils.getLocalCurrency();
  }

  private get maxAmount(): Decimal | undefined {
    return readDecimal(this.lumoraRules.moneyPuller?.maxAmount);
  }
}
