/*
 * Holds the lists of banks and accounts with the customer's picks from them, and turns them into
 * views for the fields and options for the pickers. Nothing is fetched here: a subclass has to
 * begin the choice with its lists, and until then the pickers get empty ones. A tap on an option
 * brings the whole bank or account as its payload, which goes into the state as it is.
 */
import { accountLabel } from '#base/text';
import { onlyOne } from '#base/told';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { accountOptions, type Bank, bankOptions, type OwnAccount } from './own-accounts';

interface Choice<Other> {
  readonly banks?: readonly Other[];
  readonly accounts?: readonly OwnAccount[];
  readonly bank?: Other;
  readonly account?: OwnAccount;
}

/** What is chosen whichever way the money goes: the other bank, and the customer's account here. */
export abstract class OwnAccountsProvider<Other extends Bank> extends LumoraProviderBase {
  protected readonly choice = this.pageRoad((): Choice<Other> => ({}));

  isBegun = () => this.choice.has('banks');

  bankField = () => this.choice.live(({ bank }) => ({ chosen: bank?.bankName }));
  bankOptions = () => bankOptions(this.choice.state.banks, this.choice.state.bank);

  chooseBank({ payload: bank }: Tap<Other>): void {
    this.choice.set({ bank });
  }

  accountField = () => this.choice.live(({ account }) => ({ chosen: account && accountLabel(account) }));
  accountOptions = () => accountOptions(this.choice.state.accounts, this.choice.state.account);

  chooseAccount({ payload: account }: Tap<OwnAccount>): void {
    this.choice.set({ account });
  }

  /**
   * Two accounts give true; one, none, or a list that has not been loaded gives false.
   */
  checkAvailableSrcAccountFlag = () => (this.choice.state.accounts?.length ?? 0) > 1;

  /** Where there is one account only, it is the one. */
  protected get onlyAccount(): OwnAccount | undefined {
    return onlyOne(this.choice.state.accounts ?? []);
  }
}
