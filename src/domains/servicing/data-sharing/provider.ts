/*
 * Keeps the state of the consent pages and answers their blocks and taps. The entry call begins
 * the road and loads one direction and status; list() is the shared path for entry, tabs and
 * status chips, and clears the old consents before it asks again. Search and sort work on the
 * loaded list, without a request. A chosen consent stays in the road for the detail, stop and
 * result pages, and is handed to BankRequest when it is to be renewed or linked again.
 */
import { inject } from '@angular/core';
import { tap } from 'rxjs';
import { type Day, showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { BankRequest } from './bank-request';
import {
  arranged,
  type Consent,
  consentOfPartner,
  type ConsentStatus,
  DataSharing,
  type Direction,
  endDay,
  type SortKey,
} from './consents';
import { pageTags as tags } from './page-tags';
import { banksText, text } from './texts';

interface Road {
  readonly direction: Direction;
  /** He shares what he has here, and sees nothing of other banks. */
  readonly isProviderOnly: boolean;
  /**
   * Says which list is loaded and, since a consent is chosen from that list, whether the chosen
   * one still stands.
   */
  readonly status: ConsentStatus;
  readonly keyword: string;
  readonly sort: SortKey;
  /** In this direction and status, as the bank lists them. */
  readonly consents?: readonly Consent[];
  /** The bank has not listed them. */
  readonly hasFailed?: true;
  /** The one that he looks at. */
  readonly consent?: Consent;
  readonly isStopped?: true;
}

/**
 * The order is that of the tabs: an index from the page is read back through this array, so 0 is
 * incoming and 1 is outgoing.
 */
const directions = ['incoming', 'outgoing'] as const;
const statuses = ['active', 'archived'] as const;

/** With whom the customer shares his account data, in either direction. */
export class IadsFdm extends LumoraProviderBase {
  private readonly sharing = inject(DataSharing);
  private readonly request = inject(BankRequest);
  private readonly text = this.texts(text);
  private readonly banksText = this.texts(banksText);
  private readonly road = this.pageRoad((): Road => ({
    direction: 'incoming',
    isProviderOnly: false,
    status: 'active',
    keyword: '',
    sort: 'expiry',
  }));

  // The list

  /** Whoever has stopped a consent, or tries again, comes back to his tab. */
  getIadsEligibleSMEFlow({ params: { tab } }: Entry) {
    // Both the rule and the profile must say so; then the outgoing list opens whatever the tab
    // parameter holds. For others, a missing or unknown tab means incoming.
    const isProviderOnly =
      this.rule('isPS_IADS_Signon_check') &&
      this.profile?.externalAccountDisplayConsentInd === 'eligibleForProviderOnly';
    // Begins first, because list() is given just the direction and reads the status from the road.
    this.road.begin({ isProviderOnly });
    return this.list({ direction: isProviderOnly || tab === 'outgoing' ? 'outgoing' : 'incoming' });
  }

  tabs = () =>
    this.road.live(({ direction }) => ({
      navItemList: directions.map((one) => this.tabLabel(one)),
      currentIndex: directions.indexOf(direction),
    }));

  hasTabs = () => this.road.live(({ isProviderOnly }) => !isProviderOnly);

  /**
   * Drops the keyword, but keeps status and sort. An index outside the tabs falls back to
   * incoming.
   */
  chooseTab({ payload: { index } }: Tap<{ readonly index: number }>) {
    return this.list({ direction: directions[index] ?? 'incoming', keyword: '' });
  }

  introduction = () => this.road.live(({ direction }) => this.text[`Txt_${direction}`]);

  statuses = () =>
    this.road.live(({ status }) =>
      statuses.map((value) => ({ name: this.text[`Lbl_${value}`], value, checked: value === status })),
    );

  /**
   * Tapping the status already shown does nothing, unless its list has failed: then the same tap
   * loads it again. With "active" shown and loaded, "active" gives undefined and "archived" a new
   * request. An unknown item is ignored.
   */
  setbuttonSelectValue({ payload: { clickedItem } }: Tap<Selection>) {
    const { status: shown, hasFailed } = this.road.state;
    const status = statuses.find((one) => one === clickedItem);
    return status && (status !== shown || hasFailed) ? this.list({ status }) : undefined;
  }

  search = () => this.road.live(({ keyword }) => ({ value: keyword }));

  searchByKeyword({ payload: keyword }: Tap<string>): void {
    this.road.set({ keyword });
  }

  sortOptions = () =>
    this.road.live(({ sort }) => [
      { title: this.text.Lbl_SortExpiry, isChosen: sort === 'expiry', payload: 'expiry' as const },
      { title: this.text.Lbl_SortName, isChosen: sort === 'name', payload: 'name' as const },
    ]);

  chooseSort({ payload: sort }: Tap<SortKey>): void {
    this.road.set({ sort });
  }

  hasList = () => this.road.has('consents');

  consentRows = () =>
    this.road.live(({ consents, keyword, sort }) =>
      arranged(consents ?? [], keyword, sort).map((consent) => ({
        title: consent.name,
        note: this.endLine(consent),
        payload: consent,
      })),
    );

  noConsentList = () =>
    this.road.live(({ consents, hasFailed, keyword, sort, status }) => {
      // Failure comes first, since the consents are undefined then just as they are while loading.
      // With three consents and a keyword that matches none, the text is Txt_NotFound; with an
      // empty list it is the one for the status.
      if (hasFailed) return this.text.Hdr_Unavailable;
      if (!consents || arranged(consents, keyword, sort).length > 0) return undefined;
      return consents.length > 0 ? this.text.Txt_NotFound : this.text[`Txt_None_${status}`];
    });

  isIncoming = () => this.road.live(({ direction }) => direction === 'incoming');

  // One consent

  choose({ payload: consent }: Tap<Consent>): void {
    this.road.set({ consent, isStopped: undefined });
  }

  hasConsent = () => this.road.has('consent');

  getIadsConsentDateDetails() {
    const { direction, status } = this.road.state;
    const { name } = this.road.need('consent');
    const stands = status === 'active' ? 'Details' : 'Ended';
    return fillIn(this.text[`Txt_${stands}_${direction}`], { name });
  }

  consentLines() {
    const consent = this.road.need('consent');
    const [title, day] = this.endOf(consent);
    const { Lbl_consent_expireon, Lbl_consent_expireon_AriaLabel: ariaLabel } = this.text;
    // The spoken label belongs to the words for an expiry to come, so an expired or revoked
    // consent goes without it.
    const a11yUIUXAria = title === Lbl_consent_expireon ? { title: { ariaLabel } } : undefined;
    // Lines without a day are left out, and the section title stands on the first account alone,
    // as a heading for those below it.
    return [
      ...(consent.consentDate ? [{ title: this.text.Lbl_Since, value: showDay(consent.consentDate) }] : []),
      ...(day ? [{ title, value: showDay(day), a11yUIUXAria }] : []),
      ...(consent.accounts ?? []).map(({ currencyCode, balance, ...account }, index) => ({
        sectionTitle: index === 0 ? this.text.Lbl_AccountsThere : undefined,
        title: account.productName,
        value: balance && this.appUtils.formatCurrencyHelper(currencyCode, balance),
        note: account.displayAccountNumber,
      })),
    ];
  }

  canStop = () =>
    this.road.live(({ consent, status, isStopped }) => Boolean(consent && status === 'active' && !isStopped));

  /**
   * Neither this nor canRelink looks at the consent itself; renew and relink need one and rely on
   * the page's entry check.
   */
  canRenew = () => this.road.live(({ direction, status }) => direction === 'incoming' && status === 'active');
  canRelink = () =>
    this.road.live(({ direction, status }) => direction === 'incoming' && status === 'archived');

  openDataRights(): void {
    const { Lbl_consent_data_rights: docTitle, Lbl_consent_link } = this.text;
    this.openPdf({ docTitle, docUrl: Lbl_consent_link });
  }

  iadsStopConsentShare() {
    const consent = this.road.need('consent');
    // The directions are revoked by different calls: outgoing by party and consent id, incoming by
    // the whole consent.
    const request =
      this.road.state.direction === 'outgoing'
        ? this.sharing.revokeOutgoingAuthorizedPartners(consent.partyId, consent.consentId)
        : this.sharing.revoke(consent);
    return this.send(request, {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // Set before the key is returned, because the entry check of the result page asks for it.
        this.road.set({ isStopped: true });
        return 'success';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  isStopped = () => this.road.has('isStopped');

  getIadsStopShareInfoHeader = () => {
    const { Lbl_StopShareData_Info: title, Lbl_StopShareData_Info_Sub_Info: further } = this.text;
    return [
      {
        title,
        descValue: `${this.getIadsConsentDateDetails()} ${further}`,
        accordionBody_layoutName: 'lvq-pg-iads-stop-data-share-info' as const,
        expanded: true,
      },
    ];
  };

  getIadsStopShareImpactInfo = () => [
    { title: this.text.Lbl_ImpactHeader, note: this.text.Lbl_ImpactServiceDetails_Part1 },
    {
      title: this.text.Lbl_ShareDataInfoHeader,
      note: `${this.text.Lbl_ShareDataDetails_Part1} ${this.text.Lbl_ShareDataDetails_Part2}`,
    },
  ];

  getStoppedDataSharePageHeader = () => this.text.Txt_Stopped_Data_Share_Header + this.partyName;
  getStoppedDataShareMsg = () => {
    const { Txt_Stopped_Data_Share_Msg1, Txt_Stopped_Data_Share_Msg2 } = this.text;
    return Txt_Stopped_Data_Share_Msg1 + this.partyName + Txt_Stopped_Data_Share_Msg2;
  };

  /**
   * The tab comes back as the parameter that getIadsEligibleSMEFlow reads on entry.
   */
  backToList = () => ({ key: 'list', args: { tab: this.road.state.direction } }) as const;

  linkBank(): void {
    this.request.begin();
  }

  relink(): void {
    this.request.begin({ wanted: this.road.need('consent').partyId });
  }

  /**
   * A renewal names its bank from the outset, taken from the consent's party, whereas relink
   * passes that party just as the one wanted.
   */
  renew(): void {
    const renewed = this.road.need('consent');
    this.request.begin({ renewed, bank: { bankId: renewed.partyId, bankTitle: renewed.name } });
  }

  // What analytics hear

  consentListTabClicked = ({ index }: { readonly index: number }) =>
    tags.list(this.tabLabel(directions[index] ?? 'incoming'));
  consentbuttonClicked = ({ clickedItem }: Selection) => this.listTag(':', clickedItem);
  consentSearchIadsSitecatalyst = (keyword: string) => this.listTag(': ', keyword);
  doNotShareClickAction = () => tags.stop(this.road.state.direction);

  /** Shows what the bank lists now. Until then there is neither a consent to see nor the word that there is none. */
  private list(change: Partial<Road>) {
    // Clearing both in the same step as the change keeps the rows of the old direction or status
    // from showing under the new one. The chosen consent is left as it is.
    this.road.set({ ...change, consents: undefined, hasFailed: undefined });
    const { direction, status } = this.road.state;
    const listed = (consents: readonly Consent[]) => {
      this.road.set({ consents });
      return 'listed' as const;
    };
    // Outgoing partners are turned into consents, so both branches fill the road with the same
    // type.
    const answer =
      direction === 'outgoing'
        ? this.load(this.sharing.getOutgoingAuthorizedPartners(status), {
            ok: (partners) => listed(partners.map(consentOfPartner)),
          })
        : this.load(this.sharing.getIadsConsentList(status, this.banksText.banks), { ok: listed });
    // Records the failure for noConsentList and setbuttonSelectValue, and lets the error pass on
    // to the page's own error step.
    return answer.pipe(tap({ error: () => this.road.set({ hasFailed: true }) }));
  }

  private get partyName(): string {
    return this.road.state.consent?.name ?? '';
  }

  /**
   * In an active list the day is an expiry to come; otherwise a revocation date decides between
   * Lbl_Revoked and Lbl_Expired.
   */
  private endOf(consent: Consent): readonly [words: string, day: Day | undefined] {
    const { Lbl_consent_expireon, Lbl_Expired, Lbl_Revoked } = this.text;
    const ended = consent.revokedDate ? Lbl_Revoked : Lbl_Expired;
    return [this.road.state.status === 'active' ? Lbl_consent_expireon : ended, endDay(consent)];
  }

  private endLine(consent: Consent): string | undefined {
    const [words, day] = this.endOf(consent);
    return day && `${words} ${showDay(day)}`;
  }

  private tabLabel = (direction: Direction) =>
    direction === 'outgoing' ? this.text.Iads_ConsentStatus_outgoing : this.text.Iads_CosentStatus_incoming;

  /**
   * Null for an empty label, so a search without a keyword yields no tag. On the incoming tab,
   * "ABC" gives the tab's label, the separator and "ABC", which tags.list then turns to lower
   * case.
   */
  private listTag = (separator: string, label = '') =>
    label ? tags.list(this.tabLabel(this.road.state.direction) + separator + label) : null;
}
