/*
 * Tells the customer that his application was turned down or cancelled, gives its number and lets
 * him leave. The status comes from the shared `increase.state`, read once as the screen is built.
 * It may be missing: the template then shows the heading for a rejection, as it does for whatever
 * isn't `CANCELLED`, and no number.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { increase } from '../application';
import { LvqPCLIService } from '../lvq-pcli-service';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** The limit stays as it is. */
@Component({
  selector: 'limit-rejection',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body page-message">
          <line-icon class="picture" name="document" />
          <div role="status">
            <h1>
              {{
                status?.applicationStatus === 'CANCELLED'
                  ? texts.Hdr_CLIBkPermanentCreditLimitIncreaseCancelled
                  : texts.Hdr_CLIBkPermanentCreditLimitIncreaseRejected
              }}
            </h1>
          </div>
          <p>{{ texts.Txt_CLIBkPermanentCreditLimitIncreaseRejected }}</p>
          <p>
            {{ texts.Txt_Txt_CLIBkPermanentCreditLimitIncreaseRejectedRefNo }} {{ status?.applicationId }}
          </p>
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_CLIBkPermanentCreditLimitIncreaseDone"
            (onTapEmitter)="service.leave()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class Rejection {
  readonly service = inject(LvqPCLIService);
  readonly texts$ = loadTexts('lvq-pcli-900');
  // The road ends before the screen goes.
  readonly status = increase.state.status;

  /**
   * The tag takes the account's name from `increase.state` at this moment, so it has to go out
   * while the application is still there.
   */
  constructor() {
    tellPage(inject(AnalyticsEngine), 'Rejection');
  }
}
