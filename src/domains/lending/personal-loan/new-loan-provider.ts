/*
 * Leads a customer through an offered loan: it adds or finds his application, gathers facts about
 * him, books the loan and takes in proof of income. The inherited road holds the offer and the
 * decision, while applicant holds his answers and papers the document with its submission.
 * getStarted begins both of these anew, and a decision already there skips the questions. Whatever
 * the bank decides passes through goOn or endOn, which turn it into the outcome names that the
 * pages map to their next step.
 */
import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { type ChosenDocument, DocumentPicker } from '#business/document-picker';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { PersonalLoanProvider } from './personal-loan-provider';
import type { Choice, Choices, Decision } from './personal-loans';
import { newLoanTapped, type TaggedPage, type TagSwitches } from './tags';
import { applicantText, incomeText, purposeText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Where an officer has to agree to a loan, he does so after the customer has left. */
    enableDocUploadForReferralFlow: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly uplxsell?: { readonly sitecatalyst?: TagSwitches };
  }
}

/** What the bank wants to know of the customer, each from a list of its own. */
const parts = {
  jobTitle: 'jobTitles',
  territory: 'territories',
  businessCategory: 'businessCategories',
  business: 'businesses',
  maritalStatus: 'maritalStatuses',
} as const satisfies Readonly<Record<string, keyof Choices>>;

/**
 * Taken from the keys of parts. A new part also needs an entry in labels and a line in
 * updateApplication, which lists its keys by hand.
 */
type Part = keyof typeof parts;

const labels = {
  jobTitle: 'Txt_JobTitle',
  territory: 'Txt_Territory',
  businessCategory: 'Txt_Category',
  business: 'Txt_RM',
  maritalStatus: 'Txt_MaritalStatusTitle',
} as const;

interface Applicant extends Readonly<Partial<Record<Part, Choice>>> {
  /**
   * The part whose list is open. listTitle, listOptions and pick all go by it.
   */
  readonly choosing: Part;
  /** To somebody who manages the bank. */
  readonly isRelated?: boolean;
}

interface Papers {
  readonly order: Submission<Decision>;
  readonly document?: ChosenDocument;
  readonly error?: string;
}

/** Kilobytes. */
const uploadAllowance = 5120;

/** No business of one branch is one of another. */
const optionsFor = (part: Part, choices: Choices, { businessCategory }: Applicant): readonly Choice[] =>
  part === 'business'
    ? choices.businesses.filter(({ category = businessCategory?.key }) => category === businessCategory?.key)
    : choices[parts[part]];

/** Lends money to a customer whom the bank has offered it. */
export class UplXsellFdm extends PersonalLoanProvider {
  protected readonly group = 'uplxsell';
  private readonly picker = inject(DocumentPicker);
  private readonly purposeText = this.texts(purposeText);
  private readonly applicantText = this.texts(applicantText);
  private readonly incomeText = this.texts(incomeText);
  private readonly applicant = this.pageRoad((): Applicant => ({ choosing: 'jobTitle' }));
  private readonly papers = this.pageRoad((scope): Papers => ({ order: new Submission(scope) }));

  /** One that was sent before goes on where it stands. */
  getStarted() {
    // Begun before the application is asked for, so that answers and papers of an earlier round do
    // not slip into this one.
    this.applicant.begin();
    this.papers.begin();
    return this.addApplication((application) => {
      const { decision } = application;
      // No decision means that the application was never sent, and he starts with the purpose.
      if (!decision) return 'uplxsell-160';
      // Stored before going on, because needsDocuments, which guards the income page, reads it
      // from the road.
      this.road.set({ decision });
      return this.goOn(decision);
    });
  }

  /** What the bank still has of it once he begins anew, it says there. */
  cancelApplication() {
    return this.load(this.loans.applicationCancel(this.group, this.application), {
      ok: () => 'proceed',
      failed: (why) => {
        this.notifyError(why, this.say.Txt_Refused);
        // The same word as on success: the customer is told of the failure, and the page starts
        // over in either case.
        return 'proceed';
      },
    });
  }

  // The customer

  applicantRows = () =>
    this.applicant.live((applicant) =>
      this.partsFor(applicant).map((part) => ({
        dropdownTitle: this.applicantText[labels[part]],
        dropdownValue: applicant[part]?.title ?? '',
        kvPayload: part,
      })),
    );

  /** What the bank has no choice of, it does not ask for. */
  private partsFor(applicant: Applicant): readonly Part[] {
    // Without an offer there are no choices, and so no parts. The business depends on the chosen
    // category: before one is picked, only businesses without a category of their own count, so
    // its row may appear later. The order of the rows is that of the keys in parts.
    const { offer } = this.road.state;
    return (Object.keys(parts) as Part[]).filter(
      (part) => offer && optionsFor(part, offer.choices, applicant).length > 0,
    );
  }

  openList(_: unknown, choosing: Part): void {
    this.applicant.set({ choosing });
  }

  listTitle = () => this.applicantText[labels[this.applicant.state.choosing]];

  listOptions = () => {
    // The computed key takes out the present choice of the very part that is open, to mark it in
    // the list by its key.
    const { choosing, [choosing]: chosen } = this.applicant.state;
    const list = optionsFor(choosing, this.road.need('offer').choices, this.applicant.state);
    return list.map((one) => ({ title: one.title, isChosen: one.key === chosen?.key, payload: one }));
  };

  pick({ payload: choice }: Tap<Choice>): void {
    const { choosing } = this.applicant.state;
    // A new category drops the business chosen under the old one. The spread of false adds
    // nothing, so picks of other parts leave the business alone. The choice comes last and is
    // stored under the open part.
    this.applicant.set({
      ...(choosing === 'businessCategory' && { business: undefined }),
      [choosing]: choice,
    });
  }

  relationChips = () => this.yesOrNo(this.applicant.state.isRelated);

  answerRelation({ payload: { clickedItem } }: Tap<Selection>): void {
    this.applicant.set({ isRelated: clickedItem === 'yes' });
  }

  /**
   * An answer of no counts as known, hence the test against undefined. Only parts with options are
   * required, so a category that brings up businesses makes the answers incomplete again until one
   * is picked.
   */
  knowsApplicant = () =>
    this.applicant.live(
      (applicant) =>
        applicant.isRelated !== undefined &&
        this.partsFor(applicant).every((part) => applicant[part] !== undefined),
    );

  updateApplication() {
    const told = this.applicant.state;
    // The bank gets the keys of the choices, not their titles. A part that was not asked for stays
    // undefined.
    const applicant = {
      jobTitle: told.jobTitle?.key,
      territory: told.territory?.key,
      businessCategory: told.businessCategory?.key,
      business: told.business?.key,
      maritalStatus: told.maritalStatus?.key,
      isRelatedToBank: told.isRelated,
    };
    const { applicationId, controlFlowId } = this.application;
    return this.sendUpdate({ applicationId, controlFlowId, applicant });
  }

  /**
   * An unanswered question would read as 'No' here, but the button that sends this tag waits for
   * knowsApplicant.
   */
  getYesOrNoClickSiteCatalyst = () => this.tagOf('details', this.applicant.state.isRelated ? 'Yes' : 'No');
  getUploadDocClickSiteCatalyst = () => this.tagOf('income', 'Upload file');
  getUpdateNowClickSiteCatalyst = () => this.tagOf('income', 'Upload now');
  getDoItlaterClickSiteCatalyst = () => this.tagOf('income', 'Do it later');

  protected tagOf(page: TaggedPage, button: string) {
    return newLoanTapped(this.lumoraRules.uplxsell?.sitecatalyst, page, button);
  }

  protected readonly termsAddress = () =>
    [
      this.purposeText.Txt_Uplxsell160_TAndC_ExternalStaticLink,
      this.purposeText.Txt_Uplxsell160_TAndC_ExternalLink,
    ] as const;

  // The bank's word

  book = () => this.bookLoan(this.goOn);

  /**
   * An arrow function, as it is handed to bookLoan without its object and still needs this. Proof
   * of income goes before all other outcomes.
   */
  private goOn = (decision: Decision) =>
    decision.outcome === 'needsProof' ? 'documents' : this.endOn(decision);

  /**
   * A referral has a page of its own only where the rule is on; otherwise it ends like any other
   * decision that needs no proof.
   */
  private endOn = ({ outcome }: Decision) =>
    outcome === 'withOfficer' && this.rule('enableDocUploadForReferralFlow')
      ? 'referFlowSuccessEvent'
      : 'successEvent';

  /** Perhaps also where the bank has another word for that. */
  needsDocuments = () =>
    this.road.live(({ decision }) => ['needsProof', 'received'].includes(decision?.outcome ?? ''));

  incomeIntro = () =>
    this.incomeText.Txt_PLBkProofOfEmploymentUploadIDesc4 +
    this.incomeText.Txt_PLBkProofOfEmploymentUploadIDesc5;

  documentField = () =>
    this.papers.live(({ document, error }) => ({ chosen: document?.documentName, error }));
  hasDocument = () => this.papers.has('document');

  chooseDocument(): Observable<void> {
    const { Err_TooLarge: tooLarge, Err_Unreadable: unreadable } = this.text;
    // The limit is 5120 kilobytes, that is 5 times 1024. The texts for a file too large or
    // unreadable go along, and the picker's error is shown as it comes.
    return this.picker.pick(uploadAllowance, { tooLarge, unreadable }).pipe(
      map((picked) => {
        // Only the error is set, so a document picked before stays chosen. A good pick clears the
        // error again.
        if ('error' in picked) return this.papers.set({ error: picked.error });
        // An empty name falls back to a general label as well, which is why this is || and not ??.
        const documentName = picked.documentName || this.text.Lbl_Document;
        return this.papers.set({ document: { ...picked, documentName }, error: undefined });
      }),
    );
  }

  documentUploadForwardTo700Page() {
    const plan = this.loans.proofOfIncome(this.application, this.papers.need('document'));
    // Uses endOn and not goOn, so an upload never answers 'documents' and can't lead back to the
    // income page, whose outcomes have no such entry.
    return this.sendFor(plan, this.papers.state.order, this.endOn);
  }
}
