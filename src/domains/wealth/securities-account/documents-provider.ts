/*
 * Works out which documents a customer still owes, turns them into rows and sends the signed tax
 * form. The road is the shared state: begin records whether the account was just opened,
 * getDocumentPending stores the bank's answer there, and the visibility checks read it back. Until
 * that answer is stored, they treat the list as unknown and show nothing.
 */
import { inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { LumoraPages } from '#core/app/lumora-pages';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Line, refused } from '#lumora/providers/views';
import { BondInvestorsApi } from '../shared/bond-investors-api';
import { type KnownDocument, type PendingDocument, SecuritiesAccounts } from './securities-accounts';
import { documentBrought } from './tags';
import { text } from './texts';

/** Where the customer brings those that are not signed here. */
const links = { CRS: 'LUMORA_CRS', PASSPORT: 'LUMORA_TRAILINGDOCUMENT' } as const;

interface Road {
  readonly form: Submission;
  readonly documents?: readonly PendingDocument[];
  /** He has just opened his account. */
  readonly isOpened: boolean;
}

/** What the bank still needs of who has opened a securities account. */
export class SecuritiesDocumentsFdm extends LumoraProviderBase {
  private readonly accounts = inject(SecuritiesAccounts);
  private readonly investors = inject(BondInvestorsApi);
  private readonly pages = inject(LumoraPages);
  private readonly text = this.texts(text);
  /**
   * The Submission lives as long as the page's road, and sign hands over this same object.
   */
  private readonly road = this.pageRoad((scope): Road => ({ form: new Submission(scope), isOpened: false }));

  begin({ params: { isOpened } }: Entry) {
    this.road.set({ isOpened: Boolean(isOpened) });
    return 'asked' as const;
  }

  /** Asked anew whenever the page shows: the customer may come back from bringing one. */
  getDocumentPending = () =>
    this.accounts.getPendingDocuments().pipe(
      map((reply) => reply.documents),
      tap((documents) => this.road.begin({ documents, isOpened: this.road.state.isOpened })),
      map((documents) => {
        // OTHER gets no row of its own; needsBranch covers it with a text.
        const known = documents.filter((document) => document !== 'OTHER');
        // The section title goes to the first row that isn't the tax form. With W8BEN, PASSPORT,
        // CRS and OTHER, that is PASSPORT, while W8BEN and CRS go without.
        const first = known.find((document) => document !== 'W8BEN');
        return known.map((payload) => ({
          ...this.lineOf(payload),
          sectionTitle: payload === first ? this.text.Txt_OtherDocs_TiTle : undefined,
          payload,
        }));
      }),
    );

  isIncomplete = () => this.road.live(({ documents = [] }) => documents.length > 0);

  /**
   * Only the keys of links count, so W8BEN and OTHER don't bring up the note.
   */
  hasOthers = () => this.road.live(({ documents = [] }) => documents.some((document) => document in links));

  /** He can't bring them here. */
  needsBranch = () => this.road.live(({ documents }) => documents?.includes('OTHER') === true);

  /**
   * Compares with 0 rather than testing for emptiness: before the reply, documents is undefined,
   * and the customer must not read that all is complete.
   */
  nothingLeft = () =>
    this.road.live(({ documents }) => (documents?.length === 0 ? this.text.Txt_Complete : undefined));

  /**
   * The returned names must match the steps that the page passes to call. After the first check,
   * payload can only be a key of links.
   */
  bring({ payload }: Tap<KnownDocument>) {
    if (payload === 'W8BEN') return 'form';
    this.pages.leadOn(links[payload]);
    return 'elsewhere';
  }

  getDocumentSiteCatalyst = (document: KnownDocument) => documentBrought(document, this.road.state.isOpened);

  isFormDue = () => this.road.live(({ documents }) => documents?.includes('W8BEN') === true);

  /**
   * The page maps 'signed' to its own step, and a failure goes through refused with this domain's
   * texts.
   */
  sign() {
    return this.send(this.investors.signTaxForm({ text: this.text.Txt_W8Ben_WhereToLook }), {
      once: this.road.state.form,
      ok: () => 'signed',
      failed: (why) => refused(why, this.text),
    });
  }

  private lineOf(document: KnownDocument): Line {
    // The tax form has its texts under separate keys, so it can't be looked up in otherDocuments
    // like the rest.
    if (document !== 'W8BEN') return this.text.otherDocuments[document];
    const { Txt_USTaxDecl_Title: title, Txt_USTaxDecl_Text: note, Btn_W8BenForm_Proceed: value } = this.text;
    return { title, note, value };
  }
}
