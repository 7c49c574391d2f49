/*
 * Carries the applicant from his pictures through the uploads to the closing pages. The road's
 * next says what is being asked for; he adds files within a shared size limit, picks a kind of
 * paper where income or assets are to be proved, and confirms. uploadDocuments hands over to the
 * inherited submit, which on success settles the next document and empties choice and files. Proof
 * type and page name for analytics come from the same next, so they change together.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { fillIn, fillInName } from '#base/text';
import { type ChosenDocument, DocumentPicker } from '#business/document-picker';
import { AccountOpening } from '#domains/accounts/shared/account-opening';
import type { Tap } from '#lumora/providers/calls';
import type { PickerOption } from '#lumora/providers/views';
import { type DocumentProofType, hasIncome, type NextDocument } from './documents';
import { PictureProvider } from './picture-provider';
import { click, moreOnEVisa, type PageName, paperClick } from './tags';

/** Of all files of a document together, in kilobytes. */
const allowance = 5000;

/** What is sent on each page, and the page's name. */
const papers: Readonly<Partial<Record<NextDocument, readonly [DocumentProofType, PageName]>>> = {
  eVisaUpload: ['EVISA', 'eVisa'],
  addressUpload: ['ADDRESS_PROOF', 'Address Proof'],
  signatureUpload: ['SIGNATURE', 'Signature'],
};

interface Removal extends Tap<ChosenDocument> {
  readonly originalEvent?: Event;
}

/** Then he sends the papers that the bank still lacks. */
export class IAmSmartUploadFdm extends PictureProvider {
  private readonly picker = inject(DocumentPicker);
  private readonly opening = inject(AccountOpening);

  /**
   * Relies on the spelling: documents that ask for files end in 'Upload', as 'eVisaUpload' does.
   * One named otherwise would not count as a paper to send.
   */
  hasPaperToSend = () => this.road.live(({ next }) => next?.endsWith('Upload') ?? false);
  isThrough = () => this.road.live(({ next }) => next === 'almostDone');

  /** What he has to prove beside who he is. */
  wealthTitle(): string {
    const { Txt_iAmSmartIncomeUplHeader, Txt_iAmSmartAssetUplHeader } = this.text;
    return hasIncome(this.application) ? Txt_iAmSmartIncomeUplHeader : Txt_iAmSmartAssetUplHeader;
  }

  wealthIntro(): string {
    const { Txt_iAmSmartIncomeUplDesc, Txt_iAmSmartAssetUplDesc, Txt_AnotherProof } = this.text;
    const { received } = this.road.state;
    // One of the main papers among those received is enough to ask for another proof. Optional
    // papers don't count, as values alone is searched.
    if (this.papers.values.some((one) => received.includes(one))) return Txt_AnotherProof;
    return hasIncome(this.application) ? Txt_iAmSmartIncomeUplDesc : Txt_iAmSmartAssetUplDesc;
  }

  getAssetIncomeOptions() {
    // Read once per call, outside the selector, which looks up the chosen paper. Where papersDue
    // gives undefined, no options are offered.
    const due = this.papersDue ?? [];
    return this.road.live(({ paper }) =>
      this.knownPapers
        .filter(({ request }) => due.includes(request))
        .map(({ request: payload, title, note }): PickerOption & Tap<string> => ({
          title,
          note,
          isChosen: payload === paper,
          payload,
        })),
    );
  }

  choosePaper({ payload: paper }: Tap<string>): void {
    this.road.set({ paper });
  }

  limits = () => fillIn(this.text.Txt_Limits, { size: this.sizeText(allowance) });

  fileRows() {
    const { Btn_Remove, Lbl_Remove, Txt_Size } = this.text;
    return this.road.live(({ files }) =>
      files.map((file) => ({
        title: file.documentName,
        descValue: fillIn(Txt_Size, { size: this.sizeText(file.documentSize) }),
        actionButton: { text: Btn_Remove },
        a11yUIUXAria: { actionButton: { ariaLabel: fillInName(Lbl_Remove, { name: file.documentName }) } },
        payload: file,
      })),
    );
  }

  fileError = () => this.road.live(({ fileError }) => fileError || undefined);

  uploadAnotherDoc() {
    this.road.set({ fileError: '' });
    const { Err_TooLarge: tooLarge, Err_Unreadable: unreadable, Lbl_Document } = this.text;
    const taken = this.road.state.files.reduce((sum, { documentSize }) => sum + documentSize, 0);
    // The picker is given what is left and not the whole allowance: with 3200 kilobytes taken, it
    // gets 1800.
    return this.picker.pick(allowance - taken, { tooLarge, unreadable }).pipe(
      map((picked): void => {
        if ('error' in picked) return this.road.set({ fileError: picked.error });
        // A nameless file takes the general word for a document, because both its row and the
        // spoken label of its remove button show the name.
        const file = { ...picked, documentName: picked.documentName || Lbl_Document };
        this.road.set({ files: [...this.road.state.files, file] });
      }),
    );
  }

  removeFile({ payload: file, originalEvent: tap }: Removal): void {
    // The second of a double tap meets the next file, which has moved up.
    if (tap instanceof MouseEvent && tap.detail > 1) return;
    // Files are compared by identity, so two of the same name stay distinct, and the payload has
    // to be the very object that fileRows handed out.
    this.road.set({ files: this.road.state.files.filter((one) => one !== file), fileError: '' });
  }

  /**
   * One file is enough except on 'assetUpload', where a paper must be chosen too; without it
   * uploadDocuments would send the general proof type as the document's id.
   */
  canConfirm = () =>
    this.road.live(
      ({ next, paper, files }) => files.length > 0 && (next !== 'assetUpload' || Boolean(paper)),
    );

  uploadDocuments() {
    const { files, paper } = this.road.state;
    const [proofType] = this.sent;
    // A signature goes out as SIGNATURE in both fields. An income proof keeps INCOME_PROOF as its
    // type while the chosen paper becomes the id, which submit then adds to received.
    return this.submit({ proofType, documentIdType: paper ?? proofType }, files);
  }

  skipForNow() {
    // Has to be set before goOnWithNext, which takes it from the road and not as an argument.
    this.road.set({ isEVisaPutOff: true });
    return this.goOnWithNext();
  }

  sendRest() {
    this.road.set({ isEVisaPutOff: false });
    return this.goOnWithNext();
  }

  isRestDue = () => this.road.live(({ isEVisaPutOff }) => isEVisaPutOff);

  almostDoneText = () =>
    this.road.state.isEVisaPutOff ? this.text.Txt_AlmostDone_Rest : this.text.Txt_AlmostDone;

  reference = () => [{ title: this.text.Lbl_Reference, value: this.application.tradeAppnumber }];
  referenceNote = () => fillIn(this.text.Txt_Reference, { reference: this.application.tradeAppnumber });

  /** To where he chooses his user name and his password. */
  createUserId() {
    const { tradeAppnumber: applicationId, controlFlowID: controlFlowId, productType } = this.application;
    return this.opening.open({ applicationId, controlFlowId, productType, appret: true });
  }

  paperTag = () => this.tagOf(this.pageName);
  almostDoneTag = () => this.tagOf('Almost Done');
  allDoneTag = () => this.tagOf('All Done');
  anotherTag = () => paperClick(this.application, this.pageName, 'Upload Another');
  confirmTag = () => paperClick(this.application, this.pageName, 'Confirm');
  moreOnEVisaTag = () => moreOnEVisa(this.application);
  skipTag = () => click(this.application, 'eVisa', 'Skip for now');
  restTag = () => click(this.application, 'Almost Done', 'Upload The Rest of Documents');
  createUserIdTag = () => click(this.application, 'All Done', 'Create User ID');

  private get pageName(): PageName {
    return this.sent[1];
  }

  private get sent(): readonly [DocumentProofType, PageName] {
    const wealth = hasIncome(this.application) ? 'INCOME_PROOF' : 'ASSET_PROOF';
    // Three documents have an entry in the table. Any other next falls back to the proof of income
    // or assets, so the result has a meaning on upload pages only.
    return papers[this.road.need('next')] ?? [wealth, 'Asset or Income Proof'];
  }

  /**
   * Rounded up, so that a file of 0.3 kilobytes shows as 1 and not as 0.
   */
  private sizeText = (kilobytes: number) => this.appUtils.formatAmount(Math.ceil(kilobytes), 0);
}
