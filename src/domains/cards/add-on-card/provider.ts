import { inject } from '@angular/core';
import { EMPTY, type Observable, switchMap } from 'rxjs';
import { fillIn } from '#base/text';
import { DocumentPicker } from '#business/document-picker';
import type { CallFailure } from '#core/calls/failure';
import type { ServiceReply } from '#core/calls/reply';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import type { Signer } from './add-on-cards';
import { AddOnCardForm } from './form-provider';
import type { AddOnApplication, DocumentType, ProofType, RequiredProof } from './records';
import { consentText, consentWithoutPartnerText, proofText } from './texts';
import { writtenSignature } from './written-signature';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers agree to what a partner hears only where their card has one. */
    isHkAosEnabled: boolean;
    /** Leaving ends the application. Otherwise the bank keeps it for another day. */
    isConsentEnabled: boolean;
  }
}

/** Kilobytes. */
const largestDocument = 5120;

/** What each kind of proof is called in the texts. */
const proofs: Readonly<Record<ProofType, 'IDENTITY' | 'ADDRESS' | 'OTHER'>> = {
  hk_id: 'IDENTITY',
  sg_id: 'IDENTITY',
  address: 'ADDRESS',
  other: 'OTHER',
};

interface Removal extends Tap<string> {
  readonly originalEvent?: Event;
}

const isComplete = ({ pendingDocuments }: RequiredProof): boolean => pendingDocuments.length === 0;

/** Somebody else gets a card on the customer's account. Here: the documents, the signatures, and what comes of it. */
export class AddOnCardFdm extends AddOnCardForm {
  private readonly picker = inject(DocumentPicker);
  private readonly text = this.texts(proofText);
  private readonly consents = this.texts(consentText);
  private readonly consentsWithoutPartner = this.texts(consentWithoutPartnerText);

  // Documents

  hasApplication = () =>
    this.walk.live(({ application, issued }) => application !== undefined && issued === undefined);

  documentsIntro = () => fillIn(this.text.Txt_Documents, { name: this.member });

  /** What the application does not need is not offered. */
  getDocUploadButtonsContent = () =>
    this.walk.live(({ application }) =>
      application?.requiredDocuments.map((proof) => ({
        title: this.text[`Lbl_Document_Header_${proofs[proof.proofType]}_PROOF`],
        note: this.countText(proof),
        imageIcon: isComplete(proof) ? 'c-tick' : 'c-document',
        payload: proof.proofType,
      })),
    );

  chooseProof({ payload: documentsProofType }: Tap<ProofType>): void {
    this.walk.set({ documentsProofType, error: undefined });
  }

  hasProof = () => this.walk.has('application', 'documentsProofType');

  aosDocListHeaderText = () =>
    this.text[`Lbl_Document_Header_${proofs[this.walk.need('documentsProofType')]}_PROOF`];

  proofIntro = () =>
    this.ofProof((proof) => {
      if (isComplete(proof)) return this.text.Txt_ThatIsAll;
      const hasSides = proof.pendingDocuments.some(({ documentIdType }) => documentIdType.startsWith('NRIC'));
      if (hasSides) return this.text.Txt_IDENTITY;
      return proof.proofType === 'address' ? this.text.Txt_ADDRESS : undefined;
    });

  uploadedDocuments = () =>
    this.ofProof(({ uploadedDocuments }) =>
      uploadedDocuments.map(({ documentId, documentIdType, documentName }, index) => ({
        sectionTitle: index === 0 ? this.text.Lbl_Uploaded : undefined,
        title: this.text[`Lbl_${documentIdType}`],
        descValue: documentName,
        actionButton: { text: this.text.Btn_Remove },
        a11yUIUXAria: {
          actionButton: { ariaLabel: fillIn(this.text.Lbl_Remove, { name: documentName }) },
        },
        payload: documentId,
      })),
    );

  getDocUploadListContent = () =>
    this.ofProof(({ pendingDocuments }) =>
      pendingDocuments.map(({ documentIdType }, index) => ({
        sectionTitle: index === 0 ? this.text.Lbl_Missing : undefined,
        title: this.text[`Lbl_${documentIdType}`],
        imageIcon: 'c-upload',
        payload: documentIdType,
      })),
    );

  documentError = () => this.walk.live(({ error }) => error);

  addDocument({ payload: type }: Tap<DocumentType>) {
    this.walk.set({ error: undefined });
    const reasons = { tooLarge: this.text.Err_TooLarge, unreadable: this.text.Err_Unreadable };
    return this.picker.pick(largestDocument, reasons).pipe(
      switchMap((picked) => {
        if ('error' in picked) {
          this.walk.set({ error: picked.error });
          return EMPTY;
        }
        const documentName = picked.documentName || this.text[`Lbl_${type}`];
        const application = this.walk.need('application');
        return this.changeDocuments(this.cards.addDocument(application, type, { ...picked, documentName }));
      }),
    );
  }

  deleteDocument({ payload: documentId, originalEvent: tap }: Removal) {
    // The second of a double tap meets the next document, which has moved up.
    if (tap instanceof MouseEvent && tap.detail > 1) return EMPTY;
    return this.changeDocuments(this.cards.removeDocument(this.walk.need('application'), documentId));
  }

  // Signatures

  /** Once the bank has all documents. */
  canSign = () =>
    this.walk.live(
      ({ application, issued }) =>
        issued === undefined && application?.requiredDocuments.every(isComplete) === true,
    );

  signatureRows = () =>
    this.walk.live(({ signatures }) =>
      (['PRIMARY', 'SECONDARY'] as const).map((signer) => ({
        title: signer === 'PRIMARY' ? this.text.Txt_Yours : this.member,
        note: signatures[signer] ? this.text.Txt_Signed : this.text.Txt_ToSign,
        imageIcon: signatures[signer] ? 'c-tick' : 'c-edit',
        payload: signer,
      })),
    );

  chooseSigner({ payload: signer }: Tap<Signer>): void {
    this.walk.set({ signer, drawn: undefined, typed: '' });
  }

  isSigning = () => this.walk.has('application', 'signer');

  signatureTitle = () => fillIn(this.text.Lbl_Signature, { name: this.signerName });

  signingIntro = () =>
    this.walk.live(({ signer }) => {
      if (this.accepted) return undefined;
      return signer === 'PRIMARY'
        ? this.text.Txt_Draw
        : fillIn(this.text.Txt_HandOver, { name: this.signerName });
    });

  previewSignatureForm = () =>
    this.walk.live(() => ({ title: this.signatureTitle(), signature: this.accepted }));

  draw({ payload: drawn }: Tap<string | undefined>): void {
    this.walk.set({ drawn });
  }

  nameField = () =>
    this.walk.live(({ typed: value }) =>
      this.accepted ? undefined : fieldView({ value, hint: this.text.Txt_Typed }),
    );

  typeName({ payload: typed }: Tap<string>): void {
    this.walk.set({ typed });
  }

  isAccepted = () => this.walk.live(() => this.accepted !== undefined);

  clearEsign(): void {
    const { signer = 'PRIMARY', signatures } = this.walk.state;
    this.walk.set({ signatures: { ...signatures, [signer]: undefined }, drawn: undefined, typed: '' });
  }

  hasSignature = () => this.walk.live(({ drawn, typed }) => Boolean(this.accepted ?? drawn ?? typed.trim()));

  /** What was drawn goes before a name that was written. */
  eSignOutputSign(): void {
    const { drawn, typed, signatures } = this.walk.state;
    if (this.accepted) return;
    const signature = drawn ?? writtenSignature(typed.trim());
    this.walk.set({ signatures: { ...signatures, [this.walk.need('signer')]: signature } });
  }

  EsignAOS = () => {
    const isPartnerMeant = !this.rule('isHkAosEnabled') || this.walk.need('product').isWithPartner;
    return (isPartnerMeant ? this.consents : this.consentsWithoutPartner).acc_segments;
  };

  agreement = () =>
    this.walk.live(({ hasAgreed = false }) => ({
      text: this.text.Txt_Agree,
      checkboxInputs: { checked: hasAgreed },
    }));

  agree({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.walk.set({ hasAgreed: checked || undefined });
  }

  canSubmit = () =>
    this.walk.live(({ hasAgreed = false, signatures: { PRIMARY, SECONDARY } }) =>
      Boolean(hasAgreed && PRIMARY && SECONDARY),
    );

  aosFinalSubmit() {
    const { PRIMARY = '', SECONDARY = '' } = this.walk.state.signatures;
    const application = this.walk.need('application');
    return this.send(this.cards.finalSubmit(application, { PRIMARY, SECONDARY }, this.text.Txt_WhereToLook), {
      once: this.walk.state.order,
      ok: (issued) => {
        this.walk.set({ issued, signatures: {} });
        this.appStore.addCustStore('nboRefreshRequired', true);
        return 'issued';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  isIssued = () => this.walk.has('issued');

  result = (): Line[] => {
    const { cardNumber, embossName, creditLimitAmount: limit } = this.walk.need('issued');
    const product = this.walk.need('product');
    return [
      { title: this.text.Lbl_Member, value: this.member },
      { title: this.text.Lbl_Name, value: embossName },
      { title: this.text.Lbl_Number, value: cardNumber },
      { title: this.text.Lbl_Limit, value: limit ? this.money(product, limit) : this.text.Txt_WholeLimit },
      { title: this.text.Lbl_OnCard, value: `${product.accountName} ${product.accountNumber}` },
    ];
  };

  // Leaving

  leaveQuestion = () => {
    if (!this.walk.state.application) return this.text.Txt_LeaveForm;
    return this.rule('isConsentEnabled') ? this.text.Txt_LeaveEnded : this.text.Txt_LeaveKept;
  };

  /** Where the bank does not hear of it, the next application takes the place of this one. */
  leaveNowAos() {
    const { application } = this.walk.state;
    if (!application || !this.rule('isConsentEnabled')) return 'leave';
    return this.send(this.cards.decline(application), {
      whereToLook: { text: this.text.Txt_LeaveWhereToLook },
      ok: () => 'leave',
      failed: () => 'kept',
      unknown: () => 'leave',
    });
  }

  private changeDocuments(request: Observable<ServiceReply<AddOnApplication> | null>) {
    return this.send(request, {
      whereToLook: { text: this.formText.Txt_WhereToLook },
      ok: (application) => {
        this.walk.set({ application });
        return 'changed';
      },
      failed: (why: CallFailure) => refused(why, this.text),
    });
  }

  private countText(proof: RequiredProof): string {
    if (isComplete(proof)) return this.text.Txt_Complete;
    const count = proof.uploadedDocuments.length;
    return count > 0 ? fillIn(this.text.Txt_Count, { count }) : this.text.Txt_Missing;
  }

  private ofProof<View>(view: (proof: RequiredProof) => View) {
    return this.walk.live(({ application, documentsProofType }) => {
      const proof = application?.requiredDocuments.find((one) => one.proofType === documentsProofType);
      return proof && view(proof);
    });
  }

  private get member(): string {
    return this.walk.need('application').cardMember;
  }

  private get signerName(): string {
    if (this.walk.state.signer === 'SECONDARY') return this.member;
    return this.profile?.welcomeMessage?.userName ?? this.text.Txt_Yours;
  }

  /** The signature that is there already. */
  private get accepted(): string | undefined {
    const { signer, signatures } = this.walk.state;
    return signer && signatures[signer];
  }
}
