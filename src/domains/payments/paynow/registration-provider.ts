import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { PayNowProvider } from './provider-base';
import { isNickname, type NicknameRules } from './proxies';
import { linkText } from './texts';

const noNicknames: NicknameRules = { regex: '', disableComponent: true };

/** Links a number to an account, under a nickname and once the terms are accepted. */
export class PayNowRegistrationFdm extends PayNowProvider {
  private readonly linkText = this.texts(linkText);

  hasNickname = () => !this.nicknameRules.disableComponent;

  nicknameField = () =>
    this.road.live(({ nickname }) => {
      const isWrong = nickname && !isNickname(nickname, this.nicknameRules);
      return fieldView({
        value: nickname,
        hint: this.linkText.Txt_Nickname,
        error: isWrong ? this.linkText.Err_Nickname : undefined,
      });
    });

  nicknameInput({ payload: nickname }: Tap<string>): void {
    this.road.set({ nickname });
  }

  terms = () =>
    this.road.live(({ hasAgreed = false }) => ({
      text: this.linkText.Txt_Agree,
      checkboxInputs: { checked: hasAgreed },
    }));

  agree({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.road.set({ hasAgreed: checked || undefined });
  }

  /** The market's rules may name another text, and other points. */
  getLinkPagePopupContent = () => {
    const all: Readonly<Record<string, string | undefined>> = this.text;
    const own = all[this.lumoraRules.managePayNowRule?.TermsPage?.TC_Points ?? ''];
    if (own) return own;
    const { body = '', points = '' } =
      this.lumoraRules.payNowRule?.registerPageConfig?.tncFieldConfig?.tncPopUpConfig ?? {};
    const words: Readonly<Record<string, unknown>> = this.linkText;
    const named = words[points];
    const listed: readonly unknown[] = Array.isArray(named) ? named : this.linkText.Txt_TermsPoints;
    const intro = typeof words[body] === 'string' ? words[body] : this.linkText.Txt_Terms;
    return `${intro} ${listed.map((point, index) => `<br><br>${index + 1}. ${String(point)}`).join('')}`;
  };

  acceptTerms(): void {
    this.road.set({ hasAgreed: true });
  }

  linkPageButtonState = () =>
    this.road.live(
      ({ account, hasAgreed, nickname = '' }) =>
        account !== undefined &&
        hasAgreed === true &&
        (!this.hasNickname() || isNickname(nickname, this.nicknameRules)),
    );

  /** Why the button is still off. What is wrong with a nickname stands at its field. */
  whatIsMissing = () =>
    this.road.live(({ account, hasAgreed, nickname = '' }) => {
      const { Txt_NoAccount, Txt_NoNickname, Txt_NotAgreed } = this.linkText;
      if (!account) return Txt_NoAccount;
      const isNamed = !this.hasNickname() || nickname.trim() || !this.nicknameRules.isMandate;
      if (!isNamed) return Txt_NoNickname;
      return hasAgreed ? undefined : Txt_NotAgreed;
    });

  link() {
    const account = this.road.need('account');
    const nickname = this.road.state.nickname?.trim() || undefined;
    return this.settle(this.api.link(this.road.need('proxy'), account, nickname), { account, nickname });
  }

  linkTag = () => this.getPayNowBtnClickSiteCatalyst('PayNow Link', 'Link');

  private get nicknameRules(): NicknameRules {
    return this.lumoraRules.payNowRule?.registerPageConfig?.nickNameFieldConfig ?? noNicknames;
  }
}
