/*
 * Runs the pages on which a customer links a proxy to an account, changes or wakes that link, or
 * ends it. getLandingPageOptions loads the lists into the road, the state that the other methods
 * share; choose then puts one proxy there with its starting account and default setting, which
 * chooseAccount and setDefault can alter. The four deeds go through ask, which notes the deed,
 * sends the request and stores either the result or the error code. Registering an e-mail address
 * takes one step more: it is done only once verifyEmail has succeeded.
 */
import { inject } from '@angular/core';
import { switchMap, throwError } from 'rxjs';
import { fillIn } from '#base/text';
import { CallFailure, refusal } from '#core/calls/failure';
import { cta, withCountryCode } from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import { type Line, refused } from '#lumora/providers/views';
import { AvailabilityApi, fpsMode, isDown } from '../shared/availability';
import { EmailCodeProvider } from '../shared/email-code-provider';
import { FpsApiService } from './fps-api-service';
import {
  DEACTIVATE,
  flag,
  type FpsSourceAccount,
  hasChangedSince,
  hasDefaultBank,
  isChanged,
  isDefaultHere,
  isMismatch,
  nameOf,
  proof,
  type ProxyDetails,
  type ProxyList,
  usualAccount,
  YES,
} from './proxies';
import type { FlowType } from './road';
import { defaultNote, delinkWarning, statusOf, wordFor } from './status';
import { failedTitle, text } from './texts';

/** What the customer does with one proxy. */
type Deed = Exclude<FlowType, 'elsewhere'>;

/**
 * Starts empty and fills as the customer goes on: the two lists, then proxy with account and
 * isDefault, then asked, and in the end errorCode or done.
 */
interface Fps extends Partial<ProxyList> {
  readonly proxy?: ProxyDetails;
  readonly account?: FpsSourceAccount;
  readonly isDefault?: boolean;
  /** What was asked of the bank last, and why it has refused. */
  readonly asked?: Deed;
  readonly errorCode?: string;
  readonly done?: Deed;
}

/**
 * Raised by this class itself when the availability check reports FPS as down, so that this case
 * ends in the same failed branch as a refusal.
 */
const PROXY_SERVICE_DOWN_CODE = 'FPS_DOWN';

/**
 * proxyRows looks icons up by regType, so a new kind of proxy needs an entry here too.
 */
const icons = {
  MobileNo: 'c-mobile',
  emailAddress: 'c-email',
  HKID: 'c-profile',
  fpsIdentifier: 'c-key',
} as const;

/**
 * Only the label is put in lower case: place "Link" with button "Cancel" gives the parts
 * "link:cancel", "button", "bottom".
 */
const setFPSRegistrationCTA = (position: string, type: string, label: string) =>
  cta(withCountryCode('MobileApp|Lumora|FPS Registration'), [label.toLowerCase(), type, position]);

const buttonTag = (place: string, button: string) =>
  setFPSRegistrationCTA('bottom', 'button', `${place}:${button}`);

/** By what others can send the customer money through FPS, and where it arrives. */
export class FpsRegistrationFdm extends EmailCodeProvider {
  private readonly api = inject(FpsApiService);
  private readonly availability = inject(AvailabilityApi);
  protected readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Fps => ({}));

  hasProxy = () => this.road.has('proxy');
  isDone = () => this.road.has('done');
  isWaitingForCode = () =>
    this.road.live(({ proxy, asked }) => asked === 'register' && proxy?.regType === 'emailAddress');
  isMismatched = () => this.road.live(({ errorCode }) => errorCode !== undefined && isMismatch(errorCode));
  isMobile = () => this.road.live(({ proxy }) => proxy?.regType === 'MobileNo');
  isDeactivated = () => this.road.live(({ proxy }) => proxy?.registrationIDStatus === DEACTIVATE);
  /**
   * A link whose status is unknown counts as active; only DEACTIVATE rules it out.
   */
  isActive = () =>
    this.road.live(({ proxy }) => proxy?.isLinked === true && proxy.registrationIDStatus !== DEACTIVATE);

  getLandingPageOptions() {
    // The list is asked for only after the availability answer, and not at all while FPS is down.
    const proxiesIfUp = this.availability
      .serviceAvailability()
      .pipe(
        switchMap((modes) =>
          isDown(modes, fpsMode)
            ? throwError(() => refusal({ code: PROXY_SERVICE_DOWN_CODE }))
            : this.api.accountProxyDetails(),
        ),
      );
    return this.load(proxiesIfUp, {
      ok: (list) => {
        this.road.begin(list);
        return 'LANDING';
      },
      failed: (why) => this.refusedFor(why),
    });
  }

  /**
   * False while no list has been loaded, because an undefined length is not 0. An empty page and a
   * page without an answer thus stay apart.
   */
  hasNoProxies = () => this.road.live(({ accountProxyDetails }) => accountProxyDetails?.length === 0);

  proxyRows = () =>
    this.road.live(({ accountProxyDetails = [] }) =>
      accountProxyDetails.map((proxy) => ({
        title: this.text.Txt_Kinds[proxy.regType],
        note: proxy.regNumber
          ? fillIn(this.text.Txt_Proxy, { number: proxy.regNumber, status: statusOf(proxy, this.text) })
          : statusOf(proxy, this.text),
        imageIcon: icons[proxy.regType],
        payload: proxy,
      })),
    );

  /** Nothing that was chosen for another one stays. */
  choose({ payload: proxy }: Tap<ProxyDetails>) {
    const { accountProxyDetails, sourceAccounts } = this.road.state;
    // For a linked proxy this is the listed account with the linked UUID, or undefined if the
    // bank's list lacks it; for a new link it is the only account there is, if there is just one.
    const account = usualAccount(proxy, sourceAccounts ?? []);
    // A new link is proposed as the default even where another bank holds that place; an existing
    // link starts from what it is now, so that hasChange begins as false.
    const isDefault = !proxy.isLinked || isDefaultHere(proxy);
    // Both lists are handed over again because begin starts the state anew; asked, errorCode and
    // done are left out on purpose, so no earlier result clings to this proxy.
    this.road.begin({ accountProxyDetails, sourceAccounts, proxy, account, isDefault });
    return proxy.isLinked ? 'MANAGE' : 'LINK';
  }

  /** What was chosen for a change that he has left is forgotten. */
  beginChange(): void {
    // Choosing the same proxy again resets account and isDefault to their starting values.
    this.choose({ payload: this.road.need('proxy') });
  }

  /** As the bank has it: what is only chosen does not count. */
  summary = () =>
    this.road.live(({ proxy, done, account }): readonly Line[] | undefined => {
      if (!proxy) return undefined;
      // Before the deed is done the bank's own name for the account counts, afterwards the chosen
      // account. After a delink the row is dropped altogether.
      const linkedTo = done ? account && nameOf(account) : proxy.registeredAccountName;
      return [
        { title: this.text.Txt_Kinds[proxy.regType], value: proxy.regNumber },
        ...(linkedTo && done !== 'delink'
          ? [{ title: wordFor('linkedTo', proxy, this.text), value: linkedTo }]
          : []),
      ];
    });

  /** What waits for the code. */
  linkToBe = () =>
    this.road.live(({ account }): readonly Line[] =>
      account ? [{ title: this.text.Lbl_LinkTo, value: nameOf(account) }] : [],
    );

  /**
   * Only the first row carries the section title, so it stands once above the whole group. A bank
   * shows a value only if its flag is YES.
   */
  otherBanks = () =>
    this.road.live(({ proxy }): readonly Line[] | undefined => {
      const isDefaultBank = proxy && wordFor('isDefault', proxy, this.text);
      return proxy?.otherBanks.map(({ bankName, isDefault }, place) => ({
        title: bankName,
        ...(isDefault === YES && { value: isDefaultBank }),
        sectionTitle: place === 0 ? this.text.Txt_FPS_DeLinkMobile_120_LinkedOtherBanks : undefined,
      }));
    });

  /**
   * Three cases: no list at all gives Err_Accounts, an empty list gives Txt_NoAccount, and a list
   * with entries gives no error.
   */
  accountField = () =>
    this.road.live(({ account, sourceAccounts: all }) => ({
      chosen: account && nameOf(account),
      error: all?.length ? undefined : this.text[all ? 'Txt_NoAccount' : 'Err_Accounts'],
    }));

  accountOptions = () =>
    this.road.live(({ account, sourceAccounts = [] }) =>
      sourceAccounts.map((one) => ({
        title: one.accountTitle || one.accountName,
        note: one.accountNumber,
        isChosen: one.UUID === account?.UUID,
        payload: one,
      })),
    );

  chooseAccount({ payload: account }: Tap<FpsSourceAccount>): void {
    this.road.set({ account });
  }

  hasDefaultBank = () => this.road.live(({ proxy }) => proxy !== undefined && hasDefaultBank(proxy));

  /**
   * The switch can be locked only for a proxy without a link; for a linked one toggleDisabled is
   * false.
   */
  defaultSwitch = () =>
    this.road.live(({ proxy, isDefault }) => ({
      title: proxy && wordFor('setDefault', proxy, this.text),
      descValue: defaultNote(isDefault, this.text),
      switchValue: isDefault,
      toggleDisabled: proxy && !proxy.isLinked && this.api.isDefaultFixed(proxy),
    }));

  setDefault({ payload: isDefault }: Tap<boolean>): void {
    this.road.set({ isDefault });
  }

  delinkWarning = () => this.road.live(({ proxy }) => proxy && delinkWarning(proxy, this.text));

  hasAccount = () => this.road.has('account');
  /**
   * The rest of the state is passed as the choice, of which isChanged reads account and isDefault.
   * An undefined account is no change: the link keeps the one it has.
   */
  hasChange = () => this.road.live(({ proxy, ...choice }) => proxy !== undefined && isChanged(proxy, choice));

  register = () => this.ask('register');
  update = () => this.ask('update');
  reActivateFPSID = () => this.ask('reactivate');
  delink = () => this.ask('delink');

  /** Sends the customer's wish once more, now that he knows what stands in the way. */
  goOn() {
    // Repeats the deed noted in asked, with the flag that tells the bank to go ahead despite the
    // mismatch. A registration takes no such flag, and ask never answers it with "mismatch".
    return this.ask(this.road.need('asked'), { cmrDeleteFlag: YES });
  }

  failedTitle = () => failedTitle(this.road.state.errorCode, this.text);

  closeErrorDrawer() {
    // Where the links have changed meanwhile, repeating the request can't help, so the customer
    // goes back to the landing page; after other errors the drawer just closes.
    return hasChangedSince(this.road.state.errorCode) ? 'goToFPSLandingPage' : 'CloseErrorPopup';
  }

  sendEmailCode() {
    return this.load(this.api.sendEmailCode(this.road.need('proxy')), this.newCode());
  }

  verifyEmail() {
    const request = this.api.verifyEmailCode(this.road.need('proxy'), this.entry.need('code'));
    return this.send(request, {
      ok: () => {
        // Set here and not in ask, since an e-mail address counts as registered only when its code
        // has been accepted.
        this.road.set({ done: 'register' });
        this.entry.end();
        return 'done';
      },
      failed: (why) => this.refuseCode(why, this.text.FPS_GenericErrorMsgTxt),
    });
  }

  doneMessage = () => this.road.live(({ done }) => (done ? this.text.Txt_Done[done] : undefined));

  setReactivateButtonSC = () => {
    const { FPS_LinkAndDeLink: words, Txt_Kinds: kinds } = this.text;
    return buttonTag(words.Lbl_FPS140_FPSID, kinds[this.road.need('proxy').regType]);
  };

  /** Of the question whether a link is to go, and of the page that makes one. */
  setCancelButtonSC = () => {
    const { Hdr_DeLink, Btn_Keep, Hdr_Link, Btn_Cancel } = this.text;
    const { isLinked } = this.road.need('proxy');
    return isLinked ? buttonTag(Hdr_DeLink, Btn_Keep) : buttonTag(Hdr_Link, Btn_Cancel);
  };

  protected get address(): string | undefined {
    return this.road.state.proxy?.regNumber;
  }

  private ask(deed: Deed, more: { readonly cmrDeleteFlag?: typeof YES } = {}) {
    // The old error code is cleared before sending, so that isMismatched and failedTitle don't
    // speak of an earlier attempt. The deed is noted first because goOn and isWaitingForCode rely
    // on it.
    this.road.set({ asked: deed, errorCode: undefined });
    return this.send(this.requestFor(deed, more), {
      stepUp: proof,
      ok: () => {
        // The bank has accepted the address but not yet the proof that it is the customer's, so
        // done stays unset and the entry of the code begins, marked as already sent.
        if (deed === 'register' && this.road.need('proxy').regType === 'emailAddress') {
          this.entry.begin({ isSent: true });
          return 'OTP';
        }
        this.road.set({ done: deed });
        return 'done';
      },
      failed: (why) => {
        this.road.set({ errorCode: why.customCode });
        // A mismatch gets an answer of its own, from which goOn can send the deed again; other
        // refusals, and those of a registration, become a message.
        return deed !== 'register' && isMismatch(why.customCode) ? 'mismatch' : this.refusedFor(why);
      },
    });
  }

  /** Some markets name a text for a code. */
  private refusedFor(why: CallFailure) {
    // Looks the code up in the rules, then the section of the texts that the entry names, then the
    // label in that section. If one of these is missing, reason is undefined and the general
    // refusal is used.
    const listed = this.lumoraRules.fpsRegRule?.pageErrorList?.find(
      ({ errorCode }) => errorCode === why.customCode,
    );
    // A name in the rules may also belong to a plain text; only a section, which is an object, can
    // be searched for a label.
    const section = Object.entries(this.text).find(([name]) => name === listed?.contentNodeName)?.[1];
    const words: Readonly<Record<string, string | undefined>> = typeof section === 'object' ? section : {};
    const reason = words[listed?.errorLableID ?? ''];
    return reason
      ? ({ key: 'refused', args: { reason } } as const)
      : refused(why, this.text, this.text.Lbl_FPS110_ServerUnavlbl);
  }

  private requestFor(deed: Deed, more: { readonly cmrDeleteFlag?: typeof YES }) {
    // The fallback applies only while nothing is set; a false from the switch is kept and goes to
    // the bank as "N".
    const { isDefault = true } = this.road.state;
    const proxy = this.road.need('proxy');
    switch (deed) {
      case 'register':
        return this.api.accountProxyRegistration(proxy, { account: this.road.need('account'), isDefault });
      case 'update':
        // Without a chosen account the linked one is sent, so changing just the default setting
        // doesn't move the link. This matters where the linked account isn't among the source
        // accounts.
        return this.api.accountProxyMaintenance(proxy, {
          ...more,
          accountProxyChangeFlag: true,
          accountId: this.road.state.account?.UUID ?? proxy.registeredAccountNoUUID,
          defaultBank: flag(isDefault),
        });
      case 'reactivate':
        // The flag is false because only the status changes; account and default setting are not
        // sent from here.
        return this.api.accountProxyMaintenance(proxy, { ...more, accountProxyChangeFlag: false });
      case 'delink':
        return this.api.accountProxyDeregistration(proxy, more);
    }
  }
}
