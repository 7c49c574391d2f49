/*
 * Carries an application on paper from the check of who may apply to the sending of documents. The
 * road holds the choices, while the inherited documents hold the files, the consent and the order.
 * begin must come first, as it fills both. Each question is then asked, picked and taken in three
 * steps, and submit needs an investor and a market.
 */
import { inject } from '@angular/core';
import { onlyOne } from '#base/told';
import { DocumentsProvider } from '#domains/servicing/document-upload/public';
import type { Tap } from '#lumora/providers/calls';
import { consentView, type PickerOption } from '#lumora/providers/views';
import { type Investor, type Market, nameOfMarket, SecuritiesAccounts } from './securities-accounts';
import { nextFor, openableFor } from './standing';
import { forms } from './tags';
import { formTexts, marketsText } from './texts';

type Question = 'relationship' | 'market';

interface Road {
  /** For whom he can apply. */
  readonly investors: readonly Investor[];
  readonly investor?: Investor;
  /**
   * Belongs to the investor above, and is cleared when he changes.
   */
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
  private readonly road = this.pageRoad((): Road => ({ investors: [] }));

  begin() {
    return this.load(this.accounts.getForm(), {
      // Anything but "account" stops before the road and the documents are begun, so a refused
      // start leaves no new state behind.
      ok: (form) => {
        // The start of all applications says why.
        if (nextFor(form, 'form') !== 'account') return 'stopped';
        const investors = openableFor(form);
        // The investor may be filled in from the start, in which case the question about the
        // market shows at once.
        this.road.begin({ investors, investor: onlyOne(investors) });
        this.documents.begin({ maximumFiles, tncCheckboxFlag: false });
        return 'asked';
      },
    });
  }

  /**
   * An empty list counts as not begun, which is also the state before begin has run.
   */
  hasBegun = () => this.road.state.investors.length > 0;

  openForm(): void {
    this.openPdf({ docTitle: this.common.Lbl_AOForm_Header, docUrl: this.common.Lbl_AO_Pdf_Link });
  }

  // For whom, and on which market

  investor = () => this.road.live(({ investor }) => ({ chosen: investor?.relationshipTitle }));
  market = () => this.road.live(({ market }) => ({ chosen: market && nameOfMarket(market, this.markets) }));

  askForInvestor(): void {
    // Dropping the earlier pick lets the options fall back on the investor already taken, and
    // keeps hasPicked false until a new tap.
    this.road.set({ asking: 'relationship', picked: undefined });
  }

  askForMarket(): void {
    this.road.set({ asking: 'market', picked: undefined });
  }

  isAsking = () => this.road.has('asking');

  question = () =>
    this.road.need('asking') === 'market' ? this.relationship.Lbl_Market : this.relationship.Lbl_Relationship;

  /**
   * The choice is compared by identity, so payloads must be the very objects of the road. With
   * market A taken and B tapped, only B shows as chosen; before any tap, A does. Without an
   * investor there are no markets to offer.
   */
  options = () =>
    this.road.live(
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
    this.road.set({ picked });
  }

  hasPicked = () => this.road.has('picked');

  /** Not everybody can trade on the same markets. */
  takePicked(): void {
    const picked = this.road.need('picked');
    // The key tells a market from an investor. Another investor clears the market, which may not
    // be on his list; taking the same one again keeps it.
    if ('key' in picked) this.road.set({ market: picked });
    else if (picked !== this.road.state.investor) this.road.set({ investor: picked, market: undefined });
  }

  hasInvestor = () => this.road.has('investor');
  hasMarket = () => this.road.has('market');

  /** The bank counts how often he answers. */
  takeRelationship() {
    // Once takeReview has run, going back and on again doesn't lead through the review a second
    // time.
    return this.road.state.isReviewed ? 'reviewed' : 'experience';
  }

  takeReview(): void {
    this.road.set({ isReviewed: true });
  }

  // The documents

  override getEsignContent = () =>
    this.documents.live(({ tncCheckboxFlag }) =>
      consentView(this.uploading.Txt_Declaration, tncCheckboxFlag),
    );

  openDeclaration(): void {
    this.openPdf({ docTitle: this.uploading.Lnk_Declaration, docUrl: this.uploading.Url_Declaration });
  }

  declarationTag = () => forms.declarationOpened(this.uploading.Lnk_Declaration);

  submit() {
    const { relationshipId } = this.road.need('investor');
    const market = this.road.need('market');
    // The application waits for the ids that sendDocuments hands over. Investor and market are
    // read before that, so a missing one shows up before the documents are sent.
    return this.sendDocuments((docIds) =>
      this.accounts.applyOnPaper({ relationshipId, market, docIds }, this.uploading.Txt_WhereToLook),
    );
  }

  receipt = () =>
    this.documents.live(({ order }) => [
      { title: this.uploading.Lbl_Reference, value: order.reply?.referenceId },
    ]);
}
