/*
 * Collects documents from the phone and sends them to the bank for the application. `addFile`
 * opens a sheet of sources, `choose` closes it and runs the phone's picker, and `send` uploads the
 * list. The list belongs to the screen, while the upload with its `isBusy` comes from the shared
 * `increase.state` and locks the buttons. Success or a tap on the later button leads to `goOn`; a
 * failure keeps the list, so that the customer can try again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { forkJoin, switchMap, timer } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { DocumentPicker } from '#business/document-picker';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { sheetSinks } from '#core/controls/bottom-sheet';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { increase, stepAfter } from '../application';
import { pendingSize, readPicked, type UploadedDocument, whyNotSent } from '../documents';
import type { Choice } from '../form';
import { LvqPCLIService } from '../lvq-pcli-service';
import { tellPage, tellUpload } from '../tags';
import { type Content, loadTexts } from '../texts';

type Texts = Content['lvq-pcli-300'];

/**
 * Page and upload tag both go out under this name, which ties the tap to its page in the reports.
 */
const pageName = 'Upload Documents';

/** The customer shows the bank what he earns. */
@Component({
  selector: 'upload-documents',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let isBusy = upload.isBusy;
      <zorv-page>
        <main class="page-body">
          <h1>{{ texts.documents.Hdr_CLIBkPermanentCreditLimitIncreaseDocuments }}</h1>
          <p>{{ texts.documents.Txt_CLIBkPermanentCreditLimitIncreaseDocuments }}</p>
          @if (documents.length) {
            <ul class="card">
              @for (one of documents; track one) {
                <li list-row icon="document">
                  {{ one.fileName }}
                  <small>{{ fileSizeDisplay(one, texts.documents) }}</small>
                  @if (!one.isSent) {
                    <button
                      end
                      type="button"
                      class="icon-button"
                      [disabled]="isBusy"
                      [attr.aria-label]="
                        fillInName(texts.documents.Lbl_CLIBkPermanentCreditLimitIncreaseDelete, {
                          name: one.fileName,
                        })
                      "
                      (click)="remove(one)"
                    >
                      <line-icon name="close" />
                    </button>
                  }
                </li>
              }
            </ul>
          }
          <div class="card">
            <button type="button" list-row [disabled]="isBusy" (click)="addFile()">
              {{ texts.documents.Txt_CLIBkPermanentCreditLimitIncreaseAddDocument }}
              <small>{{ spaceLeft(texts.documents) }}</small>
            </button>
          </div>
          <notice-box kind="bad" [text]="error" />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.documents.Txt_CLIBkPermanentCreditLimitIncreaseUpload"
            [disabled]="!documents.length"
            [spinnerBtn]="isBusy"
            (onTapEmitter)="send(texts.documents)"
          />
          <button type="button" class="button button-quiet" [disabled]="isBusy" (click)="goOn()">
            {{ texts.documents.Btn_CLIBkPermanentCreditLimitIncreaseLater }}
          </button>
        </div>
      </zorv-page>
      <zorv-bottomsheet [status]="isChoosing" (resetContent)="isChoosing = false">
        <h2>{{ texts.sources.Hdr_CLIBkPermanentCreditLimitIncreaseSelectDocHdr }}</h2>
        <div>
          @for (source of texts.sources.Lbl_CLIBkPermanentCreditLimitIncreaseSources; track source.code) {
            <button type="button" list-row (click)="choose(source, texts.documents)">
              {{ source.label }}
            </button>
          }
        </div>
      </zorv-bottomsheet>
    }
  `,
})
export class Upload {
  private readonly service = inject(LvqPCLIService);
  private readonly picker = inject(DocumentPicker);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly analytics = inject(AnalyticsEngine);
  /**
   * `forkJoin` gives nothing until both loads have completed, so the template has the texts of the
   * page and of the sheet together or shows nothing at all.
   */
  readonly texts$ = forkJoin({
    documents: loadTexts('lvq-pcli-300'),
    sources: loadTexts('lvq-pcli-305'),
  });

  /**
   * The same object serves the template for `isBusy` and `send` for the transfer and its renewal.
   */
  readonly upload = increase.state.upload;
  /**
   * Replaced as a whole on each change, never altered in place. The template tracks its rows by
   * the objects themselves.
   */
  documents: readonly UploadedDocument[] = [];
  isChoosing = false;
  error = '';
  /**
   * A template reaches only members of its class, hence the import is handed on here.
   */
  protected readonly fillInName = fillInName;

  constructor() {
    tellPage(this.analytics, pageName);
  }

  /**
   * An error from an earlier try goes as soon as the customer starts anew.
   */
  addFile(): void {
    tellUpload(this.analytics, pageName);
    this.error = '';
    this.isChoosing = true;
  }

  /** The sheet is out of sight before the phone's picker comes. */
  choose(source: Choice, texts: Texts): void {
    this.isChoosing = false;
    // The size is taken after the wait, from the list as it stands when the picker opens. Should
    // the screen go during the wait, `takeUntilDestroyed` ends the stream and the picker doesn't
    // come up.
    timer(sheetSinks)
      .pipe(
        switchMap(() =>
          this.picker.pick(pendingSize(this.documents), {
            tooLarge: texts.Err_CLIBkPermanentCreditLimitIncreaseTooLarge,
            unreadable: texts.Err_CLIBkPermanentCreditLimitIncreaseUnreadable,
          }),
        ),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((picked) => {
        // A failed pick leaves the list untouched and shows its own text. A good one goes to the
        // end of a new list, read together with the source it was chosen under.
        if ('error' in picked) this.error = picked.error;
        else this.documents = [...this.documents, readPicked(picked, source)];
      });
  }

  /**
   * Compares the objects and not the names, so of two files called alike only the one tapped goes.
   * The template offers this just for documents not yet sent.
   */
  remove(document: UploadedDocument): void {
    this.documents = this.documents.filter((one) => one !== document);
  }

  send(texts: Texts): void {
    // The list is held in a constant, so the answer below is judged by the very documents that
    // were sent, whatever `this.documents` is by then.
    const { service, upload, documents } = this;
    this.error = '';
    const plan = service.uploading(documents, texts.Txt_CLIBkPermanentCreditLimitIncreaseWhereToLook);
    upload
      .send(plan)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((outcome) => {
        // Being done is not enough: without a reply the outcome is handled as a failure, and the
        // customer stays here.
        if (outcome.kind === 'done' && outcome.reply) return this.goOn();
        // What has reached the bank is not sent again.
        upload.renew();
        // A reason found in the documents themselves goes before the general text.
        this.error = whyNotSent(documents) ?? texts.Err_CLIBkPermanentCreditLimitIncreaseNotSent;
      });
  }

  /**
   * Reached after a good upload and also without one, from the later button. The status is read
   * now and not when the screen was built, so a newer one counts. Without a status the way leads
   * to `lvq-pcli/pcli-700`, the confirmation; otherwise `stepAfter` names the step.
   */
  goOn(): void {
    const { status } = increase.state;
    const step = status ? stepAfter(status, false) : '700';
    this.animation.routingService('forward', '', `lvq-pcli/pcli-${step}`, { replaceUrl: true });
  }

  /**
   * Sent or not changes the sentence only; the size is filled in either way.
   */
  protected fileSizeDisplay({ size, isSent }: UploadedDocument, texts: Texts): string {
    const text = isSent
      ? texts.Txt_CLIBkPermanentCreditLimitIncreaseSent
      : texts.Txt_CLIBkPermanentCreditLimitIncreaseSize;
    return fillIn(text, { size: this.utils.formatAmount(size, 1) });
  }

  /**
   * Fills in what `pendingSize` gives for the list, the same figure that `choose` hands to the
   * picker, so both go by one count.
   */
  protected spaceLeft(texts: Texts): string {
    const size = this.utils.formatAmount(pendingSize(this.documents), 0);
    return fillIn(texts.Txt_CLIBkPermanentCreditLimitIncreaseSpaceLeft, { size });
  }
}
