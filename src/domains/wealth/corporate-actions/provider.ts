/*
 * Leads the customer from the choice of shares or bonds to one opened corporate action. The order
 * matters: `begin`, a type, `getEntitlements`, then `getEntitlementNumber`, as each leaves on the
 * road what the next one needs. The words that these methods return are the keys by which the
 * pages choose the next step.
 */
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { repliedTo } from './corporate-actions';
import { CorporateActionProvider } from './provider-base';
import type { EntitlementEntry, SecurityType } from './records';
import * as tags from './tags';
import { errorText, listText } from './texts';

/** What companies ask of those who hold their shares and bonds. */
export class BondCorporateActionFdm extends CorporateActionProvider {
  private readonly listText = this.texts(listText);
  private readonly errorText = this.texts(errorText);

  // Shares or bonds

  begin() {
    this.road.begin();
    return 'open' as const;
  }

  types = () =>
    this.road.live(({ type }) =>
      (['Equities', 'Bonds'] as const).map((payload) => {
        const { Name: title, About: note } = this.text.Types[payload];
        return { title, note, isChosen: payload === type, payload };
      }),
    );

  /** A second tap takes the choice back. */
  typeSelected({ payload }: Tap<SecurityType>): void {
    this.road.set({ type: payload === this.road.state.type ? undefined : payload });
  }

  hasType = () => this.road.has('type');

  // What they are asked

  getEntitlements() {
    // `entryIn` gives each entry a type, so without a chosen one no row would match and both tabs
    // would look empty. The answer comes before any call to the bank.
    if (!this.road.state.type) return 'lost' as const;
    return this.load(this.actions.getEntitlements(), {
      ok: (entitlements) => {
        this.road.set({ entitlements });
        return 'shown';
      },
    });
  }

  isOpen = () => this.road.has('entitlements');

  tabs = () => {
    const { tab } = this.road.state;
    return [
      {
        title: this.listText.Tab_Pending,
        item: { layoutId: 'lvq-pg-corporateaction-pending' as const },
        selected: tab === 'Pending',
      },
      {
        title: this.listText.Tab_Replied,
        item: { layoutId: 'lvq-pg-corporateaction-replied' as const },
        selected: tab === 'Replied',
      },
    ];
  };

  openTab({ payload: { tab } }: Tap<{ readonly tab: { readonly title: string } }>): void {
    // The tap tells only the title of the tab, so it is compared with the text on display; every
    // other title counts as pending.
    this.road.set({ tab: tab.title === this.listText.Tab_Replied ? 'Replied' : 'Pending' });
  }

  pending = () => this.road.live(() => this.rowsOf('Pending'));
  replied = () => this.road.live(() => this.rowsOf('Replied'));
  hasNonePending = () => this.road.live(() => this.rowsOf('Pending').length === 0);
  hasNoneReplied = () => this.road.live(() => this.rowsOf('Replied').length === 0);

  /**
   * Both tabs are cut from the one loaded list. A bond with response number 2 is under 'Replied'
   * if bonds were chosen; with no number, or with 0, it is under 'Pending'. The entry opened last
   * is highlighted when he comes back to the list.
   */
  private rowsOf(tab: 'Pending' | 'Replied') {
    const { entitlements = [], type, entitlement } = this.road.state;
    return entitlements
      .filter(
        (one) => one.securityType === type && (one.responseSequenceNumber ? 'Replied' : 'Pending') === tab,
      )
      .map((payload) => ({
        title: payload.oldSecurityName,
        note: joined(
          ' · ',
          this.kindOf(payload),
          payload.responseDate && fillIn(this.listText.Txt_Until, { date: showDay(payload.responseDate) }),
          payload.account.displayAccountNumber,
        ),
        isHighlight: payload.entitlementNumber === entitlement?.entitlementNumber,
        payload,
      }));
  }

  getEntitlementNumber({ payload }: Tap<EntitlementEntry>) {
    return this.load(this.actions.getViewEntitlementResponse(payload), {
      ok: (entitlement) => {
        // The reply starts from what the bank already has. Its option is the very object from the
        // list of options, which `canConfirm` relies on when it looks for changes.
        const election = repliedTo(entitlement);
        const reply = new Submission<unknown>(this.road.scope);
        // All four are set together, so that no election, submission or consent from an earlier
        // offer is left beside the new one. Opening the same offer again therefore also drops what
        // was not sent, and the terms must be accepted anew.
        this.road.set({ entitlement, election, reply, hasAgreed: false });
        return 'success';
      },
      failed: (why) => refused(why, this.errorText, this.errorText.Err_Failed),
    });
  }

  // What the analytics hear

  getSelectPgTaggingKESL = () => tags.shown('select', this.seen);
  getLandingTaggingKESL = () => tags.shown('landing', this.seen);
}
