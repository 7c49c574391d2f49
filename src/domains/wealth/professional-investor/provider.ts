import { inject } from '@angular/core';
import { fillIn } from '#base/text';
import { Submission } from '#core/step-up/submission';
import { DocumentsProvider } from '#domains/servicing/document-upload/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type InvestorStatus, ProfessionalInvestors } from './professional-investors';
import * as tags from './tags';
import { text } from './texts';

interface Walk {
  readonly flow: tags.Flow;
  readonly status?: InvestorStatus;
  /** What he says of his assets. */
  readonly hasAssets?: boolean;
  readonly isAcknowledged: boolean;
  readonly withdrawal: Submission;
  readonly isOrdinary?: true;
}

const maximumFiles = 5;

export class ProfessionalInvestorFdm extends DocumentsProvider {
  private readonly investors = inject(ProfessionalInvestors);
  private readonly text = this.texts(text);
  private readonly walk = this.flow((scope): Walk => ({
    flow: 'irp',
    isAcknowledged: false,
    withdrawal: new Submission(scope),
  }));

  /** The link of a questionnaire names it in its parameter "flow". */
  professionalInvestor({ params }: Entry) {
    const flow = params['flow'] === 'kne' ? 'kne' : this.walk.state.flow;
    this.walk.begin({ flow });
    this.documents.begin({ maximumFiles, tncCheckboxFlag: false });
    return this.load(this.investors.piInquiry(), {
      ok: (status) => {
        this.walk.set({ status });
        const [{ documentReviewStatusCode, enableProfessionalInvestorFlowFlag }] =
          status.customerAccreditedDetails;
        if (documentReviewStatusCode === 'APPROVED') return 'held';
        if (documentReviewStatusCode === 'PENDING') return 'pending';
        return enableProfessionalInvestorFlowFlag ? 'PROCEED' : 'unable';
      },
    });
  }

  hasStatus = () => this.walk.has('status');
  isRejected = () => this.walk.live(() => this.details?.documentReviewStatusCode === 'REJECTED');

  // Where he can't go on

  unableText = () => fillIn(this.text.Txt_Invstr_NotAbleToBecomeOne, { amount: this.requiredAmount });

  pendingDetails = () => [{ title: this.text.Lbl_Reference, value: this.details?.referenceId }];

  // What he declares

  assetsText = () => fillIn(this.text.Txt_Assets, { amount: this.requiredAmount });

  assetsChoices = () => {
    const { hasAssets } = this.walk.state;
    return [
      { name: this.text.Btn_Yes, value: 'yes', checked: hasAssets === true },
      { name: this.text.Btn_No, value: 'no', checked: hasAssets === false },
    ];
  };

  answerAssets({ payload: { clickedItem } }: Tap<Selection>): void {
    this.walk.set({ hasAssets: clickedItem === 'yes' });
  }

  tooLittleText = () =>
    this.walk.live(({ hasAssets }) => (hasAssets === false ? this.text.Txt_TooLittle : undefined));

  getPITermsAck = () =>
    this.walk.live(({ isAcknowledged: checked }) => ({
      text: this.text.Txt_MFBuy_Keyfactconfirm_By_Content,
      checkboxInputs: { checked },
    }));

  acknowledge({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.walk.set({ isAcknowledged: checked });
  }

  hasDeclared = () => this.walk.live(({ hasAssets, isAcknowledged }) => hasAssets === true && isAcknowledged);

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text.Txt_tnc_pdf_url });
  }

  // His documents

  override getEsignContent = () =>
    this.documents.live(({ tncCheckboxFlag: checked }) => ({
      text: this.text.Txt_Genuine,
      checkboxInputs: { checked },
    }));

  submit() {
    return this.sendDocuments((docIds) => this.investors.declaration(docIds, this.text.Txt_WhereToLook));
  }

  sentDetails = () =>
    [
      ...this.documents.state.data.map(({ docName }) => ({ title: this.text.Lbl_Document, value: docName })),
      { title: this.text.Lbl_Reference, value: this.documents.need('receipt').referenceId },
    ].filter(({ value }) => value);

  // Back to an ordinary investor

  isHeld = () =>
    this.walk.live(({ isOrdinary }) => !isOrdinary && this.details?.documentReviewStatusCode === 'APPROVED');
  isOrdinary = () => this.walk.has('isOrdinary');

  becomeOrdinary() {
    return this.send(this.investors.withdrawal(this.text.Txt_WhereToLook), {
      once: this.walk.state.withdrawal,
      ok: () => {
        this.walk.set({ isOrdinary: true });
        return 'done';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // What the analytics hear

  tagDeclare = () => this.view('declare');
  tagDocuments = () => this.view('documents');
  tagSent = () => this.view('sent');

  private view(page: Parameters<typeof tags.mobileView>[0]) {
    const { countryCode, customerType } = this.commonService;
    return countryCode === 'AE'
      ? tags.emiratesView(page, { customerType, cCSID: this.profile?.customerID })
      : tags.mobileView(page, this.walk.state.flow);
  }

  private get details() {
    return this.walk.state.status?.customerAccreditedDetails[0];
  }

  private get requiredAmount(): string {
    const { currencyCode, requiredAmount } = this.walk.need('status');
    return `${currencyCode} ${this.appUtils.formatAmount(requiredAmount, 0)}`;
  }
}
