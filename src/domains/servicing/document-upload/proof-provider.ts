/*
 * Holds the state of the proof of identity flow and answers its pages. askForProof starts a visit,
 * chooseProof fixes the kind of proof and how many files it takes, and submit passes that kind to
 * the shared upload code of the base class. The title and the analytics of the form need the kind,
 * so they may be asked for after chooseProof and not before.
 */
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import type { Proof } from './document-uploads';
import { DocumentsProvider } from './documents-provider';
import * as tags from './tags';
import { proofText } from './texts';

interface Road {
  readonly isProved?: true;
  readonly formType?: Proof;
}

/** A card has two sides. */
const maximumFiles = { 'nric-fin': 2, 'pass-upload': 1 } as const satisfies Readonly<Record<Proof, number>>;

/** Customers who have opened an account prove who they are. */
export class STOTrailingDocumentFdm extends DocumentsProvider {
  private readonly text = this.texts(proofText);
  private readonly road = this.pageRoad((): Road => ({}));
  /**
   * Wrapped in an arrow, so that the tag functions can call it as a plain function while
   * commonService keeps its own `this`.
   */
  private readonly withCountryCode = (name: string) => this.commonService.withCountryCode(name);

  isProved = () => this.road.has('isProved');
  hasProof = () => this.road.has('formType');

  askForProof() {
    this.road.begin();
    this.documents.begin();
    return this.load(this.uploads.getStanding(), {
      ok: ({ isProofDue }) => {
        // Only an explicit false ends the flow here. An answer that leaves isProofDue undefined
        // counts as due, whereas the topic list shows its proof row for true alone.
        if (isProofDue !== false) return 'due';
        this.road.set({ isProved: true });
        return 'notDue';
      },
    });
  }

  getProofOfIdentityOptList = (): readonly (Line & Tap<Proof>)[] => {
    const { Lbl_POI_Desc1, Lbl_POI_Desc2 } = this.text.ProofOfIdentity;
    return [
      { title: Lbl_POI_Desc1, payload: 'nric-fin' },
      { title: Lbl_POI_Desc2, payload: 'pass-upload' },
    ];
  };

  /**
   * The assertion holds because the list has a row for both kinds of proof. A new kind needs a row
   * there too.
   */
  proofName = (): string => {
    const formType = this.road.need('formType');
    return this.getProofOfIdentityOptList().find(({ payload }) => payload === formType)!.title;
  };

  /** Who comes back to the same one finds what he has added. */
  chooseProof({ payload: formType }: Tap<Proof>): void {
    // Leaves before begin, which would start the documents anew. Going from the card to the
    // passport does reach it, and the limit drops from 2 files to 1.
    if (formType === this.road.state.formType) return;
    this.road.set({ formType });
    this.documents.begin({ maximumFiles: maximumFiles[formType] });
  }

  submit() {
    return this.submitDocuments({ documentTypeId: this.road.need('formType') });
  }

  getProofOfIdentitySC = () => tags.proofsView(this.withCountryCode);
  getProofOfIdentityOptionSC = (proof: Proof) => tags.proofClick(this.withCountryCode, proof);
  getPUSC = () => tags.formView(this.withCountryCode, this.road.need('formType'));
  getUploadBtnSC = () => tags.formClick(this.withCountryCode, this.road.need('formType'), 'upload');
  getSubmitBtnSC = () => tags.formClick(this.withCountryCode, this.road.need('formType'), 'submit');
  getSubmitSuccessSC = () => tags.sentView(this.withCountryCode, this.road.need('formType'));
}
