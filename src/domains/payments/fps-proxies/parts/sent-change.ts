/*
 * Sends a confirmed change and decides where the customer goes next. A parent screen calls send();
 * the outcome either leads on to the confirmation or the e-mail code, goes back to the overview,
 * or is kept as a refusal that opens the sheet. From a mismatch the customer can go on, which
 * sends the same change once more with a flag added.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { joined } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { FpsApiService } from '../fps-api-service';
import { type Change, type FpsProxyRequest, hasChangedSince, isMismatch, YES } from '../proxies';
import { type FlowType, fpsRoad, steps } from '../road';
import { failedTitle, loadTexts, reasonOf } from '../texts';

/**
 * Holds the reason together with what was sent, so the same change can be sent again without
 * asking the screen for it.
 */
interface Refused {
  readonly why: CallFailure;
  readonly flowType: FlowType;
  readonly request: FpsProxyRequest;
}

/** Sends what the customer has confirmed, and leads on from there. A refusal is told over the screen. */
@Component({
  selector: 'fps-sent-change',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="refused !== undefined"
        [title]="forced ? texts.Hdr_Mismatch : failedTitle(refused?.why?.customCode, texts)"
        [text]="refused ? joined(' ', reasonOf(refused.why, texts), forced && texts.Txt_Mismatch) : ''"
        [yesText]="forced ? texts.Btn_Mismatch : ''"
        [noText]="forced ? texts.Btn_Cancel : texts.FPS_Error_Ok"
        (yes)="goOn()"
        (no)="close()"
      />
    }
  `,
})
export class FpsSentChange {
  private readonly api = inject(FpsApiService);
  private readonly animation = inject(AnimationService);
  private readonly state = fpsRoad.state;
  protected readonly texts$ = loadTexts();
  protected readonly joined = joined;
  protected readonly failedTitle = failedTitle;
  protected readonly reasonOf = reasonOf;
  /**
   * Being set is what opens the sheet; clearing it closes the sheet.
   */
  protected refused?: Refused;

  /** The change as the bank takes it from who goes on all the same. No new link can be made so. */
  protected get forced(): Change | undefined {
    // Without a refusal, or with one for another reason, there is nothing to force. The sheet then
    // has its single OK button instead of yes and cancel.
    if (!this.refused || !isMismatch(this.refused.why.customCode)) return undefined;
    const { request } = this.refused;
    // The flag goes into a copy, so the refused request stays as it was sent.
    return request.eventName === 'REGISTER_FPS' ? undefined : { ...request, cmrDeleteFlag: YES };
  }

  /**
   * The event name picks the plan: REGISTER_FPS makes a new link, any other event updates one.
   */
  send(flowType: FlowType, request: FpsProxyRequest): void {
    const plan =
      request.eventName === 'REGISTER_FPS' ? this.api.proxyRegister(request) : this.api.proxyUpdate(request);
    // A refusal keeps the customer on the screen. An unknown outcome goes back to the overview,
    // because the change may or may not have been made.
    this.state.change.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.refused = { why: outcome.why, flowType, request };
      if (outcome.kind === 'unknown') this.lookAgain();
      if (outcome.kind === 'done') this.leadOn(flowType, request);
    });
  }

  /** The customer's yes is for this one change, and is sent with it once. */
  protected goOn(): void {
    // Both are read before the refusal is cleared: forced is worked out from it and would be
    // undefined afterwards, so nothing would be sent. A second yes finds no refusal and does
    // nothing.
    const { refused, forced } = this;
    this.refused = undefined;
    if (refused && forced) this.send(refused.flowType, forced);
  }

  /**
   * The reason is taken before clearing. Some codes mean that the proxy has changed meanwhile, and
   * then the screen is out of date and the overview is shown.
   */
  protected close(): void {
    const { refused } = this;
    this.refused = undefined;
    if (hasChangedSince(refused?.why.customCode)) this.lookAgain();
  }

  /** The overview says how things stand. */
  private lookAgain(): void {
    this.animation.routingService('backward', '', '');
  }

  /**
   * Only registering an e-mail address needs a code: 'register' with 'emailAddress' clears the
   * flow type, which keeps the confirmation route shut, and goes to the code screen. The same flow
   * for another type keeps 'register' and goes straight to the confirmation. The URL is replaced
   * so that the sent form does not stay behind in the history.
   */
  private leadOn(flowType: FlowType, { regType }: FpsProxyRequest): void {
    const needsCode = flowType === 'register' && regType === 'emailAddress';
    this.state.flowType = needsCode ? undefined : flowType;
    this.animation.routingService('forward', '', needsCode ? steps.verifyEmail : steps.confirmation, {
      replaceUrl: true,
    });
  }
}
