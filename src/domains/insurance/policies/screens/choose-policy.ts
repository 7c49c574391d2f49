/*
 * Lists the customer's policies and leads from a row to its details, or from an empty list to the
 * insurance offers. Nothing shows until the texts are there; after that the template follows a
 * single loader. An empty list is still truthy in the template, so a customer without policies
 * gets a message of his own, while the loading control covers the time without a value and the
 * failure.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AppService } from '#core/app/app-service';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { type InsurancePolicy, PolicyService } from '../policies';
import { loadTexts } from '../texts';

/** What the customer has insured. */
@Component({
  selector: 'choose-policy',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Policies" (back)="wayBack.leave()" />
        <main class="page-body">
          @if (policies.value; as found) {
            @if (found.length > 0) {
              <div class="card">
                @for (policy of found; track policy.accountId) {
                  <button type="button" list-row icon="shield" (click)="open(policy)">
                    {{ policy.productName ?? texts.Lbl_Policy }}
                    @if (policy.insurerName; as insurer) {
                      <small>{{ insurer }}</small>
                    }
                    @if (policy.insurancePolicyMaturityDate; as day) {
                      <small>{{ fillIn(texts.Txt_Until, { day }) }}</small>
                    }
                  </button>
                }
              </div>
            } @else {
              <div class="page-message" role="status">
                <line-icon class="picture" name="shield" />
                <h2>{{ texts.Hdr_NoPolicies }}</h2>
                <p>{{ texts.Txt_NoPolicies }}</p>
              </div>
              <zorv-button [text]="texts.Btn_Discover" (onTapEmitter)="discover()" />
            }
          } @else {
            <loading-state [of]="policies" [failure]="texts.Err_Policies" />
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChoosePolicy {
  private readonly app = inject(AppService);
  private readonly animation = inject(AnimationService);
  private readonly service = inject(PolicyService);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('Policies_100');
  protected readonly policies = new Loading(() => this.service.getPolicies());
  /**
   * A template reaches only the members of its class, so the imported function is handed on as
   * one.
   */
  protected readonly fillIn = fillIn;

  protected open({ accountId }: InsurancePolicy): void {
    // Only the id is passed on, in the query. The details screen reads it there and asks the bank
    // for the policy itself, so nothing else from the row has to be kept.
    this.animation.routingService('forward', '', 'insurance/policy', { queryParams: { accountId } });
  }

  protected discover(): void {
    this.app.navigateWithDeeplink('LUMORA_INSURANCE');
  }
}
