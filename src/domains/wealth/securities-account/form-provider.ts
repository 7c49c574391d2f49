import { inject } from '@angular/core';
import { onlyOne } from '#base/told';
import { DocumentsProvider } from '#domains/servicing/document-upload/public';
import type { Tap } from '#lumora/providers/calls';
import type { PickerOption } from '#lumora/providers/views';
import { type Investor, type Market, nameOfMarket, SecuritiesAccounts } from './securities-accounts';
import { nextFor, openableFor } from './standing';
import { forms } from './tags';
import { formTexts, marketsText } from './texts';

type Question = 'relationship' | 'market';

interface Walk {
  /** For whom he can apply. */
  readonly investors: readonly Investor[];
  readonly investor?: Investor;
  readonly market?: Market;
  /** He has told what he knows of investing. */
  readonly isReviewed?: true;
  /** The question whose options show. */
  readonly asking?: Question;
  /** The option that he has tapped. It counts once he takes it. */
  readonly picked?: Investor | Market;
}

const maximumFiles = 5;

/** The application for a securities account where the bank takes it on a form, with documents. */
export class STOBrokerageCARFdm extends DocumentsProvider {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly markets = this.texts(marketsText);
  private readonly common = this.texts(formTexts.Common);
  private readonly relationship = this.texts(formTexts.EbrkRelationship);
  private readonly uploading = this.texts(formTexts.EbrkUpload);
  private readonly walk = this.flow((): Walk => ({ investors: [] }));

  begin() {
    return this.load(this.accounts.getForm(), {
      ok: (form) => {
        // The start of all applications says why.
        if (nextFor(form, 'form') !== 'account') return 'stopped';
        const investors = openableFor(form);
        this.walk.begin({ investors, investor: onlyOne(investors) });
        this.documents.begin({ maximumFiles, tncCheckboxFlag: false });
        return 'asked';
      },
    });
  }

  hasBegun = () => this.walk.state.investors.length > 0;

  openForm(): void {
    this.openPdf({ docTitle: this.common.Lbl_AOForm_Header, docUrl: this.common.Lbl_AO_Pdf_Link });
  }

  // For whom, and on which market

  investor = () => this.walk.live(({ investor }) => ({ chosen: investor?.relationshipTitle }));
  market = () => this.walk.live(({ market }) => ({ chosen: market && nameOfMarket(market, this.markets) }));

  askForInvestor(): void {
    this.walk.set({ asking: 'relationship', picked: undefined });
  }

  askForMarket(): void {
    this.walk.set({ asking: 'market', picked: undefined });
  }

  isAsking = () => this.walk.has('asking');

  question = () =>
    this.walk.need('asking') === 'market' ? this.relationship.Lbl_Market : this.relationship.Lbl_Relationship;

  options = () =>
    this.walk.live(
      ({ asking, investors, investor, market, picked }): (PickerOption & Tap<Investor | Market>)[] =>
        asking === 'market'
          ? (investor?.marketList ?? []).map((payload) => ({
              title: nameOfMarket(payload, this.markets),
              isChosen: payload === (picked ?? market),
              payload,
            }))
          : investors.map((payload) => ({
              title: payload.relationshipTitle,
              isChosen: payload === (picked ?? investor),
              payload,
            })),
    );

  pick({ payload: picked }: Tap<Investor | Market>): void {
    this.walk.set({ picked });
  }

  hasPicked = () => this.walk.has('picked');

  /** Not everybody can trade on the same markets. */
  takePicked(): void {
    const picked = this.walk.need('picked');
    if ('key' in picked) this.walk.set({ market: picked });
    else if (picked !== this.walk.state.investor) this.walk.set({ investor: picked, market: undefined });
  }

  hasInvestor = () => this.walk.has('investor');
  hasMarket = () => this.walk.has('market');

  /** The bank counts how often he answers. */
  takeRelationship() {
    return this.walk.state.isReviewed ? 'reviewed' : 'experience';
  }

  takeReview(): void {
    this.walk.set({ isReviewed: true });
  }

  // The documents

  override getEsignContent = () =>
    this.documents.live(({ tncCheckboxFlag: checked }) => ({
      text: this.uploading.Txt_Declaration,
      checkboxInputs: { checked },
    }));

  openDeclaration(): void {
    this.openPdf({ docTitle: this.uploading.Lnk_Declaration, docUrl: this.uploading.Url_Declaration });
  }

  declarationTag = () => forms.declarationOpened(this.uploading.Lnk_Declaration);

  submit() {
    const { relationshipId } = this.walk.need('investor');
    const market = this.walk.need('market');
    return this.sendDocuments((docIds) =>
      this.accounts.applyOnPaper({ relationshipId, market, docIds }, this.uploading.Txt_WhereToLook),
    );
  }

  receipt = () =>
    this.documents.live(({ receipt }) => [
      { title: this.uploading.Lbl_Reference, value: receipt?.referenceId },
    ]);
}
