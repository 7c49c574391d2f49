/*
 * Shows which proofs an application still lacks and lets the customer add or remove documents one
 * at a time. The views read the application and the chosen kind of proof from the road that the
 * form provider set up, so picking a proof or receiving a new application is enough to change
 * them. Adding and removing both end in changeDocuments, which puts the bank's answer back on the
 * road. Signing opens once no proof has anything pending and the application is not handed in yet.
 */
import { inject } from '@angular/core';
import { EMPTY, type Observable, switchMap } from 'rxjs';
import { fillIn, fillInName, joined } from '#base/text';
import { lookUp } from '#base/words';
import { DocumentPicker } from '#business/document-picker';
import type { Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { AddOnCardForm } from './form-provider';
import type { AddOnApplication, DocumentType, ProofType, RequiredProof } from './records';
import { proofText } from './texts';

/** Kilobytes. */
const largestDocument = 5120;

interface Removal extends Tap<string> {
  readonly originalEvent?: Event;
}

/**
 * Looks at what is pending, not at what was uploaded: a proof without uploads is complete too if
 * nothing is pending for it.
 */
const isComplete = ({ pendingDocuments }: RequiredProof): boolean => pendingDocuments.length === 0;

/** The documents that the bank still needs, by kind of proof. */
export abstract class AddOnCardDocuments extends AddOnCardForm {
  private readonly picker = inject(DocumentPicker);
  protected readonly text = this.texts(proofText);

  /**
   * Compares isIssued with undefined because false is an answer as well: handed in, but not
   * granted yet. Either answer ends the work on documents.
   */
  hasApplication = () =>
    this.road.live(({ application, isIssued }) => application !== undefined && isIssued === undefined);

  documentsIntro = () => {
    // An empty list and a missing one differ: empty says that no documents are needed, missing
    // gives no intro at all.
    const { requiredDocuments: proofs } = this.road.need('application');
    if (proofs?.length === 0) return this.text.Txt_NoDocuments;
    return proofs && fillIn(this.text.Txt_Documents, { name: this.member });
  };

  /** What the application does not need is not offered. */
  getDocUploadButtonsContent = () =>
    this.road.live(({ application }) =>
      application?.requiredDocuments?.map((proof) => ({
        title: this.headerOf(proof.proofType),
        note: this.countText(proof),
        imageIcon: isComplete(proof) ? 'c-tick' : 'c-document',
        payload: proof.proofType,
      })),
    );

  chooseProof({ payload: documentsProofType }: Tap<ProofType>): void {
    // Clears the error as well, or a message about a document for one proof would still stand on
    // the page of the next.
    this.road.set({ documentsProofType, error: undefined });
  }

  /** The bank doesn't say what he has told it on another day. */
  correction = () => {
    // With no value entered, as when an application of another day was taken up, the form would
    // open blank, so the button speaks of telling it anew.
    const title = this.isFilled ? this.text.Btn_Correct : this.text.Btn_TellAnew;
    return [{ title, note: this.text.Txt_Correct, imageIcon: 'c-edit', payload: undefined }];
  };

  hasProof = () => this.road.has('application', 'documentsProofType');

  aosDocListHeaderText = () => this.headerOf(this.road.need('documentsProofType'));

  proofIntro = () =>
    this.ofProof((proof) => {
      if (isComplete(proof)) return this.text.Txt_ThatIsAll;
      // One pending document of this kind is enough for the text about identity, and the test
      // comes before the one for the address.
      const hasSides = proof.pendingDocuments.some(({ documentIdType }) => documentIdType.startsWith('NRIC'));
      if (hasSides) return this.text.Txt_IDENTITY;
      return proof.proofType === 'address' ? this.text.Txt_ADDRESS : undefined;
    });

  /**
   * Only the first row carries the section title, so the heading appears once. The payload is the
   * id that deleteDocument takes.
   */
  uploadedDocuments = () =>
    this.ofProof(({ uploadedDocuments }) =>
      uploadedDocuments.map(({ documentId, documentIdType, documentName }, index) => ({
        sectionTitle: index === 0 ? this.text.Lbl_Uploaded : undefined,
        title: lookUp(this.text, `Lbl_${documentIdType}`, documentName),
        descValue: documentName,
        actionButton: { text: this.text.Btn_Remove },
        a11yUIUXAria: {
          actionButton: { ariaLabel: fillInName(this.text.Lbl_Remove, { name: documentName }) },
        },
        payload: documentId,
      })),
    );

  /**
   * The payload is the document type that addDocument takes. A type without a text of its own gets
   * the header of its proof as title.
   */
  getDocUploadListContent = () =>
    this.ofProof(({ pendingDocuments }) =>
      pendingDocuments.map(({ documentIdType, proofType }, index) => ({
        sectionTitle: index === 0 ? this.text.Lbl_Missing : undefined,
        title: lookUp(this.text, `Lbl_${documentIdType}`, this.headerOf(proofType)),
        imageIcon: 'c-upload',
        payload: documentIdType,
      })),
    );

  documentError = () => this.road.live(({ error }) => error);

  /**
   * Clears the old error first, then waits for the picker. The outcome comes from the request to
   * the bank, so a document that can't be taken gives none.
   */
  addDocument({ payload: type }: Tap<DocumentType>) {
    this.road.set({ error: undefined });
    const reasons = { tooLarge: this.text.Err_TooLarge, unreadable: this.text.Err_Unreadable };
    return this.picker.pick(largestDocument, reasons).pipe(
      switchMap((picked) => {
        // The picker reports a failure as a value, not as a thrown error. The message goes on the
        // road, where documentError reads it, and EMPTY completes without any request.
        if ('error' in picked) {
          this.road.set({ error: picked.error });
          return EMPTY;
        }
        // An empty name falls through to the label of the type, and without a label to the type
        // itself.
        const documentName = picked.documentName || lookUp(this.text, `Lbl_${type}`, type);
        // Read after the picking, so the request goes out with the application as it is by then
        // and not as it was at the tap.
        const application = this.road.need('application');
        return this.changeDocuments(this.cards.addDocument(application, type, { ...picked, documentName }));
      }),
    );
  }

  /**
   * A mouse event counts its clicks in detail: 1 for a single one, 2 for the second of a double,
   * which is dropped. A click from the keyboard has 0 and passes.
   */
  deleteDocument({ payload: documentId, originalEvent: tap }: Removal) {
    // The second of a double tap meets the next document, which has moved up.
    if (tap instanceof MouseEvent && tap.detail > 1) return EMPTY;
    return this.changeDocuments(this.cards.removeDocument(this.road.need('application'), documentId));
  }

  /** Once the bank has all documents, as far as it says which. */
  canSign = () =>
    this.road.live(
      ({ application, isIssued }) =>
        isIssued === undefined &&
        application !== undefined &&
        (application.requiredDocuments ?? []).every(isComplete),
    );

  /** An application that he goes on with may come without the name. */
  protected get member(): string {
    // Takes the first that is not empty: the name from the application, the full name typed, given
    // name with surname, then a general word.
    const { application, values } = this.road.state;
    const typed = values['fullName'] || joined(' ', values['givenName'], values['surname']);
    return application?.cardMember || typed || this.text.Txt_Member;
  }

  private headerOf(proofType: ProofType): string {
    const {
      Lbl_Document_Header_IDENTITY_PROOF: identity,
      Lbl_Document_Header_ADDRESS_PROOF: address,
      Lbl_Document_Header_OTHER_PROOF: other,
    } = this.text;
    // Both kinds of identity card share one header. A kind of proof that is not listed here gets
    // the general header.
    const known = { hk_id: identity, sg_id: identity, address, other };
    return lookUp(known, proofType, this.text.Lbl_Document_Header);
  }

  private changeDocuments(request: Observable<AddOnApplication>) {
    return this.send(request, {
      whereToLook: { text: this.formText.Txt_WhereToLook },
      ok: (application) => {
        // Replaces the whole application, so the lists, the counts and canSign all follow from the
        // same answer.
        this.road.set({ application });
        return 'changed';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  /**
   * Completeness goes first. Two uploads with one still pending show the count 2, two with none
   * pending show as complete, and none with one pending as missing.
   */
  private countText(proof: RequiredProof): string {
    if (isComplete(proof)) return this.text.Txt_Complete;
    const count = proof.uploadedDocuments.length;
    return count > 0 ? fillIn(this.text.Txt_Count, { count }) : this.text.Txt_Missing;
  }

  /**
   * Gives undefined, without calling view, while there is no application, no list of proofs or no
   * entry for the chosen kind.
   */
  private ofProof<View>(view: (proof: RequiredProof) => View) {
    return this.road.live(({ application, documentsProofType }) => {
      const proof = application?.requiredDocuments?.find((one) => one.proofType === documentsProofType);
      return proof && view(proof);
    });
  }
}
