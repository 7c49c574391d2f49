/*
 * Tells the customer that his update failed as a whole, and gives him a number to call. Which
 * words he reads depends on three flags, each worked out once when the page is built: the region,
 * the kind of flow, and whether a mobile number was among what he sent. The last comes from the
 * state that contactRoad keeps, so the page sends and loads nothing about the update itself.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { contactRoad } from '../road';
import { loadTexts } from '../texts';

/** The bank has changed nothing. */
@Component({
  selector: 'contact-details-not-updated',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="isdemographicEMEA ? texts.Hdr_DemoConf_Unsuccess : texts.Hdr_DemoConf_UpdateUnsuccess"
            [hasFailed]="true"
            [iconLabel]="texts.Lbl_A11Y_Error_Icon"
          >
            @if (isKrqFlow) {
              <p>{{ texts.Txt_DemoConf_SingleUpdateUnsuccess_Desc1 }}</p>
              <call-us
                [text]="texts.Txt_DemoConf_SingleUpdateUnsuccess_Desc2"
                [number]="texts.zorvDialPadNumber"
              />
            } @else if (mobileNumberFailureFlag && !isdemographicEMEA) {
              <call-us
                [text]="texts.Txt_DemoConf_MobileNumUpdateUnsuccess_Desc5"
                [label]="texts.Txt_DemoConf_MobileNumUpdateUnsuccess_Desc6"
                [number]="texts.zorvDialPadNumber"
              />
            } @else {
              <call-us [text]="texts.Txt_DemoConf_Unsuccess" [number]="texts.zorvDialPadNumber" />
            }
          </result-message>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Txt_DemoConf_Done"
            [a11yAria]="texts.Lbl_A11Y_Done_Button"
            (onTapEmitter)="goToDone()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class DemoUpdate900Component {
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('DemoUpdate_900');
  /** Some regions have a heading of their own, and so has digital wealth its words. */
  readonly isdemographicEMEA = inject(AppStore).getGlobalConfig().functionsEligible.isEMEA === true;
  /**
   * Looked at before the other flags in the template, so in this flow the mobile number's own text
   * never shows.
   */
  readonly isKrqFlow = inject(CommonService).isKrqFlow;
  /**
   * Asks what was sent, not what the form holds now. Home and Mobile together give true, Home
   * alone gives false. If nothing was sent it is undefined, which the template treats like false
   * and so falls back to the general text.
   */
  readonly mobileNumberFailureFlag = contactRoad.state.sent?.contactDetails.some(
    ({ contactType }) => contactType === 'Mobile',
  );

  /**
   * Leaves the visit's state alone. Clearing it is the work of beginAnew in the road, which ends
   * the visit once a submission is spent.
   */
  goToDone(): void {
    this.animation.routingService('backward', '', '');
  }
}
