/*
 * Closes a visit that went well, wholly or in part, with a heading and, after an update, a summary
 * that folds. It sends nothing: everything comes from the state that contactRoad keeps, where the
 * earlier pages left the draft, what was sent and the bank's reply. Whether there is a reply tells
 * an update from a mere confirmation, and both the heading and the summary turn on that.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import type { ChangeInWords } from '../changes-in-words';
import { contactRoad } from '../road';
import { loadTexts, type Names, type Texts } from '../texts';
import { hasGivenEmail, partsOf } from '../update-reply';
import { summaryOf } from './summary';

/** The contact details are confirmed, or changed: all that the customer wanted, or the part that the bank took. */
@Component({
  selector: 'contact-details-updated',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message [title]="texts[heading]" [iconLabel]="texts.Lbl_A11Y_Success_Icon">
            @if (heading === 'Hdr_DemoConf_PartlyUpdated') {
              <call-us [text]="texts.Txt_DemoConf_PartlyUpdated" [number]="texts.zorvDialPadNumber" />
            }
          </result-message>
          @if (rowsOf(texts); as rows) {
            <details class="card" open #summary (toggle)="isExpanded = summary.open">
              <summary list-row>
                {{ isExpanded ? texts.Hdr_DemoConf_HideSummary_Title : texts.Hdr_DemoConf_ShowSummary_Title }}
              </summary>
              @for (row of rows; track row.name) {
                <zorv-label-value [labelValue]="row.name" [contentValue]="row.value" />
              }
            </details>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Txt_DemoConf_Done" (onTapEmitter)="goToDone()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    zorv-label-value {
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
  `,
})
export class DemoUpdate700Component {
  private readonly animation = inject(AnimationService);
  private readonly state = contactRoad.state;
  /**
   * Field order matters here: this reads the state above it, and the heading below is worked out
   * from this while the class is being built.
   */
  private readonly reply = this.state.update.reply;

  readonly texts$ = loadTexts('DemoUpdate_700');
  readonly heading = this.headingFor();
  /**
   * Starts in step with the open attribute in the template, and follows the toggle event from then
   * on.
   */
  isExpanded = true;

  /** A confirmation changes nothing, and the bank may leave open which parts it has changed. */
  rowsOf(texts: Texts['DemoUpdate_700'] & { names: Names }): readonly ChangeInWords[] | undefined {
    const { sent, draft } = this.state;
    // After a confirmation there is no reply, and so no summary.
    if (!this.reply || !sent || !draft) return undefined;
    const rows = summaryOf(this.reply, sent, draft.details.contactNumber, texts, draft.held.rules);
    // An empty list would still count as true in the template and draw an empty card, so it
    // becomes undefined.
    return rows.length > 0 ? rows : undefined;
  }

  /**
   * The order of the checks decides. One failed part is enough for the partial heading, even if a
   * new e-mail address was taken as well; the heading about verifying an e-mail address needs an
   * update without failures.
   */
  private headingFor() {
    if (!this.reply) return 'Hdr_DemoConf_Confirmed';
    if (partsOf(this.reply).failed.length > 0) return 'Hdr_DemoConf_PartlyUpdated';
    const { sent, draft } = this.state;
    return draft && hasGivenEmail(this.reply, sent, draft.held)
      ? 'Hdr_EmailVerification_700'
      : 'Hdr_DemoConf_UpdateSuccess';
  }

  /**
   * The state stays as it is, and beginAnew ends the visit when the update or the confirmation has
   * been spent.
   */
  goToDone(): void {
    this.animation.routingService('backward', '', '');
  }
}
