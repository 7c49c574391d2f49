/*
 * Carries one request to link a bank or renew a consent from the choice of the bank to the result.
 * What the customer has chosen, accepted and been told is kept in the shared BankRequest, which
 * the pages' conditions and texts read; DataSharing makes the calls. Methods that call the bank
 * store what the next page needs before they return the outcome name that opens it. The analytics
 * tags at the end depend on the same request, and on whether it is a renewal on the desktop site.
 */
import { inject } from '@angular/core';
import { EMPTY, finalize } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { BankRequest } from './bank-request';
import { type Bank, DataSharing, nameOf } from './consents';
import { desktopTags, pageTags as tags } from './page-tags';
import { banksText, linkText as text, renewedText, text as consentText } from './texts';

/** The way to another bank, where the customer agrees, and back. */
export class IadsLinkFdm extends LumoraProviderBase {
  private readonly sharing = inject(DataSharing);
  private readonly request = inject(BankRequest);
  private readonly text = this.texts(text);
  private readonly consentText = this.texts(consentText);
  private readonly renewedText = this.texts(renewedText);
  private readonly banksText = this.texts(banksText);
  /** A second tap would open the other bank twice. */
  private isAsking = false;

  /** Whoever links a bank again finds it chosen. */
  getIadsRelink() {
    // Only active consents count as links, so a bank whose consent has run out or was revoked can
    // be chosen again.
    return this.load(this.sharing.getIadsConsentList('active', this.banks), {
      ok: (consents) => {
        const { wanted } = this.request.state;
        const linked = consents.map(({ partyId }) => partyId);
        // The wanted bank is chosen beforehand only if it can be linked now and isn't linked yet.
        // If "A" is wanted but already among the linked, bank stays undefined and the customer has
        // to choose.
        const bank = this.sharing
          .iadsList(this.banks)
          .find(({ bankId }) => bankId === wanted && !linked.includes(bankId));
        // wanted is read before the request begins anew and handed on, so that entering the page
        // again still finds it. Consent and terms from an earlier request aren't carried over.
        this.request.begin({ wanted, linked, bank });
        return 'success';
      },
    });
  }

  bankOptions = () =>
    this.request.live(({ linked = [], bank: chosen }) =>
      this.sharing.iadsList(this.banks).map((bank) => {
        // Linked banks stay in the list, disabled and with a note, so that the customer sees why
        // he can't choose them.
        const isLinked = linked.includes(bank.bankId);
        return {
          title: bank.bankTitle,
          note: isLinked ? this.text.Txt_Linked : undefined,
          isDisabled: isLinked,
          isChosen: bank.bankId === chosen?.bankId,
          payload: bank,
        };
      }),
    );

  chooseBank({ payload: bank }: Tap<Bank>): void {
    // Accepted terms belong to one bank, so another choice takes the tick away again.
    this.request.set({ bank, hasAgreed: undefined });
  }

  hasBank = () => this.request.has('bank');

  permissionText = () => this.aboutBank(this.text.Txt_Permission);
  leavingText = () => this.aboutBank(this.text.Txt_Leaving);

  openTerms(): void {
    const { 'Lbl_T&C': docTitle, Tc_Account_Summary_Link: docUrl } = this.text;
    this.openPdf({ docTitle, docUrl });
  }

  getIadsTermsCondition = () => {
    const { 'Txt_T&C': before, 'Lbl_T&C': terms, Txt_IADS_Link_TC_SubText: after } = this.text;
    // No answer yet counts as not agreed, so the box starts unticked.
    return this.request.live(({ hasAgreed = false }) =>
      consentView(`${before} ${terms} ${after}`, hasAgreed),
    );
  };

  tncCheckBoxClicked({ payload: { checked: hasAgreed } }: BoxTap): void {
    this.request.set({ hasAgreed });
  }

  /**
   * A tick without a bank isn't enough: the leaving page that this guards puts the bank's name
   * into its text.
   */
  hasAgreed = () => this.request.live(({ bank, hasAgreed }) => Boolean(bank && hasAgreed));

  /** The customer answers at the other bank, which brings him back by link. */
  consentRenewCreation() {
    // A second tap ends here without an outcome. It doesn't pass through finalize below, so it
    // can't clear the flag while the first call is still running.
    if (this.isAsking) return EMPTY;
    this.isAsking = true;
    const { bankId, bankTitle: awaited } = this.request.need('bank');
    // With a renewed consent the bank is asked to renew that one; without it, to create a new one.
    return this.load(this.sharing.askBank(bankId, this.request.state.renewed), {
      ok: ({ redirectUrl }) => {
        this.commonService.openInBrowser(redirectUrl);
        // Must be set before 'success' is returned, because the waiting page opens only if awaited
        // is there.
        this.request.set({ awaited });
        return 'success';
      },
      // finalize runs on success, on failure and when the page stops listening, so the customer
      // can try again after each of them.
      failed: (why) => refused(why, this.text),
    }).pipe(finalize(() => (this.isAsking = false)));
  }

  isAwaited = () => this.request.has('awaited');
  /**
   * Before any result is stored the text says that he is awaited; once the bank has been asked and
   * the answer is still open, it says that there is no word yet.
   */
  waitingText = () =>
    fillIn(this.request.state.result ? this.text.Txt_NoWord : this.text.Txt_Waiting, {
      name: this.request.need('awaited'),
    });

  /** The link by which he comes back says nothing: only our own bank knows what he has answered. */
  getConsentResult() {
    return this.load(this.sharing.getResult(), {
      ok: (result) => {
        if (!result) return 'none';
        // Stored before the status is looked at, since both the waiting and the not-linked page
        // need it. The name is taken from the result, so it is there even if this request never
        // set awaited.
        this.request.set({ result, awaited: nameOf(result.bankCode, this.banks) });
        if (result.consentStatus === 'REFUSED') return 'refused';
        // Any status other than REFUSED or ACTIVE, a missing one included, counts as pending.
        return result.consentStatus === 'ACTIVE' ? 'success' : 'pending';
      },
    });
  }

  hasResult = () => this.request.has('result');

  /** Whoever has not renewed a consent still has it. */
  notLinkedText() {
    const { bankCode, isRenewed } = this.request.need('result');
    const { Txt_NotLinked, Txt_NotRenewed } = this.text;
    return fillIn(isRenewed ? Txt_NotRenewed : Txt_NotLinked, { name: nameOf(bankCode, this.banks) });
  }

  /**
   * As long as no result is stored, the title is that of a new link.
   */
  linkedTitle = () =>
    this.request.state.result?.isRenewed ? this.renewedText.iads_renew_consent_title : this.text.Hdr_Linked;

  getIadsRenewConsentContent() {
    const { bankCode, isRenewed, expiryDate, consentDays: count } = this.request.need('result');
    const done = fillIn(this.text.Txt_Linked_Create, { name: nameOf(bankCode, this.banks) });
    // Without an end day or a number of days, or with 0 days, the message only says that the bank
    // is linked, for a renewal too.
    if (!expiryDate || !count) return done;
    const day = showDay(expiryDate);
    if (!isRenewed) return `${done} ${fillIn(this.text.Txt_Until, { day, count })}`;
    const words = this.renewedText;
    // Nothing is put between the count and the words after it, so any space there has to come from
    // the text itself.
    const length = `${words.iads_renew_consent_message1} ${count}${words.iads_renew_consent_days}`;
    return `${words.iads_renew_consent_message} ${day}. ${length}`;
  }

  getSelectBankNextClickButton = () => tags.bankChosen(this.request.need('bank').bankTitle);

  // On the desktop site, analytics know the renewal of a consent by other names.

  getIadsPermissionOnLoadSiteCat = () =>
    this.renewsOnDesktop
      ? desktopTags.shown('request access', this.customerType)
      : tags.permission(this.request.state.renewed !== undefined);
  permissionRequestAccessClickAction = () =>
    this.renewsOnDesktop ? desktopTags.clicked(this.text.btnNext) : tags.permissionNext;
  permissionRequestAccessCancelClickAction = () =>
    this.renewsOnDesktop ? desktopTags.clicked(this.text.btnCancel) : tags.permissionCancel;
  getIadsLeavingAppOnLoadSiteCat = () =>
    this.renewsOnDesktop ? desktopTags.shown('leaving zorvbank', this.customerType) : tags.leaving;
  getLeavingZorvBankClickButton = () =>
    this.renewsOnDesktop
      ? desktopTags.clicked(this.consentText.iads_leaving_app_confirm)
      : tags.leavingConfirm;
  getLeavingZorvBankCancelClickButton = () =>
    this.renewsOnDesktop ? desktopTags.clicked(this.consentText.iads_leaving_app_cancel) : tags.leavingCancel;

  getIadsLinkSuccessOnLoadSiteCat = () => {
    // Goes by what the bank reports, not by the renewed consent in the request, unlike the tags of
    // the earlier pages.
    const isRenewed = this.request.state.result?.isRenewed === true;
    return this.isDesktop && isRenewed
      ? desktopTags.shown('renewed successfully', this.customerType)
      : tags.linked(isRenewed ? 'Renew' : 'Create');
  };

  /**
   * False for a new link even on the desktop site: both conditions must hold for the desktop names
   * to be used.
   */
  private get renewsOnDesktop(): boolean {
    return this.isDesktop && this.request.state.renewed !== undefined;
  }

  private get customerType(): string {
    return this.commonService.customerType ?? '';
  }

  private get banks(): readonly Bank[] {
    return this.banksText.banks;
  }

  private aboutBank = (words: string) => fillIn(words, { name: this.request.need('bank').bankTitle });
}
