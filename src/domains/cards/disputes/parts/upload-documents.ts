/*
 * Lists the documents that answer a question and lets the customer add or remove them. A chosen
 * file is checked for size and sent to the bank, and the resulting document is emitted together
 * with those already there. The list lives in the question's answer, so the parent must write each
 * emitted list back for it to show. While isUploading is set on the question, both choosing and
 * removing are disabled.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { DisputeService } from '../dispute-service';
import { type AnsweredQuestion, documentsIn, type UploadedDocument } from '../questionnaire';
import { loadTexts, type Texts } from '../texts';

/**
 * How many documents a question can hold. At this number a warning takes the place of the file
 * input, and removing a document brings the input back.
 */
const most = 5;
/**
 * Serves both the hint and the check: 5 * 1024 ** 2 is 5,242,880 bytes, and a file of exactly that
 * size still passes.
 */
const megabytes = 5;

/** The customer's documents. Each goes to the bank as soon as it is chosen. */
@Component({
  selector: 'upload-documents',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (documents.length) {
        <ul>
          @for (one of documents; track one.documentId) {
            <li list-row icon="document">
              {{ one.fileName }}
              <small>{{ fillIn(texts.Txt_Size, { size: utils.formatAmount(one.size, 0) }) }}</small>
              <button
                end
                type="button"
                class="icon-button"
                [disabled]="question.isUploading"
                [attr.aria-label]="fillInName(texts.Lbl_Remove, { name: one.fileName })"
                (click)="onClickDeleteFile(one)"
              >
                <line-icon name="close" />
              </button>
            </li>
          }
        </ul>
      }
      <notice-box kind="bad" [title]="failed" [text]="errorContent" />
      @if (documents.length < most) {
        <label class="button button-quiet" [attr.aria-busy]="question.isUploading || null">
          <input
            type="file"
            class="visually-hidden"
            accept="application/pdf,image/jpeg,image/png"
            [disabled]="question.isUploading"
            (change)="fileInputHandler($event, texts)"
          />
          @if (question.isUploading) {
            <span class="spinner"></span>
          }
          {{ texts.Txt_Disputes_Questionnaire_Upload }}
        </label>
        <small>{{ fillIn(texts.Txt_Kinds, { size: megabytes }) }}</small>
      } @else {
        <notice-box kind="warn" [text]="texts.Lbl_Disputes_Questionnaire_DocUpload_MaxItemsReached" />
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }

    label {
      position: relative;
    }

    label:focus-within {
      outline: 3px solid var(--action);
      outline-offset: 2px;
    }

    label + small {
      text-align: center;
    }
  `,
})
export class UploadDocuments {
  private readonly service = inject(DisputeService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('disputeQuestionnaire500');
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  protected readonly most = most;
  protected readonly megabytes = megabytes;

  @Input({ required: true }) question!: AnsweredQuestion;
  @Output() readonly documentsChange = new EventEmitter<readonly UploadedDocument[]>();

  /** Says which file has failed. */
  protected failed = '';
  protected errorContent = '';

  protected get documents(): readonly UploadedDocument[] {
    return documentsIn(this.question.answer);
  }

  protected fileInputHandler({ target }: Event, texts: Texts['disputeQuestionnaire500']): void {
    const input = target as HTMLInputElement;
    // Taken before the input is emptied below, since that clears its files as well.
    const file = input.files?.[0];
    // Else the browser wouldn't tell when the customer chooses a file that has failed once more.
    input.value = '';
    // When no file was chosen, an earlier failure notice stays as it is.
    if (!file) return;
    this.failed = this.errorContent = '';
    const fail = (why: string) => {
      this.failed = fillIn(texts.Txt_Disputes_Questionnaire_Upload_Unsuccess_Err, { name: file.name });
      this.errorContent = why;
    };
    if (file.size > megabytes * 1024 ** 2) return fail(texts.errorContent.TOO_LARGE);

    // The question outlives this part: whoever leaves meanwhile must not find it busy for ever.
    const { question } = this;
    // Set before the upload starts; finalize clears it on success, on failure and when the part is
    // destroyed.
    question.isUploading = true;
    this.service
      .upload(file)
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => (question.isUploading = false)),
      )
      .subscribe({
        // The present documents are read when the reply arrives, and a new array is emitted
        // instead of changing the old one.
        next: (document) => this.documentsChange.emit([...this.documents, document]),
        // A reason found in the failure takes precedence; the general text stands in when there is
        // none.
        error: (why: unknown) => fail(reasonIn(why) ?? texts.errorContent.other),
      });
  }

  protected onClickDeleteFile(document: UploadedDocument): void {
    // Compares by identity, so it must be given the very object from the current list, as the
    // template does. The bank is not called: the document merely drops out of the answer.
    this.documentsChange.emit(this.documents.filter((one) => one !== document));
  }
}
