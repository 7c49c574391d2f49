/*
 * Lets the customer pick an offer and send friends an address for it. The bank's reply settles
 * `offerRole`, which decides the blocks that stand above the offers the bank lists. A tap asks for
 * an address, joins it with the texts and passes the result to the bridge, while an offer with an
 * `eMGM_Segment_Type` opens its own link instead. `asked` lets one address be made at a time, and
 * failures after a tap are told in one sheet, filled from `errorContent`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, tap } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { getCustomerType } from '../customer-type';
import { EMgmCardBlock } from '../parts/card-block';
import {
  EMgmService,
  getOfferRole,
  type OfferBlock,
  type OfferRole,
  type ReferralOffers,
  referralText,
} from '../referrals';
import { loadTexts, type Texts } from '../texts';

/**
 * What the one sheet at the foot of the page shows, whichever failure has filled it.
 */
interface ErrorContent {
  readonly header: string;
  readonly message: string;
  readonly button: string;
}

/** The customer sends friends an address of his own, by whichever app he likes. */
@Component({
  selector: 'app-emgm-share',
  imports: [AsyncPipe, controls, EMgmCardBlock],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_eMGM_100" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (known.value; as offers) {
            <p>{{ texts.Txt_eMGM_100_Intro }}</p>
            @for (block of blocksIn(texts); track block.role) {
              <app-e-mgm-card-block
                [image]="block.role"
                [text1]="block.title"
                [text2]="block.description"
                [text3]="block.more"
                [text4]="texts.Lbl_eMGM_Refer"
                [isBusy]="asked === block.role"
                (referOffer)="referOffer(block.role, offers, texts)"
              />
            }
            @for (offer of offers.offers; track offer.offerId) {
              <app-e-mgm-card-block
                [imageUrl]="offer.image"
                [text1]="offer.Txt_eMGM_Card_Block_Header"
                [text2]="offer.Txt_eMGM_Card_Block_Desc1"
                [text3]="offer.Txt_eMGM_Card_Block_Desc2"
                [text4]="offer.Lbl_eMGM_Card_Block_Refer || texts.Lbl_eMGM_Refer"
                [isBusy]="asked === offer"
                (referOffer)="referOfferLink(offer, offers, texts)"
              />
            }
          } @else {
            <loading-state [of]="known" [failure]="texts.Err_eMGM_100_Load" />
          }
        </main>
        <question-sheet
          [status]="showPopup"
          [title]="errorContent.header"
          [text]="errorContent.message"
          [noText]="errorContent.button"
          (no)="showPopup = false"
        />
      </zorv-page>
    }
  `,
})
export class EmgmShareComponent {
  private readonly eMgmService = inject(EMgmService);
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  /**
   * `takeUntilDestroyed` is called on a tap, outside the injection context, where it can't find
   * this by itself.
   */
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Worked out once, when the component is made, so a profile that arrives later changes nothing
   * here. Without a profile it is 'USER_NONE'.
   */
  private readonly userType = getCustomerType(inject(AppStore).getCustomerProfile());
  private offerRole?: OfferRole;

  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('EMGM_100');
  protected readonly known = new Loading(() =>
    this.eMgmService.getOffers().pipe(
      tap(({ customerSegment }) => {
        // Hands in the role found before, so a later reply that names another segment can't take
        // 'EMGM_CC' away. It runs in `tap`, ahead of the value, so the role is known when the
        // blocks are drawn.
        this.offerRole = getOfferRole(customerSegment, this.userType, this.offerRole);
      }),
    ),
  );
  /** For which the bank is just making an address. */
  protected asked?: OfferRole | OfferBlock;
  protected showPopup = false;
  /**
   * Blank until the first failure, because the sheet is bound to it even while it is closed.
   */
  protected errorContent: ErrorContent = { header: '', message: '', button: '' };

  /** What cards bring is for all who have one, and what his segment brings for each customer. */
  protected blocksIn(texts: Texts) {
    // A 'USER_QJV' customer whose role is 'EMGM_VG' gets two blocks, 'EMGM_CC' first. If his role
    // is 'EMGM_CC' itself he gets one, as both conditions meet in the same row.
    const isFor = (role: OfferRole) =>
      role === this.offerRole || (role === 'EMGM_CC' && this.userType === 'USER_QJV');
    // The order here is the order on the page. `as const` keeps the roles literal, so that `isFor`
    // accepts them. The template calls this again whenever it is checked and gets new objects,
    // which is why it tracks the blocks by role.
    return (
      [
        ['EMGM_CC', texts.Txt_eMGM_100_Desc4, texts.Txt_eMGM_100_Desc5, texts.Txt_eMGM_100_Desc6],
        ['EMGM_OS', texts.Txt_eMGM_100_Desc9, texts.Txt_eMGM_100_Desc10, texts.Txt_eMGM_100_Desc11],
        ['EMGM_VG', texts.Txt_eMGM_100_Desc14, texts.Txt_eMGM_100_Desc15, texts.Txt_eMGM_100_Desc16],
        ['EMGM_ZJQ', texts.Txt_eMGM_100_Desc19, texts.Txt_eMGM_100_Desc20, texts.Txt_eMGM_100_Desc21],
        ['EMGM_LOAN', texts.Txt_eMGM_100_Desc36, texts.Txt_eMGM_100_Desc37, texts.Txt_eMGM_100_Desc38],
      ] as const
    )
      .filter(([role]) => isFor(role))
      .map(([role, title, description, more]) => ({ role, title, description, more }));
  }

  protected referOfferLink(offer: OfferBlock, offers: ReferralOffers, texts: Texts): void {
    // An offer with a segment type never asks the bank for an address. It opens its `staticLink`,
    // or shows the general error where it has none.
    if (!offer.eMGM_Segment_Type) this.referOffer(offer, offers, texts);
    else if (offer.staticLink) this.common.openInBrowser(offer.staticLink);
    else this.showError(texts);
  }

  protected referOffer(offer: OfferRole | OfferBlock, offers: ReferralOffers, texts: Texts): void {
    // Drops a tap on whichever card while an address is being made. `asked` holds the role or the
    // very offer object, so the template's `===` shows the spinner on the tapped card alone.
    if (this.asked) return;
    this.asked = offer;
    // Leaving the page ends the request. `finalize` clears `asked` after success, failure and
    // leaving alike; if it stayed set, each later tap would be dropped.
    this.eMgmService
      .generateOfferUrl(offer)
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => (this.asked = undefined)),
      )
      .subscribe({
        next: (address) => this.shareLink(address, offers, texts),
        error: (why: unknown) => {
          // One refusal has its own wording. Any other error, also one that is no `CallFailure`,
          // gets the general text.
          const isRefused = why instanceof CallFailure && why.customCode === 'NOT_ELIGIBLE';
          this.showError(texts, isRefused ? 'noEligible' : undefined);
        },
      });
  }

  private shareLink(address: string, offers: ReferralOffers, texts: Texts): void {
    // An empty address would otherwise be sent as a message without a link.
    if (!address) return this.showError(texts);
    const { Txt_eMGM_SMS: smsMessage, Txt_eMGM_SMS_Terms: terms } = texts;
    // A finished share changes nothing on the page, so only its failure is handled. `asked` does
    // not cover this step: it is cleared when the bank's call ends, not when sharing does.
    this.bridge
      .handleShareReferalUrl(referralText(address, offers, { smsMessage, terms }))
      .subscribe({ error: () => this.showError(texts) });
  }

  private showError(texts: Texts, kind?: 'noEligible'): void {
    this.errorContent =
      kind === 'noEligible'
        ? {
            header: texts.Txt_eMGM_100_NoEligibleHeader,
            message: texts.Txt_eMGM_100_NoEligibleMessage,
            button: texts.Txt_eMGM_100_NoEligibleBtnText,
          }
        : {
            header: texts.Txt_eMGM_100_CommonErrorHeader,
            message: texts.Txt_eMGM_100_CommonErrorMessage,
            button: texts.Txt_eMGM_100_CommonErrorBtnText,
          };
    this.showPopup = true;
  }
}
