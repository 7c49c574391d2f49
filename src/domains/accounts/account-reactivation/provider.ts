/*
 * Carries one reactivation from the address check to the outcome, and answers the pages with keys
 * that they map to the next step. The order of calls matters: validateAddress begins the road,
 * findAccounts fills the accounts and the first ticks, and reactivate sends the ticked ones with
 * the wealth declaration and leaves the refusals for outcomes. The wealth form itself comes from
 * the base class. A copy of it in the customer store brings back unfinished answers when the road
 * is begun again.
 */
import { inject } from '@angular/core';
import { accountLabel, fillIn } from '#base/text';
import { accountRow } from '#business/account-row';
import {
  DormantAccounts,
  type DormantAccount,
  type Reactivation,
  type Refusals,
  refusalsIn,
} from './dormant-accounts';
import { ProfileApi } from '#business/api/profile-api';
import { Submission } from '#core/step-up/submission';
import { type Account, accountsIn, categories, isSameAccount } from '#core/stores/customer-profile';
import { type InField, type WealthForm, WealthFormProvider } from '#domains/accounts/shared/public';
import { cta } from '#lumora/builders';
import { type Selection, toggled } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { choiceText, errorText, resultText } from './texts';

/**
 * Adds a typed key to the customer store, so that reading, saving and clearing the form below
 * agree on what is held under it.
 */
declare module '#core/stores/values' {
  interface CustomerValues {
    /** What he has said of his wealth, until it is sent. */
    Acc_React_Sow_Form_Subject: WealthForm;
  }
}

interface Road {
  readonly order: Submission<Reactivation>;
  /** Where the road began, in the words of the tags. */
  readonly entryPoint: string;
  /** The account from which he has come, as the link names it. */
  readonly accountId?: unknown;
  /** The code of what keeps the customer from the accounts. */
  readonly obstacle?: string;
  /**
   * Undefined until findAccounts has its answer, and empty when there are none; hasNothingToDo
   * relies on that difference.
   */
  readonly accounts?: readonly DormantAccount[];
  /**
   * Holds the same objects as accounts, since includes compares by identity in accountOptions and
   * outcomes. A copy of an account would show as unticked and drop out of the outcome.
   */
  readonly chosen: readonly DormantAccount[];
  /** Of the last try. */
  readonly refusals?: Refusals;
}

const mostAtOnce = 5;
const manageCards = 'Profile & Settings|Cards & Accounts|Manage Cards & Accounts';
/**
 * Compared with the entry point of the link. Another value is ignored, and the road keeps
 * manageCards.
 */
const dashboard = 'Dashboard';

export class AccountReactivationFdm extends WealthFormProvider {
  private readonly api = inject(DormantAccounts);
  private readonly profiles = inject(ProfileApi);
  private readonly choiceText = this.texts(choiceText);
  private readonly errorText = this.texts(errorText);
  private readonly resultText = this.texts(resultText);
  private readonly road = this.pageRoad((scope): Road => ({
    order: new Submission(scope),
    entryPoint: manageCards,
    chosen: [],
  }));

  /** The bank wakes accounts only for those whom its letters reach. */
  validateAddress({ params: { entryPoint, accountId } }: Entry) {
    // Spreading false adds no key, so for a link from elsewhere entryPoint is absent rather than
    // undefined and the default of the road stands.
    this.road.begin({ accountId, ...(entryPoint === dashboard && { entryPoint }) });
    const form = this.appStore.getCustStore('Acc_React_Sow_Form_Subject');
    // Passes the saved answers where the store has some, and otherwise begins the form without
    // them.
    this.wealth.begin(form && { form });
    return this.load(this.api.validateAddress(), {
      // Only 'success' goes on to the accounts. Another result serves as the code by which
      // accountError finds its text.
      ok: (result) => (result === 'success' ? 'reactivate-mutiple-account' : this.accountError(result)),
      failed: () => this.accountError('error'),
    });
  }

  /** Whoever leaves the form finds it again as it was. */
  protected override answer(...answer: Parameters<WealthFormProvider['answer']>): void {
    // The base class must take the answer first: the next line copies the form from the state, and
    // would otherwise save it without the latest answer.
    super.answer(...answer);
    this.appStore.addCustStore('Acc_React_Sow_Form_Subject', this.wealth.state.form);
  }

  /** The road still began where it did. */
  startAgain = () => ({ key: 'accounts', args: { entryPoint: this.road.state.entryPoint } }) as const;

  /** He has been at his contact details since, and is let in. */
  isStopped = ({ params: { entryPoint } }: Entry) =>
    this.road.state.obstacle ? 'stopped' : ({ key: 'again', args: { entryPoint } } as const);

  /**
   * True for this one code, so other obstacles, a failed check among them, offer no way to the
   * contact details.
   */
  lacksAddress = () => this.road.live(({ obstacle }) => obstacle === 'ADDRESS_MISSING');

  findAccounts() {
    return this.load(this.api.retreiveAcctsToReactivate(), {
      ok: ({ accounts: found }) => {
        // A nameless account is numbered by its place in the whole list: if the first has a name
        // and the second has none, the second is called number 2, not 1.
        const accounts = found.map((account, index) =>
          account.accountName
            ? account
            : { ...account, accountName: fillIn(this.choiceText.Txt_Unnamed, { number: index + 1 }) },
        );
        // Finds the account named by the link, so that it is ticked on arrival. Where several
        // accounts are listed and none matches, nothing is ticked and the button stays off.
        const isMeant = ({ cloakedAccountNo }: DormantAccount) =>
          isSameAccount(this.profile, cloakedAccountNo, this.road.state.accountId);
        // A single one needs no choice.
        this.road.set({ accounts, chosen: accounts.length === 1 ? accounts : accounts.filter(isMeant) });
        // Comes after the road is set, because the page for 'none' checks the empty list on entry.
        // It also has to precede the test below, where an empty set would make each of the
        // customer's accounts look active.
        if (accounts.length === 0) return 'none';
        const inactive = new Set(accounts.map(({ cloakedAccountNo }) => cloakedAccountNo));
        // Looks for an account of the customer that is not among the dormant ones. With accounts A
        // and B and only A dormant, B makes this true and the key is 'found'; with both dormant it
        // is 'allInactive'.
        const isActive = this.ownAccounts.some(({ cloakedAccountNo }) => !inactive.has(cloakedAccountNo));
        return isActive ? 'found' : 'allInactive';
      },
      // The code 'error' makes accountError choose the text for a service that is unavailable.
      failed: () => this.accountError('error'),
    });
  }

  accountsTitle = () =>
    this.hasOneAccount
      ? this.choiceText.Hdr_Acctreactvn_Select_an_account_to_reactivate
      : this.choiceText.Txt_SelectAccountsToReactivate;

  getAccountsListSelect = () => (this.hasOneAccount ? undefined : this.choiceText.txt_Upto5Accounts);

  /**
   * Gives undefined until the accounts are loaded. The account travels as payload, so a tap hands
   * selectedAccoutToReactivate the very object that chosen is compared with.
   */
  accountOptions = () =>
    this.road.live(({ accounts, chosen }) =>
      accounts?.map((account) => ({
        title: account.accountName ?? '',
        note: account.accountNumber,
        value: accountRow(account, this.appUtils).value,
        isTicked: chosen.includes(account),
        payload: account,
      })),
    );

  /**
   * Measures the list after the toggle and not before, so that unticking still works at the limit.
   * With five ticked, a sixth would make six: the road stays as it is and a toast names the limit.
   * Unticking one makes four and is kept.
   */
  selectedAccoutToReactivate({ payload }: Tap<DormantAccount>): void {
    const chosen = toggled(this.road.state.chosen, payload);
    if (chosen.length <= mostAtOnce) this.road.set({ chosen });
    else this.toast(this.choiceText.txt_Upto5Accounts);
  }

  hasChosen = () => this.road.live(({ chosen }) => chosen.length > 0);

  hasNothingToDo = () => this.road.live(({ accounts }) => accounts?.length === 0);

  reactivate() {
    const { chosen, order } = this.road.state;
    const declaration = this.declaration;
    // Without a declaration nothing is sent, and no key is returned for the page to follow.
    if (!declaration) return undefined;
    const ids = chosen.map(({ accUUID }) => accUUID);
    // The order belongs to the road, and hasResult later asks that same order whether it is done
    // before a result page may open.
    return this.send(this.api.confirmAccountReactivation(ids, declaration), {
      once: order,
      ok: ({ refusals }) => {
        // Stored even when empty: outcomes reads an empty record as all accounts active, but
        // undefined as no answer at all.
        this.road.set({ refusals });
        // The answers have been sent, so they go from the form and, on the next line, from the
        // store. Clearing the form alone would let validateAddress bring the old answers back on
        // the next road.
        this.wealth.begin();
        this.appStore.addCustStore('Acc_React_Sow_Form_Subject');
        this.profiles.refreshPhone();
        // Refusals are keyed by account, so no keys means that no account was refused.
        return Object.keys(refusals).length === 0 ? 'reactivate-success' : 'unable-to-act-all';
      },
      // A failed call may still say why single accounts were refused. The refusals are set in
      // either case, so those of an earlier try do not linger, and the wealth answers are kept
      // here, unlike after a success.
      failed: (why) => {
        const refusals = refusalsIn(why);
        this.road.set({ refusals });
        return refusals ? 'refused' : refused(why, this.resultText);
      },
    });
  }

  hasResult = () => this.road.live(({ order }) => order.isDone);

  /** Nothing where the bank has not looked at the accounts. */
  outcomes() {
    const { accounts = [], chosen, refusals } = this.road.state;
    if (!refusals) return undefined;
    // Filters the full list instead of walking through chosen, so the outcome follows the order of
    // the accounts page and not the order of ticking.
    return accounts
      .filter((account) => chosen.includes(account))
      .map((account) => ({
        title: accountLabel(account),
        value: account.accUUID in refusals ? this.resultText.Lbl_Unchanged : this.resultText.Lbl_Active,
        note: refusals[account.accUUID],
      }));
  }

  /**
   * The tag contains the wording of the button itself, so a change to that text changes the tag as
   * well.
   */
  getConfirmBtnSiteCatalyst = () =>
    this.tagOf('Select Accounts', `Select Accounts to Reactivate:${this.choiceText.Btn_Continue}`, 'Footer');

  accReacSowBtnClicked = ({ clickedItem = '' }: Selection, { id }: InField) =>
    this.tagOf('Source of Wealth', `Source of Wealth:${id}:${clickedItem}`, 'Middle');

  /**
   * Gathers the accounts of the profile across the categories into one list, which findAccounts
   * searches for an active one.
   */
  private get ownAccounts(): readonly Account[] {
    return Object.values(categories).flatMap((category) => accountsIn(this.profile, category));
  }

  private get hasOneAccount(): boolean {
    return this.road.state.accounts?.length === 1;
  }

  /**
   * Builds the page name and the click name from the entry point. With the default entry point the
   * page becomes 'MobileApp|Lumora|Profile & Settings|Cards & Accounts|Manage Cards &
   * Accounts|Select Accounts', and the click begins with 'Manage Cards & Accounts:'. From the
   * dashboard the page takes the name that commonService gives, while the click begins with
   * 'Dashboard:'.
   */
  private tagOf(page: string, name: string, position: string) {
    const { entryPoint } = this.road.state;
    const isFromDashboard = entryPoint === dashboard;
    const place = isFromDashboard ? this.commonService.dashboardName : entryPoint;
    const evarPageName = `MobileApp|Lumora|${place}|${page}`;
    const prefix = isFromDashboard ? dashboard : 'Manage Cards & Accounts';
    return cta(evarPageName, [`${prefix}:${name}`, 'Button', position], {
      site_name: 'Banking',
      action: evarPageName,
    });
  }

  /** Says why, by the code of the reason, or "error" where the bank could not check. */
  private accountError(code: string) {
    // The unavailable page stays open only while an obstacle is set, so this has to happen before
    // the key leads there.
    this.road.set({ obstacle: code });
    // Widened to a plain record because the code can be a string without a text of its own.
    // ADDRESS_MISSING looks for 'Unable-to-activate-Account_ADDRESS_MISSING'; if that is absent,
    // the entry ending in the bare underscore is used.
    const texts: Readonly<Record<string, string>> = this.errorText;
    const reason =
      code === 'error'
        ? this.errorText.Service_Unavailable
        : (texts[`Unable-to-activate-Account_${code}`] ?? this.errorText['Unable-to-activate-Account_']);
    return { key: 'account-error', args: { reason, entryPoint: this.road.state.entryPoint } } as const;
  }
}
