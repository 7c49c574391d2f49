/*
 * Picks at most one notice from the visitor values in the store and shows its header and message,
 * both passed through safeMarkup before they reach innerHTML. The interface extensions add the
 * keys for the notice and the market to the store's types. An earlier screen leaves its notice in
 * the store, which outlives this component, so ngOnDestroy writes to the store again.
 */
import { Component, inject, Input, type OnDestroy } from '@angular/core';
import { safeMarkup } from '#base/markup';
import { AppStore } from '#core/stores/app-store';
import type content from '../texts/signon.en.json';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** The market is in Europe, the Middle East or Africa. */
    isEMEA?: boolean;
  }
}

declare module '#core/stores/values' {
  interface VisitorValues {
    /** What the last screen has to say on the sign-on page. */
    signOnNotice: { readonly header: string; readonly message: string };
  }
}

/** Why the customer is asked to sign on. Said once. */
@Component({
  selector: 'notice-banner',
  template: `
    @if (notice; as notice) {
      <section class="notice" role="status">
        <h2 [innerHTML]="clean(notice.header)"></h2>
        <p [innerHTML]="clean(notice.message)"></p>
      </section>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class NoticeBanner implements OnDestroy {
  private readonly store = inject(AppStore);
  @Input({ required: true }) texts!: (typeof content)['signOn'];
  readonly clean = safeMarkup;

  /**
   * The order decides: a locked account outranks an expired session, and both outrank
   * signOnNotice. With none of them set the template draws nothing. A lock without a message still
   * gets its header, over an empty paragraph.
   */
  get notice(): { readonly header: string; readonly message: string } | undefined {
    if (this.store.getVistStore('accountLocked_MFA'))
      return {
        header: this.texts.Hdr_AccountLocked,
        message: this.store.getVistStore('accountLocked_MfaMsg') ?? '',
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

  /**
   * signOnNotice is written before the early return, so that happens on each destroy, whether or
   * not a session had expired.
   */
  ngOnDestroy(): void {
    this.store.addVistStore('signOnNotice');
    if (!this.store.getVistStore('sessionExpired')) return;
    this.store.addVistStore('sessionExpired', false);
    this.store.addVistStore('accountLocked_MFA', false);
    this.store.addVistStore('accountLocked_MfaMsg', '');
  }
}
