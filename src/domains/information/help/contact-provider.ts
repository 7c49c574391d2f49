import { inject } from '@angular/core';
import { map } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { HelpChat } from './help-chat';
import { linksText, ukText } from './page-texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The state protects what customers have at this bank. */
    isFscsProtected: boolean;
  }
}

/** The ways to the bank, and what customers say of the app. */
export class HelpContactFdm extends LumoraProviderBase {
  private readonly chat = inject(HelpChat);
  private readonly bridge = inject(BridgeService);
  private readonly links = this.texts(linksText);
  private readonly ukText = this.texts(ukText);

  canRate = () => this.chat.isOnPhone;
  canChat = () => this.chat.isOffered;
  isFscsProtected = () => this.rule('isFscsProtected') === true;

  /** On the phone, or else in the legacy pages. */
  openChat() {
    const { isOnPhone, echat } = this.chat;
    return isOnPhone || !echat ? 'chat' : this.chat.navigateToKT(echat).pipe(map(() => undefined));
  }

  shareFeedback(): void {
    this.commonService.openInBrowser(this.links.Feedback_link);
  }

  readOfFscs(): void {
    this.commonService.openInBrowser(this.links.Fscs_link);
  }

  /** Those that the market names. */
  ukNumbers = () =>
    (['FromUk', 'FromAbroad', 'LostCard'] as const)
      .map((need) => ({ title: this.ukText[`Hdr_${need}`], desc: this.ukText[`Txt_${need}`] }))
      .filter(({ desc }) => desc);

  hasUkNumbers = () => this.ukNumbers().length > 0;

  rateNow(): void {
    this.bridge.invokeAppRating('HelpSupport');
  }
}
