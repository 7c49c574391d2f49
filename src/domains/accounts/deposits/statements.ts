/*
 * Lets the customer pick one of an account's statements and hands it to the phone as a PDF.
 * getStatementDates loads the list and begins the flow's state, choose and agree change it, and
 * the views follow it live. downloadPdf takes the account and the date from that state, so it
 * needs a loaded list and a chosen date.
 */
import { inject } from '@angular/core';
import { of } from 'rxjs';
import { showDay } from '#base/days';
import { BridgeService } from '#core/bridge/bridge-service';
import type { ServiceReply } from '#core/calls/reply';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { accountsIn, categories } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { statementText } from './texts';

/**
 * The date serves as the key: it marks the chosen entry and tells the bank which document to send.
 */
interface Statement {
  readonly statementDate: string;
}

interface Statements {
  /**
   * Taken from the bank's reply, so it is known even where the link named no account.
   */
  readonly accountId: string;
  readonly list: readonly Statement[];
}

interface Choice {
  readonly statements?: Statements;
  readonly date?: string;
  /** The customer has ticked what he should know. */
  readonly hasAgreed: boolean;
}

/** The statements of one account, each a document that the phone shows. */
export class EstatementFdm extends LumoraProviderBase {
  private readonly deeplink = inject(DeeplinkService);
  private readonly bridge = inject(BridgeService);
  private readonly text = this.texts(statementText);
  private readonly road = this.flow((): Choice => ({ hasAgreed: false }));

  /** Where the link names no account, it is the customer's first. After a reload nobody knows which it was. */
  getStatementDates({ params: { accountId } }: Entry) {
    if (!accountId && !this.deeplink.isRequestedDeeplink('LUMORA_ESTATEMENT')) return of('none' as const);
    return this.load(
      this.lumoraController.post<ServiceReply<Statements>>('eStatements', 'list', { accountId }),
      {
        ok: (statements) => {
          // The first entry is chosen from the start. With an empty list the date stays undefined,
          // and then there is neither a checkbox nor a way to open anything.
          this.road.begin({ statements, date: statements.list[0]?.statementDate });
          return 'shown';
        },
      },
    );
  }

  /** Whose statements these are. */
  account = () =>
    this.road.live(({ statements }) => {
      // Looks through all categories, not just the deposits. An account that the profile lacks
      // gives undefined instead of a title.
      const accounts = Object.values(categories).flatMap((category) => accountsIn(this.profile, category));
      const account = accounts.find(({ cloakedAccountNo }) => cloakedAccountNo === statements?.accountId);
      return account && { title: account.accountName, titleTag: account.accountNumber };
    });

  /**
   * The title shows month and year only, while the payload keeps the bank's full date. Two
   * statements of one month would read alike and still be told apart.
   */
  months = () =>
    this.road.live(({ statements, date }) =>
      statements?.list.map(({ statementDate }) => ({
        title: showDay(statementDate, 'MMMM YYYY'),
        isChosen: statementDate === date,
        payload: statementDate,
      })),
    );

  choose({ payload: date }: Tap<string>): void {
    // Only the date changes: a tick already given stays when the customer picks another month.
    this.road.set({ date });
  }

  disclaimer = () =>
    this.road.live(({ hasAgreed, date }) => (date ? { checkboxInputs: { checked: hasAgreed } } : undefined));

  agree({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.road.set({ hasAgreed: checked });
  }

  canOpen = () => this.road.live(({ date, hasAgreed }) => date !== undefined && hasAgreed);

  downloadPdf() {
    const { accountId } = this.road.need('statements');
    const statementDate = this.road.need('date');
    const request = this.lumoraController.post<ServiceReply<{ readonly pdfBinary: string }>>(
      'eStatements',
      'document',
      { accountId, statementDate },
    );
    return this.load(request, {
      ok: ({ pdfBinary }) => {
        const pdfHeaderLabel = showDay(statementDate, 'MMMM YYYY');
        const pdfFileName = `${this.text.Lbl_FileName}-${statementDate}.pdf`;
        // Returns "shown" without waiting for the phone, so it means that the document was handed
        // over.
        this.bridge
          .r47GetpdfStatment(pdfBinary, { pdfHeaderLabel, pdfFileName, isLumora: 'YES' })
          .subscribe();
        return 'shown';
      },
      failed: (why) => refused(why, this.text),
    });
  }
}
