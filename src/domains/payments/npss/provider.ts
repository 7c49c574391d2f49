/*
 * Carries a customer's registration through reading, choosing, confirming and showing the result.
 * Reading it fills the shared state; starting a change resets that state to the registration and
 * the change, and later steps add the accounts offered, those ticked and the default. The views
 * are computed live from this state, and the strings that the actions return pick the next page.
 * Market rules can rename changes, reorder the menu and replace notes.
 */
import { tap } from 'rxjs';
import { accountLabel, joined } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { webViewShower } from '../shared/shown-web-view';
import { type SourceAccount } from '../shared/source-account';
import {
  type AccountChange,
  accountsFor,
  activeAfter,
  defaultAmong,
  isAsleep,
  isSame,
  type ManageButton,
  type Notes,
  type Registration,
  type SubFlow,
} from './accounts';
import { NpssEmailProvider } from './email-provider';
import {
  accountTitles,
  defaultTitle,
  landingLabels,
  manageLabels,
  NPSSSiteCatalyst,
  NPSSSiteCatalystCTA,
} from './tags';
import { accountText, defaultText, doneText, manageText } from './texts';

const icons: Readonly<Record<Exclude<SubFlow, 'REGISTER'>, string>> = {
  ADD: 'c-plus',
  DEFAULT: 'c-tick',
  BLOCK: 'c-lock',
  UNBLOCK: 'c-refresh',
  REMOVE: 'c-close',
  DEREGISTER: 'c-warning',
};

/**
 * The order of the icons is also the order of the menu where the market lists no buttons.
 */
const managed = Object.keys(icons) as (keyof typeof icons)[];

/** The market's notes one after the other, or the usual one. */
function noteIn(
  texts: Readonly<Record<string, string | undefined>>,
  { infoTextList = {} }: Notes,
  change: AccountChange,
  named: string,
): string {
  // A rule may hold one key or a list, and "flat" makes a list of both. Without an entry for the
  // change the usual key is taken, such as "Txt_BLOCK"; an empty list counts as an entry and
  // yields no keys.
  const keys = [infoTextList[named] ?? `Txt_${change}`].flat();
  return joined(' ', ...keys.map((key) => texts[key]));
}

/** Where the money arrives that others send to the customer's number or e-mail address. */
export class ManageNpssFdm extends NpssEmailProvider {
  private readonly manageText = this.texts(manageText);
  private readonly accountText = this.texts(accountText);
  private readonly defaultText = this.texts(defaultText);
  private readonly doneText = this.texts(doneText);
  private readonly manageNPSSShowWebView = webViewShower('manageNPSSShowwebviewNeeded');

  isBegun = () => this.road.has('registration');
  /**
   * As read from the bank, at most one of getsMoney, areUntold and isAsleep holds: untold accounts
   * arrive as an empty list, which doesn't count as asleep. Landing relies on this to show one
   * text for a registered customer.
   */
  getsMoney = () =>
    this.road.live(
      ({ registration }) =>
        registration?.status === 'REGISTERED' && !registration.areUntold && !isAsleep(registration),
    );
  areUntold = () => this.road.live(({ registration }) => registration?.areUntold === true);
  isAsleep = () => this.road.live(({ registration }) => registration !== undefined && isAsleep(registration));
  isChanging = () => this.road.has('change');
  /** Or there is none to have. */
  hasDefault = () =>
    this.road.live(
      ({ change, defaultAccId }) =>
        change !== undefined && (defaultAccId !== undefined || this.activeAfterwards().length === 0),
    );
  isDone = () => this.road.has('isDone');

  /**
   * Starts the state afresh on each visit to landing, so a change left halfway is gone and the
   * pages that need one turn the customer away.
   */
  getRegistration() {
    return this.load(this.api.getNPSSDetails(), {
      ok: (registration) => {
        this.road.begin({ registration });
        return 'LANDING';
      },
      failed: () => 'ERROR',
    }).pipe(tap(this.manageNPSSShowWebView));
  }

  proxyDetails = () => this.road.live(({ registration }) => registration && this.proxiesOf(registration));

  getLinkedAccountDetails = () =>
    this.road.live(({ registration }) =>
      registration?.accounts.map(({ accountName, displayAccountNumber, isDefault, isSuspended }) => ({
        title: accountName,
        note: displayAccountNumber,
        value: isSuspended ? this.text.Lbl_Suspended : isDefault ? this.text.Lbl_Default : undefined,
      })),
    );

  /** All that the market offers. Without the accounts, he can only end it. */
  getManageNPSSDetailsList = () => {
    const words: Readonly<Record<string, string | undefined>> = this.manageText;
    return this.manageButtons.flatMap(({ id, title = '', value = '', disableComponent }) => {
      // Buttons are matched by the market's word for a change, not by ours. If the rules call
      // BLOCK "PAUSE", only a button with the id "PAUSE" gives the BLOCK row; ids that match
      // nothing are dropped.
      const subFlow = managed.find((one) => this.named(one) === id);
      if (!subFlow || disableComponent) return [];
      if (subFlow !== 'DEREGISTER' && this.road.state.registration?.areUntold) return [];
      return [
        {
          title: words[title] ?? this.manageText[`Hdr_${subFlow}`],
          note: words[value] ?? this.manageText[`Txt_Manage_${subFlow}`],
          imageIcon: icons[subFlow],
          payload: subFlow,
        },
      ];
    });
  };

  /** As the market's rules call it. */
  private named = (subFlow: SubFlow): string =>
    this.lumoraRules.manageNPSSRule?.constants?.[subFlow] ?? subFlow;

  /**
   * The usual buttons get their ids through the same naming, or they would not be found again when
   * the rows are built.
   */
  private get manageButtons(): readonly ManageButton[] {
    const usual = managed.map((subFlow) => ({ id: this.named(subFlow) }));
    return this.lumoraRules.manageNPSSRule?.manageDetailsPage?.btnList ?? usual;
  }

  register() {
    return this.takeNew('REGISTER');
  }

  /**
   * DEREGISTER leaves the state alone, as its page needs just the registration. ADD has to fetch
   * eligible accounts, while the other changes work on those already linked.
   */
  manage({ payload: subFlow }: Tap<Exclude<SubFlow, 'REGISTER'>>) {
    if (subFlow === 'DEREGISTER') return 'DEREGISTER';
    if (subFlow === 'ADD') return this.takeNew(subFlow);
    const { accounts } = this.begin(subFlow);
    if (subFlow === 'DEFAULT') {
      // The present default is switched on at first. Where there is none, this stays undefined and
      // all switches are free.
      this.road.set({ defaultAccId: accounts.find(({ isDefault }) => isDefault)?.accId });
      return 'DEFAULT';
    }
    // UNBLOCK offers the suspended accounts, BLOCK and REMOVE the active ones. The list may be
    // empty; the accounts page opens even so and tells it.
    this.offer(accountsFor(subFlow, accounts));
    return 'ACCOUNTS';
  }

  accountPageTitle = () => this.road.live(({ change }) => (change ? this.manageText[`Hdr_${change}`] : ''));
  getAccountPageDisclaimer = () =>
    this.road.live(({ change, accounts }) => {
      // Comes before the market's switch for notes, so an empty page is explained even where notes
      // are turned off. That switch counts here for REGISTER only.
      if (accounts.length === 0)
        return this.accountText[change === 'UNBLOCK' ? 'Txt_NoneSuspended' : 'Txt_NoneActive'];
      const { sourceAccountPage: notes = {} } = this.lumoraRules.manageNPSSRule ?? {};
      if (change === 'REGISTER' && notes.disclaimer?.disableDisclaimer) return undefined;
      return change && noteIn(this.accountText, notes, change, this.named(change));
    });

  getDefAccountPageDisclaimer = () =>
    this.road.live(({ change }) => {
      if (this.activeAfterwards().length === 0) return this.accountText.Txt_NoneActive;
      const { defaultAccountPage: notes = {} } = this.lumoraRules.manageNPSSRule ?? {};
      if (notes.disclaimer?.disableDisclaimer) return undefined;
      const note = change && noteIn(this.defaultText, notes, change, this.named(change));
      // Falls back to the general text when there is no change or its note is empty.
      return note || this.defaultText.Txt_DEFAULT;
    });

  hasAccounts = () => this.road.live(({ accounts }) => accounts.length > 0);

  accountOptions = () =>
    this.road.live(({ accounts, chosen }) =>
      accounts.map((account) => ({
        title: account.accountName,
        note: account.displayAccountNumber,
        isTicked: chosen.some(isSame(account)),
        payload: account,
      })),
    );

  /**
   * Works as a toggle by account id. With a and b ticked, tapping a leaves b, since the filtered
   * list is shorter; tapping c filters nothing out and appends it.
   */
  selectAccount({ payload: account }: Tap<SourceAccount>): void {
    const { chosen } = this.road.state;
    const others = chosen.filter((one) => !isSame(account)(one));
    this.road.set({ chosen: others.length < chosen.length ? others : [...chosen, account] });
  }

  hasSelection = () => this.road.live(({ chosen }) => chosen.length > 0);

  /** The default account stays what it is, unless it goes. Where none stays active, there is none to choose. */
  confirmSelection() {
    // With main (default), other and third active, blocking other keeps main and goes to REVIEW.
    // Removing main leaves two without a default, so the customer has to choose. Removing all
    // three goes to REVIEW with no default, which "hasDefault" lets through.
    const active = this.activeAfterwards();
    const account = defaultAmong(active, this.road.need('registration').accounts);
    this.road.set({ defaultAccId: account?.accId });
    return account || active.length === 0 ? 'REVIEW' : 'DEFAULT';
  }

  /** While one is switched on, the others rest. */
  getDefaultAccountData = () =>
    this.road.live(({ defaultAccId }) =>
      this.activeAfterwards().map(({ accId, accountName, displayAccountNumber }) => ({
        title: accountName,
        descValue: displayAccountNumber,
        switchValue: accId === defaultAccId,
        toggleDisabled: defaultAccId !== undefined && accId !== defaultAccId,
        kvPayload: { accId },
      })),
    );

  defaultSourceAccSelectionEvent(
    { payload: isOn }: Tap<boolean>,
    { accId }: { readonly accId: string },
  ): void {
    // Switching off clears the choice, which frees the other switches; to move the default, the
    // customer turns the old one off first.
    this.road.set({ defaultAccId: isOn ? accId : undefined });
  }

  /**
   * For DEFAULT the choice must differ from the present default, or there would be nothing to
   * change. In any other change a chosen account is enough.
   */
  isDefaultAccSelected = () =>
    this.road.live(({ registration, change, defaultAccId }) => {
      const current = registration?.accounts.find(({ isDefault }) => isDefault);
      return defaultAccId !== undefined && (change !== 'DEFAULT' || defaultAccId !== current?.accId);
    });

  /** What is about to be sent. */
  summary = () =>
    this.road.live(({ registration, change, chosen, defaultAccId }): readonly Line[] | undefined => {
      if (!registration || !change) return undefined;
      // Looked up among the accounts active after the change, so an added account can be shown as
      // default before the bank has linked it.
      const account = this.activeAfterwards().find(({ accId }) => accId === defaultAccId);
      return [
        ...(change === 'REGISTER' ? this.proxiesOf(registration) : []),
        ...(account ? [{ title: this.text.Lbl_DefaultAccount, value: accountLabel(account) }] : []),
        ...chosen.map(({ accountName, displayAccountNumber }, index) => ({
          title: accountName,
          value: displayAccountNumber,
          sectionTitle: index === 0 ? this.manageText[`Hdr_${change}`] : undefined,
        })),
      ];
    });

  confirm() {
    const { chosen, defaultAccId } = this.road.state;
    const change = this.road.need('change');
    const before = this.road.need('registration');
    return this.send(this.api.manageNPSSConfirm(change, chosen, defaultAccId), {
      stepUp: 'ManageNPSS',
      ok: (registration) => {
        // Sets and doesn't begin, because the result page still reads the change for its message.
        // The answer always carries accounts, empty if the bank named none, so the earlier list
        // never survives; status and addresses do when left out.
        this.road.set({ registration: { ...before, ...registration }, isDone: true });
        if (registration.status === 'PENDING') return 'VERIFY';
        // Whether his address still has to be verified, the landing page hears from the bank.
        return change === 'REGISTER' && !registration.status ? 'LANDING' : 'CONFIRM_PAGE';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  deRegisterConfirmCall() {
    const before = this.road.need('registration');
    return this.send(this.api.manageNPSSDeleteConfirm(), {
      stepUp: 'ManageNPSS',
      ok: (registration) => {
        // Begins anew, so no change or choice from before stays beside the finished
        // deregistration.
        this.road.begin({ registration: { ...before, ...registration }, isDone: true });
        return 'CONFIRM_PAGE';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
    });
  }

  showsAccounts = () =>
    this.road.live(({ change = 'REGISTER', registration }) => {
      const { confirmText } = this.lumoraRules.manageNPSSRule?.confirmPage ?? {};
      // Without market texts the accounts are shown. With them, only a change marked with
      // "showProxyAccDetails" shows them, looked up by the market's word for it.
      const isWanted = !confirmText || confirmText[this.named(change)]?.showProxyAccDetails === true;
      return isWanted && registration !== undefined && registration.accounts.length > 0;
    });

  /**
   * After e-mail verification the state holds no change, and the text for REGISTER is used.
   */
  doneMessage = () => this.road.live(({ change }) => this.doneText[`Txt_Done_${change ?? 'REGISTER'}`]);

  getLandingPageBtnClickCTA = () =>
    NPSSSiteCatalystCTA('', landingLabels[this.road.need('registration').status]);
  getManageDetailsBtnClickCTA = (subFlow: SubFlow) =>
    NPSSSiteCatalystCTA('MobileApp|Lumora|Manage NPSS|Manage Details', manageLabels[subFlow] ?? '');
  getSOFScreenSC = () => NPSSSiteCatalyst(this.accountTag);
  getDefaultScreenSC = () => NPSSSiteCatalyst(defaultTitle);
  getSOFCancelBtnClickCTA = () => NPSSSiteCatalystCTA(this.accountTag, 'Cancel');
  getDefaultCancelBtnClickCTA = () => {
    // The position of the chosen default goes in front of the label: "0Cancel" for the first
    // account, plain "Cancel" when none is chosen or it is not among the active ones.
    const place = this.activeAfterwards().findIndex(({ accId }) => accId === this.road.state.defaultAccId);
    return NPSSSiteCatalystCTA(defaultTitle, `${place < 0 ? '' : place}Cancel`);
  };

  private get accountTag(): string {
    const { change, accounts } = this.road.state;
    if (change === 'UNBLOCK' && accounts.length === 0) return 'No Suspended Accounts';
    return (change && accountTitles[change]) ?? '';
  }

  /** Nothing that was chosen for another change stays. */
  private begin(change: AccountChange): Registration {
    // Throws the old ticks and default away by beginning with two fields only. Callers must do
    // this before they offer accounts, or the offer would be wiped.
    const registration = this.road.need('registration');
    this.road.begin({ registration, change });
    return registration;
  }

  private takeNew(change: 'REGISTER' | 'ADD') {
    this.begin(change);
    return this.load(this.api.getSOFRecursively(), {
      ok: (accounts) => {
        this.offer(accounts);
        return accounts.length > 0 ? 'ACCOUNTS' : 'NO_ACCOUNT';
      },
    });
  }

  /** The only account chooses itself. */
  private offer(accounts: readonly SourceAccount[]): void {
    // With one account, Continue is enabled at once; with more, nothing is ticked and earlier
    // ticks are cleared.
    this.road.set({ accounts, chosen: accounts.length === 1 ? accounts : [] });
  }

  /**
   * Computed from the present ticks on each call, so the default page, the summary and the guards
   * agree. Without a change it is empty, which alone doesn't mean that no account stays active;
   * "hasDefault" therefore checks the change first.
   */
  private activeAfterwards(): readonly SourceAccount[] {
    const { registration, change, chosen } = this.road.state;
    return registration && change ? activeAfter(change, registration.accounts, chosen) : [];
  }

  private proxiesOf({ mobileNumber, emailAddress }: Registration): readonly Line[] {
    return [
      { title: this.text.Lbl_Mobile, value: mobileNumber },
      { title: this.text.Lbl_Email, value: emailAddress },
    ];
  }
}
