/*
 * Keeps what the customer declares and withdraws, and answers the pages' questions about it.
 * professionalInvestor comes first: it begins both roads and loads the status from which isHeld,
 * isRejected and hasStatus are read. His answers and the withdrawal are kept in road, while the
 * documents and their order are in the state of DocumentsProvider. Methods that send or load give
 * back a key such as 'held' or 'changed', and pages.ts turns it into a page.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { Submission } from '#core/step-up/submission';
import { DocumentsProvider } from '#domains/servicing/document-upload/public';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { consentView, refused } from '#lumora/providers/views';
import { type InvestorStatus, ProfessionalInvestors } from './professional-investors';
import * as tags from './tags';
import { text } from './texts';

interface Road {
  readonly flow: tags.Flow;
  readonly status?: InvestorStatus;
  /** What he says of his experience and his means. */
  readonly hasAssets: boolean;
  readonly isAcknowledged: boolean;
  readonly withdrawal: Submission;
}

const maximumFiles = 5;

export class ProfessionalInvestorFdm extends DocumentsProvider {
  private readonly investors = inject(ProfessionalInvestors);
  private readonly text = this.texts(text);
  /**
   * He begins with a yes to the assets and without the consent, so hasDeclared is false until he
   * ticks the box.
   */
  private readonly road = this.pageRoad((scope): Road => ({
    flow: 'irp',
    hasAssets: true,
    isAcknowledged: false,
    withdrawal: new Submission(scope),
  }));

  /** The link of a questionnaire names it in its parameter "flow". */
  professionalInvestor({ params }: Entry) {
    // Worked out before begin: whoever came with 'kne' keeps it when start opens the page again
    // without the parameter. Another value leaves the flow as it was, at first 'irp'.
    const flow = params['flow'] === 'kne' ? 'kne' : this.road.state.flow;
    this.road.begin({ flow });
    this.documents.begin({ maximumFiles, tncCheckboxFlag: false });
    return this.load(this.investors.piInquiry(), {
      ok: (status) => {
        // Set before a key is returned, because the pages held, pending and unable check the
        // status on entry.
        this.road.set({ status });
        const { documentReviewStatusCode, enableProfessionalInvestorFlowFlag } = status;
        // The review code goes before the flag: PENDING with the flag set still gives 'pending'.
        // REJECTED decides nothing here, so he gets 'PROCEED' with the flag and 'unable' without
        // it, and isRejected shows the notice on both pages.
        if (documentReviewStatusCode === 'APPROVED') return 'held';
        if (documentReviewStatusCode === 'PENDING') return 'pending';
        return enableProfessionalInvestorFlowFlag ? 'PROCEED' : 'unable';
      },
    });
  }

  hasStatus = () => this.road.has('status');
  isRejected = () => this.road.live(() => this.road.state.status?.documentReviewStatusCode === 'REJECTED');

  // What he declares

  assetsChoices = () => {
    const { hasAssets } = this.road.state;
    return [
      { name: this.text.Btn_Yes, value: 'yes', checked: hasAssets },
      { name: this.text.Btn_No, value: 'no', checked: !hasAssets },
    ];
  };

  answerAssets({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ hasAssets: clickedItem === 'yes' });
  }

  tooLittleText = () => this.road.live(({ hasAssets }) => (hasAssets ? undefined : this.text.Txt_TooLittle));

  getPITermsAck = () =>
    this.road.live(({ isAcknowledged }) =>
      consentView(this.text.Txt_MFBuy_Keyfactconfirm_By_Content, isAcknowledged),
    );

  acknowledge({ payload: { checked } }: BoxTap): void {
    this.road.set({ isAcknowledged: checked });
  }

  /**
   * Changing the assets to no makes this false again, even with the box still ticked.
   */
  hasDeclared = () => this.road.live(({ hasAssets, isAcknowledged }) => hasAssets && isAcknowledged);

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lnk_Terms, docUrl: this.text.Txt_tnc_pdf_url });
  }

  // His documents

  override getEsignContent = () =>
    this.documents.live(({ tncCheckboxFlag }) => consentView(this.text.Txt_Genuine, tncCheckboxFlag));

  /** He may have sent some before, on another phone: his status says more than the bank's no. */
  submit() {
    // The refusal is read from the order after the sending has answered. NOT_ELIGIBLE becomes
    // 'changed', which leads to start and a new piInquiry; other keys pass as they are.
    return this.sendDocuments((docIds) => this.investors.declaration(docIds, this.text.Txt_WhereToLook)).pipe(
      map((key) =>
        this.documents.state.order.refusal?.customCode === 'NOT_ELIGIBLE' ? ('changed' as const) : key,
      ),
    );
  }

  /** Each document with the reference under which the bank has it. */
  sentDetails = () => {
    // Matched by position, so this counts on the references coming in the order of the documents.
    // With three documents and two references the third gets an empty value; without a reply all
    // of them do.
    const { data, order } = this.documents.state;
    const { documentReferenceIds = [] } = order.reply ?? {};
    return data.map(({ docName }, place) => ({
      title: docName,
      value: documentReferenceIds[place] ?? '',
    }));
  };

  // Back to an ordinary investor

  isHeld = () =>
    this.road.live(
      ({ withdrawal, status }) => !withdrawal.isDone && status?.documentReviewStatusCode === 'APPROVED',
    );
  isOrdinary = () => this.road.live(({ withdrawal }) => withdrawal.isDone);

  becomeOrdinary() {
    // isHeld and isOrdinary read this same Submission: once it is done, the first turns false and
    // the second true, which lets the page ordinary open.
    return this.send(this.investors.withdrawal(this.text.Txt_WhereToLook), {
      once: this.road.state.withdrawal,
      ok: () => 'done',
      // NOT_PROFESSIONAL leads to start, where the status is asked again, and not to a sheet about
      // a refusal.
      failed: (why) => (why.customCode === 'NOT_PROFESSIONAL' ? 'changed' : refused(why, this.text)),
    });
  }

  // What the analytics hear

  tagDeclare = () => this.view('declare');
  tagDocuments = () => this.view('documents');
  tagSent = () => this.view('sent');

  private view(page: Parameters<typeof tags.mobileView>[0]) {
    const { countryCode, customerType } = this.commonService;
    // The flow goes into the mobile names, while the Emirates' view gets the customer instead;
    // without a profile its cCSID is undefined.
    return countryCode === 'AE'
      ? tags.emiratesView(page, { customerType, cCSID: this.profile?.customerID })
      : tags.mobileView(page, this.road.state.flow);
  }
}
