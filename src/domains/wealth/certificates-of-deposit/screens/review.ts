/*
 * Shows the order as the bank answered it and buys the certificate on confirmation. It lives on
 * `order.reviewed`, which the order screen fills after its notices; without it the page stays
 * blank. Confirming goes through `order.purchase`, whose `isBusy` makes the body inert and the
 * button spin. The outcome decides the way on: done leads to the result, unknown to the holdings,
 * and refused stays here with the reason.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { accountLabel, fillInName } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { BondFacts } from '../../bond-detail/public';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { CertificateDepositApiService } from '../certificate-api';
import { orderFacts } from '../facts';
import { refusalText } from '../refusals';
import { certificateRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The order for a certificate as the bank will carry it out. */
@Component({
  selector: 'certificate-review',
  imports: [AsyncPipe, BondFacts, controls],
  template: `
    @let texts = texts$ | async;
    @let reviewed = order.reviewed;
    @if (texts && reviewed) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="order.purchase.isBusy ? '' : null">
          <section class="card">
            <h2>{{ reviewed.securityName }}</h2>
            <bond-facts [facts]="orderFacts(reviewed, texts, utils, names)" />
          </section>
          @if (needsCare || reviewed.vcStatus === 'Y') {
            <p>
              <span
                [markup]="
                  (isCareAsked ? texts.Txt_BuyCDRecap_VCText : texts.Txt_BuyCDRecap_SCCText) | safeMarkup
                "
              ></span>
              <button type="button" class="link" (click)="goToHelpPage()">
                {{ texts.Link_BuyCDRecap_SCCTnC_Special }}</button>.
            </p>
          }
          <small>{{ texts.Txt_Final }}</small>
        </main>
        <div class="page-actions">
          <notice-box
            kind="bad"
            [title]="why ? texts.Txt_eCDRecapErrCode_Title1 : ''"
            [text]="why ? refusalText(why, texts) : ''"
          />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [spinnerBtn]="order.purchase.isBusy"
            (onTapEmitter)="confirm(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-l);
    }

    main > small {
      color: var(--ink-soft);
    }
  `,
})
export class CertificateReview {
  private readonly animation = inject(AnimationService);
  private readonly certificates = inject(CertificateDepositApiService);
  private readonly investor = inject(ChosenInvestor);
  /**
   * Anything but a plain true, also a missing `ecd` entry, counts as no. It selects between two
   * wordings; whether the paragraph shows at all depends on `needsCare` and `vcStatus`.
   */
  protected readonly isCareAsked =
    inject(AppStore).getGlobalConfig().functionsEligible.ecd?.isVCRestulSupported === true;
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts();
  protected readonly orderFacts = orderFacts;
  protected readonly refusalText = refusalText;
  protected readonly needsCare = certificateRoad.state.needsCare;
  /**
   * Points at the order that was current when the page opened, even if the state is given another
   * one later.
   */
  protected readonly order = certificateRoad.state.order;
  /**
   * The names of both accounts come from his own choices in the order and go to `orderFacts`
   * beside the bank's answer.
   */
  protected readonly names = {
    tradeFromAccName: this.order.account?.accountName,
    settleToAccName: this.order.settlementAccount?.accountName,
  };
  /**
   * The reason of the last refusal, emptied at each new try.
   */
  protected why?: unknown;

  protected goToHelpPage(): void {
    // Must equal the `type` of a section on the help page; with a value unknown there, he would
    // see all sections instead of this one.
    const queryParams = { helpType: 'TCSpecialHelpPage' };
    this.animation.routingService('forward', '', steps.help, { queryParams });
  }

  protected confirm(texts: Texts): void {
    const { account, reviewed, purchase } = this.order;
    // The button exists only beside a reviewed order, but the type allows none, and `confirmation`
    // needs one.
    if (!reviewed) return;
    const text = fillInName(texts.Txt_WhereToLook, { account: accountLabel(account) });
    // A shallow copy: if the order screen clears `reviewed` or changes the account meanwhile, the
    // copy keeps what was confirmed. `purchase` is still the same object in both, so the bank's
    // reply can be found through the copy.
    const confirmed = { ...this.order };
    this.why = undefined;
    // Not bound to the life of the page, so the outcome is dealt with even after he has left it.
    purchase.send(this.certificates.confirmation(reviewed, { text })).subscribe((outcome) => {
      // An unknown outcome may still be an order, so the account is remembered then too, but not
      // after a refusal.
      if (outcome.kind === 'done' || outcome.kind === 'unknown') this.investor.choose(account ?? {});
      if (outcome.kind === 'done') {
        // He may have gone back to another certificate while the bank was busy with this one.
        certificateRoad.state.order = confirmed;
        // `replaceUrl` puts the result in the place of this page in the history, so going back
        // from there does not return to an order already confirmed.
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      }
      if (outcome.kind === 'unknown') {
        // There he sees whether it was ordered.
        certificateRoad.state.isAtHoldings = true;
        this.animation.returnTo(steps.list, { queryParams: { offerId: certificateRoad.state.offerId } });
      }
      // He stays on the page, sees the reason above the button and can confirm again.
      if (outcome.kind === 'refused') this.why = outcome.why;
    });
  }
}
