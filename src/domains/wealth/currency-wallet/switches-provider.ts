/*
 * Stands behind the pages that turn a card's wallet and its auto top-up on and off, and works on
 * the shared visit. The wallet switch clears the picks, `nextStep` leads through the account
 * choices to the confirmation, and `enrollSelectedAccount` sends what `wanted` makes of the picks.
 * A success leaves its mark in the visit for the result page, except for ending the top-up, which
 * shows a toast. The strings returned are keys by which the pages choose where to go.
 */
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import type { WalletAccount } from '../shared/wallet-api';
import type { Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { WalletProvider } from './provider-base';
import {
  accountsFor,
  canEnrol,
  drawnOnNow,
  hasWallet,
  leftOut,
  linkableTo,
  nextChoice,
  notChanged,
  topsUp,
} from './wallets';

/** Turns a card's wallet and its auto top-up on and off. Each switch stays as it is until the bank has said yes. */
export class WalletSwitchesFdm extends WalletProvider {
  enableZorvNomara = () => this.visit.ofCard((card) => ({ switchValue: hasWallet(card) }), undefined);

  /** Who has no foreign account yet gets one with his first currency. */
  turnWallet({ payload: isOn }: Tap<boolean>) {
    // Comes before `nextStep`, which reads the picks: those of an earlier round would otherwise
    // count as choices made.
    this.visit.set({ picked: [] });
    if (!isOn) return 'off';
    if (canEnrol(this.visit.card)) return this.nextStep();
    return this.further.length > 0 ? 'currency' : 'inValidDebitCardForGWEnrollment';
  }

  hasChoice = () => this.visit.ofCard(() => this.choice.length > 0, false);
  accountTitle = () => {
    // The accounts of one choice share a currency, so two in USD come down to the single 'USD' for
    // the title.
    const currency = onlyOne([...new Set(this.choice.map(({ currencyCode }) => currencyCode))]);
    return fillIn(this.text.Hdr_Account, { currency });
  };
  accountOptions = () =>
    this.choice.map((account) => ({ ...this.lineOf(account), payload: account.accountId }));

  selectedCurrencyAccount({ payload: accountId }: Tap<string>) {
    // Adds to the earlier picks, one for each currency, and comes before `nextStep`. After U2 for
    // USD, the next choice is the one for JPY.
    this.visit.set({ picked: [...this.visit.state.picked, accountId] });
    return this.nextStep();
  }

  canEnrol = () => this.visit.ofCard(canEnrol, false);
  wantedAccounts = () => this.wanted.map(this.lineOf);
  /** He may have no such account: then he gets one with his first currency. */
  letsBankChoose = () => this.visit.ofCard(() => this.wanted.length === 0, false);
  confirmText = () => (this.wanted.length > 0 ? this.text.Txt_Confirm : this.text.Txt_ConfirmAny);

  enrollSelectedAccount() {
    return this.send(this.wallets.enrolment(this.visit.card, this.wanted, this.text.Txt_WhereToLook), {
      once: this.visit.state.change,
      ok: (enrolment) => {
        // Stored before the key is returned, because the next page is entered and filled from it.
        this.visit.set({ enrolment });
        return 'nomarasuccesspage';
      },
      failed: (why) => refused(why, this.text),
      unknown: this.beInDoubt,
    });
  }

  isEnrolled = () => this.visit.has('enrolment');

  enrolledAccounts = () => {
    // What the customer wanted, less what the bank left out: of U1 and E1 with U1 left out, E1
    // remains. If he wanted none by name, the bank's own list is shown.
    const missing = this.missing.map(({ accountId }) => accountId);
    const accounts =
      this.wanted.length > 0
        ? this.wanted.filter(({ accountId }) => !missing.includes(accountId))
        : drawnOnNow(this.visit.need('enrolment'));
    return accounts.map(this.lineOf);
  };

  enabledText = () =>
    this.wanted.length > 0 || this.enrolledAccounts().length > 0
      ? this.text.Txt_Enabled
      : this.text.Txt_EnabledAny;

  leftOutText = () => {
    // Without such accounts the joined text is empty, and undefined is returned in place of a
    // sentence with a gap.
    const accounts = this.missing.map(({ displayAccountNumber }) => displayAccountNumber).join(', ');
    return accounts ? fillIn(this.text.Txt_LeftOut, { accounts }) : undefined;
  };

  turnOffMultiDCNomara() {
    // The last argument demands that the bank's yes itself says that the wallet has ended. A bare
    // yes is not taken for one.
    return this.send(this.wallets.end(this.visit.card, this.text.Txt_WhereToLook, true), {
      once: this.visit.state.change,
      ok: () => {
        this.visit.set({ isEnded: true });
        return this.rule('enable_isQXP3_0') ? 'qxpLandingDisEnrollSuccess' : 'nomaraDisEnrollSuccess';
      },
      failed: (why) => {
        const { customCode } = why;
        if (customCode === 'serverUnavailable') return 'nomaraDisEnrollfailureR';
        // A code of its own goes on with its reason, and `key` stands after the spread so that it
        // wins over a key from `refused`. No code, or the one for a change not made, gives the
        // plain failure.
        return customCode && customCode !== notChanged
          ? ({ ...refused(why, this.text), key: 'nomaraDisEnrollfailureNR' } as const)
          : 'nomaraDisEnrollfailure';
      },
    });
  }

  isEnded = () => this.visit.has('isEnded');

  topUpSwitch = () => this.visit.ofCard((card) => ({ switchValue: topsUp(card) }), undefined);

  turnTopUp({ payload: isOn }: Tap<boolean>) {
    this.visit.set({});
    return isOn ? 'on' : 'off';
  }

  openAutoTopUpTNC(): void {
    this.openPdf({ docTitle: this.text.Lbl_TopUpTerms, docUrl: this.text.Url_TopUpTerms });
  }

  enrollGWAutoTopup = () =>
    this.setTopUp(true, () => {
      this.visit.set({ isToppedUp: true });
      return 'gwConfirmationPage' as const;
    });

  isToppedUp = () => this.visit.has('isToppedUp');

  endAutoTopup = () =>
    this.setTopUp(false, () => {
      this.toast(this.text.Txt_TopUpIsOff, { variation: 'positive' });
      return 'done' as const;
    });

  /**
   * Both directions differ only in the flag and in what follows success. The type parameter keeps
   * the literal key that `ok` returns, so the pages' maps can be checked against it.
   */
  private setTopUp<Outcome extends string>(isOn: boolean, ok: () => Outcome) {
    return this.send(this.wallets.topUp(this.visit.card, isOn, this.text.Txt_WhereToLook), {
      once: this.visit.state.change,
      ok,
      failed: (why) => refused(why, this.text),
    });
  }

  private nextStep() {
    return this.choice.length > 0 ? 'nomaramultipleaccount' : 'nomaraenrollconfirm';
  }

  private get choice(): readonly WalletAccount[] {
    // Undefined means that nothing is left to choose. As an empty list it lets callers ask for the
    // length alone.
    return nextChoice(this.visit.card, linkableTo(this.visit.card), this.visit.state.picked) ?? [];
  }

  private get wanted(): readonly WalletAccount[] {
    // A currency without a pick still gives its first account, so this is complete only once
    // `choice` is empty.
    return accountsFor(linkableTo(this.visit.card), this.visit.state.picked);
  }

  private get missing(): readonly WalletAccount[] {
    // Needs the enrolment in the visit, so it belongs to the time after the bank's yes.
    return leftOut(this.visit.need('enrolment'), this.wanted);
  }
}
