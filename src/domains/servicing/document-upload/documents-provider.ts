/*
 * Holds the documents of one upload road and sends them. A picked file joins the list as waiting;
 * settle() asks withRoomUsed which ones fit, stores the result and uploads those just admitted.
 * When an upload ends, its entry is marked and the list settled again, so a waiting document can
 * start then or after a removal. Submitting sends the ids of the listed documents, and canSubmit
 * holds the button back until the list is complete and the terms are ticked.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { DocumentPicker } from '#business/document-picker';
import { CallFailure } from '#core/calls/failure';
import { during } from '#core/session/during';
import { type Plan, Submission } from '#core/step-up/submission';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { consentView, refused } from '#lumora/providers/views';
import { type DocumentSubmission, DocumentUploads, type Receipt } from './document-uploads';
import {
  type DocumentEntry,
  isComplete,
  isPickable,
  uploadAllowance,
  without,
  withRoomUsed,
} from './documents';
import { filesText } from './texts';

interface Upload {
  readonly order: Submission<Receipt>;
  /**
   * Zero to begin with, and nothing in this class raises it: that is left to the class that
   * extends it.
   */
  readonly maximumFiles: number;
  readonly data: readonly DocumentEntry[];
  /** Of a document that can't even stand in the list. */
  readonly error: string;
  readonly tncCheckboxFlag: boolean;
}

interface Removal extends Tap<string> {
  readonly originalEvent?: Event;
}

/** The documents that a customer adds, and sends together. Each goes to the bank as soon as it is chosen. */
export abstract class DocumentsProvider extends LumoraProviderBase {
  private readonly picker = inject(DocumentPicker);
  protected readonly uploads = inject(DocumentUploads);
  protected readonly filesText = this.texts(filesText);
  protected readonly documents = this.pageRoad((scope): Upload => ({
    order: new Submission(scope),
    maximumFiles: 0,
    data: [],
    error: '',
    tncCheckboxFlag: true,
  }));

  isSent = () => this.documents.live(({ order }) => order.isDone);

  limits = () =>
    this.documents.live(({ maximumFiles }) =>
      fillIn(maximumFiles === 1 ? this.filesText.Txt_Limits_One : this.filesText.Txt_Limits, {
        count: maximumFiles,
        size: this.sizeText(uploadAllowance),
      }),
    );

  documentRows = () => this.documents.live(({ data }) => data.map((entry) => this.rowOf(entry)));

  pickable = () => this.documents.live(({ data, maximumFiles }) => isPickable(data, maximumFiles));

  listError = () => this.documents.live(({ error }) => error || undefined);

  /**
   * A file that the picker refuses goes to the error line and not into the list; the error of the
   * previous attempt is cleared before the picker opens.
   */
  addDocument() {
    this.documents.set({ error: '' });
    const { Err_TooLarge: tooLarge, Err_Unreadable: unreadable } = this.filesText;
    return this.picker.pick(uploadAllowance, { tooLarge, unreadable }).pipe(
      map((picked): void => {
        if ('error' in picked) return this.documents.set({ error: picked.error });
        const { documentName, documentBase64String: content, documentSize } = picked;
        // The id is made here and identifies the document in the upload, the row and the
        // submission. Rounding up counts a size of 10.2 as 11, so the sum doesn't understate the
        // room used.
        this.handleSelectedDocument({
          docId: crypto.randomUUID(),
          docName: documentName || this.filesText.Lbl_Document,
          docSize: Math.ceil(documentSize),
          content,
        });
      }),
    );
  }

  deleteDocumentUploadedInfo({ payload: docId, originalEvent: tap }: Removal): void {
    const { order, data } = this.documents.state;
    // The second of a double tap meets the next document, which has moved up.
    const isSlip = tap instanceof MouseEvent && tap.detail > 1;
    // While the submission is busy, the list stays as it was sent.
    if (isSlip || order.isBusy) return;
    this.documents.set({ error: '' });
    this.settle(without(data, docId));
  }

  getEsignContent = () =>
    this.documents.live(({ tncCheckboxFlag }) =>
      consentView(this.filesText.Terms_Conditions.title, tncCheckboxFlag),
    );

  agree({ payload: { checked } }: BoxTap): void {
    this.documents.set({ tncCheckboxFlag: checked });
  }

  canSubmit = () => this.documents.live(({ data, tncCheckboxFlag }) => tncCheckboxFlag && isComplete(data));

  protected submitDocuments(what: Omit<DocumentSubmission, 'docIds'>) {
    return this.sendDocuments((docIds) =>
      this.uploads.submission({ ...what, docIds }, this.filesText.Txt_WhereToLook),
    );
  }

  /** For a road whose documents the bank takes by a request of their own. */
  protected sendDocuments(planFor: (docIds: readonly string[]) => Plan<Receipt>) {
    const { order, data } = this.documents.state;
    // isSent and the delete check read this same order, so it has to be the one that goes along
    // with the request.
    return this.send(planFor(data.map(({ docId }) => docId)), {
      once: order,
      ok: () => 'done',
      failed: (why) => refused(why, this.filesText),
    });
  }

  /** It waits for room, as all do at first. */
  private handleSelectedDocument(picked: Pick<DocumentEntry, 'docId' | 'docName' | 'docSize' | 'content'>) {
    const error = this.filesText.Err_TotalSize;
    // The size error stands until withRoomUsed finds room, so a document that doesn't fit shows
    // its reason at once.
    const entry = { ...picked, uploading: false, error, isTotalSizeError: true };
    this.settle([...this.documents.state.data, entry]);
  }

  private settle(data: readonly DocumentEntry[]): void {
    const settled = withRoomUsed(data);
    this.documents.set({ data: settled });
    // Tells by identity which entries have just been let through: those are new objects, the rest
    // must stay the same ones. A needless copy made in withRoomUsed would be uploaded again.
    for (const entry of settled) if (!data.includes(entry)) this.sendFile(entry);
  }

  /** The customer may go back and come again meanwhile. */
  private sendFile({
    docId,
    docName: documentName,
    content: documentBase64String = '',
  }: DocumentEntry): void {
    const end = (error: string) => {
      // Reads the list afresh, because documents may have been added or removed since the upload
      // began. The changed entry is already in the list given to settle(), so it isn't taken for
      // one to send. Its content is dropped, as the upload is over.
      const data = this.documents.state.data.map((entry) =>
        entry.docId === docId ? { ...entry, uploading: false, error, content: undefined } : entry,
      );
      this.settle(data);
    };
    this.uploads
      .upload({ docId, documentName, documentBase64String })
      .pipe(during(this.documents.scope))
      .subscribe({ next: () => end(''), error: (why: unknown) => end(this.reasonOf(why)) });
  }

  /**
   * Anything but a CallFailure, or a refusal without a reason, ends as Err_NotSent.
   */
  private reasonOf(why: unknown): string {
    const { Err_NotSent } = this.filesText;
    const { args } = why instanceof CallFailure ? refused(why, this.filesText, Err_NotSent) : {};
    return args?.reason ?? Err_NotSent;
  }

  /**
   * An error outranks both the upload state and the size. A document under way has no remove
   * button, in step with without(), which keeps it in the list.
   */
  private rowOf({ docId, docName, docSize, uploading, error }: DocumentEntry) {
    const { Btn_Remove, Lbl_Remove, Txt_Uploading } = this.filesText;
    return {
      title: docName,
      descValue: error || (uploading ? Txt_Uploading : this.sizeText(docSize)),
      descValVariation: error ? 'small-negative' : 'small-neutral',
      actionButton: uploading ? undefined : { text: Btn_Remove },
      a11yUIUXAria: {
        actionButton: { ariaLabel: fillInName(Lbl_Remove, { name: docName }) },
        descValue: { role: error ? 'alert' : 'status' },
      },
      payload: docId,
    };
  }

  private sizeText(size: number): string {
    return fillIn(this.filesText.Txt_Size, { size: this.appUtils.formatAmount(size, 0) });
  }
}
