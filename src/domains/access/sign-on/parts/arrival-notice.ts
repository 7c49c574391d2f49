import { Component, inject, Input, type OnDestroy } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import type { Content } from '../texts';

interface Notice {
  readonly header: string;
  readonly message: string;
}

declare module '#core/stores/values' {
  interface VisitorValues {
    /** What the last screen has to say on the sign-on page. */
    signOnNotice: Notice;
  }
}

/** Why the customer is asked to sign on. Said once. */
@Component({
  selector: 'arrival-notice',
  imports: [controls],
  template: '<notice-box [title]="notice?.header ?? \'\'" [text]="notice?.message ?? \'\'" />',
  styles: ':host { display: contents; }',
})
export class ArrivalNotice implements OnDestroy {
  private readonly store = inject(AppStore);
  @Input({ required: true }) texts!: Content['signOn'];

  get notice(): Notice | undefined {
    if (this.store.getVistStore('accountLocked_MFA'))
      return {
        header: this.texts.Hdr_AccountLocked,
        message: this.store.getVistStore('accountLocked_MfaMsg') || this.texts.Txt_AccountLocked,
      };
    if (this.store.getVistStore('sessionExpired'))
      return {
        header: this.texts.Hdr_SessionExpired,
        message: this.store.getGlobalConfig().functionsEligible.isEMEA
          ? this.texts.Txt_SessionExpiredEMEA
          : this.texts.Txt_SessionExpired,
      };
    return this.store.getVistStore('signOnNotice');
  }

  ngOnDestroy(): void {
    this.store.addVistStore('signOnNotice');
    if (!this.store.getVistStore('sessionExpired')) return;
    this.store.addVistStore('sessionExpired', false);
    this.store.addVistStore('accountLocked_MFA', false);
    this.store.addVistStore('accountLocked_MfaMsg', '');
  }
}
