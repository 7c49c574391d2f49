/*
 * Runs the form that links a chosen number: nickname, consent, terms and the request itself. Input
 * goes to the shared road as it was typed, and the views and the button are worked out from there.
 * The market's rules decide whether there is a nickname, whether it is required and which terms
 * show. Number and account must be in the road before link is called.
 */
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, fieldView } from '#lumora/providers/views';
import { PayNowProvider } from './provider-base';
import { nicknameIn, type NicknameRules } from './proxies';
import { linkText } from './texts';

/**
 * Stands in where the market has no rules for nicknames: the field stays hidden, and a nickname
 * can't be required.
 */
const noNicknames: NicknameRules = { regex: '', disableComponent: true };

/** Links a number to an account, under a nickname and once the terms are accepted. */
export class PayNowRegistrationFdm extends PayNowProvider {
  private readonly linkText = this.texts(linkText);

  hasNickname = () => !this.nicknameRules.disableComponent && !this.rule('NICNKNAME_FEATURE_RULE');

  nicknameField = () =>
    this.road.live(({ nickname }) => {
      const { Txt_Nickname: hint, Err_Nickname, Err_NotThisNickname } = this.linkText;
      // A blank field is no error here, even where a nickname is required; whatIsMissing asks for
      // it instead.
      const isWrong = nickname?.trim() && !nicknameIn(nickname, this.nicknameRules);
      const fault = this.needsNickname ? Err_Nickname : Err_NotThisNickname;
      return fieldView({ value: nickname, hint, error: isWrong ? fault : undefined });
    });

  nicknameInput({ payload: nickname }: Tap<string>): void {
    this.road.set({ nickname });
  }

  terms = () => this.road.live(({ hasAgreed = false }) => consentView(this.linkText.Txt_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    // The road knows only true or nothing, so a cleared box is stored as undefined.
    this.road.set({ hasAgreed: checked || undefined });
  }

  /** The market's rules may name another text, with points of its own or without. */
  getLinkPagePopupContent = () => {
    const all: Readonly<Record<string, string | undefined>> = this.text;
    const own = all[this.lumoraRules.managePayNowRule?.TermsPage?.TC_Points ?? ''];
    // A text named by TC_Points wins over all the others and is shown as it is, without numbers.
    if (own) return { desc: own };
    const { Txt_Terms, Txt_TermsPoints } = this.linkText;
    const words: Readonly<Record<string, string | readonly string[] | undefined>> = this.linkText;
    const named = this.lumoraRules.payNowRule?.registerPageConfig?.tncFieldConfig?.tncPopUpConfig;
    const intro = words[named?.body ?? ''];
    // The usual points go only with the usual intro. Where the rules name an intro but no points,
    // the list stays empty.
    const points = words[named?.points ?? ''] ?? (intro ? [] : Txt_TermsPoints);
    // A named text can be one string or a list; both become a flat list, numbered from 1.
    const listed = [points].flat().map((point, index) => `${index + 1}. ${point}`);
    const lines = [`${String(intro ?? Txt_Terms)} `, ...listed];
    return {
      desc: lines.join('<br><br>'),
      a11yUIUXAria: { desc: { role: 'text', ariaLabel: lines.join(' ') } },
    };
  };

  acceptTerms(): void {
    this.road.set({ hasAgreed: true });
  }

  /**
   * An optional nickname that doesn't fit won't hold up the link; link then leaves it out.
   */
  linkPageButtonState = () =>
    this.road.live(
      ({ account, hasAgreed, nickname }) =>
        account !== undefined &&
        hasAgreed === true &&
        (!this.needsNickname || nicknameIn(nickname, this.nicknameRules) !== undefined),
    );

  /** Why the button is still off. What is wrong with a nickname stands at its field. */
  whatIsMissing = () =>
    this.road.live(({ account, hasAgreed, nickname = '' }) => {
      const { Txt_NoAccount, Txt_NoNickname, Txt_NotAgreed } = this.linkText;
      if (!account) return Txt_NoAccount;
      if (this.needsNickname && !nickname.trim()) return Txt_NoNickname;
      return hasAgreed ? undefined : Txt_NotAgreed;
    });

  link() {
    const account = this.road.need('account');
    // Cleans the nickname once for both uses, so "robin " reaches the bank and the summary as
    // "robin".
    const nickname = nicknameIn(this.road.state.nickname, this.nicknameRules);
    return this.settle(this.api.link(this.road.need('proxy'), account, nickname), { account, nickname });
  }

  linkTag = () => this.getPayNowBtnClickSiteCatalyst('PayNow Link', 'Link');

  private get needsNickname(): boolean {
    return this.hasNickname() && this.nicknameRules.isMandate === true;
  }

  private get nicknameRules(): NicknameRules {
    return this.lumoraRules.payNowRule?.registerPageConfig?.nickNameFieldConfig ?? noNicknames;
  }
}
