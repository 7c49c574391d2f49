import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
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
          <result-message [title]="texts.Hdr_DemoConf_UpdateUnsuccess" [hasFailed]="true">
            <call-us
              [number]="texts.zorvDialPadNumber"
              [text]="
                mobileNumberFailureFlag
                  ? texts.Txt_DemoConf_MobileNumUpdateUnsuccess_Desc5
                  : texts.Txt_DemoConf_Unsuccess
              "
            />
          </result-message>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Txt_DemoConf_Done" (onTapEmitter)="goToDone()" />
        </div>
      </zorv-page>
    }
  `,
})
export class DemoUpdate900Component {
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('DemoUpdate_900');
  readonly mobileNumberFailureFlag = contactRoad.state.sent?.contactDetails.some(
    ({ contactType }) => contactType === 'Mobile',
  );

  goToDone(): void {
    this.animation.routingService('backward', '', '');
  }
}
